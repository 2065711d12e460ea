#include <benchmark/benchmark.h>

#include "CommonProto.pb.h"
#include "Data/LDataManager.h"
#include "Excels/GemTables.h"
#include "Excels/HeroTables.h"
#include "Excels/ItemTables.h"
#include "Excels/LevelTables.h"
#include "Excels/SkillTables.h"
#include "Excels/Table.h"
#include "Excels/TableReader.h"
#include "Excels/TextTables.h"
#include "Host/Assets.h"
#include "Host/Json.h"

// What the data layer may cost: reading the tables at the start, beside the JSON library on the same content, and the
// work for a big collection in one frame.

namespace {

// A value of a table as the JSON that says the same.
host::Json ToJson(TableText& text) {
  if (text.Sees('"')) return std::string(text.Quoted());
  if (text.TakeNil()) return nullptr;
  if (!text.Take('{')) {
    const double number = text.Number();
    if (number == static_cast<double>(static_cast<int64_t>(number))) return static_cast<int64_t>(number);
    return number;
  }
  host::Json json = text.Sees('[') ? host::Json::array() : host::Json::object();
  while (!text.Take('}')) {
    if (json.is_array()) {
      text.Position();
      json.push_back(ToJson(text));
    } else {
      const std::string name(text.Name());
      json[name] = ToJson(text);
    }
    text.Expect(',');
  }
  return json;
}

std::string AsJson(const std::string& table) {
  TableText text("", table);
  text.Open();
  host::Json rows = host::Json::object();
  while (!text.Take('}')) {
    const std::string key(text.Key());
    rows[key] = ToJson(text);
    text.Expect(',');
  }
  return rows.dump();
}

template <typename Row>
std::string Content() {
  return *host::ReadDataFile("Excels/" + std::string(Row::TableName) + ".table");
}

template <typename... Rows>
void ReadTables(benchmark::State& state) {
  const std::string contents[] = {Content<Rows>()...};
  for (auto _ : state) {
    size_t next = 0;
    (benchmark::DoNotOptimize(Table<Rows>(ReadTable<Rows>(Rows::TableName, contents[next++]))), ...);
  }
}

template <typename... Rows>
void ReadTheSameAsJson(benchmark::State& state) {
  const std::string contents[] = {AsJson(Content<Rows>())...};
  for (auto _ : state)
    for (const std::string& content : contents) benchmark::DoNotOptimize(host::Json::parse(content));
}

#define ALL_BIG_TABLES                                                                                              \
  LEquipQualityConfig, LLanguageConfig, LBulletConfig, LCostConfig, LSkillConfig, LSkillUpgradeConfig, LItemConfig, \
      LResConfig, LLevelConfig, LMonsterConfig, LHeroConfig, LStarConfig, LQualityConfig, LEquipStarConfig,         \
      LNuclearElementConfig, LAwardLevelConfig
BENCHMARK(ReadTables<ALL_BIG_TABLES>)->Unit(benchmark::kMillisecond);
BENCHMARK(ReadTheSameAsJson<ALL_BIG_TABLES>)->Unit(benchmark::kMillisecond);

// 500 heroes: stats from their records, stats and fighting power of their designs.
void StatsOf500Heroes(benchmark::State& state) {
  const LDataManager& data = LDataManager::Instance();
  std::vector<HeroRecord> heroes;
  for (int i = 0; heroes.size() < 500; ++i)
    for (const LHeroConfig& row : data.GetHeroTable()) {
      HeroRecord& hero = heroes.emplace_back();
      hero.heroId = row.Id;
      hero.starLevel = row.star_level;
      hero.level = i % 60 + 1;
      hero.skillList.resize(6);
    }
  for (auto _ : state)
    for (const HeroRecord& hero : heroes) {
      benchmark::DoNotOptimize(data.GetHeroProperty(hero));
      benchmark::DoNotOptimize(data.GetCardGeneralProperty(hero.heroId, hero.starLevel, hero.level));
    }
}
BENCHMARK(StatsOf500Heroes)->Unit(benchmark::kMillisecond);

void OneRowById(benchmark::State& state) {
  const LDataManager& data = LDataManager::Instance();
  for (auto _ : state) benchmark::DoNotOptimize(data.GetHeroConfigByID(1021).Priority);
}
BENCHMARK(OneRowById);

}  // namespace
