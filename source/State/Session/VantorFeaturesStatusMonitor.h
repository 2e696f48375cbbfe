#pragma once
#include "engine/tasks/Service.h"

namespace Tessarin {

class BackendCore;

// Which parts of the game the backend has switched on: "ads", "offerwall", "premiumPurchases", "editPlayerName",
// "ageGate", and those that the tutorial names. All are off until the session's first refresh, which the world map
// starts each time it is entered.
class VantorFeaturesStatusMonitor final : public Service {
 public:
  explicit VantorFeaturesStatusMonitor(std::shared_ptr<BackendCore> backendCore)
      : _backendCore(std::move(backendCore)) {}

  bool IsVantorFeatureEnabled(std::string_view featureName) const;  // As of the last refresh.

  Task<> UpdateVantorFeaturesStatus();  // When it fails, all features are off.
  // Asks the backend about one feature now, without changing what the other test answers. False when that fails, and for
  // a feature that the last refresh didn't list.
  Task<bool> UpdateVantorFeatureStatus(std::string featureName);

 private:
  std::shared_ptr<BackendCore> _backendCore;
  Map<Text> _features;  // The status of each.
};

}  // namespace Tessarin
