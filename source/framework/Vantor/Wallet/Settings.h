#pragma once
#include "framework/Settings/ScriptableRuntimeSettingsProvider.h"

namespace Aldoran::Vantor::Wallet {

struct SettingsFields {
  bool _autoPredictRefills = true;
};
class Settings : public Asset, SettingsFields {
 public:
  // Whether refills are shown before the backend has confirmed them.
  bool AutoPredictRefills() const { return _autoPredictRefills; }
};
using SettingsProvider = ScriptableRuntimeSettingsProvider<Settings>;

}  // namespace Aldoran::Vantor::Wallet
