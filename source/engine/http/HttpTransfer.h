#pragma once
#include "engine/http/CookieStore.h"
#include "engine/http/HttpExchange.h"

namespace engine {

// Carries out one exchange on the network thread: what is asked of libcurl, and what is made of the outcome.
// It runs as one of the given transfers from its creation to its destruction.
class HttpTransfer {
 public:
  HttpTransfer(std::shared_ptr<HttpExchange> exchange, CURLM* transfers, CookieStore& cookies);
  ~HttpTransfer();
  HttpTransfer(const HttpTransfer&) = delete;
  HttpTransfer& operator=(const HttpTransfer&) = delete;

  // Completes the answer and gives the exchange back.
  std::shared_ptr<HttpExchange> finish(CURLcode code);

 private:
  void prepareRequest();
  void prepareHeaders();
  void prepareCookies();
  void prepareAnswer();
  void receiveHeader(std::string_view line);

  std::shared_ptr<HttpExchange> exchange_;
  CURLM* transfers_;
  CookieStore& cookies_;
  CURL* handle_;
  curl_slist* headers_ = nullptr;
  std::array<char, CURL_ERROR_SIZE> error_{};
  bool unanswered_ = false;  // the request has gone out and nothing has come back yet
  bool hasWholeHead_ = false;
};

}  // namespace engine
