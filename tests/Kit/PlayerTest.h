#pragma once
#include "Common/Message.h"
#include "Common/Protocol.h"
#include "Data/LDataManager.h"
#include "Excels/ItemTables.h"
#include "Excels/Table.h"
#include "Host/Network.h"
#include "Kit/ScreenTest.h"
#include "Manager/NetworkManager.h"
#include "server/Login.h"
#include "server/Registry.h"

namespace kit {

// A player in the game, with the practice server behind him: what a screen asks is answered on the next frame. He has
// played for a while, so that screens have something to show.
class PlayerTest : public ScreenTest {
 protected:
  PlayerTest() {
    practice::Call call(m_Store, m_Role);
    practice::MakeNewPlayer(call, "艾达");
    call.Role().set_level(30);
    call.Role().set_energy(57);
    call.Role().set_viplevel(3);
    int level = 30;
    for (const int id : {1001, 1002, 1004, 1006, 1008, 1012, 1016, 1021}) {
      tutorial::Hero& hero = call.AddHero(id);
      hero.set_level(level--);
      hero.set_qualitylevel(1 + level % 8);
      call.Changed(hero);
    }
    for (const LItemConfig& item : Data.GetItemTable())
      if (item.IsGet == 1) call.Grant(item.Id, 3 + item.Id % 40);
    call.Give(200001, 1234567);
    call.Give(200000, 8800);
    call.Save();

    SendToServer = [this](int key, const std::string& body, MessageCallback answered) {
      host::After(0, [this, key, body, answered = std::move(answered)] { Serve(key, body, answered); });
    };
    Data.SetOwnData(call.Game());
    Advance(0.1);
  }
  ~PlayerTest() override {
    Data.LeaveGame();
    SendToServer = {};
  }

  // Changes the player as the server would.
  template <typename Change>
  void OnServer(Change change) {
    practice::Call call(m_Store, m_Role);
    change(call);
    for (const practice::Frame& frame : call.TakePushes()) Deliver(frame);
    call.Save();
  }

  // From now on this is what the server answers to such requests.
  template <typename Request>
  void Answer(const typename ::Wire<Request>::Answer& answer = {}) {
    Answers[::Wire<Request>::Key] = answer.SerializeAsString();
  }

  std::vector<int> Asked;              // the keys of all requests
  std::map<int, std::string> Answers;  // bodies that take the place of the server's, by key
  LDataManager& Data = LDataManager::Instance();

 private:
  void Serve(int key, const std::string& body, const MessageCallback& answered) {
    Asked.push_back(key);
    std::vector<practice::Frame> frames = practice::Registry::Instance().Answer(m_Store, m_Role, key, body);
    if (const auto fixed = Answers.find(key); fixed != Answers.end()) frames = {{key, 0, fixed->second}};
    for (const practice::Frame& frame : frames) Deliver(frame);
    if (answered) answered({frames.back().Code, frames.back().Body});
  }
  static void Deliver(const practice::Frame& frame) {
    if (frame.To != 0) return;  // for another player
    host::ByteBuffer buffer;
    buffer.WriteShort(static_cast<uint16_t>(frame.Code));
    buffer.WriteBytes(frame.Body);
    NetworkManager::Instance().OnSocketData(frame.Key, std::move(buffer));
  }

  practice::Store m_Store{":memory:"};
  int64_t m_Role = *m_Store.AddRole("ada", 1, "艾达");
};

}  // namespace kit
