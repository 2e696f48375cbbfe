/*
 * Gives tests a transport operation that is over before it is sent: they write its public fields,
 * and the getters read the outcome from them. Unchanged, it is a success without data. Setting the
 * error type alone makes it an error with code 500.
 */
#pragma once
#include "framework/NetworkService/IRequestOperation.h"

namespace Aldoran::Network {

// A completed transport operation with a result from the test.
class FinishedOperation : public IRequestOperation {
 public:
  bool isDone = true;
  std::optional<ErrorType> errorType;
  Headers headers;
  std::string data;

  // The result is there already, so sending is a mistake and throws. A subclass that is to be sent
  // must override this.
  Task<std::optional<FailureReason>> Send(RawRequest, RequestConfig, std::stop_token) override {
    throw StateError("was sent already");
  }
  bool IsDone() const override { return isDone; }
  bool HasError() const override { return errorType.has_value(); }
  std::optional<ErrorType> GetErrorType() const override { return errorType; }
  std::string GetError() const override { return ""; }
  int GetResponseCode() const override { return errorType ? 500 : 200; }
  float GetProgress() const override { return 1; }
  const Headers& GetResponseHeaders() const override { return headers; }
  // A view into the data field, which holds only until that field is changed.
  std::string_view GetResponseData() const override { return data; }
  Duration GetDuration() const override { return {}; }
  int GetRetries() const override { return 0; }
};

}  // namespace Aldoran::Network
