#pragma once
#include "framework/Settings/ScriptableRuntimeSettingsProvider.h"

namespace Aldoran::AppleSignIn {

struct SettingsFields {
  Text _clientId;
  Text _redirectUri;  // The address to which the service sends the result of a sign-in.
};
class Settings : public Asset, SettingsFields {
 public:
  const Text& GetClientId() const { return _clientId; }
  const Text& GetRedirectUri() const { return _redirectUri; }
};
using SettingsProvider = ScriptableRuntimeSettingsProvider<Settings>;

}  // namespace Aldoran::AppleSignIn
