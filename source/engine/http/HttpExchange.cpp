/*
 * Copies a request's fields when it is sent, so that later changes to the request don't reach the
 * network thread, and carries the answer back to it.
 */
#include "engine/http/HttpExchange.h"

#include "engine/frame/Loop.h"

namespace engine {

HttpExchange::HttpExchange(HttpRequest& request)
    : method(request.method),
      url(request.url),
      body(request.body),
      headers(request.headers),
      timeoutSeconds(request.timeoutSeconds),
      silenceSeconds(request.silenceSeconds),
      largestAnswer(request.largestAnswer),
      trustedCertificates(request.trustedCertificates),
      request(&request),
      sentInFrame(Loop::frameNumber()) {}

// An aborted exchange is due at once: it leaves the finished list, and deliver() then does
// nothing.
bool HttpExchange::isDue() const {
  return !request || (sentInFrame != Loop::frameNumber() && heldUntil <= Loop::exactRealTime());
}

void HttpExchange::deliver() {
  if (!request) return;
  request->answer_ = std::move(answer);
  HttpRequest::onAnyEnded.callAll(*request);
  request->onCompleted.callAll();  // the request may be gone afterwards
}

}  // namespace engine
