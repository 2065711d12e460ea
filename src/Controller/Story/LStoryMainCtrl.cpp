/*
 * Fills the review screen with rows built from the chapter and level tables, and plays the scripts
 * behind a tapped row. A tab switch or a chapter tap first changes m_Data and then rebuilds the
 * lists that depend on it. Playing closes the screen and hands a copy of m_Data to the story
 * window, whose hide callback opens the screen again at the same place. OnPostLoad has to fill
 * m_Data before anything else, as the other methods read it unchecked.
 */
#include <algorithm>
#include <optional>
#include <string>
#include <vector>

#include "Common/Ids.h"
#include "Controller/Story/StoryScript.h"
#include "Controller/Story/StoryState.h"
#include "Excels/DefaultTable.h"
#include "Manager/Widgets.h"
#include "UIScripts/CurrencyBar.h"
#include "UIScripts/Screen.h"
#include "View/Story/LStoryMainPanel.h"

namespace {

constexpr int PeopleTab = 1;

// Gives the first match, or null if the table has none. ListChapters ends its loop on that null,
// and ListStories skips a missing elite twin.
const LChapterConfig* ChapterAt(int type, int sequence) {
  for (const LChapterConfig& chapter : Game().GetChapterTable())
    if (chapter.Type == type && chapter.Sequence == sequence) return &chapter;
  return nullptr;
}

bool IsLevel(const ChapterLevel& entry) { return entry.Type <= 2; }  // ordinary or boss, not a box

// Both conditions must hold. A chapter with an empty LevelList stays closed, since any_of finds
// nothing in it.
bool IsOpen(const LChapterConfig& chapter) {
  const auto isRead = [](const ChapterLevel& entry) {
    return Game().GetDungeonStoryType(entry.Param) != story_state::Unread;
  };
  return std::ranges::any_of(chapter.LevelList, isRead) && Game().IsChapterUnlockByChapterId(chapter.Id);
}

// The stories that the player has reached, to read again: those of the chapters, and those of the rivals he has beaten.
class LStoryMainCtrl : public Screen<LStoryMainPanel> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    if (!m_Data) m_Data = Data<StoryMainData>();  // going back to this screen finds it as it was left
    GateOpening();
    LeaveOn(m_View.LeaveBut);
    OnTap(m_View.MainTab, [this] { SwitchTo(std::nullopt); });
    OnTap(m_View.PeopleTab, [this] { SwitchTo(PeopleTab); });
    SetCurrency(Wealth::None, Wealth::Gold, Wealth::Gem);
    const LogInStoryNames& prologue = Game().m_DefCfg.LogInStory;
    FillStory(m_View.Prologue, prologue, {prologue.BeginStoryID, prologue.EndStoryID});
    ShowTab();
  }

 private:
  // Two empty optionals compare equal, so a tap on the tab already shown, the main one included,
  // rebuilds nothing and makes no sound.
  void SwitchTo(std::optional<int> tab) {
    if (m_Data->currentToggle == tab) return;
    PlaySound(sound::Tab);
    m_Data->currentToggle = tab;
    ShowTab();
  }

  void ShowTab() {
    const bool people = m_Data->currentToggle == PeopleTab;
    SetBut1(m_View.MainTab, !people);
    SetBut1(m_View.PeopleTab, people);
    m_View.Main.SetActive(!people);
    m_View.People.SetActive(people);
    people ? ListPeople() : ListChapters();
  }

  // ---- The main story ----

  void ListChapters() {
    m_View.Chapters.DestroyChildren();
    // Counts up from 1 and stops at the first gap: with sequences 1, 2 and 4 in the table, the
    // last gets no row.
    for (int sequence = 1; const LChapterConfig* chapter = ChapterAt(campaign::Main, sequence); ++sequence) {
      if (!m_Data->currentChapterID) m_Data->currentChapterID = chapter->Id;
      // The row is named after the chapter's id, because ListStories finds the chosen row by
      // comparing names.
      const Node item = AddRow(m_View.ChapterForm, m_View.Chapters, std::to_string(chapter->Id));
      item.Find("Name").SetText(Tid(chapter->Name));
      SetSprite(item.Find("Window/Image"), chapter->TitleBG);
      item.Find("Cover").SetActive(!IsOpen(*chapter));
      if (IsOpen(*chapter)) OnTap(item, [this, chapter] { Choose(*chapter); });
    }
    ListStories();
  }

  void Choose(const LChapterConfig& chapter) {
    if (m_Data->currentChapterID == chapter.Id) return;
    PlaySound(sound::Press);
    m_Data->currentChapterID = chapter.Id;
    ListStories();
  }

  // Those of the chosen chapter, then those of its elite twin.
  void ListStories() {
    const LChapterConfig* chosen = Game().GetChapterConfig(m_Data->currentChapterID.value_or(0));
    if (!chosen) throw host::GameError("story review: no such chapter");
    for (const Node item : m_View.Chapters.Children())
      item.Find("Chosen").SetActive(item.Name() == std::to_string(chosen->Id));
    ClearRows(m_View.Prologue, m_View.Stories);
    // The prologue was filled once in OnPostLoad, so here it is only shown or hidden.
    m_View.Prologue.SetActive(chosen->Sequence == 1);
    for (const int type : {campaign::Main, campaign::Elite})
      if (const LChapterConfig* chapter = ChapterAt(type, chosen->Sequence))
        for (const ChapterLevel& entry : chapter->LevelList)
          if (IsLevel(entry)) AddStory(entry.ID, Game().GetLevelConfigByID(entry.Param));
  }

  void AddStory(int place, const LLevelConfig& level) {
    const int state = Game().GetDungeonStoryType(level.Id);
    if (state == story_state::Unread || (level.Story_Enter.empty() && level.Story_Leave.empty())) return;
    std::vector<std::string> scripts;
    if (!level.Story_Enter.empty()) scripts.push_back(level.Story_Enter);
    // The enter script needs any state but Unread, the leave script at least LeaveRead. A level
    // with both that hasn't got as far as LeaveRead thus replays its enter script alone; one with
    // just a leave script gets a row whose tap starts nothing.
    if (!level.Story_Leave.empty() && state >= story_state::LeaveRead) scripts.push_back(level.Story_Leave);
    // Checked before AddRow, so that a wrong level leaves no half-filled row behind.
    if (level.Type != campaign::Main && level.Type != campaign::Elite)
      throw host::GameError("story review: no campaign level");
    const Node item = AddRow(m_View.StoryForm, m_View.Stories, std::to_string(place));
    item.Find("Elite").SetActive(level.Type == campaign::Elite);
    FillStory(item, level, std::move(scripts));
  }

  // A level and the prologue name their titles alike.
  void FillStory(Node item, const auto& titles, std::vector<std::string> scripts) {
    item.Find("StoryName").SetText(StoryText(titles.StoryName));
    item.Find("Name").SetText(Tid(titles.Name));
    SetSprite(item.Find("Window/Image"), titles.LevelTitleBG);
    // Each row's handler owns its list of scripts, which therefore outlasts this call.
    OnTap(item, [this, scripts = std::move(scripts)] {
      PlaySound(sound::Press);
      if (!scripts.empty()) Replay(scripts);
    });
  }

  // ---- People ----

  void ListPeople() {
    m_View.Persons.DestroyChildren();
    for (const LChapterConfig& chapter : Game().GetChapterTable()) {
      if (chapter.Type != campaign::Main && chapter.Type != campaign::Elite) continue;
      for (const ChapterLevel& entry : chapter.LevelList) {
        // Stars decide here, not the reading state: a level with at least one star counts as
        // beaten, even if its hero story is unread.
        if (!IsLevel(entry) || Game().GetMaxStar(entry.Param) <= 0) continue;
        if (const LLevelConfig& level = Game().GetLevelConfigByID(entry.Param); !level.Story_Hero.empty())
          AddPerson(level);
      }
    }
    m_View.Nobody.SetActive(m_View.Persons.ChildCount() == 0);
  }

  void AddPerson(const LLevelConfig& level) {
    const Node item = AddRow(m_View.PersonForm, m_View.Persons, std::to_string(level.Id));
    item.Find("Title").SetText(StoryText(level.Story_HeroID));
    item.Find("Name").SetText(StoryText(level.Story_HeroName));
    SetSprite(item.Find("Portrait/Image"), level.Story_Hero_Pic.value_or(0));
    item.Find("Unread").SetActive(Game().GetDungeonStoryType(level.Id) != story_state::HeroRead);
    item.Find("Unread/Award").SetActive(!level.Story_Hero_Award.empty());
    // Just the first award is shown, and [0] needs a list that isn't empty.
    if (!level.Story_Hero_Award.empty()) {
      SetCostTypeIconByItem(item.Find("Unread/Award/Icon"), level.Story_Hero_Award[0].Id);
      item.Find("Unread/Award/Amount").SetText(level.Story_Hero_Award[0].Count);
    }
    // The handler keeps a reference, so the level must stay in its table for as long as the row
    // can be tapped.
    OnTap(item, [this, &level] { ReadHeroStory(level); });
  }

  // The server hears of the first reading, and pays for it.
  void ReadHeroStory(const LLevelConfig& level) {
    PlaySound(sound::Press);
    if (Game().GetDungeonStoryType(level.Id) == story_state::HeroRead) return Replay({level.Story_Hero});
    Request(StoryReport(level.Id, story_state::HeroRead), [this, &level] {
      // Set before the replay, so that the list built on return no longer shows this story as
      // unread.
      Game().SetDungeonStoryType(level.Id, story_state::HeroRead);
      Replay({level.Story_Hero});
    });
  }

  // The reopening goes into CallbackOnHide, not thecallback, so that it also follows a skipped
  // story. It captures the place by value, since this screen is closed by the time it runs.
  void Replay(std::vector<std::string> scripts) {
    SetCurrency(Wealth::None, Wealth::None, Wealth::None);
    Close();
    OpenWindow(StoryData{std::move(scripts), {}, [place = *m_Data] { OpenWindow(place); }});
  }

  std::optional<StoryMainData> m_Data;
};

}  // namespace

REGISTER_SCREEN(LStoryMainCtrl, StoryMain);
