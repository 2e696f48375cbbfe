#pragma once
#include "engine/http/CookieStore.h"
#include "engine/http/HttpExchange.h"
#include "engine/http/KeptConnections.h"

namespace engine {

// Carries out one exchange on the network thread: sets up libcurl, and turns its outcome into an answer. It
// takes part in the given transfers for as long as it exists.
class HttpTransfer {
 public:
  enum class Connection : std::uint8_t { Any, OfItsOwn };

  // An exchange that takes longer has to bring some 2 KB a second, or it counts as lost: a server that trickles would
  // never come to an end.
  static inline std::atomic<std::chrono::seconds> longestSlowExchange{std::chrono::minutes(5)};

  HttpTransfer(std::shared_ptr<HttpExchange> exchange, CURLM* transfers, CookieStore& cookies,
               KeptConnections& connections, Connection connection);
  ~HttpTransfer();
  HttpTransfer(const HttpTransfer&) = delete;
  HttpTransfer& operator=(const HttpTransfer&) = delete;

  // For a transfer that has ended: returns the exchange if it has to be sent again because the connection was
  // not clean, else null.
  std::shared_ptr<HttpExchange> takeUnsentExchange();
  // Completes the answer and gives the exchange back.
  std::shared_ptr<HttpExchange> finish(CURLcode code);

 private:
  void prepareRequest();
  void prepareConnection(Connection connection);
  void prepareHeaders();
  void prepareCookies();
  void prepareAnswer();
  bool maySend(int localPort);
  void receiveHeader(std::string_view line);
  bool receiveData(std::string_view part);
  bool goesOn(curl_off_t total, curl_off_t received);
  void unpack();
  void fail(HttpResult result, std::string error);

  std::shared_ptr<HttpExchange> exchange_;
  CURLM* transfers_;
  CookieStore& cookies_;
  KeptConnections& connections_;
  CURL* handle_;
  curl_slist* headers_ = nullptr;
  std::array<char, CURL_ERROR_SIZE> error_{};
  std::chrono::steady_clock::time_point sentAt_ = std::chrono::steady_clock::now();
  bool unanswered_ = false;  // The request has gone out and nothing has come back yet.
  bool hasWholeHead_ = false;
  bool hasUsedTls_ = false;
  bool hasMetUncleanConnection_ = false;
  const char* refusal_ = nullptr;  // The reason for which one of the callbacks has stopped the transfer.
};

}  // namespace engine
