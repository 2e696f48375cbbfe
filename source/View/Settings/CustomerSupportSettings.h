#pragma once
#include "framework/Settings/ScriptableRuntimeSettingsProvider.h"

namespace Tessarin {

// Ids of ticket fields in the help centre. The player doesn't see these fields.
struct CustomerSupportSettingsFields {
  Text _defaultSupportURL;  // The help centre's address, for when the content has none.
  std::int64_t _vantorId = 0;
  std::int64_t _playerName = 0;
  std::int64_t _playerLevel = 0;
  std::int64_t _platform = 0;
  std::int64_t _deviceModel = 0;
  std::int64_t _hardCurrency = 0;
  std::int64_t _softCurrency = 0;
  std::int64_t _errorCode = 0;
};

class CustomerSupportSettings final : public Asset, public CustomerSupportSettingsFields {};

class CustomerSupportSettingsProvider final
    : public Aldoran::ScriptableRuntimeSettingsProvider<CustomerSupportSettings> {
 public:
  CustomerSupportSettingsProvider()
      : ScriptableRuntimeSettingsProvider(std::string("CustomerSupportSettings")) {}
};

}  // namespace Tessarin
