#pragma once
#include <stop_token>

#include "engine/time/DateTime.h"
#include "framework/NetworkService/RawRequest.h"
#include "framework/NetworkService/RequestConfig.h"

namespace Aldoran::Network {

enum class ErrorType { System, Http };
enum class FailureReason { System, HttpError, Aborted, TimedOut };

// Carries one request over the network, in as many tries as its configuration allows.
class IRequestOperation {
 public:
  virtual ~IRequestOperation() = default;

  // Ends when no further try will follow. None is success. Stopping it gives Aborted.
  virtual Task<std::optional<FailureReason>> Send(RawRequest request, RequestConfig config,
                                                  std::stop_token stop) = 0;

  virtual bool IsDone() const = 0;  // After Send(): whether there is a whole answer.

  // The last try; empty while there is nothing to tell.
  virtual bool HasError() const = 0;
  virtual std::optional<ErrorType> GetErrorType() const = 0;
  virtual std::string GetError() const = 0;
  virtual int GetResponseCode() const = 0;  // The HTTP status.
  virtual float GetProgress() const = 0;    // How much is downloaded, from 0 to 1.
  virtual const Headers& GetResponseHeaders() const = 0;
  virtual std::string_view GetResponseData() const = 0;

  // All tries together.
  virtual Duration GetDuration() const = 0;
  virtual int GetRetries() const = 0;  // Tries beyond the first one.
};

}  // namespace Aldoran::Network
