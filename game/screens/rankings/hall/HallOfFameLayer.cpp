/*
 * Makes the hall tab: a podium of the best players, or a layout for the empty hall if the ranking
 * has no rows. showSelected fills the labels for the place in view. The detail button sends a
 * request and sets awaitsDetail; event_honor_detail_back then opens the window, but only if this
 * tab has asked.
 */
#include "game/screens/rankings/hall/HallOfFameLayer.h"
#include "engine/layout/Layouts.h"
#include "engine/tree/Sprite.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/core/text/phrases.h"
#include "game/model/rankings/RankingMgr.h"
#include "game/model/tasks/TaskMgr.h"
#include "game/screens/rankings/Podium.h"
#include "game/screens/rankings/hall/HallOfFameRuleLayer.h"
#include "game/screens/rankings/hall/hallLooks.h"
#include "game/screens/rankings/hall/hallPointWindows.h"
#include "game/screens/rankings/rankLooks.h"
#include "game/screens/rankings/rankingsPages.h"
#include "game/ui/WaitingView.h"
#include "game/ui/pages.h"
#include "game/ui/widgets/CommonBottomLayer.h"
#include <cmath>

namespace
{
class HallOfFameLayer : public Node, Podium
{
public:
    HallOfFameLayer(Size area, Rows best) : Podium(std::move(best))
    {
        addChild(layouts().make("rong_yao_pai_hang.csb", area));
        part<CommonBottomLayer>("bottom").setButtons(
            {{i18n("score_detail"), [this] { askForDetail(); }},
             {i18n("more_rank"), [] { openRanking(RL_HallOfFameRank); }}});
        gViewEvent().on(this, event_honor_detail_back, [this] { openDetail(); });
        // Called last, and from this constructor rather than Podium's own: by now the parts are
        // loaded and showSelected resolves to the override below.
        buildPodium(*this);
    }

private:
    void showSelected() override
    {
        part<Sprite>("img_place").setPicture(honorEmblem(selectedPlace()));
        part<Label>("lab_place").setText(labelled(i18n("hall_HallRank"), selectedPlace()));
        part<Label>("lab_player").setText(selected().name());
        part<Label>("lab_score").setText(convertkDecimalStyle(std::llround(selected().score())));
    }

    void askForDetail()
    {
        awaitsDetail = true;
        WaitingView::startWaiting(&part<CommonBottomLayer>("bottom").button(1));
        taskMgr().RequestHonorDetailList(selected().id());
    }

    void openDetail()
    {
        // Reads the list of the player in view now. The pointer is tested first, so news without a
        // list for him leaves awaitsDetail set for the next.
        const auto *finishes = taskMgr().getHonorRankDetail(selected().id());
        if (finishes && std::exchange(awaitsDetail, false))
            make<HallofFamousLayer>(*finishes)->open();
    }

    bool awaitsDetail = false; // other screens ask for such lists, too
};
}

Ref<Node> makeHallTab(Size area)
{
    Podium::Rows best = rankingMgr().bestOf(RL_HallOfFameRank, Podium::Places);
    // Podium needs at least one row. Both layouts must hold a btn_rule, as the tap is set on
    // whichever was made.
    const Ref<Node> tab = best.empty() ? layouts().make("hall_empty.csb", area)
                                       : Ref<Node>(make<HallOfFameLayer>(area, std::move(best)));
    tab->part<Button>("btn_rule").onTap([] { pushPage(HallOfFameRulePage, RulesOf::Hall); });
    return tab;
}
