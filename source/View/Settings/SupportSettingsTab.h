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
  Ref<InformationPopupTemplate> _deleteAccountPopupData;  // The first button confirms.
  Ref<InformationPopupTemplate> _promoCodePopupData;      // Says how codes reach the game.
  // State 0: the account is not linked to the provider. State 1: it is.
  Ref<ButtonWithStates> _facebookLoginButton, _googleLoginButton, _appleLoginButton;
  Ref<ButtonWithNotifier> _logoutButton;  // Shown while the account is linked to any provider.
  Ref<Label> _developmentBuildText, _vantorUserIdText, _vantorVersionText;
};

// The page for the account and for help: linking and logging out, the help centre, credits and legal texts.
// To delete the account, the player sends a ticket.
class SupportSettingsTab final : public SettingsTab, SupportSettingsTabFields {
 public:
  Event<> OnLogoutRequested, OnCreditsRequested, OnLegalRequested;
  Event<const Text&> OnLoginRequested;                              // Passes the provider's key.
  Event<const InformationPopupTemplate&> OnDeleteAccountRequested;  // Asks whether the player is sure.
  Event<const InformationPopupTemplate&> OnPromoCodeRequested;

  void Setup(Ref<ILocalizationProvider> localizationProvider,
             Ref<VantorGameDefinitionDataController> gameContentController,
             const Services& services) override;
  void Teardown() override;

  // Call it after each Setup(). The linked providers are given by the backend's names, some of which differ
  // from the keys.
  void SetupLogin(const Text& facebookProviderKey, const Text& googleProviderKey,
                  const Text& appleProviderKey, const List<Text>& loggedInProviders);
  // Call it when the account has been linked to this provider.
  void UpdateLoginButton(const Text& providerId);

  void SetDevelopmentBuildText(Text version);
  void SetVantorUserIdText(Text id);
  void SetVantorVersionText(Text version);
  void CopyVantorIdToClipboard() const;

 private:
  void ShowVersions();
  void OpenCustomerService() const;
  void RequestDeletion() const;

  Map<Ref<ButtonWithStates>> _loginButtons;  // By the providers' keys.
  Ref<CustomerSupportController> _customerSupportManager;
  Text _developmentBuild, _vantorUserId, _vantorVersion;
};

}  // namespace Tessarin
