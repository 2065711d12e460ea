#include "Data/LDataManager.h"
#include "Manager/Texts.h"
#include "Screens/Gallery.h"
#include "UIScripts/Ranking.h"

namespace gallery {
namespace {

NPlayTeamInfoData Team() {
  NPlayTeamInfoData data;
  for (const int id : {1001, 1002, 1006, 1012, 1021}) data.data.push_back({id, 45, 5, 8, 12345});
  data.name = Tid("TID_UI_TotalTop_0001", "Ada");
  return data;
}

// A ranking with the player on its second place.
auto Ranking(int rows) {
  return [rows] {
    RankingData data{.myValue = 1234567};
    for (int i = 1; i <= rows; ++i) {
      RankRecord row{.rank = i, .vip = i % 4, .level = 60 - i, .nickName = "星火" + std::to_string(i)};
      row.rankValue = 1300000 - i * 12345;
      row.head = 1000 + i;
      if (i == 2) row.nickName = Game().GetOwnName();
      if (i % 3) row.heros = {{.heroId = 1001, .level = 40, .starLevel = 3, .qualityLevel = 5, .fc = 12345}};
      data.rankData.push_back(row);
    }
    return data;
  };
}

ActivityHeroTopData RewardedPlaces() {
  const std::string params = R"({"RankingAward":[
    {"Ranking":1,"AwardList":[{"Item":200000,"Num":500},{"Item":300001,"Num":20},{"Item":300004,"Num":5}]},
    {"Ranking":2,"AwardList":[{"Item":200000,"Num":300}]},{"Ranking":3,"AwardList":[{"Item":200000,"Num":200}]},
    {"Ranking":4,"AwardList":[{"Item":200000,"Num":100}]},{"Ranking":5,"AwardList":[{"Item":200001,"Num":90000}]},
    {"Ranking":6,"AwardList":[{"Item":200001,"Num":80000}]}],
    "PrefabDes":["","","","","","","","","","","","","","","","No. %s: %s","Points: %s"]})";
  ActivityHeroTopData data{Ranking(4)().rankData, params, {}};
  return data;
}

const std::vector<Exhibit> Exhibits = {
    {UISessionID::TopHome},
    {RewardedPlaces},
    {{UISessionID::LevelTop, Ranking(30)}},
    {{UISessionID::LevelTop, Ranking(0)}, "empty"},
    {{UISessionID::TotalForceTop, Ranking(12)}},
    {{UISessionID::TotalStarTop, Ranking(3)}},
    {Team},
};
const Wing Rankings("Rankings", Exhibits);

}  // namespace
}  // namespace gallery
