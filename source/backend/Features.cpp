/*
 * Answers the requests for one feature switch or the list of them from a single map, which is the
 * same for all players; the Call is therefore unused.
 */
#include "backend/Features.h"

namespace backend {

static Models::FeatureStatus statusOf(const Text& feature, bool isOn) {
  return {feature, isOn ? "on" : "off"};
}

Features::Features(Backend& backend) {
  backend.answer(this, &Features::findAll);
  backend.answer(this, &Features::findOne);
}

Models::FeatureStatusList Features::findAll(const API::Feature::ListFeatureStatus&, Call&) {
  Models::FeatureStatusList all{noItems};
  for (const auto& [name, isOn] : switches_) all.data.push_back(statusOf(name, isOn));
  return all;
}

Models::FeatureStatus Features::findOne(const API::Feature::GetFeatureStatus& asked, Call&) {
  const Text& name = asked.path.feature;
  const bool* isOn = switches_.find(name);
  // A name that isn't in the map is refused rather than reported as "off".
  return isOn ? statusOf(name, *isOn) : throw Refusal::ofUnknown("there is no such feature");
}

}  // namespace backend
