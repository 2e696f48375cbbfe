#pragma once
#include "framework/NetworkService/Wrapper/WebRequestOperation.h"

namespace Tessarin {
namespace Network = Aldoran::Network;

class TessarinWebRequestOperation;

// Decides whether a request is tried again. It is called after each try, including successful ones, and may
// take its time: when a try takes too long (timedOut), its answer can still arrive until then.
//
// Tries are counted from 1. maxRetries is the number of further tries that the request's configuration
// allows.
using RetryDelegate = std::function<Task<bool>(bool timedOut, int currentTry, int maxRetries,
                                               std::shared_ptr<TessarinWebRequestOperation> operation)>;

// Shared by the operations of one provider.
struct NetworkLoad {
  // While it is true, a large download slows the network down, so late answers are normal and no request is
  // given up.
  bool isHeavyNetworkOperationInProgress = false;
};

// Carries the game's requests over HTTP. TessarinWebRequestOperationProvider makes them.
//
// While the server says that it is busy, a request waits as long as it asks for, or longer each time, before anybody
// decides about its failure.
class TessarinWebRequestOperation final : public Network::Wrapper::WebRequestOperation {
 public:
  // An anonymous operation sends no information about the device. Without a delegate, only the configuration
  // limits the retries.
  TessarinWebRequestOperation(std::shared_ptr<const NetworkLoad> networkLoad, bool isAnonymous,
                              RetryDelegate retryDelegate)
      : _networkLoad(std::move(networkLoad)),
        _isAnonymous(isAnonymous),
        _retryDelegate(std::move(retryDelegate)) {}

  void SetRetryDelegate(RetryDelegate retryDelegate) { _retryDelegate = std::move(retryDelegate); }

  // From now on, a success that isn't JSON counts as a broken connection: it is either a damaged answer, or
  // the page on which a network asks the player to sign in. It doesn't show what the backend has done.
  void ExpectJson() { _expectsJson = true; }
  std::optional<Network::ErrorType> GetErrorType() const override;

  // Whether the backend may have carried the request out without confirming it: the connection broke, the
  // answer took too long, or the server failed during the request.
  bool IsOutcomeUnknown() const;
  // Whether the backend has refused the request for good. Refusals because of the login, the time or too many
  // requests don't count.
  bool IsRefused() const;
  // Returns the code by which the backend names the reason of a refusal, such as "invalidToken". Absent when it names none.
  Text GetRefusalCode() const;
  // The backend is down on purpose, and says so.
  bool IsInMaintenance() const;
  // Asked once, when no further try would follow and the outcome is unknown. True allows one more.
  void SetLastResort(std::function<Task<bool>()> lastResort) { _lastResort = std::move(lastResort); }

  // A request that was queued during a login has an empty cookie. This makes its further tries use the new
  // one.
  void UseCurrentLogin() { GetRawRequest().headers.remove("Cookie"); }

  // Returns the URL without its query, which may contain secrets such as the account's token. Only this may
  // be logged or shown to players.
  const std::string& GetUrl() { return GetRawRequest().url; }
  std::string GetUrlWithoutQuery();
  std::string_view GetErrorBody() const { return HasError() ? GetResponseData() : ""; }

 private:
  void PrepareTry(HttpRequest& request) override;
  Task<bool> ShouldRetry(int retryCount, std::stop_token stop) override;
  Task<bool> Decide(int retryCount, std::stop_token stop);
  Task<bool> WaitForBusyServer(std::stop_token stop);  // False when it isn't busy, or has been so for long.
  bool HasGarbledAnswer() const;

  std::shared_ptr<const NetworkLoad> _networkLoad;
  bool _isAnonymous;
  RetryDelegate _retryDelegate;
  std::function<Task<bool>()> _lastResort;
  int _timesSentAway = 0;               // By a busy server.
  bool _isLastTry = false;              // The last resort has allowed it.
  bool _mayHaveBeenCarriedOut = false;  // By one of the tries so far.
  bool _expectsJson = false;
  mutable std::optional<bool> _isAnswerJson;  // Absent until the answer of the present try has been checked.
};

}  // namespace Tessarin
