/*
 * Sends a gift code for the player and tells the result. Typed text is tidied, and each change or
 * end of typing decides whether the button is on; a tap joins server, player, code and language
 * into one string, enciphers it and posts it. The answer goes to a free function that needs
 * nothing of this layer, which may be gone by then.
 */
#include "game/screens/settings/GiftExchangeController.h"
#include "engine/files/Json.h"
#include "engine/net/Http.h"
#include "engine/phone/Cipher.h"
#include "game/core/Launcher.h"
#include "game/core/gNetAddress.h"
#include "game/core/screens.h"
#include "game/core/text/I18n.h"
#include "game/core/text/Language.h"
#include "game/core/text/TextRules.h"
#include "game/model/login/ServerMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/rules/player/PlayerLT.h"
#include "game/ui/guardTyping.h"
#include <nlohmann/json.hpp>

namespace
{

constexpr std::size_t CodeLength = 12;

void requestRewardListRsp(const HttpResponse &response)
{
    // A failed request, or a body that isn't a JSON object, ends without a message.
    const auto reply = parseJson(response.body);
    if (!response.ok() || !reply || !reply->is_object())
        return;
    // A status outside these four says nothing.
    for (const auto &[status, text] : {std::pair{1, "invite_code_error"},
                                       {2, "has_been_used_account"},
                                       {3, "exchange_success"},
                                       {99, "server_busy"}})
        if (jsonInteger(*reply, "status") == status)
            say(i18n(text));
}

}

GiftExchangeController::GiftExchangeController()
{
    UseCSBFile("gift_exchange.csb");
    // Codes come pasted, with blanks around and within them.
    const auto tidy = [](std::string text) {
        // Blanks go before the cut: "ABCD EFGH IJKL" has 14 characters and keeps its 12 letters,
        // while cutting first would lose two of them.
        return utf8sub(lettersAndDigits(std::move(text)), 1, CodeLength);
    };
    guardTyping(
        *edit_code, {.masked = false, .tidy = tidy},
        [this] { editboxTitleEventListener(TextEvent::Changed); },
        [this] { editboxTitleEventListener(TextEvent::Returned); });
    btn_exchange->setText(i18n("exchange"));
    btn_exchange->setEnabled(false);
    btn_exchange->onTap([this] { requestRewardList(); });
}

void GiftExchangeController::editboxTitleEventListener(TextEvent event)
{
    const std::string &code = edit_code->text();
    // The word check waits for the end of typing. Until then the length alone decides: 11
    // characters keep the button off, 12 turn it on.
    const bool refused = event == TextEvent::Returned && PlayerLT::CheckLeachKeyWord(code);
    btn_exchange->setEnabled(code.size() == CodeLength && !refused);
}

void GiftExchangeController::requestRewardList()
{
    const int server = serverMgr().GetCurrentServerID();
    // Server 0 leaves its place empty but keeps the underscores: player 42 gives "receive__42_"
    // there, and "receive_3_42_" on server 3.
    const std::string sign = "receive_" + (server ? std::to_string(server) : "") + "_" +
                             std::to_string(playerMgr().GetPlayerid()) + "_" + edit_code->text() + "_" +
                             webLanguage(savedLanguage());
    // The answer is told wherever the player is by then.
    httpPost(gNetAddress::HTTP_PACKAGECODES(Launcher.DefaultDomain, encipher(sign)), {}, requestRewardListRsp)
        .detach();
}
