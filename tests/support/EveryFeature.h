#pragma once
#include "engine/tree/Stage.h"
#include "game/app/gallery/samplePages.h"
#include "support/PageTest.h"
#include <functional>
#include <string>
#include <vector>

// A test that asks its question of the whole game: once for each feature, on all its sample pages.
struct EveryFeature : PageTest, testing::WithParamInterface<std::string> {
    static auto all()
    {
        std::vector<std::string> names;
        for (const auto &[feature, pages] : samplePageNames())
            names.push_back(feature);
        return testing::ValuesIn(names);
    }
    static std::string nameOf(const testing::TestParamInfo<std::string> &info) { return info.param; }
    static std::vector<std::string> samples() { return samplePageNames().at(GetParam()); }

    // What a finger can touch right now, in the order of the tree.
    static std::vector<Ref<Node>> inReach(const std::function<bool(Node &)> &isMeant)
    {
        std::vector<Ref<Node>> found;
        stage().scene()->forEach([&](Node &node) {
            if (isMeant(node) && obstacleTo(node).empty())
                found.emplace_back(&node);
        });
        return found;
    }
    template <class T>
    static std::vector<Ref<Node>> inReach()
    {
        return inReach([](Node &node) { return dynamic_cast<T *>(&node) != nullptr; });
    }
};
