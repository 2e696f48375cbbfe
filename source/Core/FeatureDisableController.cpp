/*
 * Keeps one map entry per feature, with its owners and its number of disable requests. The entry
 * exists from the first Register to the last Unregister, so a missing entry means that the feature
 * has no owner. Requests read the number, pass on a change from or to zero, and then store the new
 * number.
 */
#include "Core/FeatureDisableController.h"

namespace Tessarin {

void FeatureDisableController::Register(Ref<IFeatureDisabler> featureDisabler, Feature feature) {
  // Creates the entry with zero requests if this is the first owner.
  _features[feature].disablers.push_back(std::move(featureDisabler));
}

void FeatureDisableController::Unregister(const Ref<IFeatureDisabler>& featureDisabler, Feature feature) {
  const auto registered = _features.find(feature);
  if (registered == _features.end()) return;
  Disablers& disablers = registered->second.disablers;
  // Removes one entry only: an owner that registered twice stays registered once.
  if (const auto found = std::ranges::find(disablers, featureDisabler); found != disablers.end())
    disablers.erase(found);
  if (disablers.empty()) _features.erase(registered);
}

void FeatureDisableController::RequestDisableFeature(Feature feature) {
  const int count = GetRequestCount(feature);
  if (count == 0) {
    Tell(feature, &IFeatureDisabler::RequestDisableFeature);
    OnFeatureDisabled(feature);
  }
  SetRequestCount(feature, count + 1);
}

void FeatureDisableController::RequestEnableFeature(Feature feature) {
  const int count = GetRequestCount(feature);
  if (count == 0) return;
  // After two disable requests, the first enable only lowers the number from 2 to 1; the second
  // one gets here.
  if (count == 1) {
    Tell(feature, &IFeatureDisabler::RequestEnableFeature);
    OnFeatureEnabled(feature);
  }
  SetRequestCount(feature, count - 1);
}

int FeatureDisableController::GetRequestCount(Feature feature) const {
  const auto registered = _features.find(feature);
  if (registered == _features.end()) throw NotFoundError("nobody can switch this feature off or on");
  return registered->second.disableRequests;
}

void FeatureDisableController::SetRequestCount(Feature feature, int count) {
  // Its last owner may have left while it was told.
  if (const auto registered = _features.find(feature); registered != _features.end())
    registered->second.disableRequests = count;
}

void FeatureDisableController::Tell(Feature feature, void (IFeatureDisabler::*request)(Feature)) const {
  // Works on a copy, because an owner may unregister while it is told, which changes the list or
  // erases its entry.
  const Disablers disablers = _features.at(feature).disablers;
  for (const Ref<IFeatureDisabler>& disabler : disablers)
    if (disabler) (*disabler.*request)(feature);
}

}  // namespace Tessarin
