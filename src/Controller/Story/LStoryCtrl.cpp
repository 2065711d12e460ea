#include <string>
#include <utility>

#include "Controller/Story/StoryScript.h"
#include "Controller/Story/StoryStage.h"
#include "Manager/LSoundManager.h"
#include "UIScripts/Screen.h"
#include "View/Story/LStoryPanel.h"

namespace {

constexpr const char *FacePoint = "body/facePoint", *MoodPoint = "MoodPoint";
constexpr double DialogueSpeed = 50, CurtainSpeed = 20, AtOnce = 1000;  // characters a second

LSoundManager& Sounds() { return GetMgr(mgr_name::SoundManager); }

host::Color Rgb(double red, double green, double blue) { return {red / 255, green / 255, blue / 255, 1}; }

// Tables hold no line ends: a backslash and an n stand for one.
std::string WithLineBreaks(std::string text) {
  for (size_t at = 0; (at = text.find("\\n", at)) != std::string::npos;) text.replace(at, 2, "\n");
  return text;
}

// Plays scripts one after the other, row by row. A row is over when its command is done and its time has passed, or
// when the player taps it away.
class LStoryCtrl : public Screen<LStoryPanel> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    MoveAway(UISessionID::MainPage);
    MoveAway(UISessionID::Home);
    Sounds().SetBoolMute_BackgroundMusic(true);
    m_Working = true;
    m_View.m_BtnLog.OnPress([this] {
      PlaySound(sound::Press);
      OpenWindow(StoryLogData{m_Cfg, m_CfgIndex});
    });
    m_View.m_BtnSkip.OnPress([this] {
      PlaySound(sound::Press);
      End();
    });
    m_View.m_BtnNextStep.OnPress([this] { OnNextStep(); });
    PlayData();
  }

  void HideSession(const UICommonHandler* handler) override {
    MoveBack(UISessionID::MainPage);
    MoveBack(UISessionID::Home);
    Sounds().SetBoolMute_BackgroundMusic(false);
    m_Stage.Stop();
    m_HeroWordTimer.Cancel();
    m_CurtainTimer.Cancel();
    // The callback may close every screen, this one among them.
    if (std::exchange(m_Working, false) && Data<StoryData>().CallbackOnHide) Data<StoryData>().CallbackOnHide();
    Screen::HideSession(handler);
  }

 private:
  using Done = StoryStage::Done;

  // ---- Scripts and rows ----

  void PlayData() {
    const auto& data = Data<StoryData>();
    if (m_StoryDataIndex < data.Storys.size() && PlayStory(data.Storys[m_StoryDataIndex++])) return;
    if (data.thecallback) host::Guard(data.thecallback);
    End();
  }

  bool PlayStory(const std::string& name) {
    m_Cfg = nullptr;
    if (!name.empty()) host::Guard([&] { m_Cfg = &LoadTable<LStoryConfig>(name); });
    if (!m_Cfg) return false;
    m_CfgIndex = 0;
    OnCommandDone();
    return true;
  }

  void End() {
    Sounds().SetAllAudioSourceNil();
    Close();
  }

  void OnCommandDone() {
    ++m_Turn;
    m_Cfg->Find(m_CfgIndex + 1) ? PlayCommandByIndex(m_CfgIndex + 1) : PlayData();
  }

  void PlayCommandByIndex(int index) {
    m_CfgIndex = index;
    m_ActionDone = m_TimeDone = false;
    const LStoryConfig& row = *m_Cfg->Find(index);
    const Done done = DuringRow([this] { ToNextCommand(m_ActionDone); });
    const bool begun = host::Guard([&] { Perform(row.Command, done); });
    if (!begun) done();  // and no tap is waited for: there may be nothing to tap on
    if (row.Time > -1 || !begun) After(Seconds(row.Time), DuringRow([this] { ToNextCommand(m_TimeDone); }));
  }

  void ToNextCommand(bool& flag) {
    flag = true;
    if (m_ActionDone && m_TimeDone) OnCommandDone();
  }

  // A signal of the present row: it does nothing once that row is over.
  Done DuringRow(Done signal) {
    return [this, root = m_View.Root, turn = m_Turn, signal = std::move(signal)] {
      if (root && m_Working && turn == m_Turn) signal();
    };
  }

  // The first tap on a line shows the rest of it, the second moves on.
  void OnNextStep() {
    for (const Node panel : {m_View.ChapterPanel, m_View.ChapterPanel_Start.Root, m_View.ChapterPanel_End.Root})
      panel.SetActive(false);
    if (const int voice = m_Cfg->Find(m_CfgIndex)->Command.Voice) Sounds().SetAudioSourceVolume(voice, 0);
    if (m_HeroWordTimer.Active()) {
      m_Typed.SetTypeSpeed(AtOnce);
      return m_HeroWordTimer.Fire();
    }
    m_View.m_Img_Triangle.SetActive(false);
    m_View.m_BtnNextStep.SetActive(false);
    if (m_Typed == m_View.m_HeroWord) {
      m_Typed.SetText("");
      m_Typed.SetAlpha(0);
    }
    OnCommandDone();
  }

  // ---- Commands ----

  void Perform(const StoryCommand& command, const Done& done) {
    switch (KindOf(command)) {
      case StoryKind::ShowBackground:
        return m_Stage.ShowBackground(command, done);
      case StoryKind::HideBackground:
        return m_Stage.HideBackground(done);
      case StoryKind::ClearOverlay:
        return m_Stage.ClearOverlay(done);
      case StoryKind::SceneName:
        return m_Stage.ShowSceneName(command, done);
      case StoryKind::Enter:
        return m_Stage.Enter(command, done);
      case StoryKind::Leave:
        return m_Stage.Leave(command, done);
      case StoryKind::Darken:
        return m_Stage.Darken(command, done);
      case StoryKind::Brighten:
        return m_Stage.Brighten(command, done);
      case StoryKind::PutFace:
        return m_Stage.Put(command.ActorRes, FacePoint, command.FaceRes, {}, done);
      case StoryKind::PutMood:
        return m_Stage.Put(command.ActorRes, MoodPoint, command.MoodRes, {command.PosX, command.PosY}, done);
      case StoryKind::Dialogue:
        return Say(command, done);
      case StoryKind::Curtain:
        return DrawCurtain(command, done);
      case StoryKind::Debut:
        return OpenWindow(HeroDebutData{command, DuringRow([this] { OnCommandDone(); })});
      default:
        PerformAtOnce(command);
        done();
    }
  }

  void PerformAtOnce(const StoryCommand& command) {
    switch (KindOf(command)) {
      case StoryKind::PlayMusic:
        return Sounds().PlayTemporaryMusic(command.BGMusic);
      case StoryKind::StopMusic:
        return Sounds().StopStoryBGMSource();
      case StoryKind::ShowButtons:
        return ShowButtons(true);
      case StoryKind::HideButtons:
        return ShowButtons(false);
      case StoryKind::ShowFrame:
        m_View.m_TextPanel.SetActive(true);
        return PlanAlpha(m_View.m_TextPanel, 0.1, 0, 1);
      case StoryKind::HideFrame:
        return PlanAlpha(m_View.m_TextPanel, 0.1, 1, 0);
      case StoryKind::RemoveFace:
        return m_Stage.Remove(command.ActorRes, FacePoint, command.HideFaceRes);
      case StoryKind::RemoveMood:
        return m_Stage.Remove(command.ActorRes, MoodPoint, command.HideMoodRes);
      case StoryKind::ChapterStart:
        return ShowChapter(command, m_View.ChapterPanel_Start, m_View.ChapterPanel_End);
      case StoryKind::ChapterEnd:
        return ShowChapter(command, m_View.ChapterPanel_End, m_View.ChapterPanel_Start);
      default:
        throw host::GameError("story: no command " + std::to_string(command.CmdID));
    }
  }

  void ShowButtons(bool shown) {
    for (const Node button : {m_View.m_BtnLog, m_View.m_BtnSkip}) {
      button.SetActive(shown);
      if (shown) PlanAlpha(button, 0.2, 0, 1);
    }
  }

  void ShowChapter(const StoryCommand& command, LStoryPanel::Chapter& shown, LStoryPanel::Chapter& other) {
    shown.TitleNum.SetText(StoryText(command.ChapterTitleNum));
    shown.TitleName.SetText(StoryText(command.ChapterTitleName));
    shown.StoryType.SetText(StoryText(command.StoryType));
    ShowButtons(false);
    other.Root.SetActive(false);
    for (const Node node : {m_View.ChapterPanel, shown.Root, m_View.m_BtnNextStep}) node.SetActive(true);
  }

  void Say(const StoryCommand& command, const Done& done) {
    Type(m_View.m_HeroWord, command, DialogueSpeed, [this, done] {
      m_View.m_Img_Triangle.SetActive(true);
      done();
    });
    m_View.m_BtnNextStep.SetActive(true);
    After(0.2, [this] { m_View.m_HeroWord.SetTint(Rgb(48, 48, 48)); });
  }

  void DrawCurtain(const StoryCommand& command, const Done& done) {
    Type(m_View.m_BlackCurtain, command, CurtainSpeed, [this, done] {
      m_CurtainTimer.Once(host::Clock::Game, 1, [this] { LiftCurtain(); });
      done();
    });
    m_CurtainTimer.Cancel();
    m_View.m_BlackCurtain_Go.SetActive(true);
    const auto& colour = command.Color;
    m_View.m_BlackCurtain.SetTint(colour.size() < 3 ? Rgb(255, 255, 255) : Rgb(colour[0], colour[1], colour[2]));
  }

  void LiftCurtain() {
    m_View.m_BlackCurtain.SetText("");
    m_View.m_BlackCurtain_Go.SetActive(false);
    if (m_Typed == m_View.m_BlackCurtain) m_View.m_Img_Triangle.SetActive(false);  // else it is a later line's
  }

  // Writes the command's line letter by letter, with its voice.
  void Type(Node text, const StoryCommand& command, double usualSpeed, Done revealed) {
    const std::string line = WithLineBreaks(StoryText(command.Dialogue));
    const double speed = command.DialogueSpeed > 0 ? command.DialogueSpeed : usualSpeed;
    m_Typed = text;
    text.SetActive(true);
    text.SetText(line);
    text.SetTypeSpeed(speed);
    text.Type({});
    Sounds().PlayTemporaryMusic(command.Voice);
    m_HeroWordTimer.Once(host::Clock::Game, double(host::CountCharacters(line)) / speed, std::move(revealed));
  }

  bool m_Working = false;
  size_t m_StoryDataIndex = 0;  // how many scripts have begun
  const StoryScript* m_Cfg = nullptr;
  int m_CfgIndex = 0;
  int m_Turn = 0;  // counts the rows that are over
  bool m_ActionDone = false, m_TimeDone = false;
  Node m_Typed;                 // the text of the last dialogue or curtain line
  host::Timer m_HeroWordTimer;  // runs while that line is being typed
  host::Timer m_CurtainTimer;
  StoryStage m_Stage{m_View};
};

}  // namespace

REGISTER_SCREEN(LStoryCtrl, Story);
