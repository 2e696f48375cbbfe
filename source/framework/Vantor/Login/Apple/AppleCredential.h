#pragma once
#include "framework/AppleSignIn/IAppleSignIn.h"

namespace Aldoran::Vantor::Login {

using AppleSignIn::IAppleSignIn;

inline constexpr std::string_view appleProviderKey = "apple";

// Proves the player's Apple account to the backend: either the code of a sign-in, or the session token that
// the backend gave after an earlier one. When both are missing, the sign-in was cancelled or has failed.
struct AppleCredential {
  Text code;
  Text sessionToken;
  bool isNew = false;  // The player has just signed in, so signing in again wouldn't help.
  bool isCancelled = false;

  bool IsEmpty() const { return code.empty() && sessionToken.empty(); }
};

// Uses the account that the device remembers, or else a new sign-in.
Task<AppleCredential> GetAppleCredential(std::shared_ptr<IAppleSignIn> appleSignIn);
// Always asks for a new sign-in, because the backend or Apple has refused the last one.
Task<AppleCredential> RenewAppleCredential(std::shared_ptr<IAppleSignIn> appleSignIn);

// Returns the session token for the next login. A missing one is logged, but is no failure.
Text ExtractSessionToken(const Json& providerSpecificData, IAldoranLogger& logger);

}  // namespace Aldoran::Vantor::Login
