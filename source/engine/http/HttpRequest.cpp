/*
 * Connects requests to a network that is created by the first send(). Sending copies the request
 * into a shared exchange and starts it; a loop hook later delivers the finished ones on the main
 * thread. Another hook destroys the network at shutdown, so the functions here check for null.
 */
#include "engine/http/HttpRequest.h"

#include "engine/frame/Loop.h"
#include "engine/http/HttpNetwork.h"
#include "engine/http/SimulatedLatency.h"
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
  // The list is taken before any listener runs, so listeners may send or abort requests. One that
  // is aborted meanwhile has lost its pointer to the request and is skipped.
  for (const auto& exchange : network->takeFinished()) exchange->deliver();
}

const LoopHook answers(LoopPlace::HttpAnswers, &deliverAnswers);
const LoopHook shutDown(LoopPlace::ShutDownServices, [] { network.reset(); });

}  // namespace

void HttpRequest::send() {
  if (exchange_) throw StateError("an HTTP request is sent only once");
  if (!isHttpToken(method)) throw ArgumentError("this is no HTTP method");
  exchange_ = std::make_shared<HttpExchange>(*this);
  startedNetwork().start(exchange_);
  if (SimulatedLatency::isOn()) awaitSimulatedAnswer();
}

void HttpRequest::awaitSimulatedAnswer() {
  if (!network->waitForAnswers(std::chrono::seconds(20))) return;  // It is a real server after all.
  double delay = SimulatedLatency::takeDelay();
  // With a limit of 5 seconds and a delay of 8, the real answer is replaced by a time-out that
  // arrives after 5. Writing to the answer is allowed here because the thread has handed the
  // exchange back.
  if (timeoutSeconds > 0 && delay > timeoutSeconds) {
    delay = timeoutSeconds;
    exchange_->answer = {.result = HttpResult::ConnectionError, .error = "the request has timed out"};
  }
  exchange_->heldUntil = Loop::exactRealTime() + delay;
}

void HttpRequest::abort() {
  if (!exchange_ || answer_.result != HttpResult::InProgress) return;
  // Cutting the link keeps a late answer from reaching the request, and makes a second abort()
  // return here.
  if (!std::exchange(exchange_->request, nullptr)) return;
  if (network) network->stop(exchange_);
  onAnyEnded.callAll(*this);
}

float HttpRequest::progress() const { return exchange_ ? exchange_->progress.load() : 0; }

bool HttpRequest::waitForAnswers(std::chrono::milliseconds patience) {
  return !network || network->waitForAnswers(patience);
}

bool HttpRequest::isAnyUnderWay() { return network && network->isAnyUnderWay(); }

void HttpRequest::forgetCookies(const std::string& url) {
  if (network) network->forgetCookies(urlHost(url));
}

}  // namespace engine
