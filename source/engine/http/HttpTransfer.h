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
  void unpack();
  void fail(HttpResult result, std::string error);

  std::shared_ptr<HttpExchange> exchange_;
  CURLM* transfers_;
  CookieStore& cookies_;
  KeptConnections& connections_;
  CURL* handle_;
  curl_slist* headers_ = nullptr;
  std::array<char, CURL_ERROR_SIZE> error_{};
  bool unanswered_ = false;  // True while the request has been sent and nothing has come back.
  bool hasWholeHead_ = false;
  bool hasUsedTls_ = false;
  bool hasMetUncleanConnection_ = false;
  const char* refusal_ = nullptr;  // The reason for which one of the callbacks has stopped the transfer.
};

}  // namespace engine
