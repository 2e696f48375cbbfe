#pragma once
#include "View/Settings/SettingsTab.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace Tessarin {

class ButtonWithNotifier;
class ButtonWithStates;
class InformationPopupTemplate;

struct SupportSettingsTabFields {
  Ref<Button> _creditsButton, _legalButton, _promoCodeButton, _customerServiceButton, _deleteAccountButton;
  Ref<InformationPopupTemplate> _deleteAccountPopupData;  // Its first button confirms.
  // In state 0 the account isn't linked to that provider, in state 1 it is.
  Ref<ButtonWithStates> _facebookLoginButton, _googleLoginButton, _appleLoginButton;
  Ref<ButtonWithNotifier> _logoutButton;  // Shown while the account is linked to any.
  Ref<Label> _developmentBuildText, _vantorUserIdText, _vantorVersionText;
};

// The page for the account and for help: linking and leaving the account, the help centre, credits and legal texts. An
// account is deleted by a ticket.
class SupportSettingsTab final : public SettingsTab, SupportSettingsTabFields {
 public:
  Event<> OnLogoutRequested, OnCreditsRequested, OnLegalRequested;
  Event<const Text&> OnLoginRequested;                              // Passes the provider's key.
  Event<const InformationPopupTemplate&> OnDeleteAccountRequested;  // Asks whether the player is sure.

  void Setup(Ref<ILocalizationProvider> localizationProvider,
             Ref<VantorGameDefinitionDataController> gameContentController,
             const Services& services) override;
  void Teardown() override;

  // After each Setup(). The linked providers go by the backend's names, which differ from some of the keys.
  void SetupLogin(const Text& facebookProviderKey, const Text& googleProviderKey,
                  const Text& appleProviderKey, const List<Text>& loggedInProviders);
  void UpdateLoginButton(const Text& providerId);  // The account is linked to it now.

  void SetDevelopmentBuildText(Text version);
  void SetVantorUserIdText(Text id);
  void SetVantorVersionText(Text version);
  void CopyVantorIdToClipboard() const;

 private:
  void ShowVersions();
  void OpenCustomerService() const;
  void RequestDeletion() const;

  Map<Ref<ButtonWithStates>> _loginButtons;  // Keyed by the providers' keys.
  Ref<CustomerSupportController> _customerSupportManager;
  Text _developmentBuild, _vantorUserId, _vantorVersion;
};

}  // namespace Tessarin
