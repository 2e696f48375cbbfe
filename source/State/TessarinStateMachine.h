#pragma once
#include "Core/RebootController.h"
#include "State/Navigation/StateContext.h"
#include "State/SessionServices.h"
#include "framework/HSM/StateMachine.h"

namespace Tessarin {

class AppVersionController;
class IAdManager;
class IFirebaseMessagingController;
class LoadingTimeHelper;
class TessarinStateBase;

// Runs the game's states, and is their way to the services of the session.
class TessarinStateMachine final : public StateMachine, public IRebootHandler, public IDisposable {
 public:
  const StateContext& GetTargetContext() const;
  void SetTargetContext(ContextType type, Text focus = {});

  bool IsAnonymousMode() const;
  void SetAnonymousMode(bool isAnonymous);

  Event<TessarinStateBase&> OnStateEnter, OnStateExit;
  bool IsLoadingSessionForFirstTime = false;

  Task<> TriggerBeforeReboot() override;
  Task<> TriggerReboot() override;
  void Dispose() override;

  // ---- Services. A pointer is null while the game has nothing behind that interface.
  Aldoran::Analytics::AnalyticsDispatcher& GetAnalyticsDispatcher() const;
  UserDataController& GetUserDataController() const;
  BackendCore& GetBackendCore() const;
  PopupController& GetPopupController() const;
  VantorLoginHelper& GetVantorLoginHelper() const;
  ILocalizationProvider& GetLocalizationProvider() const;
  RebootController& GetRebootController() const;
  TessarinPersistentUISubsystem& GetPersistentUI() const;
  TessarinSessionUISubsystem& GetSessionUI() const;
  GameDefinitionDataController& GetGameDefinitionDataController() const;
  Aldoran::Vantor::Content::VantorContent& GetVantorContent() const;
  Aldoran::Vantor::Consent::VantorConsent& GetVantorConsent() const;
  Aldoran::Vantor::Time::VantorTime& GetVantorTime() const;
  IToastController& GetToastController() const;
  LoadingTimeHelper& GetLoadingTimeHelper() const;
  AppVersionController& GetAppVersionController() const;
  ErrorHandler& GetErrorHandler() const;
  TessarinWebRequestOperationProvider& GetOperationProvider() const;
  DeltaDNAController& GetDeltaDNAController() const;
  ICustomerSupportController* GetCustomerSupportController() const;
  IAdManager* GetAdManager() const;
  IFirebaseMessagingController* GetFirebaseMessagingController() const;
};

}  // namespace Tessarin
