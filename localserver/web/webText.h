#pragma once
#include "localserver/web/HttpServer.h"
#include <nlohmann/json_fwd.hpp>
#include <string>
#include <vector>

// Empty when the address has no such field.
std::string field(const HttpServer::Request &, const char *name);
// Words that somebody has written, as a page shows them.
std::string escaped(const std::string &);
// The fields of an enciphered request: "receive_1_1000001_WELCOME2OASIS_en".
std::vector<std::string> enciphered(const HttpServer::Request &);
// Bytes that are no UTF-8 are replaced.
HttpServer::Response json(const nlohmann::json &);
