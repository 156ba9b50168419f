/*
 * Helpers for the web pages: they take fields out of a request and put text and JSON into a form
 * fit for an answer.
 */
#include "localserver/web/webText.h"
#include "engine/base/find.h"
#include "engine/phone/Cipher.h"
#include <nlohmann/json.hpp>
#include <sstream>
#include <vector>

std::string field(const HttpServer::Request &request, const char *name)
{
    return valueIn(request.query, name);
}

std::string escaped(const std::string &text)
{
    std::string safe;
    for (const char each : text)
        if (each == '<' || each == '&')
            safe += each == '<' ? "&lt;" : "&amp;";
        else
            safe += each;
    return safe;
}

// "a__b" gives three fields, the middle one empty; text that can't be deciphered gives none.
std::vector<std::string> enciphered(const HttpServer::Request &request)
{
    std::vector<std::string> fields;
    std::istringstream text(decipher(field(request, "data")).value_or(""));
    for (std::string each; std::getline(text, each, '_');)
        fields.push_back(each);
    return fields;
}

HttpServer::Response json(const nlohmann::json &value)
{
    // Invalid UTF-8 is replaced, where dump would otherwise throw.
    return {.body = value.dump(-1, ' ', false, nlohmann::json::error_handler_t::replace),
            .type = "application/json"};
}
