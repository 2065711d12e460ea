#include "Controller/Gem/GemScreen.h"

#include <algorithm>
#include <memory>
#include <utility>

#include "Controller/CardUpgrade/CardUpgradeCtrl.h"
#include "Data/LDataManager.h"
#include "GemstoneTakeOffProto.pb.h"
#include "UIScripts/CurrencyBar.h"
#include "UIScripts/GearSwap.h"

const GemstoneRecord* FindGem(int heroId, int64_t id) {
  if (const HeroDataPtr hero = Game().GetSaveHeroData(heroId))
    for (const GemstoneRecord& gem : hero->gemstoneList)
      if (gem.id == id) return &gem;
  return Game().GetGemstoneListById(id);
}

const GemstoneRecord* WornGem(int heroId, int shape) {
  const auto& worn = Game().GetSaveHeroDataGemstoneList(heroId);
  const auto found = std::ranges::find(worn, shape, &GemstoneRecord::shape);
  return found == worn.end() ? nullptr : &*found;
}

void CloseGemInfo() {
  CloseWindow(UISessionID::GemInfo);
  CloseWindow(UISessionID::GemInfoTwo);
}

void OpenGemInfo(const Destination& popup) {
  CloseWindow(popup.Screen());
  OpenWindow(popup);
}

void GemScreen::Decline(std::string_view textId) {
  PlaySound(sound::Tab);
  ShowToast(Tid(textId));
}

void GemScreen::TakeOff(int heroId, const GemstoneRecord& gem, std::function<void()> done) {
  if (Game().ReturnIsAddGem()) return Decline("TID_Tips_Gem_0001");
  PlaySound(sound::Press);
  tutorial::GemstoneTakeOffRequest request;
  request.set_id(gem.id);
  request.set_heroid(Game().GetSaveHeroData(heroId)->id);
  Request(request,
          [swap = std::make_shared<GearSwap>(heroId), heroId, id = gem.id, shape = gem.shape, done = std::move(done)] {
            swap->GemChanged(shape, 0);
            std::erase_if(Game().GetSaveHeroData(heroId)->gemstoneList,
                          [id](const GemstoneRecord& worn) { return worn.id == id; });
            RefreshHeroScreen();
            done();
          });
}

void GemScreen::CoverHeroScreen() {
  MoveAway(UISessionID::CardUpgrade);
  SetOwnHeroesSeen(false);
}

void GemScreen::UncoverHeroScreen() {
  CloseGemInfo();
  MoveBack(UISessionID::CardUpgrade);
}

void GemScreen::ReturnToHeroScreen(int markedShape) {
  RefreshHeroScreen();
  SetOwnHeroesSeen(true);
  SetCurrency(Wealth::None, Wealth::Gold, Wealth::Gem);
  if (const auto screen = TheHeroScreen()) screen->ChangeBaoShiButtonBG(markedShape);
}

void GemScreen::RefreshHeroScreen() {
  const auto screen = TheHeroScreen();
  if (!screen) return;
  screen->RefreshGem();
  ShowOwnHeroes(screen->HeroId);
}
