#pragma once
#include <cstdint>
#include <functional>
#include <string>

class Node;

// For what costs gold. A player who lacks it is led to where he gets more; one who wants to be asked first is
// asked. The action then runs, if the page, window or row is still there.
//   btn_now->onTap([this] { payGold(price, i18n("ten_draws"), this, [this] { order(); }); });
void payGold(std::int64_t price, const std::string &what, Node *page, std::function<void()> action);
// The same for a price that includes what the stores lack: if they have been raided while he was asked, he is
// asked anew.
void payGold(std::function<std::int64_t()> price, const std::string &what, Node *page,
             std::function<void()> action);

// An event may make things cheaper or dearer for a day, and work takes longer once a boost or a medal has
// ended. Calls back whenever that changes, as long as the page, window or row is open: whoever shows a price
// writes it anew.
void whenPricesChange(Node &page, std::function<void()>);
