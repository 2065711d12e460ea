#pragma once
#include "Excels/Columns.h"

// Texts, resources, sounds and the housekeeper.

// A value that a skill text shows.
struct SkillTextParam {
  RECORD(SkillTextParam);
  COLUMN(double, Base);
  COLUMN(double, Growth);  // per level
  COLUMN(int, Decimals);
};

// An entry of a rules page.
struct DescriptionEntry {
  RECORD(DescriptionEntry);
  COLUMN(int, ID);
  COLUMN(std::string, Title);
  COLUMN(std::string, Des);
};

// The turn of an effect at a position.
struct ResRotation {
  RECORD(ResRotation);
  COLUMN(int, PosID);
  COLUMN(double, x);
  COLUMN(double, y);
  COLUMN(double, z);
};

// One shown text. Key: text id, a STRING.
struct LLanguageConfig {
  ROW(LLanguageConfig);
  COLUMN(std::string, Id);
  COLUMN(std::string, Chinese);  // shown text for system language 6 and 10
  COLUMN(std::string, English);
  COLUMN(std::vector<SkillTextParam>, DecParam);  // entry k fills {k} of a skill text
};

// Text of a server result code. Key: the code.
struct LErrorDesConfig {
  ROW(LErrorDesConfig);
  COLUMN(int, ErrorCode);
  COLUMN(int, Id);
  COLUMN(std::string, Description);  // text id
  COLUMN(std::string, Button);       // text id of a button
};

// One rules page. Key: 1 to 9.
struct LDescriptionConfig {
  ROW(LDescriptionConfig);
  COLUMN(int, DesID);
  COLUMN(int, Id);
  COLUMN(std::string, DesName);  // text id of the page title
  COLUMN(std::vector<DescriptionEntry>, DesList);
};

// One asset or effect. Key: resource id, eight digits.
struct LResConfig {
  ROW(LResConfig);
  COLUMN(int, Id);
  COLUMN(std::string, ResName);                  // asset path
  COLUMN(std::optional<double>, LifeTime);       // seconds an effect lives
  COLUMN(std::optional<double>, FlyTime);        // seconds of flight
  COLUMN(std::vector<double>, ShaderDeviation);  // two numbers, own bodies
  COLUMN(std::optional<int>, Key);               // attach_key
  COLUMN(std::optional<int>, FirePoint);         // 0 placed, 1 front fire point, 2 back, 3 attacker's, 4 target's
  COLUMN(std::optional<int>, MoveType);          // 0 none, 1 mirrored on request, 2 random turn
  COLUMN(std::optional<int>, IsFly);             // 1 = yes
  COLUMN(std::optional<int>, IsScale);
  COLUMN(std::optional<int>, FaceToTarget);
  COLUMN(std::optional<int>, AttachToEnemy);
  COLUMN(std::optional<double>, ScaleParam);  // not 0 where IsScale is 1
  COLUMN(std::vector<ResRotation>, RotationOffset);
};

// One sound. Key: voice id.
struct LVoiceConfig {
  ROW(LVoiceConfig);
  COLUMN(int, Id);
  COLUMN(std::string, VoicePath);  // asset path
  COLUMN(int, IsLoop);             // 1 = loops
};

// Housekeeper lines and pictures. Key: 1 to N without a gap.
struct LHousekeeperConfig {
  ROW(LHousekeeperConfig);
  COLUMN(int, Id);
  COLUMN(std::vector<std::string>, TalkList);  // text ids
  COLUMN(std::vector<int>, Head_Pic);          // resource ids; the fifth is the figure of the tips
  COLUMN(int, Half_Pic);                       // reward box
  COLUMN(int, UI_Ani);                         // animated figure
  COLUMN(int, UIPic);                          // empty bag and defeat
};
