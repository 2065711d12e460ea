#include "Manager/BattleView/BattlePoints.h"

#include <string>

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
    case 1:
    case 21:
      return &body.Hit;
    case 2:
      return &body.Number;
    case 11:
      return &body.Head;
    case 12:
      return &body.Middle;
    case 13:
      return &body.Foot;
    default:
      return nullptr;
  }
}

std::vector<Node> BattlePoints::AttachPoints(int key, int target, int attacker, bool otherSide) const {
  const int owner = key == 21 ? attacker : target;
  if (owner >= 1 && owner <= BattlePlaces)
    if (const auto* points = PointsOf(m_Bodies[owner], key)) return *points;
  if (key == 3 || key == 6) return {m_Centre};
  if (key == 4 || key == 5) return {m_Team[key - 4][Side(target)]};
  if (key == 14) return {m_HudCentre};
  if (key >= 15 && key <= 19) return {m_Kill[key - 15]};
  if (key >= 22 && key <= 24) return {m_DoubleHit[key - 22][Side(target) != otherSide]};
  if (key == 26 && target >= 1 && target <= BattlePlaces) return {m_TextParent[target]};
  return {};
}

Node BattlePoints::FirePoint(int kind, int target, int attacker) const {
  if (kind == 1 || kind == 2) return m_GlobalFire[kind - 1];
  const int owner = kind == 3 ? attacker : kind == 4 ? target : 0;
  return owner >= 1 && owner <= BattlePlaces ? m_Bodies[owner].Fire : Node();
}
