/*
 * Turns the outcome of an operation into a failure reason and a text for the log. The
 * CreateFailure() functions use ConvertFailureReason(), and Log() gets its text from the virtual
 * ToString(), so derived results can add their own error through Describe().
 */
#include "framework/Vantor/Core/VantorResult.h"

#include "engine/text/Format.h"
#include "framework/Logger/IAldoranLogger.h"

namespace Aldoran::Vantor::Core {

std::optional<VantorResult::FailureReasonType> VantorResult::ConvertFailureReason(
    std::optional<Network::FailureReason> reason, bool hasVantorError) {
  if (!reason) return std::nullopt;
  // An error from the backend outweighs the network's reason: TimedOut together with such an error
  // becomes VantorError.
  if (hasVantorError) return FailureReasonType::VantorError;
  switch (*reason) {
    case Network::FailureReason::System: return FailureReasonType::System;
    case Network::FailureReason::HttpError: return FailureReasonType::VantorError;
    case Network::FailureReason::Aborted: return FailureReasonType::Aborted;
    case Network::FailureReason::TimedOut: return FailureReasonType::TimedOut;
  }
  return std::nullopt;
}

std::string VantorResult::Describe(std::optional<std::string_view> clientsError) const {
  std::string text = format("Success = {0}", success);
  if (success) return text;
  if (clientsError) text += format("\nError = {0}", *clientsError);
  text += format("\nFailureReason = {0}", failureReason);
  if (failureReason != FailureReasonType::VantorError) return text;
  // The reason can be VantorError without an error object, as after an HttpError whose body gave
  // none. A default Error then fills the lines.
  const auto [type, code, message] = vantorError.value_or(API::Models::Error());
  return text + format("\nVantorError.Type = {0}\nVantorError.Code = {1}\nVantorError.Message = {2}", type,
                       code, message);
}

void VantorResult::Log(IAldoranLogger* logger, const Text& successFormat, const Text& failureFormat) const {
  if (!logger) return;
  const Text& pattern = success ? successFormat : failureFormat;
  // A failure without a reason is logged as an error too.
  const LogType failure = failureReason == FailureReasonType::Aborted ? LogType::Warning : LogType::Error;
  logger->Log(success ? LogType::Log : failure, pattern ? format(pattern, ToString()) : ToString());
}

}  // namespace Aldoran::Vantor::Core
