#pragma once
#include "engine/tasks/Service.h"
#include "framework/AppleSignIn/IAppleSignIn.h"
#include "framework/AppleSignIn/Settings.h"

namespace Aldoran::AppleSignIn {

// Uses the web page that Android phones show for it.
class AndroidAppleSignIn final : public Service, public IAppleSignIn {
 public:
  void Initialize(std::shared_ptr<ISettingsProvider<Settings>> settingsProvider,
                  std::shared_ptr<IAldoranLogger> logger);
  bool IsSupported() const override { return true; }

  Task<SignInResult> SignIn() override;
  Task<> SignOut() override;
  std::optional<Account> GetAccount() override { return _account; }
  // Android doesn't know the state, so only the game's server can tell whether the account is still valid.
  Task<CredentialState> GetCredentialState(std::string) override { co_return CredentialState::Authorized; }

 private:
  std::shared_ptr<ISettingsProvider<Settings>> _settingsProvider;
  std::shared_ptr<IAldoranLogger> _logger;
  std::optional<Account> _account;
};

}  // namespace Aldoran::AppleSignIn
