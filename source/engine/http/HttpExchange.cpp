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
      request(&request),
      sentInFrame(Loop::frameNumber()) {}

void HttpExchange::deliver() {
  if (!request) return;
  request->answer_ = std::move(answer);
  request->onCompleted.callAll();  // the request may be gone afterwards
}

}  // namespace engine
