#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include "Debug/ErrorReport.h"
#include "Debug/Log.h"
#include "Debug/PlainLog.h"
#include "Host/Device.h"
#include "Kit/Kit.h"

namespace {

class LogTest : public kit::GameTest {
 protected:
  // A server that only takes in what is posted.
  LogTest() : m_Listening(::socket(AF_INET, SOCK_STREAM | SOCK_NONBLOCK, 0)) {
    sockaddr_in address{.sin_family = AF_INET, .sin_port = 0, .sin_addr = {htonl(INADDR_LOOPBACK)}, .sin_zero = {}};
    socklen_t size = sizeof address;
    bind(m_Listening, reinterpret_cast<sockaddr*>(&address), size);
    listen(m_Listening, 16);
    getsockname(m_Listening, reinterpret_cast<sockaddr*>(&address), &size);
    host::TheSettings().ErrorReportUrl = "http://127.0.0.1:" + std::to_string(ntohs(address.sin_port)) + "/error";
  }
  ~LogTest() override { close(m_Listening); }

  // The bodies of all posts that arrive within a moment.
  std::vector<std::string> Posts() {
    std::vector<std::string> posts;
    for (int i = 0; i < 100; ++i) {
      host::NextFrame();
      const int peer = accept(m_Listening, nullptr, nullptr);
      if (peer < 0) {
        usleep(500);
        continue;
      }
      std::string text(20000, 0);
      for (int wait = 0; wait < 20; ++wait) host::NextFrame();
      const ssize_t count = recv(peer, text.data(), text.size(), 0);
      text.resize(std::max<ssize_t>(0, count));
      posts.push_back(text.substr(text.find("\r\n\r\n") + 4));
      close(peer);  // no answer: the post has failed
    }
    return posts;
  }

 private:
  int m_Listening;
};

TEST_F(LogTest, OnlyErrorsAreWrittenWithTimeFrameAndArguments) {
  host::Advance(0.5);
  Log::Info("a");
  Log::Warning("b");
  Log::Error("a", std::optional<int>(), 5);
  const std::string tail = Log::ReadLog(5000);
  EXPECT_THAT(tail, testing::StartsWith("Error <0.5, 30>: a 5 \n"));
  EXPECT_EQ(Log::ReadLog(3), tail.substr(tail.size() - 3));
  EXPECT_EQ(TakeErrors().size(), 1u);
}

TEST_F(LogTest, EachErrorMakesOnePostAndNoneOfItsOwn) {
  int64_t player = 0;
  ReportErrors([&] {
    Log::Error("no player yet");  // is not reported, and does not call the hook again
    if (player == 0) throw host::GameError("nor is this");
    return player;
  });
  host::WriteLog(host::LogType::Warning, "not worth a post");
  Log::Error("first");
  std::vector<std::string> posts = Posts();
  ASSERT_EQ(posts.size(), 1u);
  EXPECT_THAT(posts[0], testing::StartsWith("playerId=0&handset="));
  EXPECT_THAT(posts[0], testing::HasSubstr("&log=%3C"));

  player = 77;
  host::Guard([] { throw host::GameError("lost & found"); });
  EXPECT_THAT(TakeErrors(), testing::Contains(testing::StartsWith("lost & found")));  // who listened before still does
  posts = Posts();
  ASSERT_EQ(posts.size(), 1u);
  EXPECT_THAT(posts[0], testing::StartsWith("playerId=77&"));
  EXPECT_THAT(posts[0], testing::HasSubstr("&log=lost+%26+found%0A"));

  host::TheSettings().ErrorReportUrl = "http://example.org/refused";
  Log::Error("cannot be sent");
  EXPECT_TRUE(Posts().empty());
  TakeErrors();
}

TEST_F(LogTest, ADeletedLogBeginsAnew) {
  log("old");
  logdeletelogfile();
  log("new");
  logWarn("switched off");
  logError("switched off");
  EXPECT_EQ(Log::ReadLog(5000), "Info new\n");
}

}  // namespace
