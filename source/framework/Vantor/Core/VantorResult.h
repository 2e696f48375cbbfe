#pragma once
#include "engine/reflection/Enumeration.h"
#include "framework/Names.h"
#include "framework/NetworkService/IRequestOperation.h"
#include "framework/Vantor/API/Models/Error.h"

namespace Aldoran::Vantor::Core {

// How it went with something that a client of the backend was asked to do.
struct VantorResult {
  enum class FailureReasonType { System, VantorError, Aborted, TimedOut };

  bool success = false;
  std::optional<FailureReasonType> failureReason;
  std::optional<API::Models::Error> vantorError;  // What the backend answered.

  virtual ~VantorResult() = default;
  virtual std::string ToString() const { return Describe(); }

  // A format has "{0}" for the result; without one the result alone is written.
  void Log(IAldoranLogger* logger, const Text& successFormat = {}, const Text& failureFormat = {}) const;

 protected:
  static std::optional<FailureReasonType> ConvertFailureReason(std::optional<Network::FailureReason> reason,
                                                               bool hasVantorError);
  std::string Describe(std::optional<std::string_view> clientsError = {}) const;
};

template <class TItself, class TError = void>
struct SimpleVantorResult;

// One without errors of the client's own: struct PingResult : SimpleVantorResult<PingResult> {};
template <class TItself>
struct SimpleVantorResult<TItself, void> : VantorResult {
  static TItself CreateSuccess() {
    TItself result;
    result.success = true;
    return result;
  }

  // With what the backend answered, or null.
  static TItself CreateFailure(std::optional<FailureReasonType> reason,
                               const API::Models::Error* answer = nullptr) {
    TItself result;
    result.failureReason = reason;
    if (answer) result.vantorError = *answer;
    return result;
  }
  static TItself CreateFailure(std::optional<Network::FailureReason> reason,
                               const API::Models::Error* answer = nullptr) {
    return CreateFailure(ConvertFailureReason(reason, answer != nullptr), answer);
  }
};

// One with the client's own errors, and whatever else the client adds:
//
//   enum class FetchError { CurrencyDisabled, InvalidResponse };
//   struct FetchResult : SimpleVantorResult<FetchResult, FetchError> {};
//
//   co_return FetchResult::CreateFailure(FetchError::CurrencyDisabled);
//   co_return FetchResult::CreateFailure(request->GetFailureReason(), request->response.Get<Models::Error>());
template <class TItself, class TError>
struct SimpleVantorResult : SimpleVantorResult<TItself> {
  std::optional<TError> error;

  std::string ToString() const override { return this->Describe(error ? reflect::nameOf(*error) : ""); }

  using SimpleVantorResult<TItself>::CreateFailure;
  // The client's own error, found without the backend or in its answer.
  static TItself CreateFailure(TError error) {
    TItself result = CreateFailure(VantorResult::FailureReasonType::System);
    result.error = error;
    return result;
  }
  static TItself CreateFailure(TError error, const API::Models::Error* answer) {
    TItself result = CreateFailure(VantorResult::FailureReasonType::VantorError, answer);
    result.error = error;
    return result;
  }

 private:
  friend TItself;
  SimpleVantorResult() = default;
};

}  // namespace Aldoran::Vantor::Core
