#include <algorithm>

#include "Common/Records/HeroInfoShowData.h"
#include "Controller/LiangJin/LiangJinCtrl.h"
#include "Controller/Story/Records.h"
#include "Excels/HeroTables.h"
#include "Host/DrawAhead.h"

// A reveal has three stages: the crucible boils, the cards come, and at last the buttons act.

void LiangJinCtrl::BindReveal(const Reveal& reveal, std::function<void()> again) {
  for (const Node later : {reveal.Crucible, m_View.m_TopImage}) host::DrawAhead(later);
  OnTap(reveal.Back, [this, group = reveal.Group] {
    PlaySound(sound::Back);
    group.SetActive(false);
    m_View.m_TopImage.SetActive(false);
    m_View.m_Content.SetActive(true);
    if (group == m_View.m_ShiCi.Group) ShowPityBox();
  });
  OnTap(reveal.Again, std::move(again));
}

void LiangJinCtrl::BeginReveal(Reveal reveal, int voice, std::function<void()> brewed) {
  SetRevealed(false);
  m_View.m_Content.SetActive(false);
  reveal.Group.SetActive(false);  // shown anew, its animations start over
  reveal.Group.SetActive(true);
  SetBrewing(reveal, true);
  MoveAway(UISessionID::MainPage);
  PlayTemporarySound(voice);

  int best = 1;
  for (const Drawn& drawn : m_ChouJiangInfo)
    if (drawn.Hero) best = std::max(best, drawn.Hero->aptitude);
  ShineFor(best, reveal.Crucible);
  reveal.Crucible.OnAnimationEnd([this, reveal, brewed = std::move(brewed)] {
    SetBrewing(reveal, false);
    brewed();
  });
}

void LiangJinCtrl::SetBrewing(Reveal reveal, bool brewing) {
  for (const Node part : {reveal.Crucible, reveal.Ward}) part.SetActive(brewing);
  for (const Node part : {reveal.Back, reveal.Again, reveal.Cost, m_View.m_TopImage}) part.SetActive(!brewing);
}

void LiangJinCtrl::SetRevealed(bool revealed) {
  for (const Reveal& reveal : {m_View.m_YiCi, m_View.m_ShiCi})
    for (const Node button : {reveal.Back, reveal.Again}) button.SetEnabled(revealed);
}

// The card stays hidden while the crucible boils.
void LiangJinCtrl::SetChou(DrawnCard& card, const Drawn& drawn) {
  card.Clear();
  if (!drawn.Hero) return;
  card.SetHero(*drawn.Hero);
  if (drawn.Chips) return card.SetChips(*drawn.Chips, drawn.ChipCount);
  card.Button.OnPress([id = drawn.Hero->Id] {
    PlaySound(sound::Press);
    OpenWindow(HeroInfoShowData{id});
  });
}

// The new heroes greet the player, and the currency bar comes back after them.
void LiangJinCtrl::EndReveal() {
  SetRevealed(true);
  const auto showBar = [] { MoveBack(UISessionID::MainPage); };
  StoryData greetings{{}, showBar, [] { MoveBack(UISessionID::HeroInfoShow); }};
  for (const Drawn& drawn : m_ChouJiangInfo)
    if (drawn.IsNew() && !drawn.Hero->NewCard.empty()) greetings.Storys.push_back(drawn.Hero->NewCard);
  if (greetings.Storys.empty()) return showBar();
  MoveAway(UISessionID::HeroInfoShow);  // who tapped a card sees no details behind the greeting
  OpenWindow(greetings);
}

// ---- One card ----

void LiangJinCtrl::ChouYi(bool again) {
  ChouJiang(1, again, [this] {
    m_View.m_lianjinka.SetActive(true);
    m_View.m_lianjinka.Child(0).OnAnimationEnd({});
    BeginReveal(m_View.m_YiCi, sound::SingleDraw, [this] { ChouYi_LianJin_Ani(); });
    SetChou(m_View.m_YiCi_Hero, m_ChouJiangInfo.front());
    host::DrawAhead(m_View.m_lianjinka);
  });
}

void LiangJinCtrl::ChouYi_LianJin_Ani() {
  m_View.m_lianjinka.Child(0).OnAnimationEnd([this] { ChouYi_Card_Ani(); });
  m_View.m_YiCi_Hero.Show();
  if (m_ChouJiangInfo.front().Chips) MoveBack(UISessionID::MainPage);
}

void LiangJinCtrl::ChouYi_Card_Ani() {
  const Drawn& drawn = m_ChouJiangInfo.front();
  ShowPityBox();
  m_View.m_YiCi_Hero.Owned.SetActive(drawn.Chips);
  m_View.m_YiCi_Hero.Badge.SetActive(drawn.IsNew());
  EndReveal();
  After(0.5, [] { TheGuide().CompleteStep(Finish::CardShown); });
}

// ---- Ten cards ----

void LiangJinCtrl::ChouShi() {
  ChouJiang(10, false, [this] {
    m_View.m_ShiCi.Group.OnAnimationEnd({});
    BeginReveal(m_View.m_ShiCi, sound::TenDraws, [this] { ChouShi_LianJin_Ani(); });
    for (size_t i = 0; i < m_View.Slots.size(); ++i) SetChou(m_View.Slots[i], m_ChouJiangInfo[i]);
  });
}

// The cards come together; their marks follow from the last one to the first.
void LiangJinCtrl::ChouShi_LianJin_Ani() {
  constexpr double LastMark = 2.5, BetweenMarks = 0.16;
  m_View.m_ShiCi.Group.OnAnimationEnd([this] { After(LastMark, [this] { EndReveal(); }); });
  for (size_t i = 0; i < m_View.Slots.size(); ++i) {
    DrawnCard& slot = m_View.Slots[i];
    const Drawn& drawn = m_ChouJiangInfo[i];
    slot.Show();
    const bool isFirstMeeting = drawn.IsNew() && !m_Before.HasHero(drawn.Hero->Id);
    const Node mark = drawn.Chips ? slot.Owned : isFirstMeeting ? slot.Badge : Node();
    After(LastMark - BetweenMarks * static_cast<double>(i), [mark] { mark.SetActive(true); });
  }
}
