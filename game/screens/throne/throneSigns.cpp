/*
 * Builds the map's signs from small parts: light or smoke, then a hovering badge, each with its
 * own endless motion where it has one. The title's sign and the flag are finished once made. The
 * holder's sign goes on listening, because its alliance may become known, or change its badge,
 * after the sign is up.
 */
#include "game/screens/throne/throneSigns.h"
#include "engine/effect/Particles.h"
#include "engine/tree/Action.h"
#include "game/core/gViewEvent.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/model/alliance/AllianceBoardMgr.h"
#include "game/model/throne/ThroneWarMgr.h"
#include "game/rules/player/PlayerLT.h"
#include "game/ui/effects/nodeEffects.h"
#include "game/ui/widgets/AllianceBadge.h"

namespace
{
void addPart(Node &sign, const char *name, Ref<Node> part)
{
    part->setName(name);
    sign.addChild(std::move(part));
}

void addLight(Node &sign)
{
    auto glow = make<Sprite>("Fangyuzhao_Glow_00000.png");
    glow->setColor({255, 226, 122});
    glow->setScale(1.3);
    glow->run(forever(rotateBy(6, 360)));
    addPart(sign, "glow", std::move(glow));
    addPart(sign, "sparks", make<Particles>("Fangyuzhao_Particle"));
}

void addSmoke(Node &sign)
{
    addPart(sign, "smoke", playing("Fangyuzhao_smoke"));
}

void addHovering(Node &sign, Ref<Node> badge)
{
    // A second up to 5 at full size, then a second down to -5 at 0.93. The targets are fixed
    // places, so the badge can't drift however long it runs.
    badge->run(forever(sequence(together(moveTo(1, {0, 5}), scaleTo(1, 1.0)),
                                together(moveTo(1, {0, -5}), scaleTo(1, 0.93)))));
    addPart(sign, "badge", std::move(badge));
}

class HolderSign : public Node
{
public:
    explicit HolderSign(std::int64_t alliance) : alliance(alliance)
    {
        addLight(*this);
        addHovering(*this, badge);
        // The listeners stand before the request, so an answer that comes at once isn't missed;
        // the show at the end covers an alliance that is already known.
        allianceBaseMgr().addModuleEventListener(this, [this](auto &) { show(); });
        gViewEvent().on(this, {event_updateAllianceInfo_Back, event_set_alliancebadge_success},
                        [this] { show(); });
        allianceBaseMgr().GetAllianceInfoByAID(alliance); // asks for it, once
        show();
    }

private:
    void show()
    {
        // Reads without asking again, as this runs at each news. While there is no record the
        // whole sign is hidden, its light too.
        const AllianceInfo *record = allianceBaseMgr().GetAllianceInfoByAIDNoSend(alliance);
        setVisible(record);
        if (record)
            badge->setBadge(record->bottomUrl, record->topUrl);
    }

    const std::int64_t alliance;
    // Kept here besides being a child, so that show can change its pictures in place.
    Ref<AllianceBadge> badge = getAllianceBadgeImage(0, 0, 130);
};
}

Ref<Node> makeTitleSign(int titleID)
{
    auto sign = make<Node>();
    ThroneWarMgr::isHigh(titleID) ? addLight(*sign) : addSmoke(*sign);
    // A title without a buff item lends its own id for the icon.
    const int item = PlayerLT::getBuffIdByTitleID(titleID).value_or(titleID);
    addHovering(*sign, make<Sprite>(DescriptionLT::GetIcon(item)));
    return sign;
}

Ref<Node> makeHolderSign(std::int64_t alliance)
{
    return make<HolderSign>(alliance);
}

Ref<Node> makeKingdomFlag(int flagID)
{
    auto flag = make<Sprite>(DescriptionLT::GetIcon(flagID));
    // Just the width changes, from 1 to 0.93 and back in 2.8 seconds, which makes the flag seem to
    // wave.
    flag->run(forever(sequence(ease(Ease::SineInOut, scaleTo(1.4, Vec2{0.93, 1})),
                               ease(Ease::SineInOut, scaleTo(1.4, Vec2{1, 1})))));
    return flag;
}
