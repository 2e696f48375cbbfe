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

// The close behaviour of each template decides what happens after its popup. The templates are in
// assets/ui/popups/messages/.
struct ErrorHandlerFields {
  Ref<ErrorPopupTemplate> _timeoutErrorPopupData;
  Ref<ErrorPopupTemplate> _connexionErrorPopupData;  // For a request that did not reach the server.
  // The device has lost its network. Don't use Retry here, because there is no request to try again.
  Ref<ErrorPopupTemplate> _connexionLossErrorPopupData;
  // The backend has refused a request. Use DoNothing: then the code that has sent the request can continue.
  // With any other value, a permanent refusal would keep the player out of the game, even where the game
  // doesn't need the answer.
  Ref<ErrorPopupTemplate> _serverErrorPopupData;
  Ref<ErrorPopupTemplate> _storageErrorPopupData;  // The device is full or read-only.
  Ref<BannedErrorPopupTemplate> _bannedPopupData;
  Ref<InformationPopupTemplate> _maintenanceMessagePopupData;
  Ref<ErrorPopupTemplate> _temporaryAdTimeoutErrorPopupData;  // Only the advert manager shows this one.
};

// Decides what happens when a request fails: another try, a new login, or a popup. Outside missions it also
// tells the player when the device loses its network. It is a component of the session's object, and does
// nothing before Initialize().
//
// Several decisions may wait at once, each for its own popup.
class ErrorHandler final : public Component, ErrorHandlerFields {
 public:
  using Operation = std::shared_ptr<TessarinWebRequestOperation>;
  using BanInfo = Aldoran::Vantor::API::Models::BanInfo;

  void Initialize(TessarinStateMachine& stateMachine);

  // Returns DefaultRetryHandler() as a delegate. Requests outlive the session: when this handler is
  // destroyed, the delegate gives up, even in a decision that is waiting.
  RetryDelegate GetDefaultRetryDelegate();

  // Each of these functions is a RetryDelegate. The silent one repeats requests without an answer and renews
  // an expired login, but never shows a popup.
  static Task<bool> SilentRetryHandler(bool timedOut, int currentTry, int maxRetries, Operation operation);
  static Task<bool> DoNothingRetryHandler(bool timedOut, int currentTry, int maxRetries, Operation operation);

  static bool HasWebRequestOperationRecovered(const TessarinWebRequestOperation& operation);

  Task<std::optional<BanInfo>> GetUserBanInfoAsync();
  Task<> SendBanConfirmationAsync();  // Tells the backend that the player has seen that he is banned.

  const Ref<ErrorPopupTemplate>& GetTemporaryAdTimeoutErrorPopupData() const {
    return _temporaryAdTimeoutErrorPopupData;
  }

  // For missions, which are paused under an error popup.
  bool IsShowingPopup() const { return _popups && _popups->IsAnyListed(); }
  Event<> OnOpenErrorPopupRequested;
  // Raised when a popup is closed because another one replaces it or the network is back.
  Event<bool()> OnCloseErrorPopupRequested;

 private:
  void validate() override;
  void onUpdate() override;
  bool HasSession() const;

  Task<bool> DefaultRetryHandler(bool timedOut, int currentTry, int maxRetries, Operation operation);
  Task<bool> HandleTimeout(int currentTry, int maxRetries, Operation operation);
  Task<bool> HandleFailure(Operation operation);
  Task<bool> HandleRefusal(Operation operation);
  bool IsReadingHelp() const;  // False while the help centre waits behind another popup.
  void ShowMaintenancePopup();

  // A popup, with the number of requests that wait for it.
  struct SharedPopup {
    std::shared_ptr<ErrorPopupData> Data;
    int Waiting = 0;
    bool IsClosed = false;  // Whether the player has closed it.
  };
  // Its data is null when there is none.
  std::shared_ptr<SharedPopup> FindPopupLike(const ErrorPopupData& data) const;

  // Returns whether to try again. When the operation can recover by itself, the popup is closed as soon as
  // its answer arrives.
  Task<bool> DisplayPopupAsync(std::shared_ptr<ErrorPopupData> errorPopupData, Operation operation,
                               bool canRecover = false);
  bool FollowCloseBehaviour(CloseBehaviour behaviour, const Operation& operation);
  void ShowWaitingView(const Operation& operation);
  void CloseWaitingView();

  Task<bool> TellThatDeviceIsFull(Operation operation);  // The operation is null when no request has failed.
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
  Duration _nextStorageAlarm;  // The time since the device's start.
  std::optional<WaitingScreen> _waitingScreen;
  Ref<TessarinWebRequestOperation> _awaitedOperation;  // The request for which the waiting view is shown.
};

}  // namespace Tessarin
