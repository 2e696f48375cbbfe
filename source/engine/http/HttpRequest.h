#pragma once
#include <chrono>

#include "engine/core/Event.h"
#include "engine/http/Headers.h"

namespace engine {

struct HttpExchange;

enum class HttpResult {
  InProgress,       // Not sent yet, on its way, or aborted.
  Success,          // Status 100 to 399.
  ConnectionError,  // There is no whole answer: unreachable, certificate refused, time-out, connection lost.
  ProtocolError,    // Any other status; the answer can be read.
  DataError,        // The answer can't be unpacked, or is too large.
};

struct HttpAnswer {
  HttpResult result = HttpResult::InProgress;
  int status = 0;  // 0 until an answer has come.
  std::string error;
  Headers headers;
  std::string data;  // The complete body; empty after a connection or data error.
};

// One HTTP request. Set the fields and call send(); then check result() from frame to frame, or listen to
// onCompleted. The answer arrives at the start of a later frame. No function here waits for it, all members
// may be read at any time, and any number of requests run at once.
//
// A request is sent once and never repeated by itself. Redirects are followed for GET without a body, at most
// five, and never from https to http. Certificates are always checked. All requests share one store of
// cookies.
class HttpRequest : public Tracked {
 public:
  ~HttpRequest() override { abort(); }

  std::string method = "GET";  // Any HTTP method is allowed.
  std::string url;
  Headers headers;         // A "Cookie" replaces the stored ones. No "Content-Type" is added.
  std::string body;        // Sent when it isn't empty, with any method but HEAD.
  int timeoutSeconds = 0;  // For the whole exchange; 0 sets no limit.
  // Seconds after which a connection that carries nothing counts as lost, because a network may fail without
  // notice.
  int silenceSeconds = 120;
  std::size_t largestAnswer = 32 << 20;  // Bytes of the answer's body, both packed and unpacked.
  std::string trustedCertificates;       // A PEM file in place of the system's certificate authorities.

  // Uses the fields as they are now. Throws ArgumentError when the method is no valid word, and StateError at
  // a second call.
  void send();

  // Gives the request up: result() stays InProgress, and no listener is called. Does nothing once the request
  // is completed. When a late answer would still be useful, don't abort but keep the request.
  void abort();

  HttpResult result() const { return answer_.result; }
  int status() const { return answer_.status; }
  const std::string& error() const { return answer_.error; }
  const Headers& responseHeaders() const { return answer_.headers; }
  std::string_view data() const { return answer_.data; }
  float progress() const;  // The download's progress from 0 to 1; stays 0 while its size is unknown.

  Event<> onCompleted;
  // Raised when any request is completed or aborted, for a log of all requests.
  static inline Event<const HttpRequest&> onAnyEnded;

  // Forgets all cookies that would be sent to the URL's host.
  static void forgetCookies(const std::string& url);

  // For runs faster than real time, between two frames; otherwise every request would time out before the
  // network had a chance. Waits until each request is answered or has been under way for this long. Returns
  // true when none is left.
  static bool waitForAnswers(std::chrono::milliseconds patience);
  // Whether any request still waits for its server, or for its SimulatedLatency to pass.
  static bool isAnyUnderWay();

 private:
  friend struct HttpExchange;

  void awaitSimulatedAnswer();

  std::shared_ptr<HttpExchange> exchange_;  // Null before send().
  HttpAnswer answer_;
};

}  // namespace engine
