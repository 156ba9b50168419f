#pragma once
#include "engine/tree/Node.h"
#include <string_view>
#include <vector>

// For a page, window or row that stands in a layout: declares the named nodes that it works with.
//
//     class AcademyPage : public Node, public Parts
//     {
//         Part<Label> lab_gold{this, "lab_gold"};
//         Part<Button> btn_upgrade{this, "btn_upgrade"};
//     };
//     bind(*layouts().make("xueyuan.csb"));
//     lab_gold->setText("4,820");
//
// A part is always there: for one that the layout lacks, which is logged, an unseen one stands in.
class Parts
{
public:
    void bind(Node &root)
    {
        for (PartBase *part : declared)
            part->bind(root);
    }

protected:
    Parts() = default;
    ~Parts() = default;
    Parts(const Parts &) = delete;

private:
    struct PartBase {
        virtual void bind(Node &root) = 0;

    protected:
        ~PartBase() = default;
    };
    template <class T>
    friend class Part;

    std::vector<PartBase *> declared;
};

template <class T>
class Part final : private Parts::PartBase
{
public:
    Part(Parts *owner, std::string_view name) : name(name) { owner->declared.push_back(this); }
    Part(const Part &) = delete;

    T *operator->() const { return &get(); }
    T &operator*() const { return get(); }
    T &get() const
    {
        if (!node)
            node = make<T>();
        return *node;
    }

private:
    void bind(Node &root) override
    {
        // What was found in an earlier layout stays.
        if (T *found = root.find<T>(name))
            node = found;
        else if (!node)
            node = &root.part<T>(name);
    }

    std::string_view name; // a literal
    mutable Ref<T> node;
};
