#include "engine/http/HttpRequest.h"

#include "engine/frame/Loop.h"
#include "engine/http/HttpNetwork.h"
#include "engine/http/Url.h"

namespace engine {
namespace {

std::unique_ptr<HttpNetwork> network;  // from the first request to the loop's shutting down

HttpNetwork& startedNetwork() {
  if (!network) network = std::make_unique<HttpNetwork>();
  return *network;
}

void deliverAnswers() {
  if (!network) return;
  for (const auto& exchange : network->takeFinished(Loop::frameNumber())) exchange->deliver();
}

const LoopHook answers(LoopPlace::HttpAnswers, &deliverAnswers);
const LoopHook shutDown(LoopPlace::ShutDownServices, [] { network.reset(); });

}  // namespace

void HttpRequest::send() {
  if (exchange_) throw StateError("an HTTP request is sent only once");
  if (!isHttpToken(method)) throw ArgumentError("this is no HTTP method");
  exchange_ = std::make_shared<HttpExchange>(*this);
  startedNetwork().start(exchange_);
}

void HttpRequest::abort() {
  if (!exchange_ || answer_.result != HttpResult::InProgress) return;
  exchange_->request = nullptr;
  if (network) network->stop(exchange_);
}

float HttpRequest::progress() const { return exchange_ ? exchange_->progress.load() : 0; }

bool HttpRequest::waitForAnswers(std::chrono::milliseconds patience) {
  return !network || network->waitForAnswers(patience);
}

void HttpRequest::forgetCookies(const std::string& url) {
  if (network) network->forgetCookies(urlHost(url));
}

}  // namespace engine
