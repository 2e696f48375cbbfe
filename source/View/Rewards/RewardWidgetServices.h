#pragma once
#include "framework/Names.h"

namespace Tessarin {

class RewardController;
class SpritesContainer;
class TooltipControllerBehaviour;

// What lists of item cells work with. A view has them all.
struct RewardWidgetServices {
  Ref<const ILocalizationProvider> localizationProvider;
  Ref<const SpritesContainer> spritesContainer;
  Ref<const RewardController> rewardController;
  Ref<TooltipControllerBehaviour> tooltipController;
};

}  // namespace Tessarin
