/*
 * Chooses and builds the bubble for a chat line. makeChatBubble tests the kinds in turn and falls
 * back on TextBubble, so that a line of no special kind is shown as words. The base constructor
 * sets picture and size and loads the layout, after which the subclasses fill its named parts;
 * write() needs a layout with a lab_content.
 */
#include "game/screens/chat/bubbles/ChatBubble.h"
#include "engine/layout/Layouts.h"
#include "engine/tree/Sprite.h"
#include "game/core/constants/colors.h"
#include "game/core/screens.h"
#include "game/core/text/I18n.h"
#include "game/core/text/TextRules.h"
#include "game/model/chat/ExpressionDefine.h"
#include "game/rules/chat/ChatLogic.h"
#include "game/screens/chat/bubbles/VoiceBubble.h"
#include "game/screens/chat/bubbles/bubbleLooks.h"
#include "game/screens/chat/bubbles/cardBubbles.h"
#include "game/ui/screenJumps.h"

namespace
{
void offerJump(MapPoint place)
{
    ask(i18n("tip_error_title"), i18n("goto_position_tip", {{"x", place.x}, {"y", place.y}}),
        [place] { jumpToTile(place, true); });
}

// Words. Those that name a place lead there.
class TextBubble : public ChatBubble
{
public:
    // Jump and translation exclude each other: a line that names a place offers the jump and can't
    // be translated.
    TextBubble(const ChatMessage &line, bool own)
        : ChatBubble("chat_words.csb", sided(line.isHorn() ? "spr9_chat_horn" : skinOf(line).diaImg, own)),
          words(part<Label>("lab_content"))
    {
        const auto place = ChatLogic::placeIn(line.content);
        const bool isOfficial = line.isSystem() || line.isAllianceNotice() || line.isGameMaster();
        // Red marks a place, but an official line that isn't the player's own keeps its usual
        // colour, though a tap still leads there.
        const Color color = place && (own || !isOfficial) ? COLOR_RED
                            : line.isHorn()               ? COLOR_NEW_PurpleBg_COLOR
                                                          : skinOf(line).diaWordColor;
        write(filterEmoji(line.content), color);
        if (place)
            onTap([place] { offerJump(*place); });
        isTranslatable = !place && !isOfficial;
        // Within a constructor a virtual call goes no further than this class anyway; the full
        // name shows it.
        TextBubble::fit();
    }
    Label *translatable() const override { return isTranslatable ? &words : nullptr; }
    void fit() override
    {
        constexpr double Rims = 32;
        // The width stays and the layout gives the height: words 60 high make a bubble of 60 + 32
        // = 92.
        words.setSize(words.width(), words.layout().size().height);
        setSize(width(), words.height() + Rims);
        words.setPosition(size().center());
    }

private:
    Label &words;
    bool isTranslatable = false;
};

// Has nothing to translate and keeps the usual size, as it overrides neither translatable() nor
// fit().
class EmoticonBubble : public ChatBubble
{
public:
    EmoticonBubble(const ChatMessage &line, bool own, int emoticon)
        : ChatBubble("chat_emoticon.csb", sided(skinOf(line).diaImg, own))
    {
        part<Sprite>("img_expression").setPicture(ExpressionDefine::picture(emoticon));
    }
};
}

ChatBubble::ChatBubble(std::string_view layout, const std::string &picture, Size size) : Panel(picture)
{
    setName("img_bubble");
    setSize(size);
    setMirrored(layouts().isRightToLeft());
    addChild(layouts().make(layout, size));
}

std::string ChatBubble::sided(const std::string &picture, bool own)
{
    return picture + (own ? "right" : "left") + ".png";
}

Label &ChatBubble::write(const std::string &text, Color color)
{
    Label &label = part<Label>("lab_content");
    label.setText(text);
    label.setColor(color);
    return label;
}

Ref<ChatBubble> makeChatBubble(const ChatMessage &line, bool own, PlayAudioView &voices)
{
    if (line.isShare())
        return make<ReportBubble>(line, own);
    if (line.is(Voice_chat))
        return make<VoiceBubble>(line, own, voices);
    // An emoticon is recognised by the line's content, so it must be looked for before that
    // content is taken for words.
    if (const auto emoticon = ExpressionDefine::find(line.content))
        return make<EmoticonBubble>(line, own, *emoticon);
    if (line.isRedPacket())
        return make<RedPacketBubble>(line, own);
    if (line.is(Chat_Declare_War))
        return make<RallyBubble>(line, own);
    return make<TextBubble>(line, own);
}
