#pragma once
#include "engine/tasks/Service.h"
#include "framework/AppleSignIn/IAppleSignIn.h"
#include "framework/AppleSignIn/Settings.h"

namespace Aldoran::AppleSignIn {

// Over the web page that Android phones show for it.
class AndroidAppleSignIn final : public Service, public IAppleSignIn {
 public:
  void Initialize(std::shared_ptr<ISettingsProvider<Settings>> settingsProvider,
                  std::shared_ptr<IAldoranLogger> logger);
  bool IsSupported() const override { return true; }

  Task<SignInResult> SignIn() override;
  Task<> SignOut() override;
  std::optional<Account> GetAccount() override { return _account; }
  // Android can't tell: whoever asks finds out from the game's server.
  Task<CredentialState> GetCredentialState(std::string) override { co_return CredentialState::Authorized; }

 private:
  std::shared_ptr<ISettingsProvider<Settings>> _settingsProvider;
  std::shared_ptr<IAldoranLogger> _logger;
  std::optional<Account> _account;
};

}  // namespace Aldoran::AppleSignIn
