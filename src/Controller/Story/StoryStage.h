#pragma once
#include <array>
#include <functional>
#include <list>
#include <map>

#include "Excels/GuideTables.h"
#include "Host/Clock.h"
#include "View/Story/LStoryPanel.h"

// The stage of a story: backgrounds under a black overlay, and actors with their names, faces and moods. Each command
// calls `done` when its row may go on, or throws when it can't even begin.
//
// A tap can end a row while its timer still runs. Such a timer leaves alone whatever has been shown since it started.
class StoryStage {
 public:
  using Done = std::function<void()>;
  explicit StoryStage(LStoryPanel& view) : m_View(view) {}
  void Stop() { m_Timers.clear(); }

  void ShowBackground(const StoryCommand& command, Done done);
  void HideBackground(Done done);
  void ClearOverlay(Done done);
  void ShowSceneName(const StoryCommand& command, Done done);

  void Enter(const StoryCommand& command, Done done);
  void Leave(const StoryCommand& command, Done done);
  void Darken(const StoryCommand& command, Done done);
  void Brighten(const StoryCommand& command, Done done);

  // A face or the symbol of a mood, at that point of the actor's template.
  void Put(int actor, const char* point, int res, host::Vec2 offset, Done done);
  void Remove(int actor, const char* point, int res);

 private:
  // Something that is shown time and again. The number tells a late timer whether that happened meanwhile.
  struct Prop {
    Node Object;
    int Showings = 0;
  };
  struct NameTag {
    Node Label, Frame;
    int Showings = 0;
  };
  struct Actor : Prop {
    NameTag* Tag = nullptr;
  };

  void After(double milliseconds, std::function<void()> action);
  void Load(int res, Node parent, std::function<void(Node)> use, Done done = {});
  void WithOverlay(std::function<void()> action, Done done);
  void PlanBrightness(Node actor, double milliseconds, double start, double end);

  Actor& OnStage(int res);
  Node GetHeroPosByEnding(int place) const;
  Node GetMoveInStartPosByStarting(int moveType) const;
  NameTag& GetHeroNameByEnding(int place);
  void ShowName(NameTag& tag, const std::string& name, double milliseconds, double fromOpacity);
  void Walk(Node actor, const StoryCommand& command) const;
  void BringToFront(Node actor) const;

  LStoryPanel& m_View;
  Node m_BlackImg;
  std::map<int, Prop> m_BgImg;  // by resource id
  int m_BgResID = 0;
  std::map<int, Actor> m_Cards;   // by resource id
  std::array<NameTag, 2> m_Tags;  // left, right
  std::list<host::Timer> m_Timers;
  std::map<Node, host::Timer> m_Lights;  // changes of brightness, by actor
};

// From one opacity to another, on real time.
void PlanAlpha(Node node, double seconds, double start, double end);
