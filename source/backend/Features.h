#pragma once
#include "backend/Backend.h"
#include "framework/Vantor/API/Feature.h"

namespace backend {

// The switches that turn off parts of the game while it runs. All are on at the beginning.
class Features {
 public:
  explicit Features(Backend& backend);

  void set(const std::string& name, bool isOn) { switches_[name] = isOn; }

 private:
  Models::FeatureStatusList findAll(const API::Feature::ListFeatureStatus& asked, Call& call);
  Models::FeatureStatus findOne(const API::Feature::GetFeatureStatus& asked, Call& call);

  Map<bool> switches_{{"ads", true},
                      {"offerwall", true},
                      {"premiumPurchases", true},
                      {"editPlayerName", true},
                      {"ageGate", true}};
};

}  // namespace backend
