#pragma once
#include "framework/NetworkService/Wrapper/WebRequestOperation.h"

namespace Tessarin {
namespace Network = Aldoran::Network;

class TessarinWebRequestOperation;

// Has the last word on whether a request is tried again. It is asked after each try, also one that was answered
// well, and may take its time: the answer to a try that takes too long (timedOut) can still come until then.
//
// Tries are counted from 1; maxRetries is how many may follow the first one by the request's configuration.
using RetryDelegate = std::function<Task<bool>(bool timedOut, int currentTry, int maxRetries,
                                               std::shared_ptr<TessarinWebRequestOperation> operation)>;

// What the operations of one provider look at while they are under way.
struct NetworkLoad {
  // A large download takes the line: nobody is to blame for a late answer, and nothing is given up.
  bool isHeavyNetworkOperationInProgress = false;
};

// Carries the game's requests over HTTP. TessarinWebRequestOperationProvider makes them.
class TessarinWebRequestOperation final : public Network::Wrapper::WebRequestOperation {
 public:
  // An anonymous one tells nothing about the device. Without a delegate the configuration's retries count alone.
  TessarinWebRequestOperation(std::shared_ptr<const NetworkLoad> networkLoad, bool isAnonymous,
                              RetryDelegate retryDelegate)
      : _networkLoad(std::move(networkLoad)),
        _isAnonymous(isAnonymous),
        _retryDelegate(std::move(retryDelegate)) {}

  void SetRetryDelegate(RetryDelegate retryDelegate) { _retryDelegate = std::move(retryDelegate); }

  // From now on a success that isn't JSON counts as a broken connection. It is a damaged answer, or the page of a network
  // that wants the player to sign in, and says nothing about what the backend has done.
  void ExpectJson() { _expectsJson = true; }
  std::optional<Network::ErrorType> GetErrorType() const override;

  // Whether the backend may have carried the request out although it hasn't said so: the connection broke, the answer took
  // too long, or the server failed on its way.
  bool IsOutcomeUnknown() const;
  // Whether the backend has said no for good. What is about the login, the time or too many requests may pass.
  bool IsRefused() const;
  // Asked once, when no further try would follow and the outcome is unknown. True allows one more.
  void SetLastResort(std::function<Task<bool>()> lastResort) { _lastResort = std::move(lastResort); }

  // A request that was queued up during a login carries an empty cookie. Further tries go with the new one.
  void UseCurrentLogin() { GetRawRequest().headers.remove("Cookie"); }

  // The query may hold secrets, such as the account's token: only the URL without it is for players and logs.
  const std::string& GetUrl() { return GetRawRequest().url; }
  std::string GetUrlWithoutQuery();
  std::string_view GetErrorBody() const { return HasError() ? GetResponseData() : ""; }

 private:
  void PrepareTry(HttpRequest& request) override;
  Task<bool> ShouldRetry(int retryCount, std::stop_token stop) override;
  Task<bool> Decide(int retryCount, std::stop_token stop);
  bool HasGarbledAnswer() const;

  std::shared_ptr<const NetworkLoad> _networkLoad;
  bool _isAnonymous;
  RetryDelegate _retryDelegate;
  std::function<Task<bool>()> _lastResort;
  bool _isLastTry = false;              // The last resort has allowed it.
  bool _mayHaveBeenCarriedOut = false;  // By one of the tries so far.
  bool _expectsJson = false;
  mutable std::optional<bool> _isAnswerJson;  // Empty until the present try's answer has been looked at.
};

}  // namespace Tessarin
