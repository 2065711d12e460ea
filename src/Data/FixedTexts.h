#pragma once
#include <string>
#include <string_view>

// A text that the code or a server gives in Chinese and without a text id, in the player's language: the language table
// holds its English twin (data/tools/texts/fixed.txt). One without a twin stays as it is.
std::string Twin(std::string_view chinese);

// Another player's name: that of a made-up one is in the player's language, every other one stays as it is.
std::string ShownName(std::string_view nickname);

std::string IntTimeToText(double secondsAgo);  // "[3天前]:", coloured
