#pragma once
#include <atomic>

#include "engine/http/HttpRequest.h"

namespace engine {

// What a request and the network thread share. The thread only reads what is to be sent; the answer belongs
// to it until it hands the exchange back.
struct HttpExchange {
  explicit HttpExchange(HttpRequest& request);

  // Game code relies on no answer coming within the frame that asked.
  bool isDue() const;
  void deliver();  // Hands the answer to the request, on the main thread.

  std::string method, url, body;
  Headers headers;
  int timeoutSeconds, silenceSeconds;
  std::size_t largestAnswer;
  std::string trustedCertificates;

  std::atomic<float> progress = 0;
  HttpAnswer answer;

  // For the main thread only.
  HttpRequest* request;  // Null after an abort.
  int sentInFrame;
  double heldUntil = 0;  // The loop's real time before which the answer is not delivered.
};

}  // namespace engine
