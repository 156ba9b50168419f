#pragma once
#include <functional>

class Node;

// The general shop's prices change as activities begin and end. Calls back each time, as long as the page or
// window is open.
void whenPricesChange(Node &page, std::function<void()>);
