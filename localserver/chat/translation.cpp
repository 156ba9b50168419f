// The service that phones ask for a translation. This one knows what the server's own people say.
#include "game/core/text/Language.h"
#include "localserver/Handlers.h"
#include "localserver/chat/residentTalk.h"
#include "localserver/player/language.h"
#include "localserver/web/webText.h"
#include <nlohmann/json.hpp>
#include <string>

namespace
{
// The text must match a remark exactly, in whichever language it was said; the first match in the
// table decides. If that remark lacks the wanted language, the reader gets English, and for
// unknown text a notice that there is no translation.
std::string translated(const std::string &text, const std::string &language)
{
    for (const Remark &remark : residentTalk())
        for (const auto &[spoken, words] : remark.texts)
            if (words == text)
                return remark.in(language);
    return serverText("no_translation", language);
}

HttpServer::Response translate(World &, const HttpServer::Request &request)
{
    // The phone names its language by a suffix, which is turned into the server's own code before
    // the search.
    const std::string text = translated(field(request, "q"), languageOfSubfix(field(request, "to")));
    return json({{"trans_result", {{{"dst", text}}}}});
}
}

void translationRules(Handlers &on)
{
    on.web("/api/trans/vip/translate", translate);
}
