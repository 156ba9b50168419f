#pragma once
#include "game/screens/city/scene/CityMap.h"
#include <functional>
#include <optional>

struct BuildPreview;
struct CityPlace;
struct GuideMove;
struct PreviewEnd;

// Where the city leads: from a building to its page, from an empty slot to the choice of a building, and from
// a task or the tutorial to the slot that it is about.
class CityNavigation : public Node
{
public:
    explicit CityNavigation(CityMap &);

    // Brings a slot into the middle; meanwhile the map takes no touches. It ends the move before it.
    void mapMoveToTag(int tag, double seconds = 0, std::function<void()> then = nullptr);
    // The tap on a slot that bears a building, or could.
    void btnGroundCheck(int tag);

private:
    void onCleanup() override { endMove(); }
    void endMove();
    void openBuildingLayer(const CityMap::Slot &);

    void focusOnPoint(int tag);
    void showClick(int tag);
    void openBuildingList(int tag);
    void focusOnBack();
    void previewBuildFun(const BuildPreview &);
    void cancelPreviewFun(const PreviewEnd &);

    void mapMoveToEmptyBlock(const CityPlace &);
    void mapMoveToBuildBlock(const CityPlace &);
    void guideMoves(const GuideMove &);

    // From the tap on an empty slot until its list has closed.
    enum class Choice { None, Approaching, Open };

    CityMap &map;
    Choice choice = Choice::None;
    std::int64_t wantedKind = 0;
    std::optional<Vec2> savedOffset; // to which the view returns unless something was ordered
    Ref<Node> shield, click, preview;
};
