#pragma once
#include <stop_token>

#include "engine/time/DateTime.h"
#include "framework/NetworkService/RawRequest.h"
#include "framework/NetworkService/RequestConfig.h"

namespace Aldoran::Network {

enum class ErrorType { System, Http };
enum class FailureReason { System, HttpError, Aborted, TimedOut };

// Sends one request over the network, in as many tries as its configuration allows.
class IRequestOperation {
 public:
  virtual ~IRequestOperation() = default;

  // Ends when there will be no further try. Returns nullopt after a success, and Aborted when it was stopped.
  virtual Task<std::optional<FailureReason>> Send(RawRequest request, RequestConfig config,
                                                  std::stop_token stop) = 0;

  virtual bool IsDone() const = 0;  // True after Send() when there is a whole answer.

  // These describe the last try. They are empty until there is something to report.
  virtual bool HasError() const = 0;
  virtual std::optional<ErrorType> GetErrorType() const = 0;
  virtual std::string GetError() const = 0;
  virtual int GetResponseCode() const = 0;  // The HTTP status.
  virtual float GetProgress() const = 0;    // The downloaded part of the answer, from 0 to 1.
  virtual const Headers& GetResponseHeaders() const = 0;
  virtual std::string_view GetResponseData() const = 0;

  // The time of all tries together.
  virtual Duration GetDuration() const = 0;
  virtual int GetRetries() const = 0;  // The number of tries after the first one.
};

}  // namespace Aldoran::Network
