#pragma once
#include "framework/Names.h"

namespace Tessarin {

class RewardController;
class SpritesContainer;
class TooltipControllerBehaviour;

// The services that lists of item cells need. Every view can provide them.
struct RewardWidgetServices {
  Ref<const ILocalizationProvider> localizationProvider;
  Ref<const SpritesContainer> spritesContainer;
  Ref<const RewardController> rewardController;
  Ref<TooltipControllerBehaviour> tooltipController;
};

template <class T>
RewardWidgetServices RewardServicesOf(const T& view) {
  return {view.GetLocalizationProvider(), view.GetSessionSpritesContainer(), view.GetRewardController(),
          view.GetTooltipController()};
}

}  // namespace Tessarin
