#pragma once

namespace Tessarin {

enum class Feature : std::uint8_t { Toaster };

// The owner of a feature, which switches it off and on.
class IFeatureDisabler {
 public:
  virtual ~IFeatureDisabler() = default;
  virtual void RequestDisableFeature(Feature feature) = 0;
  virtual void RequestEnableFeature(Feature feature) = 0;
};

// Switches a feature off while at least one of those who asked for that still needs it. Only the first request
// and the end of the last one reach the owners.
//
// Requests for a feature without any owner throw NotFoundError; when the last one leaves, the requests are
// forgotten. Who joins while the feature is off hears only that it is on again.
class FeatureDisableController : public Service {
 public:
  void Register(Ref<IFeatureDisabler> featureDisabler, Feature feature);
  void Unregister(const Ref<IFeatureDisabler>& featureDisabler, Feature feature);

  void RequestDisableFeature(Feature feature);
  void RequestEnableFeature(Feature feature);  // without a request to disable it nothing happens
  void RequestSetFeatureDisabled(Feature feature, bool isDisabled) {
    isDisabled ? RequestDisableFeature(feature) : RequestEnableFeature(feature);
  }

  Event<Feature> OnFeatureDisabled, OnFeatureEnabled;

 private:
  using Disablers = std::vector<Ref<IFeatureDisabler>>;
  int GetRequestCount(Feature feature) const;
  void SetRequestCount(Feature feature, int count);
  void Tell(Feature feature, void (IFeatureDisabler::*request)(Feature)) const;

  struct Registration {
    int disableRequests = 0;
    Disablers disablers;
  };
  std::map<Feature, Registration> _features;
};

}  // namespace Tessarin
