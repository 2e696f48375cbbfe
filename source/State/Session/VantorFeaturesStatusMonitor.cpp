/*
 * Keeps the status texts from the last full refresh and answers from them without a request. A
 * question about a single feature goes to the backend, but still needs that feature in the stored
 * list.
 */
#include "State/Session/VantorFeaturesStatusMonitor.h"

#include "Data/Backend/BackendCore.h"
#include "Data/Backend/SecondTry.h"
#include "framework/Vantor/API/Feature.h"

namespace Tessarin {
namespace {

constexpr std::string_view kStatusOn = "on";

}  // namespace

bool VantorFeaturesStatusMonitor::IsVantorFeatureEnabled(std::string_view featureName) const {
  const Text* status = _features.find(featureName);
  // The match is exact: "On" or any other text counts as off, as does a feature that isn't listed.
  return status && *status == kStatusOn;
}

Task<> VantorFeaturesStatusMonitor::UpdateVantorFeaturesStatus() {
  const auto request = _backendCore->CreateRequest<Aldoran::Vantor::API::Feature::ListFeatureStatus>();
  AllowSecondTry(*request);
  co_await BackendCore::Send(request, {});
  // Cleared only after the wait, so questions asked during a refresh still get the previous
  // statuses.
  _features.clear();
  if (const auto* list = request->GetSuccess())
    for (const auto& each : list->data) _features[each.feature] = each.status;
}

Task<bool> VantorFeaturesStatusMonitor::UpdateVantorFeatureStatus(std::string featureName) {
  const auto request = _backendCore->CreateRequest<Aldoran::Vantor::API::Feature::GetFeatureStatus>();
  request->data.path.feature = Text(featureName);
  AllowSecondTry(*request);
  co_await BackendCore::Send(request, {});
  const auto* answer = request->GetSuccess();
  const bool isOn = answer && answer->status == kStatusOn;
  // The list is read after the wait, so a refresh that ended meanwhile counts.
  co_return _features.contains(featureName) && isOn;
}

}  // namespace Tessarin
