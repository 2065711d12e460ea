/*
 * Turns a stage's minutes into hours, so 240 reads as 4.
 */
#pragma once
#include <string>

#include "Excels/DefaultTable.h"
#include "Manager/Texts.h"

inline std::string DurationText(const SearchStage& stage) { return Tid("TID_UI_HuntingFind_Hours", stage.Time / 60); }
