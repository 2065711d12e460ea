#include "Play/Revisitor.h"

#include <algorithm>
#include <array>
#include <ranges>

#include "Common/MayRepeat.h"
#include "DarkSpaceSettleProto.pb.h"
#include "HeartBeatProto.pb.h"
#include "Host/Scene/Scroll.h"
#include "Kit/Wire.h"
#include "Play/Moves.h"
#include "server/Clock.h"

using host::scene::Record;

namespace {

constexpr size_t MostChoices = 8;
constexpr const char* Bar = "UILayer/FixedRoot/MainPage";  // the currencies above all screens

// The newest screen of the way back, unless something covers it.
std::shared_ptr<UISession> InFront() {
  const auto covers = [](const ScreenRow& row) {
    const auto popup = row.Layer == EnumUISessionType::POPUP ? TheUI().Shown(row.Id) : nullptr;
    return popup && Record::Of(popup->View().Root)->takesPresses;
  };
  const auto& way = TheUI().BackStack();
  const Node root = way.empty() ? Node() : way.back()->View().Root;
  return root && root.Pos().y == 0 && std::ranges::none_of(ScreenTable(), covers) ? way.back() : nullptr;
}

using Look = std::map<std::string, std::string>;  // what each node says, by its path

void Read(Record& record, const std::string& path, Look& look) {
  if (!record.active || record.opacity < 0.05) return;
  if (record.Get<host::scene::ScrollPart>()) record.Self().SetScrollPos({0, 0});  // long lists hold what is in sight
  std::string& words = look[path];
  if (record.box) words += "a box ";
  if (record.text) words += "'" + record.text->text + "' ";
  if (record.picture) words += host::Format("%s %.2f ", record.picture->sprite.Name(), record.picture->fill);
  if (record.dimmed) words += "grey ";
  for (Record* child : record.children) Read(*child, path + "/" + child->name, look);
}

Look ReadScreens() {
  Look look;
  for (const char* root : {"UILayer/NormalRoot", "UILayer/FixedRoot/OwnDownCard", Bar})
    if (const Node node = host::FindAny(root)) Read(*Record::Of(node), root, look);
  return look;
}

// Energy and its like grow as time passes.
bool Grows(const std::string& path) {
  constexpr std::array amounts = {"/Vit/Text", "/Vigor/Text", "/XinDongli/Text", "/Axis/Text", "/Perks/Text"};
  return path.starts_with(Bar) && std::ranges::any_of(amounts, [&](const char* end) { return path.ends_with(end); });
}

// A full mailbox fetches other mails when it opens, and the bag marks nothing once something new has come into it. What
// chosen materials would add to a piece comes back with their choice.
bool MayDiffer(const std::string& path) {
  return path.starts_with("UILayer/NormalRoot/Mail/Scroll View/") ||
         (path.starts_with("UILayer/NormalRoot/Backpack/") && path.ends_with("/Select")) ||
         path.ends_with("/EXPBanner/AddEXP") || Grows(path);
}

// The server renews things when an hour begins.
int64_t HourNow() { return practice::Now() / practice::Hour; }

// A line for each stale part. What holds it must be there both times: else it belongs to another page.
std::string Compare(const Look& before, const Look& after, const Look& anew) {
  Look all = after;
  all.insert(anew.begin(), anew.end());
  std::string lines;
  for (const auto& [path, words] : all) {
    const auto in = [&](const Look& look) { return look.contains(path) ? look.at(path) : "nothing "; };
    const std::string holder = path.substr(0, path.rfind('/'));
    if (in(after) == in(before) && in(after) != in(anew) && after.contains(holder) && anew.contains(holder) &&
        !MayDiffer(path))
      lines += path + ": " + in(after) + "is there, " + in(anew) + "comes anew\n";
  }
  return lines;
}

// Whether both show the same parts of the screen, small marks apart.
bool IsSamePage(const Look& one, const Look& other) {
  const auto parts = [](const Look& look) {
    return look | std::views::keys | std::views::filter([](const std::string& path) {
             return path.starts_with("UILayer/NormalRoot/") && std::ranges::count(path, '/') <= 6;
           });
  };
  return std::ranges::equal(parts(one), parts(other));
}

// A line for each part of the bar that was wrong as he came to a screen. Another page may have other amounts.
std::string CompareBar(Look found, const Look& anew) {
  if (!IsSamePage(found, anew)) return {};
  std::erase_if(found, [](const auto& part) { return !part.first.starts_with(Bar); });
  return Compare(found, found, anew);
}

}  // namespace

void Revisitor::Note(const std::string& button) {
  m_Latest.push_back(button);
  // On a full screen above this one he may both change and choose something before he comes back.
  if (button.starts_with("UILayer/NormalRoot/") && !button.starts_with(m_Screen.Path())) m_Screen = {};
}

int64_t Revisitor::Changes() const {
  return std::ranges::count_if(m_Wire->Sent, [](int key) {
    const bool isChest = key == Wire<tutorial::DarkSpaceSettleRequest>::Key;  // may be sent again, and changes much
    return isChest || (!MayRepeat(key) && key != Wire<tutorial::HeartBeatRequest>::Key);
  });
}

// Gives whether he has come to the same page again, within the hour.
bool Revisitor::Reopen() {
  m_Screen = {};
  const auto screen = InFront();
  if (!screen) return false;
  const bool isBarSeen = host::FindAny(Bar).Pos().y == 0;
  if (isBarSeen) {  // else it keeps the amounts of the screen below
    CloseWindow(UISessionID::MainPage);
    OpenWindow(UISessionID::MainPage);
  }
  CloseWindow(screen->GetSessionId());
  TheUI().PopTop();
  UI_EVENT_WINDOW_OPEN(screen->GetSessionId(), screen->sessionData.data);
  if (!isBarSeen) MoveAway(UISessionID::MainPage);  // a fight had done so before its results came
  Advance(2);
  m_Changes = Changes();
  for (const std::string& choice : m_Choices) {
    const std::vector<Move> moves = PossibleMoves();
    const auto again = std::ranges::find(moves, choice, [](const Move& move) { return move.Widget.Path(); });
    if (again == moves.end()) return false;
    host::PressAt(again->Place.x, again->Place.y);
    host::ReleaseAt(again->Place.x, again->Place.y);
    Advance(1);
  }
  if (Changes() != m_Changes || !InFront()) return false;
  m_Screen = InFront()->View().Root;
  m_Look = ReadScreens();
  m_Latest.clear();
  return std::exchange(m_Hour, HourNow()) == HourNow();
}

std::string Revisitor::StaleParts() {
  if (m_Screen) Advance(1);
  if (m_Screen && Changes() != m_Changes) Advance(2);
  const auto screen = InFront();
  if (!screen) return {};
  if (screen->View().Root != m_Screen || HourNow() != m_Hour || m_Choices.size() > MostChoices) {
    AskServer(tutorial::HeartBeatRequest());  // a new day comes with its answer
    Advance(0.2);
    m_Choices.clear();
    const Look found = ReadScreens();
    return Reopen() ? CompareBar(found, m_Look) : "";
  }

  const Look before = std::exchange(m_Look, ReadScreens()), after = m_Look;
  if (Changes() == m_Changes) {  // he has only chosen what he wants to see
    m_Choices.insert(m_Choices.end(), m_Latest.begin(), m_Latest.end());
    m_Latest.clear();
    return {};
  }
  if (!Reopen()) return {};
  const std::string lines = Compare(before, after, m_Look);
  if (lines.empty()) return {};
  practice::SetNow(practice::Now() + practice::Minute);  // what comes by luck is another thing then
  return Reopen() && Compare(before, after, m_Look) == lines ? lines : "";
}
