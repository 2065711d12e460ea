#include <google/protobuf/descriptor.h>
#include <google/protobuf/message.h>

#include <memory>
#include <vector>

#include "CommonProto.pb.h"
#include "Data/HeroRecord.h"
#include "EnterGame.pb.h"
#include "Host/Errors.h"
#include "Host/FrameReader.h"
#include "Host/Network.h"

// Reads any bytes as both ends read a connection: cut into frames, the numbers in front, then the body as a message.
// Build and run it with the preset "fuzz": build-fuzz/tests/fuzz_Stream -max_total_time=60

namespace {

// One empty message of each type that the wire knows.
const std::vector<const google::protobuf::Message*>& Messages() {
  static const auto all = [] {
    std::vector<const google::protobuf::Message*> found;
    for (const auto* file : {tutorial::Hero::descriptor()->file(), tutorial::EnterGameResponse::descriptor()->file()})
      for (int i = 0; i < file->message_type_count(); ++i)
        found.push_back(google::protobuf::MessageFactory::generated_factory()->GetPrototype(file->message_type(i)));
    return found;
  }();
  return all;
}

void Read(std::string_view bytes, size_t shortest) {
  host::FrameReader reader(shortest);
  reader.Add(bytes);
  try {
    while (const auto frame = reader.Next()) {
      host::ByteBuffer buffer(*frame);
      const int key = buffer.ReadShort();
      if (shortest == 4) buffer.ReadShort();
      const std::string body = buffer.ReadRest();
      const std::unique_ptr<google::protobuf::Message> message(Messages()[key % Messages().size()]->New());
      if (!message->ParseFromString(body)) continue;
      if (const auto* hero = dynamic_cast<const tutorial::Hero*>(message.get())) ToHeroRecord(*hero);
    }
  } catch (const host::GameError&) {
    // A length beyond the limits ends the connection.
  }
}

}  // namespace

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
  google::protobuf::SetLogHandler(nullptr);
  const std::string_view bytes(reinterpret_cast<const char*>(data), size);
  Read(bytes, 4);  // as the game
  Read(bytes, 2);  // as the server
  return 0;
}
