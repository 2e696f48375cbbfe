#pragma once
#include "engine/http/CookieStore.h"
#include "engine/http/HttpExchange.h"
#include "engine/http/KeptConnections.h"

namespace engine {

// Carries out one exchange on the network thread: what is asked of libcurl, and what is made of the outcome.
// It runs as one of the given transfers from its creation to its destruction.
class HttpTransfer {
 public:
  enum class Connection : std::uint8_t { Any, OfItsOwn };

  HttpTransfer(std::shared_ptr<HttpExchange> exchange, CURLM* transfers, CookieStore& cookies,
               KeptConnections& connections, Connection connection);
  ~HttpTransfer();
  HttpTransfer(const HttpTransfer&) = delete;
  HttpTransfer& operator=(const HttpTransfer&) = delete;

  // When the transfer has ended: the exchange, if its request was held back because its connection was not clean.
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
  bool unanswered_ = false;  // The request has gone out and nothing has come back yet.
  bool hasWholeHead_ = false;
  bool hasUsedTls_ = false;
  bool hasMetUncleanConnection_ = false;
  const char* refusal_ = nullptr;  // Why one of the callbacks has stopped the transfer.
};

}  // namespace engine
