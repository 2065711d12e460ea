/*
 * Boots the game: Execute sets the seed, language, error reports, network and managers, then lets
 * the UI start and runs the preload in its callback. Preload gathers icon ids from the config
 * tables and asks for them in batches, whose assets go into the UI's m_AssetDic under their id or
 * name. Two counters join these loads: LoadIds and LoadNames raise the expected number,
 * ModuleLoadingComplete the received one. When the two meet, the bar is filled and LoadingOver
 * starts the login. The callbacks capture this, so the command must outlive the loads.
 */
#include "Director/FWStartcommand.h"

#include <algorithm>
#include <memory>

#include "Battle/LBattlePVPDuobao.h"
#include "Battle/LBattlePVPFromPVE.h"
#include "Battle/LBattleZCFromPVE.h"
#include "Battle/PVPClient/LPVPClient.h"
#include "Common/Ids.h"
#include "Common/Records/LoadOpenData.h"
#include "Common/UISessionID.h"
#include "Controller/Guide/LGuideCtrl.h"
#include "Controller/Load/LoadingCtrl.h"
#include "Data/LDataManager.h"
#include "Debug/ErrorReport.h"
#include "Debug/Log.h"
#include "Director/LDirector.h"
#include "Director/LDuplicateManager.h"
#include "Director/LLoginEnter.h"
#include "EventSystem/EventDefine.h"
#include "Excels/GemTables.h"
#include "Excels/HeroTables.h"
#include "Excels/ItemTables.h"
#include "Excels/LevelTables.h"
#include "Excels/SkillTables.h"
#include "Excels/Table.h"
#include "Host/Device.h"
#include "Host/Random.h"
#include "Manager/ComponentManager.h"
#include "Manager/LBattleManagement.h"
#include "Manager/LPrefabManager.h"
#include "Manager/LResManager.h"
#include "Manager/LSoundManager.h"
#include "Manager/NetworkManager.h"
#include "Manager/ObjectPoolManager.h"
#include "Manager/PopWindowManagemen.h"
#include "Manager/UIManager.h"
#include "Pay/PracticeSdk.h"

namespace {

// The last six digits of the time, read backwards: it changes every second.
uint64_t SeedOfNow() {
  std::string digits = std::to_string(static_cast<int64_t>(host::Date()));
  std::ranges::reverse(digits);
  // 1700000123 is reversed to 3210000071 and gives 321000; a second later it gives 421000. The
  // fast-changing digits come first, so neighbouring seconds give seeds that lie far apart.
  return std::stoull(digits.substr(0, 6));
}

}  // namespace

void FWStartcommand::Execute(const FWMessage&) {
  host::SeedRandom(SeedOfNow());
  host::SetLanguage(host::TheSettings().Language);
  // Evaluated when a report is made: an error logged before m_DataStands is set goes out with id 0
  // and leaves Game() untouched.
  ReportErrors([this] { return m_DataStands ? Game().GetOwnId() : 0; });
  Game().OnLeaveGame = [](bool isChange) { LLoginEnter::Instance().LeaveGame(isChange); };
  m_DataStands = true;
  if (host::TheSettings().Channel == "Practice") host::SetSdk(std::make_shared<PracticeSdk>());
  NetworkManager::Instance().Start();
  RegisterManagers();
  LGuideCtrl::Instance().Start();
  loadcount = 0;
  loadmaxcount = 1;  // the sounds report too
  TheUI().GameStart([this] {
    OpenWindow(UISessionID::Loading);
    StartProgress();
    Preload();
  });
}

// The battle view stands before the sound manager: on the events of a battle's set-up it is the first to hear.
void FWStartcommand::RegisterManagers() {
  FWFacade& facade = FWFacade::Instance();
  facade.AddMgr(mgr_name::Director, std::make_shared<LDirector>());
  facade.AddMgr(mgr_name::ResManager, std::make_shared<LResManager>());
  facade.AddMgr(mgr_name::UI_MGR, std::make_shared<UIManager>());
  facade.AddMgr(mgr_name::PopWindow, std::make_shared<PopWindowManagemen>());
  facade.AddMgr(mgr_name::BattleView, std::make_shared<LBattleManagement>());
  facade.AddMgr(mgr_name::SoundManager, std::make_shared<LSoundManager>());
  facade.AddMgr(mgr_name::PrefabManager, std::make_shared<LPrefabManager>());
  facade.AddMgr(mgr_name::DUP_MGR, std::make_shared<LDuplicateManager>());
  // The battle modes are singletons, so the facade shares ownership of the existing instance
  // instead of getting a second one.
  facade.AddMgr(mgr_name::PVE, LBattlePVE::Instance().shared_from_this());
  facade.AddMgr(mgr_name::PVPFromPVE, LBattlePVPFromPVE::Instance().shared_from_this());
  facade.AddMgr(mgr_name::ZCFromPVE, LBattleZCFromPVE::Instance().shared_from_this());
  facade.AddMgr(mgr_name::PVPClient, LPVPClient::Instance().shared_from_this());
  facade.AddMgr(mgr_name::PVP_DUOBAO, LBattlePVPDuobao::Instance().shared_from_this());
  facade.AddMgr(mgr_name::ObjPool, std::make_shared<ObjectPoolManager>());
  facade.AddMgr(mgr_name::ComMag, std::make_shared<ComponentManager>());
}

// Nobody knows how long the loads take: the bar creeps on meanwhile and waits at 99 %.
void FWStartcommand::StartProgress() {
  const auto loading = TheUI().Shown<LoadingCtrl>(UISessionID::Loading);
  // Needs the Loading window that Execute opened just before. A timer that already runs is left
  // alone, so m_Ticks is not reset under it.
  if (!loading || m_Progress.Active()) return;
  m_Ticks = 0;
  loading->Load(0, 100);
  // The 99 limits the ticks, so the last one shows 99 of 100 and the full bar is left to
  // ModuleLoadingComplete.
  m_Progress.Repeat(host::Clock::Game, 0.1, 0.2, 99, [this] {
    ++m_Ticks;
    if (const auto shown = TheUI().Shown<LoadingCtrl>(UISessionID::Loading)) shown->Load(m_Ticks, 100);
  });
}

void FWStartcommand::Preload() {
  const LDataManager& data = Game();
  GetMgr(mgr_name::ResManager).BeginPreload();

  std::vector<int> ids;
  for (const auto& row : data.GetLNuclearSetConfig()) ids.push_back(row.NuclearSetIcon);
  for (const auto& row : data.GetLNuclearElementConfig()) ids.push_back(row.ElementIcon);
  LoadIds(std::move(ids));

  for (const auto& [folder, names] : NamedAssets()) LoadNames(folder, names);

  ids.clear();
  for (const auto& row : data.GetItemTable()) ids.insert(ids.end(), {row.ItemIcon, row.ItemMiniIcon});
  LoadIds(std::move(ids));

  ids.clear();
  for (const auto& row : data.GetHeroTable()) {
    ids.insert(ids.end(), row.UIHead.begin(), row.UIHead.end());
    ids.insert(ids.end(), row.SpUI_Head.begin(), row.SpUI_Head.end());
    if (row.Display != hero_display::Never) ids.insert(ids.end(), row.Card_Pic.begin(), row.Card_Pic.end());
  }
  LoadIds(std::move(ids));

  ids.clear();
  // A chapter without an event title adds 0, which LoadIds drops.
  for (const auto& row : data.GetChapterTable()) ids.insert(ids.end(), {row.TitleBG, row.EventTitleBG.value_or(0)});
  for (const auto& row : data.GetLevelTable()) ids.push_back(row.LevelTitleBG);
  LoadIds(std::move(ids));

  ids.clear();
  for (const auto& row : data.GetSkillUpgradeConfig()) ids.push_back(row.SkillIcon);
  for (const auto& row : data.GetEquipStarConfig()) ids.push_back(row.icon);
  for (const auto& row : data.GetLGetWayConfig()) ids.push_back(row.Icon);
  LoadIds(std::move(ids));

  // The hero categories, the gem shapes, the pictures of the recharge tab.
  LoadIds({60000001, 60000002, 60000003, 60902001, 60902002, 60902003, 60902004, 60902005, 60902006, 60300890, 60300891,
           60300892, 60300893, 60300894, 60300895, 60300900, 60300901, 60300902});
  GetMgr(mgr_name::SoundManager).Load_ForeverAudioSource([this] { ModuleLoadingComplete(); });
}

void FWStartcommand::LoadNames(std::string_view bundle, const std::vector<std::string>& names) {
  // Raised before the request, while the 1 reserved for the sounds stays open until the end of
  // Preload: even a first answer that came at once would count 1 of 2 and could not end the
  // preload early.
  ++loadmaxcount;
  GetMgr(mgr_name::ResManager).GetAssetsByPath(bundle, names, [this, names](const std::vector<host::Asset>& assets) {
    // Assets are matched to names by index, so the answer must keep the order of the request. An
    // empty asset is skipped, but the batch still counts as done.
    for (size_t i = 0; i < assets.size(); ++i)
      if (assets[i]) TheUI().m_AssetDic.Put(names[i], assets[i]);
    ModuleLoadingComplete();
  });
}

void FWStartcommand::LoadIds(std::vector<int> ids) {
  ++loadmaxcount;
  // unique drops equal neighbours only, hence the sort: {5, 0, 5, 3} becomes {0, 3, 5, 5}, then
  // {0, 3, 5}, and without the zero {3, 5}.
  std::ranges::sort(ids);
  ids.erase(std::ranges::unique(ids).begin(), ids.end());
  std::erase(ids, 0);
  GetMgr(mgr_name::ResManager).LoadAssetByResList(ids, [this](const LResManager::Assets& assets) {
    for (const auto& [id, asset] : assets) TheUI().m_AssetDic.Put(id, asset);
    ModuleLoadingComplete();
  });
}

void FWStartcommand::ModuleLoadingComplete() {
  // The increment sits in the arguments, which are evaluated even while the Info level is off;
  // without this line the preload would never end.
  Log::Info("loaded", ++loadcount, "of", loadmaxcount);
  if (loadcount != loadmaxcount) return;
  // Stops the creeping first, so that no later tick sets the full bar back.
  m_Progress.Cancel();
  if (const auto loading = TheUI().Shown<LoadingCtrl>(UISessionID::Loading))
    loading->Load(loadcount, loadmaxcount, [this] { LoadingOver(); });
}

void FWStartcommand::LoadingOver() {
  Game().PrintAllData();
  Log::Info("assets", TheUI().m_AssetDic.Count());
  GetMgr(mgr_name::ResManager).EndPreload();
  CloseWindow(UISessionID::Loading);
  OpenWindow(LoadOpenData{});
  LLoginEnter::Instance().Login();
}
