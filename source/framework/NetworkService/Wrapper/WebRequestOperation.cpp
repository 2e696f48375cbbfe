#include "framework/NetworkService/Wrapper/WebRequestOperation.h"

namespace Aldoran::Network::Wrapper {

Task<std::optional<FailureReason>> WebRequestOperation::Send(RawRequest request, RequestConfig config,
                                                             std::stop_token stop) {
  const auto [timeoutDelay, retryCount] = config.retryData;
  _rawRequest = std::move(request);
  _startTime = Loop::exactRealTime();
  _endTime.reset();
  bool goesOn = true;
  while (goesOn && !stop.stop_requested()) {
    StartTry(timeoutDelay);
    co_await WaitForTry(timeoutDelay.value_or(0), stop);
    if (!stop.stop_requested()) goesOn = co_await ShouldRetry(retryCount.value_or(0), stop);
    if (!IsTryDone()) _try = nullptr;  // or it would run beside the next one
  }
  if (stop.stop_requested()) _try = nullptr;
  _isDone = IsTryDone();
  _endTime = Loop::exactRealTime();

  if (stop.stop_requested()) co_return FailureReason::Aborted;
  if (!_isDone) co_return FailureReason::TimedOut;
  if (!HasError()) co_return std::nullopt;
  co_return GetErrorType() == ErrorType::Http ? FailureReason::HttpError : FailureReason::System;
}

void WebRequestOperation::StartTry(std::optional<float> timeoutDelay) {
  ++_tries;
  _try = std::make_unique<HttpRequest>();
  _try->method = _rawRequest.method;
  _try->url = _rawRequest.url;
  _try->headers = _rawRequest.headers;
  _try->body = _rawRequest.data;
  if (timeoutDelay) _try->timeoutSeconds = static_cast<int>(std::clamp(std::ceil(*timeoutDelay), 0.f, 1e6f));
  PrepareTry(*_try);
  _try->send();
}

Task<> WebRequestOperation::WaitForTry(double timeoutDelay, std::stop_token stop) {
  const double startTime = Loop::exactRealTime();
  const auto isTimedOut = [&] {
    return timeoutDelay > 0 && Loop::exactRealTime() - startTime >= timeoutDelay;
  };
  while (!IsTryDone() && !stop.stop_requested() && !isTimedOut()) co_await delay(GetPollDelay());
}

Task<bool> WebRequestOperation::ShouldRetry(int retryCount, std::stop_token) {
  co_return _tries <= retryCount && (!IsTryDone() || HasError());
}

double WebRequestOperation::GetPollDelay() {
  const double milliseconds = std::trunc(Loop::maximumFrame * 0.25 * 1000);
  return std::isfinite(milliseconds) ? std::max(1.0, milliseconds) : 1;
}

bool WebRequestOperation::IsTryDone() const { return _try && _try->result() != HttpResult::InProgress; }

bool WebRequestOperation::HasWholeAnswer() const {
  return _try && (_try->result() == HttpResult::Success || _try->result() == HttpResult::ProtocolError);
}

std::optional<ErrorType> WebRequestOperation::GetErrorType() const {
  switch (_try ? _try->result() : HttpResult::InProgress) {
    case HttpResult::InProgress:
    case HttpResult::Success: return std::nullopt;
    case HttpResult::ProtocolError: return ErrorType::Http;
    default: return _try->status() >= 400 ? ErrorType::Http : ErrorType::System;
  }
}

const Headers& WebRequestOperation::GetResponseHeaders() const {
  static const Headers none;
  return _try ? _try->responseHeaders() : none;
}

Duration WebRequestOperation::GetDuration() const {
  return Duration::fromSeconds(_endTime.value_or(Loop::exactRealTime()) - _startTime);
}

}  // namespace Aldoran::Network::Wrapper
