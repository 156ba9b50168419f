/*
 * Sends a text to the translation service with a signature over it, and passes the answer on as an
 * event, so the caller gets nothing back directly.
 */
#include "engine/files/Digest.h"
#include "engine/files/Json.h"
#include "engine/files/Settings.h"
#include "engine/net/Http.h"
#include "game/core/gNetAddress.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/Language.h"
#include "game/model/chat/ChatMgr.h"
#include <nlohmann/json.hpp>
#include <string>

void ChatMgr::requestTranslate(const std::string &text)
{
    // The signature that the service wants.
    const std::string sign = md5(settings().text("translation_app") + text +
                                 settings().text("translation_salt") + settings().text("translation_key"));
    HttpRequest request;
    request.url = gNetAddress::REQUEST_GOOGLE_TRANSLATE_LINK(text, getGoogleChatLanguageSubfix(), sign);
    request.timeout = 10;
    // The callback holds its own copy of the text, which goes out as realContent so that a
    // listener can tell which line was translated.
    httpSend(std::move(request), [text](const HttpResponse &response) {
        const auto reply = parseJson(response.body);
        if (!response.ok() || !reply || !reply->is_object())
            return;
        // A reply without trans_result, or with an empty one, ends here silently; of several
        // results the first counts.
        const auto results = reply->find("trans_result");
        if (results != reply->end() && results->is_array() && !results->empty())
            gViewEvent().dispatch(event_chat_message_translate_refresh,
                                  Translation{jsonText(results->front(), "dst"), text});
    }).detach();
}
