#include <filesystem>
#include <random>

#include "EnterGame.pb.h"
#include "Excels/GuideTables.h"
#include "Kit/Pupil.h"
#include "server/Server.h"

namespace {

using testing::ElementsAre;

// The signposts of a chain in which nothing goes wrong: three lessons end away from home.
const std::vector<std::string> Farewells{"StudentsRegister/btnFanHui", "Mail/LeaveBut", "StudentsRegister/btnFanHui"};

// Whatever goes wrong in the forced chain, a newcomer who presses only what is marked comes to its end.
class Mishaps : public Pupil {
 protected:
  void SetUp() override { Enter(); }

  void FollowThrough(const std::function<void()>& eachFrame) {
    Follow([&] { return eachFrame(), IsChainOver(); });
    EXPECT_THAT(OwnHeroes(), ElementsAre(1001, 1002, 1004, 1016, 1021));
  }

  // `mishap` is tried in each frame of a step until it says that it has happened. It may spare him the rest of a
  // module, so he plays each from the same start until nothing is left to happen in it.
  void AtEveryStep(const std::function<bool()>& mishap) {
    std::set<int> struck;
    while (!IsChainOver()) {
      const int module = Module();
      Saved();
      CopyPlayers("players.db", "start.db");
      for (;;) {
        const size_t before = struck.size();
        Follow([&] {
          if (const int step = Step(); Module() == module && !struck.contains(step) && mishap()) struck.insert(step);
          return Module() != module;
        });
        ASSERT_EQ(Module(), module < LastModule ? module + 1 : 0);
        if (struck.size() == before) break;
        CopyPlayers("start.db", "players.db");
      }
    }
    EXPECT_THAT(OwnHeroes(), ElementsAre(1001, 1002, 1004, 1016, 1021));
    EXPECT_THAT(StepsBut(struck), ElementsAre(607, 608, 906, 907, 908, 909))
        << "the cards of those who are in the team";
  }

  // It is no push, no answer to the re-entry, and the first of its kind in this module.
  bool IsFirstAnswer(const kit::Wire::Frame& frame) {
    return frame.Key != Wire<tutorial::EnterGameRequest>::Key && Sent(frame.Key) > 0 &&
           m_Answers.emplace(Module(), frame.Key).second;
  }

 private:
  static constexpr int LastModule = 9;

  // Those that are over within their frame don't count.
  static std::vector<int> StepsBut(const std::set<int>& these) {
    std::vector<int> others;
    for (int module = 1; module <= LastModule; ++module)
      for (const LGuideStepConfig& step : Game().GetLGuideStepsByID(Game().GetLGuideListConfigByID(module).GuideName)) {
        const bool lasts = step.Finish.ID != static_cast<int>(Finish::Delay) || step.Finish.DelayTime > 10;
        if (lasts && !these.contains(module * 100 + step.Id)) others.push_back(module * 100 + step.Id);
      }
    return others;
  }

  void CopyPlayers(const std::string& from, const std::string& to) {
    Game().LeaveGame();
    m_Server.reset();
    const std::filesystem::path folder = m_Players.Path();
    copy_file(folder / from, folder / to, std::filesystem::copy_options::overwrite_existing);
    StartServer();
    EnterAgain();
  }

  kit::Newcomers m_Newcomers;
  std::set<std::pair<int, int>> m_Answers;
};

// What he has not sent by then is lost, so he also takes the roads on which a lesson's deed is done already.
TEST_F(Mishaps, TheGameMayEndAtAnyStep) {
  AtEveryStep([this] {
    m_Wire->Cut();
    LogInAgain();
    return true;
  });
}

TEST_F(Mishaps, TheLineMayBeCutAtAnyStep) {
  size_t sent = 0;
  AtEveryStep([&] {
    const bool isUp = std::exchange(sent, m_Wire->Sent.size()) != m_Wire->Sent.size();  // again, since the last cut
    if (isUp) m_Wire->Cut();
    return isUp;
  });
}

// The server has done it, and the game does not hear so.
TEST_F(Mishaps, AnyAnswerMayBeLost) {
  bool isLosing = false;
  m_Wire->ToGame = [&](const kit::Wire::Frame& frame) {
    isLosing = isLosing || IsFirstAnswer(frame);
    return isLosing ? std::vector<kit::Wire::Frame>() : std::vector{frame};
  };
  FollowThrough([&] {
    if (std::exchange(isLosing, false)) m_Wire->Cut();
  });
  m_Wire->ToGame = {};
}

TEST_F(Mishaps, AnyRequestMayBeRefused) {
  m_Wire->ToGame = [this](const kit::Wire::Frame& frame) {
    return std::vector{IsFirstAnswer(frame) ? kit::Wire::Frame{frame.Key, practice::NotAllowed, {}} : frame};
  };
  FollowThrough([] {});
  m_Wire->ToGame = {};
}

TEST_F(Mishaps, NoButtonIsMarkedBeforeItWorks) {
  using UISessionID::Story;
  FollowThrough([&] {
    if (Ring() && !SeesSignpost()) TapRing();
    if (Shown(Story) && On(Story, "BtnSkip").Visible()) On(Story, "BtnSkip").Press();
  });
  EXPECT_EQ(m_Led, Farewells);
}

// Buttons reach into the holes of their neighbours, and a screen is open before its lesson goes on.
TEST_F(Mishaps, TapsAllOverALockedScreenDoNotLeadAstray) {
  std::mt19937 dice(2);
  int last = 0;
  FollowThrough([&] {
    if (IsLocked()) {
      const double x = dice() % 720, y = dice() % 1280;
      host::PressAt(x, y);
      host::ReleaseAt(x, y);
    }
    const int before = std::exchange(last, Step());
    if (last) EXPECT_GE(last, before) << "a lesson began anew";
  });
  EXPECT_EQ(m_Led, Farewells);
}

}  // namespace
