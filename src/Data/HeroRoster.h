#pragma once
#include <map>
#include <vector>

#include "Data/CardProperty.h"
#include "Excels/Rows.h"

namespace tutorial {
class EnterGameResponse;
}

// A hero's row with the first picture of each of its lists.
struct HeroDisplayRow {
  const LHeroConfig* cfg;
  int Body_Own, Body_Enemy, Action_Head, UIHead, SpUI_Head, Card_Pic, ArtShowPic;
};

// An owned hero with all the experience it ever got.
struct HeroGrowth : HeroData {
  int64_t sumExp = 0;
  int maxStar = 0;
};

// The player's heroes by config id. A push replaces the whole record: who holds the old one keeps it.
class HeroRoster {
 public:
  struct Level {
    int level;
    int64_t exp;   // inside it
    int64_t need;  // for the next
  };
  enum class DisplayState { Obtained, CanActivate, Grey, Unknown };

  void InitSaveHeroList(const tutorial::EnterGameResponse& answer);
  void SetSaveHero(const tutorial::Hero& hero);

  const std::map<int, HeroDataPtr>& GetSaveHeroList() const { return m_SaveHeroList; }
  HeroDataPtr GetSaveHeroData(int hero) const;  // empty when the hero is not owned
  bool HasTheCard(int hero) const { return m_SaveHeroList.contains(hero); }
  HeroGrowth GetSaveHeroByHeroID(int hero) const;                                  // of an owned hero
  const std::vector<GemstoneRecord>& GetSaveHeroDataGemstoneList(int hero) const;  // what an owned hero wears

  Level CalculateCradLV(int64_t sumExp) const;
  int64_t UpCardNeedExp(int level) const;  // all experience from level 1 up to that level

  HeroDisplayRow GetHeroConfigJudgmentWakeByID(int hero) const;
  int GetHeroMaxStar(int hero) const;
  bool IsWake(int hero) const;
  const LStarConfig* GetMaxSkillList(int hero) const;  // the row whose SkillList names all skills
  const LStarConfig* GetMinSkillList(int hero) const;
  const LStarConfig* GetStarConfigWithHeroIDAndStarLevel(int hero, int star) const;
  int GetUnlockStarByHeroSkillID(int hero, int skill) const;
  int GetChipCount(const LHeroConfig& hero) const;
  std::map<int, DisplayState> GetHeroListByNatureType(int nature) const;

  bool GetStrItemByHeroID(int hero) const;                                     // red dot: the hero can star up
  bool GetStrItemByHero() const;                                               // some hero can, or one can be composed
  bool GetSaveTeamsById(const std::vector<int>& heroes, int levelType) const;  // the saved team holds them all
  bool GetSaveHeroByIdList(const std::vector<int>& heroes) const { return heroes.empty(); }

 private:
  const HeroData& Owned(int hero) const;

  std::map<int, HeroDataPtr> m_SaveHeroList;
};

// The strongest first: by fighting power, star, quality, then the lower id.
std::vector<HeroDataPtr> RetrueTableSort(const std::map<int, HeroDataPtr>& heroes);
