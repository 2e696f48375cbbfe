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

constexpr const char *kFacebookProviderName = "facebook", *kGoogleProviderName = "google",
                     *kAppleProviderName = "apple";
constexpr const char* kNone = "none";  // The error code of those who come without an error.
constexpr const char* kDeleteAccountTag = "vkel_accountdeletion";
constexpr int kNotLoggedInState = 0, kLoggedInState = 1;

}  // namespace

void SupportSettingsTab::Setup(Ref<ILocalizationProvider> localizationProvider,
                               Ref<VantorGameDefinitionDataController> gameContentController,
                               const Services& services) {
  SettingsTab::Setup(std::move(localizationProvider), std::move(gameContentController), services);
  _customerSupportManager = services.CustomerSupportController;
  GetLocalizationProvider()->OnLocalizationChanged.add(this, &SupportSettingsTab::ShowVersions);
  _creditsButton->onClicked.add(this, [this] { OnCreditsRequested(); });
  _legalButton->onClicked.add(this, [this] { OnLegalRequested(); });
  _promoCodeButton->onClicked.add(this, [] {});  // There is nothing to open yet.
  _customerServiceButton->onClicked.add(this, [this] { OpenCustomerService(); });
  _deleteAccountButton->onClicked.add(this, [this] { OnDeleteAccountRequested(*_deleteAccountPopupData); });
  _deleteAccountPopupData->GetPopupData()->Buttons.front()->OnPressed.add(this,
                                                                          [this] { RequestDeletion(); });
}

void SupportSettingsTab::Teardown() {
  SettingsTab::Teardown();
  GetLocalizationProvider()->OnLocalizationChanged.remove(this);
  for (const Ref<Button>& button :
       {_creditsButton, _legalButton, _promoCodeButton, _customerServiceButton, _deleteAccountButton})
    button->onClicked.remove(this);
  _deleteAccountPopupData->GetPopupData()->Buttons.front()->OnPressed.remove(this);
  for (const auto& [key, button] : std::exchange(_loginButtons, {}))
    button->GetStateButton()->onClicked.remove(this);
  _logoutButton->OnClick.remove(this);
}

// ---- The account

void SupportSettingsTab::SetupLogin(const Text& facebookProviderKey, const Text& googleProviderKey,
                                    const Text& appleProviderKey, const List<Text>& loggedInProviders) {
  const auto offer = [&](const Text& key, const char* name, const Ref<ButtonWithStates>& button) {
    const bool isLinked = std::ranges::count(loggedInProviders, name) > 0;
    button->Setup(GetLocalizationProvider(), isLinked ? kLoggedInState : kNotLoggedInState);
    button->GetStateButton()->onClicked.remove(this);
    button->GetStateButton()->onClicked.add(this, [this, key] { OnLoginRequested(key); });
    _loginButtons[key] = button;
  };
  offer(facebookProviderKey, kFacebookProviderName, _facebookLoginButton);
  offer(googleProviderKey, kGoogleProviderName, _googleLoginButton);
  offer(appleProviderKey, kAppleProviderName, _appleLoginButton);

  _logoutButton->object().setActive(!loggedInProviders.empty());
  _logoutButton->OnClick.remove(this);
  _logoutButton->OnClick.add(this, [this] { OnLogoutRequested(); });
}

void SupportSettingsTab::UpdateLoginButton(const Text& providerId) {
  if (const auto* button = _loginButtons.find(providerId)) (*button)->ShowState(kLoggedInState);
  _logoutButton->object().setActive(true);
}

// ---- Help

void SupportSettingsTab::OpenCustomerService() const {
  if (_customerSupportManager) _customerSupportManager->OpenCustomerSupport(kNone);
}

void SupportSettingsTab::RequestDeletion() const {
  if (_customerSupportManager)
    _customerSupportManager->OpenCreateRequest(
        kNone, {kDeleteAccountTag},
        GetLocalizationProvider()->GetText("settings_deleteAccount_defaultMessage"));
}

// ---- What the helpers ask for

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

void SupportSettingsTab::ShowVersions() {
  const ILocalizationProvider& texts = *GetLocalizationProvider();
  _developmentBuildText->setText(texts.GetText("vantor_gameVersion_desc", {_developmentBuild.view()}));
  _vantorUserIdText->setText(texts.GetText("vantor_id_desc", {_vantorUserId.view()}));
  _vantorVersionText->setText(texts.GetText("vantor_contentVersion_desc", {_vantorVersion.view()}));
}

void SupportSettingsTab::CopyVantorIdToClipboard() const { Device::clipboard = _vantorUserId; }

}  // namespace Tessarin
