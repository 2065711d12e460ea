#include "Manager/BattleView/BattlePoints.h"

#include <string>

#include "Battle/BattleEnums.h"

using host::Node;

void BattlePoints::FindScene(Node scene, Node hud) {
  for (int i = 1; i <= SidePlaces; ++i) {
    const std::string number = std::to_string(i);
    m_HeroParent[i] = scene.Find("PosOwn/pos" + number);
    m_HeroParent[SidePlaces + i] = scene.Find("PosEnemy/pos" + number);
  }
  for (size_t i = 0; i < m_Kill.size(); ++i) m_Kill[i] = scene.Find("KillPoint" + std::to_string(i + 1));
  for (int pos = 1; pos <= BattlePlaces; ++pos) m_TextParent[pos] = hud.Find("pos/pos" + std::to_string(pos));
  for (const int side : {0, 1}) {
    const std::string end = side == 0 ? "Own" : "Enemy", parent = "Pos" + end + "/";
    for (int i = 0; i < 2; ++i)
      m_Team[i][side] = scene.Find(parent + "TeamHitPoint" + std::to_string(i + 1) + "_" + end);
    for (int i = 0; i < 3; ++i)
      m_DoubleHit[i][side] = scene.Find(parent + "DoubleHit" + std::to_string(i + 1) + "_" + end);
    m_GlobalFire[side] = scene.Find("GlobalFirePoint" + std::to_string(side + 1));
  }
  m_Centre = scene.Find("ScreenHitPoint");
  m_Background = scene.Find("changjing");
  m_HudCentre = hud.Find("BlackPoint");
}

void BattlePoints::RegisterBody(int pos, Node body) {
  m_Bodies.at(pos) = {body.Find("FirePoint"),         body.FindAll("HitPoint"),       body.FindAll("NumPoint"),
                      body.FindAll("BuffPoint_Head"), body.FindAll("BuffPoint_Body"), body.FindAll("BuffPoint_Foot")};
}

const std::vector<Node>* BattlePoints::PointsOf(const Body& body, int key) {
  switch (key) {
    case attach_key::Hit:
    case attach_key::AttackerHit:
      return &body.Hit;
    case attach_key::Number:
      return &body.Number;
    case attach_key::Head:
      return &body.Head;
    case attach_key::Chest:
      return &body.Middle;
    case attach_key::Feet:
      return &body.Foot;
    default:
      return nullptr;
  }
}

std::vector<Node> BattlePoints::AttachPoints(int key, int target, int attacker, bool otherSide) const {
  using namespace attach_key;
  const int owner = key == AttackerHit ? attacker : target;
  if (owner >= 1 && owner <= BattlePlaces)
    if (const auto* points = PointsOf(m_Bodies[owner], key)) return *points;
  if (key == Centre || key == CentreToo) return {m_Centre};
  if (key == Team1 || key == Team2) return {m_Team[key - Team1][Side(target)]};
  if (key == Display) return {m_HudCentre};
  if (key >= Banner1 && key <= Banner5) return {m_Kill[key - Banner1]};
  if (key >= DoubleHit1 && key <= DoubleHit3) return {m_DoubleHit[key - DoubleHit1][Side(target) != otherSide]};
  if (key == Text && target >= 1 && target <= BattlePlaces) return {m_TextParent[target]};
  return {};
}

Node BattlePoints::FirePoint(int kind, int target, int attacker) const {
  if (kind == 1 || kind == 2) return m_GlobalFire[kind - 1];
  const int owner = kind == 3 ? attacker : kind == 4 ? target : 0;
  return owner >= 1 && owner <= BattlePlaces ? m_Bodies[owner].Fire : Node();
}
