#pragma once
#include "engine/http/HttpRequest.h"
#include "engine/tasks/Service.h"
#include "framework/NetworkService/IRequestOperation.h"

namespace Aldoran::Network::Wrapper {

// Sends a request over HTTP. When a try takes too long or fails, including with an HTTP error, the next one
// follows at once, as long as the configuration allows more.
//
// It checks for the answer at a fixed interval, so time-outs and aborts take effect up to that much later.
//
// Derive from it for a transport that sends something else or retries in other cases.
class WebRequestOperation : public Service, public IRequestOperation {
 public:
  Task<std::optional<FailureReason>> Send(RawRequest request, RequestConfig config,
                                          std::stop_token stop) override;

  bool IsDone() const override { return _isDone; }
  bool HasError() const override { return GetErrorType().has_value(); }
  std::optional<ErrorType> GetErrorType() const override;
  std::string GetError() const override { return _try ? _try->error() : ""; }
  int GetResponseCode() const override { return _try ? _try->status() : 0; }
  float GetProgress() const override { return _try ? _try->progress() : 0; }
  const Headers& GetResponseHeaders() const override;
  std::string_view GetResponseData() const override { return _try ? _try->data() : ""; }
  Duration GetDuration() const override;
  int GetRetries() const override { return std::max(0, _tries - 1); }

  bool IsUnderWay() const { return !_endTime; }  // True from Send() to its end, also between two tries.

 protected:
  // Called just before each try is sent, for last changes.
  virtual void PrepareTry(HttpRequest& /*request*/) {}

  // Called after each try, including a successful one. A try that takes too long is given up only when this
  // has ended; until then its answer may still arrive.
  virtual Task<bool> ShouldRetry(int retryCount, std::stop_token stop);

  int GetTries() const { return _tries; }
  bool IsTryDone() const;       // True once the try has an answer or an error.
  bool HasWholeAnswer() const;  // Whether the server has reported the result of the request.
  RawRequest& GetRawRequest() { return _rawRequest; }  // The data from which the next try is made.

  static double GetPollDelay();  // Milliseconds.

 private:
  void StartTry(std::optional<float> timeoutDelay);
  Task<> WaitForTry(double timeoutDelay, std::stop_token stop);

  RawRequest _rawRequest;
  std::unique_ptr<HttpRequest> _try;  // The last try; null when it was given up.
  int _tries = 0;
  double _startTime = 0;
  std::optional<double> _endTime = 0;
  bool _isDone = false;
};

}  // namespace Aldoran::Network::Wrapper
