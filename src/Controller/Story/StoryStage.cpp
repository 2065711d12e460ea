/*
 * Carries out single story commands on the view. Most load a resource, place its instance and
 * report through `done`; timed ones report from a timer instead. The maps keep what is on show by
 * resource id, and an actor has to Enter before other commands can name it, as OnStage throws
 * otherwise. Timers compare the Showings they noted at their start with the present number, and
 * skip their clean-up if it has grown. Fades and brightness run on real time, walks and the After
 * timers on game time.
 */
#include "Controller/Story/StoryStage.h"

#include <cmath>
#include <memory>
#include <string>
#include <utility>

#include "Controller/Story/StoryScript.h"
#include "Framework/FWFacade.h"
#include "Host/Errors.h"
#include "Manager/LResManager.h"

namespace {

constexpr int BlackImgID = 70500000, SceneNameID = 10000000;
constexpr int BackgroundOrder = 10;  // below the story's layer, so that a darkened actor stays in front of it
constexpr double HalfDark = 0.5, Darkened = 0.25;
constexpr int RightPlace = 2;

// An instance of a template; a picture fills its parent.
Node Create(const host::Asset& asset, Node parent) {
  if (asset.Form) return asset.Form.Create(parent);
  const Node image = Node::Create(asset.Picture.Name(), parent);
  image.SetPicture(asset.Picture);
  image.InitPos();
  return image;
}

}  // namespace

// With no time to fade, the node gets its end value at once and never flashes at `start`.
void PlanAlpha(Node node, double seconds, double start, double end) {
  node.SetOpacity(seconds > 0 ? start : end);
  node.FadeTo(end, seconds, host::Clock::Real);
}

// ---- Scenery ----

void StoryStage::ShowBackground(const StoryCommand& command, Done done) {
  // Loading the picture gets no `done` of its own, so the row goes on without waiting for it. The
  // reference to the map entry stays valid in the callback, because std::map never moves its
  // entries.
  const auto show = [this, res = command.ScenesRes] {
    m_BgResID = res;
    Prop& background = m_BgImg[res];
    ++background.Showings;
    if (background.Object) return background.Object.MoveLast();
    Load(res, m_View.m_BgImgPoint, [this, &background](Node object) {
      std::exchange(background.Object, object).Destroy();  // it was asked for twice
      object.SetSortOrder(BackgroundOrder, false);
      // Loads may finish in another order than they were asked for. The background requested last
      // is moved, not the one that has just arrived.
      m_BgImg[m_BgResID].Object.MoveLast();
      PlanAlpha(m_BlackImg, 0, HalfDark, HalfDark);
    });
  };
  WithOverlay(show, std::move(done));
}

void StoryStage::HideBackground(Done done) {
  PlanAlpha(m_BlackImg, 0.2, HalfDark, 1);
  Prop& background = m_BgImg[m_BgResID];
  if (!background.Object) return done();
  // If the same background is shown again within the 800 ms, its number goes from, say, 1 to 2,
  // and this timer leaves it alone.
  After(800, [&background, showings = background.Showings, done] {
    if (background.Showings == showings) background.Object.Destroy();
    done();
  });
}

void StoryStage::ClearOverlay(Done done) {
  WithOverlay([this] { PlanAlpha(m_BlackImg, 0.1, HalfDark, 0); }, std::move(done));
}

void StoryStage::ShowSceneName(const StoryCommand& command, Done done) {
  // Shared by two callbacks: the first stores the title once it is loaded, the second destroys it
  // after DeleteTime. The row waits for that.
  const auto shown = std::make_shared<Node>();
  const auto show = [shown, name = StoryText(command.ScenesText)](Node title) {
    *shown = title;
    title.SetPos({0, 200});
    title.Find("Name").SetText(name);
  };
  Load(SceneNameID, m_View.m_CenterPoint, show, [this, shown, &command, done] {
    After(command.DeleteTime, [shown, done] {
      shown->Destroy();
      done();
    });
  });
}

void StoryStage::WithOverlay(std::function<void()> action, Done done) {
  const auto go = [action = std::move(action), done = std::move(done)] {
    host::Guard(action);
    done();
  };
  // An overlay that is already there lets the action run at once, within this call. Otherwise it
  // waits for the load; if two loads overlap, the later overlay replaces the earlier.
  if (m_BlackImg) return go();
  Load(BlackImgID, m_View.m_CenterPoint, [this](Node black) { std::exchange(m_BlackImg, black).Destroy(); }, go);
}

// ---- Actors ----

void StoryStage::Enter(const StoryCommand& command, Done done) {
  // Found before the load starts, so that a wrong place throws at once. Place 0 is an error here,
  // while Walk takes it as staying put.
  const Node slot = GetHeroPosByEnding(command.MoveTargetPoint);
  const auto enter = [this, &command, name = StoryText(command.Name)](Node object) {
    object.SetScale({command.ActorDirection == 0 ? 1 : command.ActorDirection, 1});
    BringToFront(object);
    PlanAlpha(object, Seconds(command.ActorDisplayTime), 0, 1);
    object.TryFind("body/additional").SetActive(false);
    Actor& actor = m_Cards[command.ActorRes];
    actor.Object = object;
    actor.Tag = &GetHeroNameByEnding(command.MoveTargetPoint);
    // The name fades in twice as fast as the actor: 600 ms for him make 300 ms for it.
    ShowName(*actor.Tag, name, command.ActorDisplayTime / 2, 0);
    m_View.m_HeroWord.SetText("");
    m_View.m_HeroWord.SetActive(true);
    if (command.MoveType <= 0) return;
    // The actor was created in his target slot, so he is first set at the starting point and then
    // walks back.
    object.SetWorldPos(GetMoveInStartPosByStarting(command.MoveType).WorldPos());
    Walk(object, command);
  };
  Load(command.ActorRes, slot, enter, std::move(done));
}

void StoryStage::Leave(const StoryCommand& command, Done done) {
  const Actor& actor = OnStage(command.ActorRes);
  const Node object = actor.Object;
  object.Parent().MoveFirst();
  // Starts from the present opacity, so an actor who is still fading in doesn't jump.
  PlanAlpha(object, Seconds(command.ActorHideTime), object.Opacity(), 0);
  Walk(object, command);
  // Holds the object itself, not the map entry: an actor who has entered anew in the meantime
  // keeps his new object.
  After(command.DeleteDelayTime, [object, tag = actor.Tag, showings = actor.Tag->Showings, done] {
    object.Destroy();
    if (tag->Showings == showings) {
      tag->Label.SetText("");
      tag->Frame.SetActive(false);
    }
    done();
  });
}

void StoryStage::Darken(const StoryCommand& command, Done done) {
  Actor& actor = OnStage(command.ActorRes);
  PlanBrightness(actor.Object, command.DarkenTime, 1, Darkened);
  Walk(actor.Object, command);
  // Copies both name tags as they are now, so that `hide` can tell which of them has been shown
  // again by the time it runs.
  const auto stepBack = [this, &actor, place = command.MoveTargetPoint, before = m_Tags] {
    const std::string name = actor.Tag->Label.Text();
    const auto hide = [&](NameTag& tag) {
      if (tag.Showings != before[&tag - m_Tags.data()].Showings) return;
      tag.Label.SetText(name);
      tag.Label.SetActive(false);
      tag.Frame.SetActive(false);
    };
    hide(*actor.Tag);
    // An actor who moves takes the tag of his new side, with his name in it but hidden. After a
    // move from place 1 to place 2, Brighten shows the name on the right.
    if (place != 0) hide(*(actor.Tag = &GetHeroNameByEnding(place)));
    actor.Object.Parent().MoveFirst();
  };
  After(command.MoveTime, [&actor, before = actor, stepBack, done] {
    // A new entrance changes the object and Brighten raises the number; either one cancels the
    // step back, but `done` still follows.
    if (actor.Object == before.Object && actor.Showings == before.Showings) stepBack();
    done();
  });
}

void StoryStage::Brighten(const StoryCommand& command, Done done) {
  Actor& actor = OnStage(command.ActorRes);
  ++actor.Showings;
  PlanBrightness(actor.Object, command.BrightenTime, Darkened, 1);
  ShowName(*actor.Tag, StoryText(command.Name), command.BrightenTime, Darkened);
  Walk(actor.Object, command);
  After(command.MoveTime, [this, object = actor.Object, done] {
    BringToFront(object);
    done();
  });
}

void StoryStage::Put(int actor, const char* point, int res, host::Vec2 offset, Done done) {
  const auto place = [res, offset](Node object) {
    // The resource id becomes the object's name, by which Remove finds it under the same point.
    object.SetName(std::to_string(res));
    object.SetPos(offset);
  };
  Load(res, OnStage(actor).Object.Find(point), place, std::move(done));
}

void StoryStage::Remove(int actor, const char* point, int res) {
  OnStage(actor).Object.Find(point).Find(std::to_string(res)).Destroy();
}

StoryStage::Actor& StoryStage::OnStage(int res) {
  Actor& actor = m_Cards[res];
  if (!actor.Object) throw host::GameError("story: actor " + std::to_string(res) + " is not on the stage");
  return actor;
}

Node StoryStage::GetHeroPosByEnding(int place) const {
  if (place == 0) throw host::GameError("theEnding cant be 0");
  if (place < 0 || place > 5) throw host::GameError("story: no place " + std::to_string(place));
  // Place 5 wraps round to index 0. The range check has to come first, or 10 would pass as index 0
  // too.
  return m_View.m_HeroPos[place % 5];  // places 1 to 4 are the slots 2 to 5
}

Node StoryStage::GetMoveInStartPosByStarting(int moveType) const { return m_View.m_HeroPos[moveType == 1 ? 3 : 4]; }

// Place 2 alone has the right tag; the others share the left one. Label and frame are set on each
// call, so a tag must come from here before it is used.
StoryStage::NameTag& StoryStage::GetHeroNameByEnding(int place) {
  const bool right = place == RightPlace;
  NameTag& tag = m_Tags[right];
  tag.Label = right ? m_View.m_HeroName2 : m_View.m_HeroName1;
  tag.Frame = right ? m_View.RightImage : m_View.LeftImage;
  return tag;
}

void StoryStage::ShowName(NameTag& tag, const std::string& name, double milliseconds, double fromOpacity) {
  // Tells the pending timers of Leave and Darken that this tag now shows something newer.
  ++tag.Showings;
  tag.Label.SetText(name);
  tag.Label.SetActive(true);
  tag.Frame.SetActive(true);
  PlanAlpha(tag.Label, Seconds(milliseconds), fromOpacity, 1);
}

// To the command's place, if it names one. The actor stays a child of the slot in which it entered.
void StoryStage::Walk(Node actor, const StoryCommand& command) const {
  if (command.MoveTargetPoint == 0) return;
  actor.MoveTo(GetHeroPosByEnding(command.MoveTargetPoint).WorldPos(), Seconds(command.MoveTime), host::Clock::Game);
}

// Reorders the slot, not the actor, so whatever else stands in that slot comes along.
void StoryStage::BringToFront(Node actor) const { actor.Parent().SetOrder(m_View.m_HeroPos.back().Order()); }

// ---- Tools ----

void StoryStage::After(double milliseconds, std::function<void()> action) {
  // Finished timers are dropped here, or the list would grow with each command.
  m_Timers.remove_if([](const host::Timer& timer) { return !timer.Active(); });
  m_Timers.emplace_back().Once(host::Clock::Game, Seconds(milliseconds), std::move(action));
}

// Puts an instance of the resource under that parent. `done` follows even when that fails, but not when the story is
// over by then.
void StoryStage::Load(int res, Node parent, std::function<void(Node)> use, Done done) {
  if (!res) throw host::GameError("story: a command lacks its resource");
  GetMgr(mgr_name::ResManager).LoadAssetByResList({res}, [=, root = m_View.Root](const LResManager::Assets& assets) {
    // `use` may point into the stage, so nothing runs once the view's root is gone. A lost parent
    // or asset skips just `use`.
    if (!root) return;
    if (parent && assets.contains(res)) host::Guard([&] { use(Create(assets.at(res), parent)); });
    if (done) done();
  });
}

void StoryStage::PlanBrightness(Node actor, double milliseconds, double start, double end) {
  // One step for every 10 ms: 400 ms from 1 to 0.25 make 40 steps, and the 20th sets 0.625.
  const int steps = static_cast<int>(std::lround(milliseconds / 10));
  actor.SetBrightness(steps > 0 ? start : end);
  m_Lights[actor].Repeat(host::Clock::Real, 0, 0.01, steps,
                         [=, step = 0.0]() mutable { actor.SetBrightness(std::lerp(start, end, ++step / steps)); });
}
