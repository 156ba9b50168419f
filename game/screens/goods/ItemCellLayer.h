#pragma once
#include "engine/text/Label.h"
#include "engine/tree/Sprite.h"
#include "engine/widget/Panel.h"
#include "game/screens/goods/goodsLook.h"
#include "game/ui/widgets/LayoutNode.h"
#include <string>

// A thing of the game in a small square: an item, a hero, a fragment, on a ground that tells how good it is.
class ItemCellLayer : public LayoutNode
{
public:
    explicit ItemCellLayer(const Reward & = {});

    virtual void setData(const Reward &);
    const Reward &data() const { return shown; }
    void HideCountLayer(bool visible) { lab_name->setVisible(visible); }
    // As a prize: as large as its place allows, over its name if it gets one.
    void present(Size place, const std::string &name = "");

protected:
    // "X12"
    void setNum();
    bool isPerson() const; // a hero, or a fragment of a hero or of troops

    std::int64_t cateid = 0;
    Part<Panel> img_bg{this, "img_bg"};
    Part<Sprite> img_frame{this, "img_frame"}, img_icon{this, "img_icon"}, img_debris{this, "img_debris"};
    Part<Label> lab_name{this, "lab_name"};

private:
    void initData();
    std::string frame() const;

    Reward shown;
};

// With its count; a tap tells what it is.
class GetItemCellLayer : public ItemCellLayer
{
public:
    enum Tip { Name = 1, NameAndCount = 2 };
    explicit GetItemCellLayer(const Reward & = {}, Tip = Name);

    void setData(const Reward &) override;
    void setBtnEnable(bool enabled) { img_bg->setTouchEnabled(enabled); }

private:
    void updateItemSize();
    void btnInfoCallback();

    Tip type;
};

// The count stands beside the picture.
class UpPopItemCellLayer : public GetItemCellLayer
{
public:
    explicit UpPopItemCellLayer(const Reward &);
};

// A hero who has just been hired shines.
class BuyHeroItemCellLayer : public ItemCellLayer
{
public:
    explicit BuyHeroItemCellLayer(const Reward &);
    void showCount();

private:
    void addSelectEffect();
};

// The picture alone, for rows that write name and count themselves.
class TaskItemcell : public ItemCellLayer
{
public:
    explicit TaskItemcell(const Reward &);
};
