#pragma once
#include "engine/reflection/Enumeration.h"
#include "framework/Names.h"
#include "framework/NetworkService/IRequestOperation.h"
#include "framework/Vantor/API/Models/Error.h"

namespace Aldoran::Vantor::Core {

// The result of an operation of one of the backend's clients.
struct VantorResult {
  enum class FailureReasonType { System, VantorError, Aborted, TimedOut };

  bool success = false;
  std::optional<FailureReasonType> failureReason;
  std::optional<API::Models::Error> vantorError;  // The error that the backend has sent.

  virtual ~VantorResult() = default;
  virtual std::string ToString() const { return Describe(); }

  // "{0}" in a format is replaced by the result. Without a format, only the result is logged.
  void Log(IAldoranLogger* logger, const Text& successFormat = {}, const Text& failureFormat = {}) const;

 protected:
  static std::optional<FailureReasonType> ConvertFailureReason(std::optional<Network::FailureReason> reason,
                                                               bool hasVantorError);
  std::string Describe(std::optional<std::string_view> clientsError = {}) const;
};

template <class TItself, class TError = void>
struct SimpleVantorResult;

// A result without errors of the client's own: struct PingResult : SimpleVantorResult<PingResult> {};
template <class TItself>
struct SimpleVantorResult<TItself, void> : VantorResult {
  static TItself CreateSuccess() {
    TItself result;
    result.success = true;
    return result;
  }

  // vantorError is the error that the backend has sent, or null.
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

// A result with errors of the client's own, and any further members:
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
  // For an error that the client itself has found, without the backend or in its answer.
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
