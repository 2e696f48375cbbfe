/*
 * Counts the requests to disable a feature and passes on just the changes between none and some to
 * the registered owners. Requests without an owner throw.
 */
#include "Core/FeatureDisableController.h"

#include "support/LoopTest.h"

namespace Tessarin {
namespace {

struct Toasts : Tracked, IFeatureDisabler {
  void RequestDisableFeature(Feature) override { heard += "off "; }
  void RequestEnableFeature(Feature) override { heard += "on "; }
  std::string heard;
};

TEST(FeatureDisableController, OnlyTheFirstRequestAndTheEndOfTheLastReachTheOwner) {
  Toasts toasts, late;
  FeatureDisableController controller;
  const auto disable = [&](bool isDisabled) {
    controller.RequestSetFeatureDisabled(Feature::Toaster, isDisabled);
  };
  EXPECT_THROW(disable(true), NotFoundError);
  controller.Register(&toasts, Feature::Toaster);
  disable(false);
  disable(true);
  disable(true);
  // Joins while two requests are open and isn't told of them, so it hears nothing but the final
  // "on".
  controller.Register(&late, Feature::Toaster);
  disable(false);
  EXPECT_EQ(toasts.heard, "off ");
  disable(false);
  disable(false);
  EXPECT_EQ(toasts.heard, "off on ");
  EXPECT_EQ(late.heard, "on ");

  disable(true);
  controller.Unregister(&late, Feature::Toaster);
  controller.Unregister(&toasts, Feature::Toaster);
  EXPECT_THROW(disable(false), NotFoundError);
  controller.Register(&toasts, Feature::Toaster);
  // The open request was forgotten when the last owner left, so this one has nothing to end and
  // stays silent.
  disable(false);
  EXPECT_EQ(toasts.heard, "off on off ");
}

}  // namespace
}  // namespace Tessarin
