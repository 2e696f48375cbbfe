/*
 * Fills the settings view and connects it to the services that carry out the player's choices.
 * Entering shows the view first, because the setup of the tabs gets them from it. Most signals are
 * passed straight on to a service, a popup or another screen. Linking an account is the exception:
 * it waits for a result and then updates the support tab, which is kept in a field for this.
 */
#include "State/Menus/MapSettingsState.h"

#include "Core/Analytics/GameEvents.h"
#include "Core/SharingController.h"
#include "Data/Popups/InformationPopupTemplate.h"
#include "State/Login/VantorLoginHelper.h"
#include "State/Tracking/TrackingConsentManager.h"
#include "View/Popups/InformationPopup.h"
#include "View/Popups/PopupController.h"
#include "View/Settings/CustomerSupportController.h"
#include "View/Settings/MapSettingsView.h"
#include "View/Settings/NotificationsSettingsTab.h"
#include "View/Settings/OptionsSettingsTab.h"
#include "View/Settings/PrivacySettingsTab.h"
#include "View/Settings/SupportSettingsTab.h"
#include "View/TessarinSessionUISubsystem.h"
#include "View/WaitingView.h"
#include "framework/Analytics/AnalyticsDispatcher.h"
#include "framework/Build/Version.h"
#include "framework/Notifications/NotificationsController.h"
#include "framework/Vantor/Content/VantorContent.h"

namespace Tessarin {

void MapSettingsState::OnEnter() {
  const SessionServices& services = GetServices();
  _view = services.sessionUI->ShowView<MapSettingsView>(
      {services.notificationsController.get(), services.customerSupportController.get()});
  _view->OnBackRequested.add(this, &MapSettingsState::GoBack);
  // Inviting runs on its own; nothing here waits for its result.
  _view->OnInviteFriendRequested.add(
      this, [this] { forget(GetServices().sharingController->InviteFriendAsync()); });
  _view->SetDevelopmentBuildText(Aldoran::Build::Version::GetBuildVersion());
  _view->SetVantorUserIdText(services.vantorLoginHelper->GetVantorUserId());
  const auto& contentVersion = services.vantorContent->GetCurrentVersion();
  // The content may have no current version, and then the text is left empty.
  _view->SetVantorVersionText(contentVersion ? Text(contentVersion->id) : Text());
  SetupSupport();
  SetupPrivacy();
  LogSettingsChanges();
}

void MapSettingsState::OnExit() { GetServices().sessionUI->CloseView(_view.get()); }

void MapSettingsState::SetupSupport() {
  _supportSettingsTab = _view->GetSettingsTab<SupportSettingsTab>();
  SupportSettingsTab& support = *_supportSettingsTab;
  // The tab learns at the start which providers are logged in. Later links are reported one by one
  // through UpdateLoginButton().
  support.SetupLogin("facebook", "googlesignin", "apple",
                     GetServices().vantorLoginHelper->GetLoggedInProviderKeys());
  support.OnLoginRequested.add(this,
                               [this](const Text& providerKey) { forget(LinkProviderAsync(providerKey)); });
  support.OnLogoutRequested.add(
      this, [this] { forget(GetServices().vantorLoginHelper->Logout(/*shouldSkipPopup=*/false)); });
  // The view supplies the question's text and buttons as a template; this state only brings it up
  // as a popup.
  support.OnDeleteAccountRequested.add(this, [this](const InformationPopupTemplate& question) {
    ShowPopup<InformationPopup>(question.CreateInformationPopupData());
  });
  support.OnPromoCodeRequested.add(this, [this](const InformationPopupTemplate& explanation) {
    GetServices().popupController->ShowPopup<InformationPopup>(explanation.CreateInformationPopupData());
  });
  // Credits and legal texts are states of their own, so the state machine gets a new target and no
  // view is opened here.
  support.OnCreditsRequested.add(
      this, [this] { GetTessarinStateMachine().SetTargetContext(ContextType::Credits); });
  support.OnLegalRequested.add(this,
                               [this] { GetTessarinStateMachine().SetTargetContext(ContextType::Legal); });
}

// The key is taken by value, because it is needed again after the wait, when the signal's argument
// may be gone.
Task<> MapSettingsState::LinkProviderAsync(Text providerKey) {
  using enum Aldoran::Vantor::Login::LinkResultState;
  const WaitingScreen waiting(*GetServices().sessionUI);  // Nobody is asked about his account in a fight.
  const auto result =
      co_await GetServices().vantorLoginHelper->LinkProvider(providerKey, /*isLoggingInFromSettings=*/true);
  // With any other result the button stays as it was. The check for activity comes after the wait,
  // since the player may have left the settings meanwhile.
  if (result == Success && IsActive()) _supportSettingsTab->UpdateLoginButton(providerKey);
}

// Sets the switch before listening to it, so that this doesn't count as a change by the player.
void MapSettingsState::SetupPrivacy() const {
  PrivacySettingsTab& privacy = *Ref(_view->GetSettingsTab<PrivacySettingsTab>());
  const auto& tracking = GetServices().trackingConsentManager;
  privacy.SetTrackingEnabled(tracking->IsTrackingEnabled());
  // The view reports the new value and the manager takes it over; this state keeps no copy that
  // could differ from it.
  privacy.OnTrackingChanged.add(
      this, [this](bool isEnabled) { GetServices().trackingConsentManager->SetTrackingEnabled(isEnabled); });
}

// The three tabs have different types but inherit the same signal, so one handler serves them all.
// The support tab isn't among them, so its actions aren't logged here. A new tab with settings has
// to be added to the list to be logged.
void MapSettingsState::LogSettingsChanges() {
  // The list's type is written out because the elements have different types, from which it
  // couldn't be deduced.
  for (const Ref<SettingsTab>& tab : std::initializer_list<Ref<SettingsTab>>{
           _view->GetSettingsTab<OptionsSettingsTab>(), _view->GetSettingsTab<PrivacySettingsTab>(),
           _view->GetSettingsTab<NotificationsSettingsTab>()})
    tab->OnSettingsChanged.add(this, [this](const Text& name, const Text& value) {
      GetServices().analyticsDispatcher->LogEvent(SettingsChangeEvent({name, value}));
    });
}

}  // namespace Tessarin
