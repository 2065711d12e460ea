#pragma once
#include "Excels/Columns.h"

// Guides, the demo battle's heroes and stories.

// When a guide step is skipped; the kind decides which fields it reads.
struct GuideSkip {
  RECORD(GuideSkip);
  COLUMN(int, ID);  // kind 1 to 12
  COLUMN(std::vector<int>, Hero);
  COLUMN(int, Equip);
  COLUMN(std::vector<int>, InstancingType);
  COLUMN(std::vector<int>, ActivityID);
  COLUMN(std::vector<int>, LevelId);
  COLUMN(std::vector<ItemCount>, Item);
  COLUMN(int, EmailId);
  COLUMN(int, MissionId);
  COLUMN(int, Skill);
  COLUMN(int, Lv);
  COLUMN(int, Type);
  COLUMN(int, ChapterID);
  COLUMN(int, TriggeNext);  // 1 = the step it moves to starts at once
  COLUMN(int, StepID);      // 0 = the next one
};

// The ring around an anchor.
struct GuideAperture {
  RECORD(GuideAperture);
  COLUMN(int, ResID);
  COLUMN(double, Scale);
  COLUMN(double, PosX);
  COLUMN(double, PosY);
};

// The finger at an anchor.
struct GuideArrow {
  RECORD(GuideArrow);
  COLUMN(int, ResID);
  COLUMN(double, PosX);
  COLUMN(double, PosY);
};

// The speech bubble of a step.
struct GuideBubble {
  RECORD(GuideBubble);
  COLUMN(int, Type);  // 0 housekeeper, 1 first battle, 2 explanation
  COLUMN(int, ResID);
  COLUMN(double, PosX);
  COLUMN(double, PosY);
  COLUMN(std::string, Text);  // text ids
  COLUMN(std::string, Name);
  COLUMN(std::string, Title);
  COLUMN(std::string, Tips1);
  COLUMN(std::string, Tips2);
  COLUMN(std::string, Sound);  // voice id
};

// An action of a step.
struct GuidePerformed {
  RECORD(GuidePerformed);
  COLUMN(int, ID);  // kind 1 to 15
  COLUMN(std::string, Story);
  COLUMN(int, Button);  // anchor id
};

// What completes a step.
struct GuideFinish {
  RECORD(GuideFinish);
  COLUMN(int, ID);
  COLUMN(double, DelayTime);  // milliseconds
};

// A skill of a demo hero.
struct HeroSkillLevel {
  RECORD(HeroSkillLevel);
  COLUMN(int, skillId);
  COLUMN(int, level);
  COLUMN(int, extraLevel);
};

// One command of a story; the kind decides which fields it reads. Times are milliseconds, names and texts text ids.
struct StoryCommand {
  RECORD(StoryCommand);
  COLUMN(int, CmdID);  // kind 1 to 23
  COLUMN(int, ScenesRes);
  COLUMN(std::string, ScenesText);
  COLUMN(double, DeleteTime);
  COLUMN(int, BGMusic);
  COLUMN(int, ActorRes);
  COLUMN(int, MoveTargetPoint);
  COLUMN(double, ActorDirection);  // 1 or -1
  COLUMN(double, ActorDisplayTime);
  COLUMN(double, ActorHideTime);
  COLUMN(double, DeleteDelayTime);
  COLUMN(double, DarkenTime);
  COLUMN(double, BrightenTime);
  COLUMN(int, MoveType);
  COLUMN(double, MoveTime);
  COLUMN(std::string, Name);
  COLUMN(int, FaceRes);
  COLUMN(int, HideFaceRes);
  COLUMN(int, MoodRes);
  COLUMN(int, HideMoodRes);
  COLUMN(double, PosX);
  COLUMN(double, PosY);
  COLUMN(std::string, Dialogue);
  COLUMN(double, DialogueSpeed);  // characters per second
  COLUMN(int, Voice);
  COLUMN(std::vector<int>, Color);  // red, green, blue
  COLUMN(std::string, NameFront);
  COLUMN(std::string, NameBehind);
  COLUMN(std::string, Country);
  COLUMN(std::string, CountryEn);
  COLUMN(std::string, Des);
  COLUMN(std::string, Title);
  COLUMN(std::string, ChapterTitleNum);
  COLUMN(std::string, ChapterTitleName);
  COLUMN(std::string, StoryType);
};

// One guide module. Key: module id.
struct LGuideListConfig {
  ROW(LGuideListConfig);
  COLUMN(int, Id);
  COLUMN(int, NextID);                         // the following module
  COLUMN(int, Type);                           // 0 forced, 1 weak
  COLUMN(std::string, GuideName);              // name of its step table
  COLUMN(int, OpenLevel);                      // player level
  COLUMN(std::vector<int>, OpenTime);          // not empty: only while material dungeons are open and from 5 o'clock on
  COLUMN(int, OpenLevelID);                    // level to clear before the first screen offers the guide, 0 none
  COLUMN(std::vector<int>, OpenActivity);      // activity types of which one must be listed
  COLUMN(std::string, OpenSystemText);         // text id of the housekeeper's line
  COLUMN(std::optional<int>, OpenSystemIcon);  // resource id on the housekeeper's button
  COLUMN(std::optional<int>, HousekeeperGuild);
  COLUMN(std::string, Open_TriggerUI);  // screen that starts the guide at Open_StartStep, or ""
  COLUMN(std::optional<int>, Open_StartStep);
  COLUMN(std::string, Open_TriggerUI2);
  COLUMN(std::optional<int>, Open_StartStep2);
  COLUMN(std::string, Open_TriggerUI3);
  COLUMN(std::optional<int>, Open_StartStep3);
};

// One step of a guide; each guide has a table of its own, named by GuideName of LGuideListConfig.
struct LGuideStepConfig {
  ROW(LGuideStepConfig);
  COLUMN(int, Id);
  COLUMN(int, SaveGuideID);   // saved when the step completes, 0 nothing
  COLUMN(int, StatisticsID);  // reported when the step begins, 0 nothing
  COLUMN(int, Trigger);       // kind 0 to 9
  COLUMN(std::optional<GuideSkip>, Skip);
  COLUMN(std::string, TriggerUI);            // screen that triggers 1, 6 and 7 wait for, or ""
  COLUMN(int, LockScreen);                   // kind 0 to 4
  COLUMN(std::optional<int>, AnchorButton);  // LButtonManageConfig id
  COLUMN(std::optional<GuideAperture>, Aperture);
  COLUMN(std::optional<GuideArrow>, Arrow);
  COLUMN(std::optional<GuideBubble>, Bubble);
  COLUMN(std::vector<GuidePerformed>, Performed);
  COLUMN(GuideFinish, Finish);
  COLUMN(int, AutoNext);  // 1 = the next step starts at once
};

// One guide anchor. Key: anchor id.
struct LButtonManageConfig {
  ROW(LButtonManageConfig);
  COLUMN(int, Id);
  COLUMN(std::string, Button);  // path of the node from the scene root
};

// Own heroes of the demo battle. Key: position 1 to 5.
struct LGuideHeroConfig {
  ROW(LGuideHeroConfig);
  COLUMN(int, Id);
  COLUMN(int, posId);  // battle place 1 to 5
  COLUMN(int, level);
  COLUMN(int, Category);  // talent 1 to 3
  COLUMN(int, heroId);    // hero config id
  COLUMN(int, starLevel);
  COLUMN(int, qualityLevel);
  COLUMN(int, hp);
  COLUMN(int, restoreHp);
  COLUMN(int, atk);
  COLUMN(int, def);
  COLUMN(int, mDef);
  COLUMN(int, cri);
  COLUMN(int, anticritVal);
  COLUMN(int, hit);
  COLUMN(int, eva);
  COLUMN(int, maxEnergy);
  COLUMN(std::vector<HeroSkillLevel>, skillList);
  COLUMN(std::vector<int>, SkillList);  // the ids of skillList
  COLUMN(int, damRange);
  COLUMN(int, defRange);
  COLUMN(int, currentHp);
  COLUMN(int, currentEnergy);
};

// One row of a story script; each story has a table of its own.
struct LStoryConfig {
  ROW(LStoryConfig);
  COLUMN(int, Id);
  COLUMN(int, Time);  // least duration in ms; -1 waits for a tap
  COLUMN(StoryCommand, Command);
};
