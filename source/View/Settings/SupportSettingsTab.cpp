/*
 * Connects the buttons for account and help to events for the owner and to customer support.
 * Setup() attaches the listeners that stay the same, and SetupLogin() then fills the map in which
 * UpdateLoginButton() looks up a provider's button. Credits, legal texts, promo codes, login and
 * logout are only passed on as events, while the service button and the confirmed deletion open
 * customer support directly. The id and the versions are kept without their labels, so that the
 * lines can be built again in another language.
 */
#include "View/Settings/SupportSettingsTab.h"

#include "Data/Popups/InformationPopupTemplate.h"
#include "View/Settings/CustomerSupportController.h"
#include "View/Widgets/ButtonWithNotifier.h"
#include "View/Widgets/ButtonWithStates.h"
#include "engine/canvas/Label.h"
#include "engine/device/Device.h"
#include "engine/scene/Callable.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::SupportSettingsTab, Tessarin::SettingsTab,
                               Tessarin::SupportSettingsTabFields>;
template struct engine::Callable<&Tessarin::SupportSettingsTab::CopyVantorIdToClipboard>;

namespace Tessarin {
namespace {

// Compared with the entries of loggedInProviders, so they must match the backend's spelling
// exactly.
constexpr const char *kFacebookProviderName = "facebook", *kGoogleProviderName = "google",
                     *kAppleProviderName = "apple";
constexpr const char* kNone = "none";  // The error code of those who come without an error.
constexpr const char* kDeleteAccountTag = "vkel_accountdeletion";
constexpr int kNotLoggedInState = 0, kLoggedInState = 1;

}  // namespace

void SupportSettingsTab::Setup(Ref<ILocalizationProvider> localizationProvider,
                               Ref<VantorGameDefinitionDataController> gameContentController,
                               const Services& services) {
  // Comes first, because the listeners below need GetLocalizationProvider(). The parameters are
  // moved from here and must not be used afterwards.
  SettingsTab::Setup(std::move(localizationProvider), std::move(gameContentController), services);
  _customerSupportManager = services.CustomerSupportController;
  // Until SetupLogin() has filled the map, a change of language renews only the id and version
  // lines.
  Listen(GetLocalizationProvider()->OnLocalizationChanged, [this] {
    ShowVersions();
    for (const auto& [provider, button] : _loginButtons) button->UpdateState();
  });
  Listen(_creditsButton->onClicked, [this] { OnCreditsRequested(); });
  Listen(_legalButton->onClicked, [this] { OnLegalRequested(); });
  Listen(_promoCodeButton->onClicked, [this] { OnPromoCodeRequested(*_promoCodePopupData); });
  Listen(_customerServiceButton->onClicked, [this] { OpenCustomerService(); });
  Listen(_deleteAccountButton->onClicked, [this] { OnDeleteAccountRequested(*_deleteAccountPopupData); });
  // The confirmation arrives through the popup's data, not through a button of this page. front()
  // requires that the popup has at least one button.
  Listen(_deleteAccountPopupData->GetPopupData()->Buttons.front()->OnPressed, [this] { RequestDeletion(); });
}

void SupportSettingsTab::Teardown() {
  SettingsTab::Teardown();
  // From here on UpdateLoginButton() finds no button, until SetupLogin() fills the map again.
  _loginButtons.clear();
}

// ---- The account

void SupportSettingsTab::SetupLogin(const Text& facebookProviderKey, const Text& googleProviderKey,
                                    const Text& appleProviderKey, const List<Text>& loggedInProviders) {
  // Takes both names of a provider: the backend's name decides the state, and the key goes into
  // the event and the map. If the list holds only "google", the Google button starts in state 1
  // and the other two in state 0.
  const auto offer = [&](const Text& key, const char* name, const Ref<ButtonWithStates>& button) {
    const bool isLinked = std::ranges::count(loggedInProviders, name) > 0;
    button->Setup(GetLocalizationProvider(), isLinked ? kLoggedInState : kNotLoggedInState);
    // SetupLogin() may run again for the same buttons. Without this, one press would then raise
    // OnLoginRequested twice.
    StopListening(button->GetStateButton()->onClicked);
    // The key is captured as a copy, since the reference is only good during this call and the
    // press comes later.
    Listen(button->GetStateButton()->onClicked, [this, key] { OnLoginRequested(key); });
    _loginButtons[key] = button;
  };
  offer(facebookProviderKey, kFacebookProviderName, _facebookLoginButton);
  offer(googleProviderKey, kGoogleProviderName, _googleLoginButton);
  offer(appleProviderKey, kAppleProviderName, _appleLoginButton);

  _logoutButton->object().setActive(!loggedInProviders.empty());
  StopListening(_logoutButton->OnClick);
  Listen(_logoutButton->OnClick, [this] { OnLogoutRequested(); });
}

void SupportSettingsTab::UpdateLoginButton(const Text& providerId) {
  // An id that isn't in the map changes no login button, but the logout button appears all the
  // same.
  if (const auto* button = _loginButtons.find(providerId)) (*button)->ShowState(kLoggedInState);
  _logoutButton->object().setActive(true);
}

// ---- Help

void SupportSettingsTab::OpenCustomerService() const {
  if (_customerSupportManager) _customerSupportManager->OpenCustomerSupport(kNone);
}

// Deletes nothing by itself: it opens a support request that already carries the deletion tag and
// a message in the player's language. Without a support controller nothing happens.
void SupportSettingsTab::RequestDeletion() const {
  if (_customerSupportManager)
    _customerSupportManager->OpenCreateRequest(
        kNone, {kDeleteAccountTag},
        GetLocalizationProvider()->GetText("settings_deleteAccount_defaultMessage"));
}

// ---- Ids and versions for customer support

void SupportSettingsTab::SetDevelopmentBuildText(Text version) {
  _developmentBuild = std::move(version);
  ShowVersions();
}
void SupportSettingsTab::SetVantorUserIdText(Text id) {
  _vantorUserId = std::move(id);
  ShowVersions();
}
void SupportSettingsTab::SetVantorVersionText(Text version) {
  _vantorVersion = std::move(version);
  ShowVersions();
}

// Writes all three lines whichever value has changed, so the setters can come in any order. It
// dereferences the localization provider, so the setters need Setup() to have run.
void SupportSettingsTab::ShowVersions() {
  const ILocalizationProvider& texts = *GetLocalizationProvider();
  _developmentBuildText->setText(texts.GetText("vantor_gameVersion_desc", {_developmentBuild.view()}));
  _vantorUserIdText->setText(texts.GetText("vantor_id_desc", {_vantorUserId.view()}));
  _vantorVersionText->setText(texts.GetText("vantor_contentVersion_desc", {_vantorVersion.view()}));
}

// Takes the bare id, without the label that surrounds it on the page.
void SupportSettingsTab::CopyVantorIdToClipboard() const { Device::clipboard = _vantorUserId; }

}  // namespace Tessarin
