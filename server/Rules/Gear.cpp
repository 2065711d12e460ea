/*
 * Makes new gems and emblems, puts them into the player's bag and the push to the client, and
 * works out their attributes. A gem carries its luck with it: stars and random factor are rolled
 * once in NewGem, and RaiseGem uses them for every later value. Sub-attributes come from random
 * picks on the way up, so they are stored and cannot be worked out again. An emblem's attributes
 * follow from its kind, quality and level, so WorkOutEmblem may rebuild them at any time.
 */
#include "server/Rules/Gear.h"

#include <utility>
#include <vector>

#include "Excels/Formulas/Gear.h"
#include "Excels/GemTables.h"
#include "GemstoneGetStonesProto.pb.h"
#include "TattooGetItemsProto.pb.h"
#include "server/Dice.h"
#include "server/Tables.h"

namespace practice {
namespace {

constexpr int GemEntry = 37;            // the itemType of a gem among rewards
constexpr int FirstGemAttribute = 100;  // an attribute's effect row is its type above this
constexpr double OneStar = 0.7, TwoStars = 0.25, LeastFactor = 0.9, MostFactor = 1.1;

// The effect row of an attribute that the gem does not have yet.
int RollGemAttribute(const tutorial::GemstoneInfo& gem) {
  // Only rows with a NuclearEffectParam can be attributes. The main attribute and the present
  // sub-attributes are left out, so no gem has the same one twice. In a new gem both are still
  // empty, and every such row can become the main one.
  std::vector<int> effects;
  for (const LNuclearEffectConfig& row : LoadTable<LNuclearEffectConfig>())
    if (row.NuclearEffectParam && row.Id != gem.gemstoneattriid() &&
        !std::ranges::count(gem.gemstoneattlist(), row.Id, &tutorial::GemstoneAttachment::attriid))
      effects.push_back(row.Id);
  return Luck().Pick(effects);
}

tutorial::GemstoneAttachment& AddSubAttribute(tutorial::GemstoneInfo& gem) {
  const int effect = RollGemAttribute(gem);
  auto& added = *gem.add_gemstoneattlist();
  // The entry is already in the list, so the first sub-attribute gets id 1.
  added.set_id(gem.gemstoneattlist_size());
  added.set_attriid(effect);
  // Effect row 103, for example, is attribute type 3.
  added.set_attritype(effect - FirstGemAttribute);
  return added;
}

// Until the gem has MostSubAttributes, each raise adds a new one, which goes from level 0 to 1.
// After that a random one of those it holds gains a level, and its value is worked out anew.
void RaiseSubAttribute(tutorial::GemstoneInfo& gem) {
  const int held = gem.gemstoneattlist_size();
  auto& raised = std::cmp_less(held, formula::MostSubAttributes)
                     ? AddSubAttribute(gem)
                     : *gem.mutable_gemstoneattlist(Luck().Roll(0, held - 1));
  raised.set_level(raised.level() + 1);
  raised.set_attrivalue(formula::GemSubAttribute(raised.attriid(), raised.level(), gem.starlevel(), gem.randvalue()));
}

tutorial::GemstoneInfo NewGem(int kind, int64_t id) {
  const auto& row = RowOf<LNuclearElementConfig>(kind);
  const double stars = Luck().Share();
  tutorial::GemstoneInfo gem;
  gem.set_id(id);
  gem.set_gemstoneid(kind);
  gem.set_heroid(0);
  gem.set_suittype(row.NuclearSet);
  gem.set_shape(row.ElementShape);
  gem.set_level(1);
  gem.set_exp(0);
  gem.set_gemstonislock(false);
  // A share below 0.7 gives one star, one below 0.95 gives two, and the rest give three.
  gem.set_starlevel(stars < OneStar ? 1 : stars < OneStar + TwoStars ? 2 : 3);
  gem.set_randvalue(LeastFactor + Luck().Share() * (MostFactor - LeastFactor));
  gem.set_gemstoneattriid(RollGemAttribute(gem));
  gem.set_attritype(gem.gemstoneattriid() - FirstGemAttribute);
  // The level is already 1, so no step is taken and this only works out the main attribute. Stars,
  // random factor and attribute must be set before it.
  RaiseGem(gem, gem.level());
  return gem;
}

tutorial::Tattoo NewEmblem(int kind, int64_t id) {
  const auto& row = RowOf<LTattooConfig>(kind);
  host::Json effects = host::Json::array();
  for (const TattooSkillEffect& effect : row.TattooSkillEffcet)
    effects.push_back(
        {{"ID", effect.ID}, {"Des", effect.Des}, {"ParamBase", effect.ParamBase}, {"ParamAdd", effect.ParamAdd}});
  tutorial::Tattoo emblem;
  emblem.set_id(id);
  emblem.set_tattooid(kind);
  emblem.set_heroid(0);
  emblem.set_tattoolevel(1);
  emblem.set_tattooexp(0);
  emblem.set_tattoostar(1);
  emblem.set_tattooquality(row.TattooQuality);
  emblem.set_tattooislock(false);
  emblem.set_tattooskilleffectstr(host::WriteJson(effects));
  // Reads the kind, quality and level set above, so it has to come after them.
  WorkOutEmblem(emblem);
  return emblem;
}

}  // namespace

Rewards GiveGems(Call& call, int kind, int count) {
  Rewards given;
  tutorial::GemstoneGetStonesResponse push;
  for (int i = 0; i < count; ++i) {
    const auto& gem = *push.add_gemstonelist() = NewGem(kind, call.NextId());
    // Each gem has a reward entry of its own with count 1, because the entry carries the id of
    // that one gem.
    auto& entry = *given.Add() = Goods(kind, 1).Listed();
    entry.set_itemtype(GemEntry);
    entry.set_id(gem.id());
  }
  // The bag and the client get the same list, with the ids and rolls made above.
  call.Game().mutable_gemstonelist()->MergeFrom(push.gemstonelist());
  call.Push(push);
  return given;
}

void GiveEmblems(Call& call, int kind, int count) {
  tutorial::TattooGetItemsResponse push;
  for (int i = 0; i < count; ++i) *push.add_tattoolist() = NewEmblem(kind, call.NextId());
  call.Game().mutable_tattoolist()->MergeFrom(push.tattoolist());
  call.Push(push);
}

void RaiseGem(tutorial::GemstoneInfo& gem, int level) {
  // Goes up one level at a time, so that a jump past two multiples of LevelsForSubAttribute raises
  // sub-attributes twice. A level at or below the present one takes none away.
  while (gem.level() < level) {
    gem.set_level(gem.level() + 1);
    if (gem.level() % formula::LevelsForSubAttribute == 0) RaiseSubAttribute(gem);
  }
  gem.set_attrivalue(formula::GemAttribute(gem.gemstoneattriid(), gem.level(), gem.starlevel(), gem.randvalue()));
}

void WorkOutEmblem(tutorial::Tattoo& emblem) {
  const int kind = emblem.tattooid(), level = emblem.tattoolevel();
  // The old list goes first; otherwise each call would add the attributes again, and AddGear would
  // sum them all.
  emblem.clear_tattoattrilist();
  const auto add = [&](int id, double value) {
    auto& attribute = *emblem.add_tattoattrilist();
    attribute.set_attriid(id);
    attribute.set_attrivalue(value);
  };
  for (size_t place = 0; place < formula::EmblemAttributes.size(); ++place)
    add(formula::EmblemAttributes[place], formula::EmblemAttribute(kind, emblem.tattooquality(), level, place));
  // Effects are numbered from 0 on their own, apart from the fixed attributes above.
  size_t place = 0;
  for (const TattooSkillEffect& effect : RowOf<LTattooConfig>(kind).TattooSkillEffcet)
    add(effect.ID, formula::EmblemEffect(kind, level, place++, effect.ParamBase, effect.ParamAdd));
}

}  // namespace practice
