#pragma once
#include "engine/tasks/Service.h"

namespace Tessarin {

class BackendCore;

// The features of the game that the backend has switched on: "ads", "offerwall", "premiumPurchases",
// "editPlayerName", "ageGate", and those that the tutorial names. All are off until the first refresh of the
// session. The world map starts a refresh each time it is entered.
class VantorFeaturesStatusMonitor final : public Service {
 public:
  explicit VantorFeaturesStatusMonitor(std::shared_ptr<BackendCore> backendCore)
      : _backendCore(std::move(backendCore)) {}

  bool IsVantorFeatureEnabled(std::string_view featureName) const;  // Returns the result of the last refresh.

  Task<> UpdateVantorFeaturesStatus();  // When the request fails, all features are off.
  // Asks the backend about one feature now, without changing the result of the other function. Returns false
  // when the request fails, and for a feature that the last refresh didn't list.
  Task<bool> UpdateVantorFeatureStatus(std::string featureName);

 private:
  std::shared_ptr<BackendCore> _backendCore;
  Map<Text> _features;  // The status of each.
};

}  // namespace Tessarin
