#include "Controller/Home/PlayInfoCtrl.h"

#include <algorithm>

#include "Data/LDataManager.h"
#include "Excels/DefaultTable.h"
#include "Excels/HeroTables.h"
#include "Excels/Table.h"
#include "Host/Random.h"
#include "Manager/LSoundManager.h"
#include "RoleHeadPortraitDataProto.pb.h"
#include "RoleHeadPortraitUpdateProto.pb.h"
#include "RoleNicknameDiamondProto.pb.h"
#include "RoleNicknameUpdateProto.pb.h"
#include "UIScripts/IfLost.h"

namespace {

constexpr int LongestName = 6;
constexpr int HeadsInLine = 5, HeadLine = 120;

const LHeadSetConfig* OwnHead() {
  for (const LHeadSetConfig& row : Game().GetLHeadSetConfig())
    if (row.HeadId == Game().GetOwnIconID()) return &row;
  return nullptr;
}

}  // namespace

void PlayInfoCtrl::OnPostLoad() {
  GateOpening();
  CloseOn(m_View.BGBut);
  ShowInfo();

  OnTap(m_View.HeadBut, [this] { AskHeads(); });
  OnTap(m_View.ChangeHeadBut, [this] { AskHeads(); });
  OnTap(m_View.NameBut, [this] { AskPrice(); });
  OnTap(m_View.SystemBut, [this] { ShowPanel(m_View.SystemSetPanel, "TID_UI_PlayInfo_0001"); });

  m_View.NewName.SetInputLimit(LongestName);
  OnTap(m_View.RandomBut, [this] { RandomName(); });
  OnTap(m_View.NameConfirmBut, [this] { ChangeName(); });
  for (const Node back : {m_View.NameCancelBut, m_View.HeadBackBut, m_View.HeadConfirmBut, m_View.SystemConfirmBut})
    OnTap(back, [this] { ShowInfo(); });
  for (const Node leave : {m_View.LeaveBut, m_View.SystemLeaveBut})
    OnTap(leave, [] {
      PlaySound(sound::Tab);
      Game().LeaveGame();
    });
  BindSettings();
}

void PlayInfoCtrl::ShowPanel(Node panel, std::string_view titleId) {
  for (const Node other : {m_View.InfoPanel, m_View.NameSetPanel, m_View.HeadSetPanel, m_View.SystemSetPanel})
    other.SetActive(other == panel);
  m_View.Title.SetText(Tid(titleId));
}

void PlayInfoCtrl::ShowInfo() {
  ShowPanel(m_View.InfoPanel, "TID_UI_PlayInfo_0001");
  const PlayerRecord& player = Game().GetOwnData().player;
  const bool isHighest = player.level == Game().m_DefCfg.max_role_level;
  const std::string level = std::to_string(player.level);
  m_View.Name.SetText(player.nickname);
  m_View.Level.SetText(isHighest ? level + Tid("TID_UI_PlayInfo_0004") : level);
  m_View.Exp.SetText(std::to_string(player.exp) + "/" + std::to_string(Game().GetLUpgradeConfig(player.level).Need));
  m_View.HeroLevel.SetText(level);
  m_View.Account.SetText(player.playerId);
  m_View.Vip.SetActive(Game().GetVipLevel() > 0);
  m_View.Vip.Find("Text").SetText("V" + std::to_string(Game().GetVipLevel()));
  ShowHead();
}

void PlayInfoCtrl::ShowHead() {
  if (const LHeadSetConfig* row = OwnHead()) m_View.Head.SetPicture(TheUI().m_AssetDic.Picture(row->HeadResID));
}

// --- A new name ---

void PlayInfoCtrl::AskPrice() {
  Request(tutorial::RoleNicknameDiamondRequest(), [this](const auto& answer) {
    m_Price = answer.diamond();
    ShowPanel(m_View.NameSetPanel, "TID_UI_PlayInfo_0003");
    m_View.OldName.SetText(Game().GetOwnName());
    m_View.NewName.SetInput("");
    m_View.Price.SetText(m_Price);
  });
}

void PlayInfoCtrl::RandomName() {
  PlaySound(sound::Press);
  const auto& names = LoadTable<LRandomNameConfig>();
  const auto row = [&]() -> const LRandomNameConfig& {
    return *names.Find(static_cast<int>(host::Random(1, static_cast<int64_t>(names.size()))));
  };
  const std::string first = Tid(row().Name1), middle = Tid(row().Name2), last = Tid(row().Name3);
  m_View.NewName.SetInput(first + middle + last);
}

void PlayInfoCtrl::ChangeName() {
  const std::string name = m_View.NewName.Input();
  if (name.empty() || name == Tid("TID_UI_PlayInfo_0005")) return Refuse(Tid("TID_Tips_Logon_0004"));
  if (Game().GetSensitiveWords(name)) return Refuse(Tid("TID_Tips_Common_0003"));
  if (name == Game().GetOwnName()) return Refuse(Tid("TID_UI_PlayInfo_0006"));
  if (Game().GetGem() < m_Price) return Shortage(item::Diamonds, Tid("TID_UI_PlayInfo_0007"));
  tutorial::RoleNicknameUpdateRequest request;
  request.set_nickname(name);
  Request(
      request,
      [this, name] {
        Game().SetOwnName(name);
        Game().SetGem(Game().GetGem() - m_Price);
        EVENT_DATA_UPDATE();
        ShowInfo();
      },
      IfLost([this] { AskPrice(); }));
}

// --- A new portrait ---

void PlayInfoCtrl::AskHeads() {
  Request(tutorial::RoleHeadPortraitDataRequest(), [this](const auto& answer) {
    ShowPanel(m_View.HeadSetPanel, "TID_UI_PlayInfo_0002");
    ShowHeads({answer.headportraitlist().begin(), answer.headportraitlist().end()});
  });
}

void PlayInfoCtrl::ShowHeads(const std::vector<int>& owned) {
  const auto isOwned = [&](const LHeadSetConfig* row) { return std::ranges::count(owned, row->HeadId) > 0; };
  std::vector<const LHeadSetConfig*> rows;
  for (const LHeadSetConfig& row : Game().GetLHeadSetConfig()) rows.push_back(&row);
  std::ranges::stable_partition(rows, isOwned);

  const Node content = m_View.Heads.Content();
  const Node form = content.Child(0);
  ClearRows(form, content);
  double scroll = 0;
  for (size_t i = 0; i < rows.size(); ++i) {
    const LHeadSetConfig& row = *rows[i];
    const Node head = AddRow(form, content, std::to_string(row.HeadId));
    head.Find("Icon").SetPicture(TheUI().m_AssetDic.Picture(row.HeadResID));
    const bool isOwn = row.HeadId == Game().GetOwnIconID();
    head.Find("Chosen").SetActive(isOwn);
    if (isOwn) scroll = static_cast<double>((i + 1) / HeadsInLine) * HeadLine;
    if (isOwned(&row)) {
      head.OnPress([this, id = row.HeadId] { ChangeHead(id); });
    } else {
      head.Find("Icon").SetMaterial("UIGray");
      head.OnPress([tip = row.UnlockTips] { ShowToast(Tid(tip)); });
    }
  }
  After(0.01, [this, scroll] { m_View.Heads.SetScrollPos({0, scroll}); });
}

void PlayInfoCtrl::ChangeHead(int head) {
  tutorial::RoleHeadPortraitUpdateRequest request;
  request.set_headportrait(head);
  Request(request, [this, head] {
    Game().SetOwnIconID(head);
    EVENT_DATA_UPDATE();
    ShowInfo();
  });
}

// --- Settings ---

void PlayInfoCtrl::BindSettings() {
  LSoundManager& sound = GetMgr(mgr_name::SoundManager);
  m_View.MusicBut.SetOn(sound.BackgroundMusic == 1);
  m_View.SoundBut.SetOn(sound.SpecialEffectsMusic == 1);
  m_View.MusicBut.OnToggle([&sound](bool on) { sound.SetBoolVolume_BackgroundMusic(on); });
  m_View.SoundBut.OnToggle([&sound](bool on) { sound.SetBoolVolume_SpecialEffectsMusic(on); });
}

REGISTER_SCREEN(PlayInfoCtrl, PlayInfo);
