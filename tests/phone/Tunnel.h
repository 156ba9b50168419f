#pragma once
#include "engine/base/Subscription.h"
#include "engine/net/FrameStream.h"
#include <list>

// The line between a phone and a server on this machine, which a test can make silent without ending it, as a
// tunnel does. Once it speaks again, all arrives that its sender hasn't taken back.
class Tunnel
{
public:
    explicit Tunnel(int serverPort);
    ~Tunnel();

    int port() const { return number; } // for the phone

    bool isDark = false;       // nothing arrives
    bool keepsAnswers = false; // the phone hears nothing

private:
    struct Line {
        Line(int phone, int server);
        FrameStream phone, server;
    };
    void dig();
    static bool wasAbandoned(const FrameStream &);
    void carry(Line &) const;

    const int serverPort;
    int number = 0;
    const int entrance;
    std::list<Line> lines;
    Subscription everyFrame;
};
