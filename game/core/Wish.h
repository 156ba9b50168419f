#pragma once
#include "engine/base/Listeners.h"

// All that is asked of the server in one go: with a tap, as a page opens, or while a message of the server is
// heard. A wait, and whatever is to happen afterwards, belong to it: it is over when each of its questions is
// answered, refused or lost.
class Wish
{
public:
    // The one to which belongs what is asked now. Another begins with each frame and each message.
    static std::shared_ptr<Wish> now();
    static void beginNext();

    bool isUnderWay() const { return ended < asked; }
    bool isOver() const { return asked > 0 && !isUnderWay(); }

    void whenOver(std::function<void()>);
    void whenGranted(std::function<void()>);
    // The player has gone elsewhere, or has waited for too long: nothing follows any more.
    void forget() { followers.clear(); }

    // For the questions themselves.
    void add() { ++asked; }
    void end(bool isGranted);
    // Something isn't even asked, as the server would refuse it.
    void decline()
    {
        add();
        end(false);
    }

private:
    struct Follower {
        bool onlyGranted;
        std::function<void()> run;
    };
    int asked = 0, ended = 0;
    bool allGranted = true;
    std::vector<Follower> followers;
};

// What a page does once the server has granted what it asks for here; after a refusal or a lost line it does
// nothing:
//   mailMgr().SendMail(letter);
//   whenGranted(this, [this] { closePage(*this); });
inline void whenGranted(std::function<void()> then)
{
    Wish::now()->whenGranted(std::move(then));
}
template <class Asker>
void whenGranted(Asker *asker, std::function<void()> then)
{
    whenGranted(heldBy(asker, std::move(then)));
}
