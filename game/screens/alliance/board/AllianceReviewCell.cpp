/*
 * Shows one entry of an alliance's board and measures how tall its row has to be. A row carries
 * only ids; setData looks the entry up and keeps a copy, from which the text, the time and the
 * author are drawn. The author's record may come later, so showAuthor works without it and runs
 * again when there is news of him.
 */
#include "game/screens/alliance/board/AllianceReviewCell.h"
#include "game/core/text/TimeText.h"
#include "game/model/player/OtherMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/screens/alliance/allianceTexts.h"
#include "game/screens/alliance/board/ReviewInfoWindow.h"

namespace
{
// Used both for measuring in height() and for building the cell; if the two differed, rows would
// get a height that doesn't fit their text.
constexpr CommentCell::Room usual{140, {484, 70}};

BoardEntry entryOf(const AllianceReviewCell::Row &row)
{
    // An entry no longer held gives an empty one, so a row that outlives its message is still
    // measured and drawn.
    const BoardEntry *known = allianceBoardMgr().getMsgByMID(row.aid, row.messageID);
    return known ? *known : BoardEntry{};
}
}

double AllianceReviewCell::Row::height() const
{
    return heightOf(entryOf(*this).content, usual);
}

AllianceReviewCell::AllianceReviewCell() : CommentCell(usual)
{
    load("lian_meng_ping_lun_huadong.csb");
    panel_cell->onTap([this] { tapped(); });
    // Cells change their entry in setData, so the id is compared with the current one at each
    // piece of news.
    otherMgr().addModuleEventListener(this, [this](const PlayerChange &change) {
        if (change.PlayerID == entry.playerID)
            showAuthor();
    });
}

void AllianceReviewCell::setData(const Row &data)
{
    row = data;
    entry = entryOf(row);
    write(entry.content);
    lab_time->setText(convertTimeToTimeBeforeString(entry.interval));
    showAuthor();
}

void AllianceReviewCell::showAuthor()
{
    portrait->setPlayer(entry.playerID);
    const PlayerData *author = otherMgr().GetPlayerData(entry.playerID);
    // The badge is drawn from the author's record, so it is hidden without one, and the name then
    // comes from the entry itself.
    badge->setVisible(author);
    if (!author)
        return lab_name->setText(entry.playerName);
    badge->setBadge(author->AllHeraldryBottom, author->AllHeraldryTop);
    lab_name->setText(author->allianceTay.empty() ? author->playerName
                                                  : nameWithSign(author->allianceTay, author->playerName));
}

void AllianceReviewCell::tapped() const
{
    // The player's own entries never open the window, whatever the row allows.
    if (row.opens && entry.playerID != playerMgr().GetPlayerid())
        make<ReviewInfoWindow>(row.aid, entry)->open();
}
