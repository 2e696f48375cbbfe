#pragma once

namespace Tessarin {

enum class Feature : std::uint8_t { Toaster };

// The owner of a feature. It can switch the feature off and on.
class IFeatureDisabler {
 public:
  virtual ~IFeatureDisabler() = default;
  virtual void RequestDisableFeature(Feature feature) = 0;
  virtual void RequestEnableFeature(Feature feature) = 0;
};

// Switches a feature off while at least one request for that exists. The owners are called only for the first
// request and after the end of the last one.
//
// A request for a feature without an owner throws NotFoundError. When the last owner of a feature leaves, its
// requests are dropped. An owner that joins while the feature is off is told only when it is on again.
class FeatureDisableController : public Service {
 public:
  void Register(Ref<IFeatureDisabler> featureDisabler, Feature feature);
  void Unregister(const Ref<IFeatureDisabler>& featureDisabler, Feature feature);

  void RequestDisableFeature(Feature feature);
  void RequestEnableFeature(Feature feature);  // Does nothing when there is no request to disable it.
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
