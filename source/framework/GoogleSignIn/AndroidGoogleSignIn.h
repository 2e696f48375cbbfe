/*
 * Declares the sign-in for phones with Google accounts, a service that is created empty and gets
 * its settings and logger afterwards.
 */
#pragma once
#include "engine/tasks/Service.h"
#include "framework/GoogleSignIn/IGoogleSignIn.h"
#include "framework/GoogleSignIn/Settings.h"

namespace Aldoran::GoogleSignIn {

// Uses the accounts on the phone.
class AndroidGoogleSignIn final : public Service, public IGoogleSignIn {
 public:
  // Shares ownership of both objects. Call it before signing in or revoking access, which use
  // them.
  void Initialize(std::shared_ptr<ISettingsProvider<Settings>> settingsProvider,
                  std::shared_ptr<IAldoranLogger> logger);

  Task<SignInResult> SignIn(GoogleSignInRequest request) override;
  Task<SignInResult> SignInSilently(GoogleSignInRequest request) override;
  Task<> SignOut() override;
  Task<RevokeAccessResult> RevokeAccess() override;

  std::optional<Account> GetAccount() override;
  bool HasPermissions(const List<Text>& scopes) override;

 private:
  // Awaits the service's task for both sign-ins, so that they report failures in the same way.
  Task<SignInResult> GetResult(Task<Account> signIn);

  std::shared_ptr<ISettingsProvider<Settings>> _settingsProvider;
  std::shared_ptr<IAldoranLogger> _logger;
};

}  // namespace Aldoran::GoogleSignIn
