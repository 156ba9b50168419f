#pragma once
#include "game/model/alliance/AllianceInfo.h"
#include "game/screens/alliance/ChoiceWindow.h"
#include <string>
#include <string_view>

// A window about a member of the player's alliance, under his name and post.
class MemberWindow : public ChoiceWindow
{
protected:
    MemberWindow(const WindowFrame &, std::string name, const MemberInfo &);
    void loadWithHead(std::string_view layout);
    bool mayHim(AllianceRights::Operation) const;

    const std::string name;
    const MemberInfo pInfo;
};

// Leads to his profile, a letter, another post, or out of the alliance.
class AllianceManagePopWin : public MemberWindow
{
public:
    AllianceManagePopWin(std::string name, const MemberInfo &);

private:
    void askToRemove();
};

// Moves him one post up or down.
class AllianceMemChangeRankPop : public MemberWindow
{
public:
    AllianceMemChangeRankPop(std::string name, const MemberInfo &);
};
