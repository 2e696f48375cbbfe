#include "Data/Backend/TessarinWebRequestOperation.h"

#include "Data/Backend/TessarinRequestConverter.h"
#include "engine/core/Guid.h"
#include "engine/device/Clock.h"
#include "engine/frame/Static.h"
#include "engine/reflection/Json.h"
#include "engine/reflection/Records.h"
#include "engine/text/Culture.h"
#include "engine/text/Parse.h"
#include "engine/text/Utf8.h"
#include "framework/Vantor/API/Models/Error.h"

namespace Tessarin {
namespace {

constexpr int kServiceUnavailable = 503;

// The loop's real time. Those whom a busy server has sent away come back one after the other.
Static<double> nextReturn;

// Bytes that aren't UTF-8 are mended first, as they are when the answer is read.
bool IsJson(std::string_view text) {
  try {
    Json::parse(mendedUtf8(text));
    return true;
  } catch (const FormatError&) { return false; }
}

// Returns the seconds for which the server wants to be left alone, 0 when it doesn't say. It may also name the time of its
// own clock at which that ends.
double ReadRetryAfter(const Headers& headers) {
  const std::string* wanted = headers.find("Retry-After");
  if (!wanted) return 0;
  if (const auto seconds = parseLong(*wanted)) return static_cast<double>(*seconds);
  const auto end = parseDate(*wanted, invariantCulture);
  if (!end) return 0;
  const std::string* date = headers.find("Date");
  const auto now = date ? parseDate(*date, invariantCulture) : std::nullopt;
  return (*end - now.value_or(Clock::utcNow())).totalSeconds();
}

}  // namespace

std::string TessarinWebRequestOperation::GetUrlWithoutQuery() {
  return GetUrl().substr(0, GetUrl().find_first_of("?#"));
}

std::optional<Network::ErrorType> TessarinWebRequestOperation::GetErrorType() const {
  return HasGarbledAnswer() ? Network::ErrorType::System : WebRequestOperation::GetErrorType();
}

bool TessarinWebRequestOperation::HasGarbledAnswer() const {
  if (!_expectsJson || !IsTryDone() || WebRequestOperation::GetErrorType() || GetResponseData().empty())
    return false;
  if (!_isAnswerJson) _isAnswerJson = IsJson(GetResponseData());
  return !*_isAnswerJson;
}

void TessarinWebRequestOperation::PrepareTry(HttpRequest& request) {
  _isAnswerJson.reset();
  request.timeoutSeconds = 0;  // ShouldRetry() decides when a try is given up.
  if (!_isAnonymous) return;
  for (const auto& [name, value] : std::exchange(request.headers, {}))
    if (!name.starts_with("X-VANTOR-CLIENT")) request.headers.add(name, value);
}

bool TessarinWebRequestOperation::IsOutcomeUnknown() const {
  constexpr int requestTimeout = 408, serverError = 500;
  return !HasWholeAnswer() || HasGarbledAnswer() || GetResponseCode() == requestTimeout ||
         GetResponseCode() >= serverError;
}

bool TessarinWebRequestOperation::IsRefused() const {
  constexpr int mayPass[] = {401, 403, 408, 429};
  const int status = GetResponseCode();
  return HasError() && status >= 400 && status < 500 && std::ranges::count(mayPass, status) == 0;
}

Text TessarinWebRequestOperation::GetRefusalCode() const {
  try {
    return reflect::fromJson<Aldoran::Vantor::API::Models::Error>(mendedUtf8(GetErrorBody()))
        .localizationCode;
  } catch (const FormatError&) { return {}; }
}

bool TessarinWebRequestOperation::IsInMaintenance() const {
  constexpr std::string_view maintenance =
      "Service Unavailable, Vantor is down - because the global killswitch is enabled (most likely by DevOps "
      "team for maintenance reason)";
  return GetResponseCode() == kServiceUnavailable &&
         GetResponseData().find(maintenance) != std::string_view::npos;
}

Task<bool> TessarinWebRequestOperation::WaitForBusyServer(std::stop_token stop) {
  constexpr int tooManyRequests = 429, mostTimes = 5;
  constexpr double longestWait = 30, secondsBetweenReturns = 0.3;
  const bool isBusy = GetResponseCode() == tooManyRequests ||
                      (GetResponseCode() == kServiceUnavailable && !IsInMaintenance());
  if (!isBusy || _timesSentAway == mostTimes) co_return false;
  const double least = std::exp2(_timesSentAway++);
  const double wait = std::clamp(ReadRetryAfter(GetResponseHeaders()), least, std::max(least, longestWait));
  const double end = std::max(Loop::exactRealTime() + wait, *nextReturn);
  *nextReturn = end + secondsBetweenReturns;
  while (Loop::exactRealTime() < end && !stop.stop_requested()) co_await delay(GetPollDelay());
  co_return !stop.stop_requested();
}

Task<bool> TessarinWebRequestOperation::ShouldRetry(int retryCount, std::stop_token stop) {
  // By the same id the backend knows the next try as a repetition, and does not charge the player twice. An answer about
  // the login says nothing about an earlier try.
  if (IsOutcomeUnknown())
    _mayHaveBeenCarriedOut = true;
  else if (IsRefused())
    _mayHaveBeenCarriedOut = false;
  if (co_await WaitForBusyServer(stop)) {
    if (!_mayHaveBeenCarriedOut) GetRawRequest().headers.set(GameHeaders::kRequestId, newGuid());
    co_return true;
  }
  // A server that fails may have carried the request out. Nobody reads of a failure before that is known.
  constexpr int serverError = 500;
  if (_lastResort && GetResponseCode() >= serverError && !stop.stop_requested() &&
      co_await std::exchange(_lastResort, nullptr)())
    co_return true;
  bool shouldRetry = co_await Decide(retryCount, stop);
  if (!shouldRetry && !stop.stop_requested() && _lastResort && IsOutcomeUnknown())
    shouldRetry = _isLastTry = co_await std::exchange(_lastResort, nullptr)();
  if (shouldRetry && !_mayHaveBeenCarriedOut) GetRawRequest().headers.set(GameHeaders::kRequestId, newGuid());
  co_return shouldRetry;
}

Task<bool> TessarinWebRequestOperation::Decide(int retryCount, std::stop_token stop) {
  if (_isLastTry) co_return false;
  const bool shouldRetry = co_await WebRequestOperation::ShouldRetry(retryCount, stop);
  while (!IsTryDone() && !stop.stop_requested() && _networkLoad->isHeavyNetworkOperationInProgress)
    co_await delay(GetPollDelay());
  if (!_retryDelegate || stop.stop_requested()) co_return shouldRetry;

  const bool timedOut = !IsTryDone();
  co_return co_await _retryDelegate(
      timedOut, GetTries() - _timesSentAway, retryCount,
      std::static_pointer_cast<TessarinWebRequestOperation>(shared_from_this()));
}

}  // namespace Tessarin
