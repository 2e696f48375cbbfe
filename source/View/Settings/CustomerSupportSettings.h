#pragma once
#include "framework/Settings/ScriptableRuntimeSettingsProvider.h"

namespace Tessarin {

// Fields of a ticket that the helpers see and the player doesn't, by their ids in the help centre.
struct CustomerSupportSettingsFields {
  Text _defaultSupportURL;  // Where the help centre is when the content can't tell.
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
