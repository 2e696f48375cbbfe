#pragma once
#include "Data/Backend/TessarinWebRequestOperation.h"
#include "Data/Popups/InformationPopupTemplate.h"
#include "State/Errors/ErrorPopupList.h"
#include "State/Errors/TokenRefresh.h"
#include "View/WaitingView.h"
#include "engine/device/DeviceFacts.h"
#include "engine/frame/Static.h"
#include "engine/scene/Component.h"

namespace Tessarin {

class TessarinStateBase;
class TessarinStateMachine;

// The close behaviour of each template decides what follows its popup. They stand in assets/ui/popups/messages/.
struct ErrorHandlerFields {
  Ref<ErrorPopupTemplate> _timeoutErrorPopupData;
  Ref<ErrorPopupTemplate> _connexionErrorPopupData;  // For a request that did not reach the server.
  // The device has lost its network. Not Retry: there is no request that could be tried again.
  Ref<ErrorPopupTemplate> _connexionLossErrorPopupData;
  // The backend refuses. DoNothing leaves the way on to whoever asked; with the others, a refusal that lasts
  // would keep the player out of the game, also where the game can do without the answer.
  Ref<ErrorPopupTemplate> _serverErrorPopupData;
  Ref<ErrorPopupTemplate> _storageErrorPopupData;  // The device is full or read-only.
  Ref<BannedErrorPopupTemplate> _bannedPopupData;
  Ref<InformationPopupTemplate> _maintenanceMessagePopupData;
  Ref<ErrorPopupTemplate> _temporaryAdTimeoutErrorPopupData;  // Only the advert manager shows this one.
};

// Decides what happens when a request fails: another try, a new login, or a popup. Outside missions it also tells
// the player when the device loses its network. On the session's object; it does nothing before Initialize().
//
// Any number of decisions may wait at once, each for its own popup.
class ErrorHandler final : public Component, ErrorHandlerFields {
 public:
  using Operation = std::shared_ptr<TessarinWebRequestOperation>;
  using BanInfo = Aldoran::Vantor::API::Models::BanInfo;

  void Initialize(TessarinStateMachine& stateMachine);

  // DefaultRetryHandler() as a delegate. Requests outlive the session: with the end of this handler the delegate
  // gives up, also in a decision that is waiting.
  RetryDelegate GetDefaultRetryDelegate();

  // Each of them is a RetryDelegate. The silent one repeats what got no answer and renews a login that has ended, and
  // shows nothing.
  static Task<bool> SilentRetryHandler(bool timedOut, int currentTry, int maxRetries, Operation operation);
  static Task<bool> DoNothingRetryHandler(bool timedOut, int currentTry, int maxRetries, Operation operation);

  static bool HasWebRequestOperationRecovered(const TessarinWebRequestOperation& operation);

  Task<std::optional<BanInfo>> GetUserBanInfoAsync();
  Task<> SendBanConfirmationAsync();  // Tells the backend that the player has seen his ban.

  const Ref<ErrorPopupTemplate>& GetTemporaryAdTimeoutErrorPopupData() const {
    return _temporaryAdTimeoutErrorPopupData;
  }

  // For a mission, which pauses under an error popup.
  Event<> OnOpenErrorPopupRequested;
  Event<bool()> OnCloseErrorPopupRequested;  // A popup is withdrawn: for another, or as the network is back.

 private:
  void validate() override;
  void onUpdate() override;
  bool HasSession() const;

  Task<bool> DefaultRetryHandler(bool timedOut, int currentTry, int maxRetries, Operation operation);
  Task<bool> HandleTimeout(int currentTry, int maxRetries, Operation operation);
  Task<bool> HandleFailure(Operation operation);
  Task<bool> HandleRefusal(Operation operation);
  void ShowMaintenancePopup();

  // A popup and how many requests wait for it.
  struct SharedPopup {
    std::shared_ptr<ErrorPopupData> Data;
    int Waiting = 0;
    bool IsClosed = false;  // by the player
  };
  std::shared_ptr<SharedPopup> FindPopupLike(
      const ErrorPopupData& data) const;  // One without data if there is none.

  // Whether to try again. The popup of an operation that can recover is withdrawn when its answer comes.
  Task<bool> DisplayPopupAsync(std::shared_ptr<ErrorPopupData> errorPopupData, Operation operation,
                               bool canRecover = false);
  bool FollowCloseBehaviour(CloseBehaviour behaviour, const Operation& operation);
  void ShowWaitingView(const Operation& operation);
  void CloseWaitingView();

  Task<bool> TellThatDeviceIsFull(Operation operation);  // None: no request has failed.
  void HandleStorageAlarm();

  void WatchConnection();
  void TrackMission(const TessarinStateBase& state, bool isEntered);

  static inline engine::Static<Ref<ErrorHandler>> sOfSession;

  Ref<TessarinStateMachine> _stateMachine;
  std::optional<ErrorPopupList> _popups;
  std::vector<std::shared_ptr<SharedPopup>> _shownPopups;
  Owned<TokenRefresh> _tokenRefresh;
  engine::Network _lastNetworkReachability = engine::Network::Carrier;
  bool _isInMission = false;
  Duration _nextStorageAlarm;  // Since the device's start.
  std::optional<WaitingScreen> _waitingScreen;
  Ref<TessarinWebRequestOperation> _awaitedOperation;  // The request that the waiting view waits for.
};

}  // namespace Tessarin
