#pragma once

// Lengths of the design, which is 640 wide.
inline constexpr double TopLayerHeight = 110;     // a page's top bar
inline constexpr double TopLayerAndLine = 120;    // with the line under it
inline constexpr double LayerMidInfoHeight = 232; // the panel under the top bar
inline constexpr double TopAllHeight = 342;       // both together
inline constexpr double BigTopTabHeight = 90;     // tabs under the top bar
inline constexpr double BigTabHeight = 80;        // tabs under the panel
inline constexpr double SmallTabHeght = 129;      // four or five tabs
inline constexpr double BgBottomHeight = 8;       // margin of the frame at the bottom
inline constexpr double LineHeight = -6;          // a dividing line overlaps its neighbours
inline constexpr double CellLineSize = 2;
inline constexpr double shadowheight = 14;     // room for the shadow under a list
inline constexpr double itemYellowHeight = 15; // what the gaps of framed lists are a multiple of
inline constexpr double yellowLenght = 400;    // a progress bar in its row
inline constexpr double SmallBottomHeight = 16;
inline constexpr double BigBottomJsonHeight = 135; // bars at the bottom
inline constexpr double SmallBottomJsonHeight = 110;
inline constexpr double DownFrameJsonHeight = 250;    // the frame under a list
inline constexpr double scrollView_common_posy = 184; // where the resource pages stop scrolling
inline constexpr double controller_toplayer_height = 101;
inline constexpr double LabelTitleSize = 26, WordLength = 18; // a badge from its widget's right and top edge

// Texts and pictures.
inline constexpr double WorldLineSize = -5; // letters of the game's fonts move together
inline constexpr double TopLayerFoneSize = 30;
inline constexpr double BtnWorldSize = 0.65; // scales of what stands on buttons
inline constexpr double Btn07WorldSize = 0.5;
inline constexpr double btn08WorldSize = 0.6;
inline constexpr double heroMinScale = 0.68; // small heroes
