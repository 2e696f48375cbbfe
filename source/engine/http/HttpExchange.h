#pragma once
#include <atomic>

#include "engine/http/HttpRequest.h"

namespace engine {

// The data that a request and the network thread share. The thread only reads the outgoing part; the answer
// belongs to it until it hands the exchange back.
struct HttpExchange {
  explicit HttpExchange(HttpRequest& request);

  // Returns false in the frame that sent the request, because game code relies on no answer coming within it.
  bool isDue() const;
  void deliver();  // Passes the answer to the request. Main thread only.

  std::string method, url, body;
  Headers headers;
  int timeoutSeconds, silenceSeconds;
  std::size_t largestAnswer;
  std::string trustedCertificates;

  std::atomic<float> progress = 0;
  HttpAnswer answer;

  // Used only by the main thread.
  HttpRequest* request;  // Null after an abort.
  int sentInFrame;
  double heldUntil = 0;  // The loop's real time before which the answer is not delivered.
};

}  // namespace engine
