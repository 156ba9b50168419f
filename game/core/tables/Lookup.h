#pragma once
#include <memory>
#include <string>
#include <vector>

// What a "...LT" indexed from its tables. The index is a struct that reads them as it is made:
//
//     namespace {
//     struct Objects {
//         std::map<int, ObjectRow> byId = readTable("L_Object", &ObjectRow::Index);
//     };
//     const Lookup<Objects> objects;
//     }
//     ... objects->byId ...
//
// Where the rows of one table will do as they stand, there is no need of a struct:
//
//     const Lookup<std::vector<ObjectRow>> objects([] { return readTable<ObjectRow>("L_Object"); });
//
// It is built at the game's start with all others, or when it is first asked, and again after
// forgetTables(): a reference into it is good for one call, not for keeps.
class LookupBase
{
public:
    LookupBase(const LookupBase &) = delete;
    static const std::vector<const LookupBase *> &all();

    virtual void build() const = 0;
    virtual void forget() const = 0;

protected:
    LookupBase();
    ~LookupBase();
};

template <class Index>
class Lookup : public LookupBase
{
public:
    explicit Lookup(Index (*read)() = [] { return Index(); }) : read(read) {}

    const Index &operator*() const
    {
        if (!index)
            build();
        return *index;
    }
    const Index *operator->() const { return &**this; }

    void build() const override
    {
        if (!index) // another table may have asked for it already
            index.reset(new Index(read()));
    }
    void forget() const override { index.reset(); }

private:
    Index (*read)();
    mutable std::unique_ptr<Index> index;
};

// Reads the texts and every table, so that a mistake shows at the start; throws a TableError that names them
// all.
void readTables();
// Has every lookup read its tables again when it is next asked: after an update laid newer files over the
// installed ones, and after the player switched the language.
void forgetTables();
