#pragma once
#include <optional>

#include "Host/Node.h"

// The fixed colours of the texts.
inline const host::Color PureWhiteColor = host::Color::Bytes(0, 0, 0);
inline const host::Color WhiteColor = host::Color::Bytes(174, 174, 174);
inline const host::Color GreenColor = host::Color::Bytes(92, 197, 25);
inline const host::Color BlueColor = host::Color::Bytes(0, 173, 253);
inline const host::Color ThinBlueColor = host::Color::Bytes(0, 255, 255);
inline const host::Color VioletColor = host::Color::Bytes(197, 63, 226);
inline const host::Color ThinVioletColor = host::Color::Bytes(247, 149, 255);
inline const host::Color OrangeColor = host::Color::Bytes(222, 168, 10);
inline const host::Color YellowColor = host::Color::Bytes(255, 234, 0);
inline const host::Color RedColor = host::Color::Bytes(255, 0, 0);
inline const host::Color BlushColor = host::Color::Bytes(253, 38, 95);
inline const host::Color BlackColor = host::Color::Bytes(48, 48, 48);

// Heroes and equipment have the quality levels 1 to 13 in five bands (1, 2 to 3, 4 to 6, 7 to 10, 11 to 13), items 0
// to 5.
int QualityBand(int quality);                                  // 1 to 5; 0 outside the scale
int GetFrameLv(int quality);                                   // the grade inside its band, shown as "+1"; 0 for none
std::optional<host::Color> GetColorByQuality(int quality);     // of a name
std::optional<host::Color> GetColorByQualityAdd(int quality);  // of a name with its grade, and of the grade on a card
void SetItemTxtColor(host::Node text, int itemQuality);
