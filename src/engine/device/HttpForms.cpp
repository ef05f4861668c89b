/*
 * Fetches texts with libcurl or, in the offline form, answers each request with a network error.
 * Online copies a request into a Download and hands it to Answers::SendFrom together with the
 * caller's callback. During the transfer curl calls Take with pieces of the body and
 * StopIfCancelled to report progress, and either can end it. Online and its downloads share the
 * cancel flag.
 */
#include <atomic>
#include <curl/curl.h>

#include "engine/device/Answers.h"
#include "engine/device/DesktopForms.h"
#include "engine/device/Http.h"

namespace engine {
namespace {

class Offline final : public Http {
 public:
  void Get(const std::string&, const HttpLimits&, Callback<HttpAnswer> answer) override {
    Answers::Send(std::move(answer), HttpAnswer{.NetworkError = "offline"});
  }
};

// Owns copies of the request, so it depends neither on the caller's arguments nor on the Online
// that made it.
struct Download {
  std::string Address, Protocols;
  HttpLimits Limits;
  std::shared_ptr<const std::atomic<bool>> Cancelled;
  std::string Body;

  HttpAnswer Run();
  static std::size_t Take(const char* data, std::size_t, std::size_t size, void* download);
  static int StopIfCancelled(void* download, curl_off_t, curl_off_t, curl_off_t, curl_off_t);
};

HttpAnswer Download::Run() {
  const std::unique_ptr<CURL, decltype(&curl_easy_cleanup)> curl(curl_easy_init(), curl_easy_cleanup);
  // curl_easy_setopt is variadic and converts nothing, so numbers must be passed as long: 1L, not
  // 1.
  const auto set = [&](CURLoption option, auto value) { curl_easy_setopt(curl.get(), option, value); };
  set(CURLOPT_URL, Address.c_str());
  set(CURLOPT_PROTOCOLS_STR, Protocols.c_str());
  set(CURLOPT_REDIR_PROTOCOLS_STR, Protocols.c_str());
  set(CURLOPT_FOLLOWLOCATION, 1L);
  set(CURLOPT_MAXREDIRS, 5L);
  set(CURLOPT_TIMEOUT_MS, long(Limits.Seconds * 1000));
  set(CURLOPT_NOSIGNAL, 1L);
  set(CURLOPT_QUICK_EXIT, 1L);
  set(CURLOPT_WRITEFUNCTION, Take);
  set(CURLOPT_WRITEDATA, this);
  set(CURLOPT_NOPROGRESS, 0L);
  set(CURLOPT_XFERINFOFUNCTION, StopIfCancelled);
  set(CURLOPT_XFERINFODATA, this);

  // Take refuses data only above the limit, which is why a write error means too long. A cancelled
  // transfer ends here too, with curl's own text.
  if (const CURLcode code = curl_easy_perform(curl.get()); code != CURLE_OK)
    return {.NetworkError = code == CURLE_WRITE_ERROR ? "the answer is too long" : curl_easy_strerror(code)};
  // curl writes a long here. A 404 counts as success: it gives Status 404, its body and no
  // NetworkError.
  long status = 0;
  curl_easy_getinfo(curl.get(), CURLINFO_RESPONSE_CODE, &status);
  return {.Status = int(status), .Body = std::move(Body)};
}

// curl's element size is always 1, so the second number alone is the count of bytes.
std::size_t Download::Take(const char* data, std::size_t, std::size_t size, void* download) {
  auto& self = *static_cast<Download*>(download);
  // Taking fewer bytes than offered makes curl fail. With a limit of 10 and 8 stored, 2 more fit
  // and 3 end the download.
  if (self.Body.size() + size > self.Limits.Bytes) return 0;
  self.Body.append(data, size);
  return size;
}

// Anything but 0 makes curl abort.
int Download::StopIfCancelled(void* download, curl_off_t, curl_off_t, curl_off_t, curl_off_t) {
  return *static_cast<Download*>(download)->Cancelled;
}

class Online final : public Http {
 public:
  explicit Online(std::string protocols) : protocols_(std::move(protocols)) {
    curl_global_init(CURL_GLOBAL_DEFAULT);
  }
  // Quitting doesn't wait for a slow server.
  ~Online() override { *cancelled_ = true; }

  void Get(const std::string& address, const HttpLimits& limits, Callback<HttpAnswer> answer) override {
    // The lambda is mutable because Run moves the body out, so a Download is good for one run.
    Answers::SendFrom<HttpAnswer>(
        [download = Download{address, protocols_, limits, cancelled_, {}}]() mutable {
          return download.Run();
        },
        std::move(answer));
  }

 private:
  std::string protocols_;
  // Shared, so that a running download can still read it after Online is gone.
  std::shared_ptr<std::atomic<bool>> cancelled_ = std::make_shared<std::atomic<bool>>(false);
};

}  // namespace

std::string EscapeForAddress(const std::string& text) {
  // curl allocates this text, so curl_free must release it.
  const std::unique_ptr<char, decltype(&curl_free)> escaped(
      curl_easy_escape(nullptr, text.c_str(), int(text.size())), curl_free);
  return escaped.get();
}

std::unique_ptr<Http> OfflineHttp() {
  return std::make_unique<Offline>();
}
std::unique_ptr<Http> OnlineHttp(const char* protocols) {
  return std::make_unique<Online>(protocols);
}

}  // namespace engine
