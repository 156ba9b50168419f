#pragma once
#include "game/core/tables/TableCell.h"
#include "localserver/mail/mail.h"

// Something that ends, and in which a player reaches presents that he takes there himself. What he has
// reached by then and not taken comes by letter:
//   on.add(Ending{LeftOfTheDay, closeDay});
struct Ending {
    GiftMail letter; // its words say what is over
    // When something has ended since it was asked last, closes that and gives what he has left there.
    PairList (*close)(Player &);
};

// The same for what he has only as a member of his alliance. It is asked while he still belongs to it,
// whichever way he leaves.
struct Farewell : Ending {
};

// Happens before anything new counts for him, and for whoever is away in the course of time.
void closeWhatIsOver(Player &);
void closeWhatHeLeaves(Player &);
