#pragma once
#include "game/ui/widgets/TableViewController.h"

// What a VIP level brings, a row for each bonus and privilege.
TableViewController::Rows vipBenefitRows(int level);
