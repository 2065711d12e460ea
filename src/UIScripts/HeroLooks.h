#pragma once
#include <cstdint>
#include <string>

#include "Host/Node.h"

// How heroes and their qualities appear, wherever they are shown large.

std::string GradeText(int quality);            // "+2" inside a band of qualities; empty at its first one
void ShowGrade(host::Node text, int quality);  // the same in the band's colour
void ShowGradedName(host::Node text, int heroId, int quality);
void ShowFigure(host::Node image, int heroId);  // from head to foot; it appears when it has loaded

// Fills a "StudentsRegisterItem", the card of the roster. The line at its foot gives the level.
void SetStudentsRegisterItem(host::Node card, int heroId, int level, int starLevel, int qualityLevel);
// The same card in grey, for a hero whose chips the player still collects.
void SetWantedStudent(host::Node card, int heroId, int chips, int needed);

std::string OutOf(int64_t part, int64_t whole);  // "12/30"
double FillOf(int64_t part, int64_t whole);      // for a bar: at most 1, and full where nothing is needed

bool CanGrow(int heroId);  // in level, stars, skills or equipment, as far as they are open
