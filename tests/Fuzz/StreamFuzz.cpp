#include "Fuzz/StreamFuzz.h"

#include <arpa/inet.h>
#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include <stdexcept>

#include "EnterGame.pb.h"
#include "Host/Errors.h"
#include "Host/FrameReader.h"
#include "Kit/Evening.h"
#include "Kit/Peer.h"

StreamFuzz::StreamFuzz() {
  practice::Store store(m_Players.Path() + "/players.db");
  store.AddChannelAccount("bea");
  practice::Call call(store, *store.AddRole("bea", 1, "Bea"));
  practice::MakeNewPlayer(call, "Bea");
  kit::PlayUpTo(call, 60);  // every feature is open to her
  call.Save();
  tutorial::EnterGameRequest entry;
  entry.set_account("bea");
  entry.set_token(store.NewToken("bea"));
  entry.set_areaid(1);
  entry.set_handset("fuzzer");
  m_Entry = kit::Peer::Request(101, entry.SerializeAsString());

  OpenWindow(UISessionID::Alert);
  OpenWindow(UISessionID::MainPage);
  OpenWindow(UISessionID::Home);
  Advance(1);
}

std::string StreamFuzz::Feed(std::string_view input) {
  if (input.empty()) return {};
  const std::string_view bytes = input.substr(1);
  switch (static_cast<unsigned char>(input[0]) % Readers) {
    case ServerOfAStranger:
      return Tell(m_Server.GamePort(), bytes);
    case ServerOfAPlayer:
      return Tell(m_Server.GamePort(), m_Entry + std::string(bytes));
    case WebServer:
      return Tell(m_Server.WebPort(), bytes);
    default:
      Push(bytes);
      return {};
  }
}

// Never waits, and ends the connection hard: thousands a second would use up the ports.
std::string StreamFuzz::Tell(int port, std::string_view bytes) {
  const int line = socket(AF_INET, SOCK_STREAM, 0);
  const linger hard{1, 0};
  setsockopt(line, SOL_SOCKET, SO_LINGER, &hard, sizeof hard);
  sockaddr_in address{};
  address.sin_family = AF_INET;
  address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
  address.sin_port = htons(port);
  if (connect(line, reinterpret_cast<sockaddr*>(&address), sizeof address) != 0)
    throw std::runtime_error("the server takes no connection");
  send(line, bytes.data(), bytes.size(), MSG_NOSIGNAL | MSG_DONTWAIT);
  std::string heard;
  char part[65536];
  for (int quiet = 0; quiet < 3; ++quiet) {
    m_Server.Step(0);
    for (ssize_t count; (count = recv(line, part, sizeof part, MSG_DONTWAIT)) > 0; quiet = 0) heard.append(part, count);
  }
  close(line);
  m_Server.Step(0);
  return heard;
}

// As the host's socket does it: an error ends one message, a length beyond the limits all.
void StreamFuzz::Push(std::string_view bytes) {
  NetworkManager& network = NetworkManager::Instance();
  Game().InitGear({});  // what would grow from input to input
  Asked.clear();
  TakeErrors();
  TheUI().ClosePoP();
  host::FrameReader reader(4);
  reader.Add(bytes);
  host::Guard([&] {
    while (auto frame = reader.Next()) {
      host::ByteBuffer buffer(std::move(*frame));
      const int key = buffer.ReadShort();
      host::Guard([&] { network.OnSocketData(key, std::move(buffer)); });
    }
  });
  Advance(0.1);
  network.RemoveSocket();
  host::HoldGameTime(false);
  host::SetTimeScale(1);
}

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
  google::protobuf::SetLogHandler(nullptr);
  static auto& target = *new StreamFuzz;  // never ends: the game's own statics would go before it
  target.Feed({reinterpret_cast<const char*>(data), size});
  return 0;
}
