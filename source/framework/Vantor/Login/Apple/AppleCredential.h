#pragma once
#include "framework/AppleSignIn/IAppleSignIn.h"

namespace Aldoran::Vantor::Login {

using AppleSignIn::IAppleSignIn;

inline constexpr std::string_view appleProviderKey = "apple";

// What shows the backend who the player is at Apple: the code of a sign-in, or the session token that the
// backend gave after an earlier one. Without either the sign-in was cancelled or has failed.
struct AppleCredential {
  Text code;
  Text sessionToken;
  bool isNew = false;  // The player has just signed in: doing it again wouldn't help.
  bool isCancelled = false;

  bool IsEmpty() const { return code.empty() && sessionToken.empty(); }
};

// Of the account that the device remembers, or else of a new sign-in.
Task<AppleCredential> GetAppleCredential(std::shared_ptr<IAppleSignIn> appleSignIn);
// Always of a new sign-in, since the backend or Apple has refused the last one.
Task<AppleCredential> RenewAppleCredential(std::shared_ptr<IAppleSignIn> appleSignIn);

// The session token for next time from an answer of the backend. A missing one is no failure, but logged.
Text ExtractSessionToken(const Json& providerSpecificData, IAldoranLogger& logger);

}  // namespace Aldoran::Vantor::Login
