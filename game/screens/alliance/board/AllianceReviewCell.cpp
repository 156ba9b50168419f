#include "game/screens/alliance/board/AllianceReviewCell.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/I18n.h"
#include "game/core/text/TimeText.h"
#include "game/model/chat/ChatMgr.h"
#include "game/model/player/OtherMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/screens/alliance/allianceTexts.h"
#include "game/screens/alliance/board/ReviewInfoWindow.h"

namespace
{
constexpr double TextWidth = 484, TextHeight = 70, Height = 140; // in the layout

BoardEntry entryOf(const AllianceReviewCell::Row &row)
{
    const BoardEntry *known = allianceBoardMgr().getMsgByMID(row.aid, row.messageID);
    BoardEntry entry = known ? *known : BoardEntry{};
    for (std::size_t gap; (gap = entry.content.find("\n\n\n")) != std::string::npos;)
        entry.content.erase(gap, 1);
    return entry;
}
}

double AllianceReviewCell::heightOf(const Row &row)
{
    Label text(entryOf(row).content, "number");
    text.setWidth(TextWidth);
    return Height + std::max(0., text.height() - TextHeight);
}

AllianceReviewCell::AllianceReviewCell()
{
    UseCSBFile("lian_meng_ping_lun_huadong.csb");
    btn_translate->onTap([this] { translate(); });
    panel_cell->setPressFeedback(false);
    panel_cell->onTap([this] { tapped(); });
    otherMgr().addModuleEventListener(this, [this](const PlayerChange &change) {
        if (change.PlayerID == entry.playerID)
            showAuthor();
    });
    gViewEvent().on(this, event_chat_message_translate_refresh, [this](const Translation &result) {
        if (translated && result.realContent == entry.content)
            lab_content->setText(result.text);
    });
}

void AllianceReviewCell::setData(const Row &data)
{
    row = data;
    entry = entryOf(row);
    translated = false;
    const double more = heightOf(row) - height();
    setSize(width(), height() + more);
    panel_cell->setSize(panel_cell->width(), panel_cell->height() + more);
    panel_head->setPosition(panel_head->position() + Vec2{0, more});
    lab_content->setSize(lab_content->width(), lab_content->height() + more);
    lab_content->setText(entry.content);
    lab_time->setText(convertTimeToTimeBeforeString(double(entry.interval)));
    showAuthor();
}

void AllianceReviewCell::showAuthor()
{
    const PlayerData *author = otherMgr().GetPlayerData(entry.playerID);
    badge->setVisible(author);
    if (!author)
        return lab_name->setText(entry.playerName);
    badge->setBadge(author->AllHeraldryBottom, author->AllHeraldryTop);
    lab_name->setText(author->allianceTay.empty() ? author->playerName
                                                  : nameWithSign(author->allianceTay, author->playerName));
}

void AllianceReviewCell::translate()
{
    translated = !translated;
    lab_content->setText(translated ? i18n("chat_translate") : entry.content);
    if (translated)
        chatMgr().requestTranslate(entry.content);
}

void AllianceReviewCell::tapped() const
{
    if (row.opens && entry.playerID != playerMgr().GetPlayerid())
        make<ReviewInfoWindow>(row.aid, entry)->open();
}
