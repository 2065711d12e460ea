#include <curl/curl.h>

#include <algorithm>
#include <cstdlib>
#include <memory>
#include <set>
#include <utility>
#include <vector>

#include "Host/Errors.h"
#include "Host/Frame.h"
#include "Host/Network.h"

namespace host {
namespace {

constexpr size_t LongestAnswer = 16 << 20;
constexpr long MostConnections = 32;  // further requests wait

// One request on its way.
struct Request {
  CURL* Handle = nullptr;
  curl_slist* Detour = nullptr;
  std::string Form, Text;
  HttpAnswer Answer;
  std::function<void(const HttpAnswer&)> Done;
  ~Request() {
    if (Handle) curl_easy_cleanup(Handle);
    curl_slist_free_all(Detour);
  }
};

size_t TakeBytes(char* bytes, size_t, size_t count, void* request) {
  std::string& text = static_cast<Request*>(request)->Text;
  if (text.size() + count > LongestAnswer) return 0;
  text.append(bytes, count);
  return count;
}

// Why an address must not be asked; empty when it may.
std::string Refusal(const std::string& url) {
  const std::unique_ptr<CURLU, decltype(&curl_url_cleanup)> parts(curl_url(), curl_url_cleanup);
  char *scheme = nullptr, *host = nullptr;
  std::string refusal = "no such address: " + url;
  if (curl_url_set(parts.get(), CURLUPART_URL, url.c_str(), 0) == CURLUE_OK &&
      curl_url_get(parts.get(), CURLUPART_SCHEME, &scheme, 0) == CURLUE_OK &&
      curl_url_get(parts.get(), CURLUPART_HOST, &host, 0) == CURLUE_OK) {
    const std::string_view kind = scheme, name = host;
    const bool own = name == "localhost" || name == "127.0.0.1" || name == "[::1]";
    if (kind == "https" || (kind == "http" && own))
      refusal.clear();
    else
      refusal = "refused: " + std::string(kind) + " to " + std::string(name) + " is not protected";
  }
  curl_free(scheme);
  curl_free(host);
  return refusal;
}

// All requests on their way, served once a frame.
class Requests {
 public:
  void Send(const std::string& url, const std::string* form, std::function<void(const HttpAnswer&)> done) {
    auto request = std::make_unique<Request>();
    request->Done = std::move(done);
    request->Answer.error = Refusal(url);
    if (!request->Answer.error.empty()) {
      // Once for each address: the error report may be what was refused.
      if (m_Refused.insert(url).second && !url.empty()) WriteLog(LogType::Error, request->Answer.error);
    } else {
      if (!m_Multi) {
        m_Multi = curl_multi_init();
#if CURL_AT_LEAST_VERSION(8, 20, 0)  // what each request says below no longer suffices
        curl_multi_setopt(m_Multi, CURLMOPT_QUICK_EXIT, 1L);
#endif
        curl_multi_setopt(m_Multi, CURLMOPT_MAX_TOTAL_CONNECTIONS, MostConnections);
      }
      CURL* handle = request->Handle = curl_easy_init();
      curl_easy_setopt(handle, CURLOPT_URL, url.c_str());
      curl_easy_setopt(handle, CURLOPT_PROTOCOLS_STR, "http,https");
      curl_easy_setopt(handle, CURLOPT_NOPROXY, "localhost,127.0.0.1,::1");
      // Where ./play has started the server that an address means: "127.0.0.1:17701::40123".
      if (const char* detour = std::getenv("PEMMIX_CONNECT_TO"))
        curl_easy_setopt(handle, CURLOPT_CONNECT_TO, request->Detour = curl_slist_append(nullptr, detour));
      curl_easy_setopt(handle, CURLOPT_NOSIGNAL, 1L);
      curl_easy_setopt(handle, CURLOPT_QUICK_EXIT, 1L);  // else its end waits for a name that nobody finds
      curl_easy_setopt(handle, CURLOPT_CONNECTTIMEOUT, 10L);
      curl_easy_setopt(handle, CURLOPT_TIMEOUT, 30L);
      curl_easy_setopt(handle, CURLOPT_FAILONERROR, 1L);
      curl_easy_setopt(handle, CURLOPT_WRITEFUNCTION, TakeBytes);
      curl_easy_setopt(handle, CURLOPT_WRITEDATA, request.get());
      if (form) {
        request->Form = *form;
        curl_easy_setopt(handle, CURLOPT_POSTFIELDSIZE, static_cast<long>(request->Form.size()));
        curl_easy_setopt(handle, CURLOPT_POSTFIELDS, request->Form.c_str());
      }
      curl_multi_add_handle(m_Multi, handle);
    }
    m_Open.push_back(std::move(request));
  }

  void Serve() {
    if (m_Open.empty()) return;
    int running = 0, left = 0;
    if (m_Multi) curl_multi_perform(m_Multi, &running);
    std::vector<std::unique_ptr<Request>> ended;
    std::erase_if(m_Open, [&](auto& request) {
      if (request->Handle) return false;
      ended.push_back(std::move(request));  // refused before it was sent
      return true;
    });
    while (const CURLMsg* message = m_Multi ? curl_multi_info_read(m_Multi, &left) : nullptr) {
      const auto request =
          std::ranges::find_if(m_Open, [&](const auto& open) { return open->Handle == message->easy_handle; });
      if (message->data.result == CURLE_OK)
        (*request)->Answer.text = std::move((*request)->Text);
      else
        (*request)->Answer.error = curl_easy_strerror(message->data.result);
      curl_multi_remove_handle(m_Multi, message->easy_handle);
      ended.push_back(std::move(*request));
      m_Open.erase(request);
    }
    for (const auto& request : ended)
      if (request->Done) Guard([&] { request->Done(request->Answer); });
  }

  void Stop() {
    m_Refused.clear();
    for (const auto& request : std::exchange(m_Open, {}))
      if (request->Handle) curl_multi_remove_handle(m_Multi, request->Handle);
    if (m_Multi) curl_multi_cleanup(std::exchange(m_Multi, nullptr));
  }

 private:
  CURLM* m_Multi = nullptr;
  std::set<std::string> m_Refused;
  std::vector<std::unique_ptr<Request>> m_Open;
};

Requests& TheRequests() {
  static Requests& requests = *new Requests;
  return requests;
}

}  // namespace

void HttpGet(const std::string& url, std::function<void(const HttpAnswer&)> answer) {
  TheRequests().Send(url, nullptr, std::move(answer));
}

void HttpPost(const std::string& url, const HttpForm& form, std::function<void(const HttpAnswer&)> answer) {
  std::string body;
  for (const auto& [name, value] : form) body += (body.empty() ? "" : "&") + UrlEncode(name) + '=' + UrlEncode(value);
  TheRequests().Send(url, &body, std::move(answer));
}

std::string UrlEncode(std::string_view text) {
  static constexpr char digits[] = "0123456789ABCDEF";
  std::string out;
  for (const char sign : text) {
    const auto byte = static_cast<unsigned char>(sign);
    if ((byte >= '0' && byte <= '9') || (byte >= 'A' && byte <= 'Z') || (byte >= 'a' && byte <= 'z') || byte == '.' ||
        byte == '-') {
      out += sign;
    } else if (sign == ' ') {
      out += '+';
    } else {
      out += {'%', digits[byte >> 4], digits[byte & 15]};
    }
  }
  return out;
}

namespace frame {
void ServeHttp() { TheRequests().Serve(); }
void StopHttp() { TheRequests().Stop(); }
}  // namespace frame
}  // namespace host
