#pragma once
#include <chrono>

#include "engine/core/Event.h"
#include "engine/http/Headers.h"

namespace engine {

struct HttpExchange;

enum class HttpResult {
  InProgress,       // Not sent yet, on its way, or aborted.
  Success,          // Status 100 to 399.
  ConnectionError,  // No whole answer: unreachable, certificate refused, time-out, connection lost.
  ProtocolError,    // Any other status; the answer can be read.
  DataError,        // An answer that can't be unpacked, or is too large.
};

struct HttpAnswer {
  HttpResult result = HttpResult::InProgress;
  int status = 0;  // 0 until an answer has come.
  std::string error;
  Headers headers;
  std::string data;  // The complete body; empty after a connection or data error.
};

// One HTTP request: set the fields, send() it, then look at result() from frame to frame or listen to
// onCompleted. The answer arrives at the start of a later frame. Nothing here waits, everything may be read
// at any moment, and any number of requests run at once.
//
// A request goes out once and is never repeated by itself. Redirects are followed for GET without a body, at
// most five, and never from https to http; certificates are always checked. All requests share one store of cookies.
class HttpRequest : public Tracked {
 public:
  ~HttpRequest() override { abort(); }

  std::string method = "GET";  // Any HTTP method is allowed.
  std::string url;
  Headers headers;         // A "Cookie" stands in place of the stored ones; no "Content-Type" is added.
  std::string body;        // Goes out when it isn't empty, with any method but HEAD.
  int timeoutSeconds = 0;  // For the whole exchange; 0: none.
  // A connection that carries nothing for so long counts as lost: a network may go without a word.
  int silenceSeconds = 120;
  std::size_t largestAnswer = 32 << 20;  // Bytes of the answer's body, both packed and unpacked.
  std::string trustedCertificates;       // A PEM file in place of the system's certificate authorities.

  // Takes the fields as they are now. Throws ArgumentError for a method that is no word, StateError the
  // second time.
  void send();

  // The request keeps reading InProgress and calls nobody. Without effect once it is completed. One that may
  // still be answered, however late, is just left alone.
  void abort();

  HttpResult result() const { return answer_.result; }
  int status() const { return answer_.status; }
  const std::string& error() const { return answer_.error; }
  const Headers& responseHeaders() const { return answer_.headers; }
  std::string_view data() const { return answer_.data; }
  float progress() const;  // The download's progress from 0 to 1; stays 0 while its size is unknown.

  Event<> onCompleted;
  // For a log of all requests: one has been completed, or aborted on its way.
  static inline Event<const HttpRequest&> onAnyEnded;

  // Forgets all cookies that would be sent to the URL's host.
  static void forgetCookies(const std::string& url);

  // For whoever turns the loop faster than real time, between two frames: else every request would time out
  // before the network had a chance. Blocks until each one is answered, or has been under way for this long.
  // True when none is left.
  static bool waitForAnswers(std::chrono::milliseconds patience);
  // Whether a request still waits: for its server, or for its SimulatedLatency to pass.
  static bool isAnyUnderWay();

 private:
  friend struct HttpExchange;

  void awaitSimulatedAnswer();

  std::shared_ptr<HttpExchange> exchange_;  // Null before send().
  HttpAnswer answer_;
};

}  // namespace engine
