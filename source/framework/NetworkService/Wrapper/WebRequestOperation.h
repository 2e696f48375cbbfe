#pragma once
#include "engine/http/HttpRequest.h"
#include "engine/tasks/Service.h"
#include "framework/NetworkService/IRequestOperation.h"

namespace Aldoran::Network::Wrapper {

// Carries a request over HTTP. A try that takes too long or fails, also with an HTTP error, is followed by the
// next one at once, as long as the configuration has any left.
//
// It looks after the answer at a fixed interval: time-outs and aborts take effect up to that much later.
//
// Derive from it for a transport that differs in what goes out or in when it tries again.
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

  bool IsUnderWay() const { return !_endTime; }  // From Send() to its end, also between two tries.

 protected:
  // The last word on a try before it goes out.
  virtual void PrepareTry(HttpRequest& /*request*/) {}

  // Asked after each try, also one that was answered well. One that takes too long is given up when this has
  // been decided; until then its answer may still come.
  virtual Task<bool> ShouldRetry(int retryCount, std::stop_token stop);

  int GetTries() const { return _tries; }
  bool IsTryDone() const;                              // True once the try has an answer or an error.
  bool HasWholeAnswer() const;                         // The server has said what became of the request.
  RawRequest& GetRawRequest() { return _rawRequest; }  // What the next try is made from.

  static double GetPollDelay();  // In milliseconds.

 private:
  void StartTry(std::optional<float> timeoutDelay);
  Task<> WaitForTry(double timeoutDelay, std::stop_token stop);

  RawRequest _rawRequest;
  std::unique_ptr<HttpRequest> _try;  // The last one; null when it was given up.
  int _tries = 0;
  double _startTime = 0;
  std::optional<double> _endTime = 0;
  bool _isDone = false;
};

}  // namespace Aldoran::Network::Wrapper
