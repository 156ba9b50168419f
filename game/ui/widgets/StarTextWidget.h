#pragma once
#include "engine/widget/ListView.h"
#include <string>
#include <vector>

// Sentences one under the other, each behind a mark.
class StarTextWidget : public ListView
{
public:
    explicit StarTextWidget(Size = {}, const std::vector<std::string> &texts = {});
    void refreshView(const std::vector<std::string> &texts);
};
