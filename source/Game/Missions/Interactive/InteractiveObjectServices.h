#pragma once
#include "Data/Models/Missions.h"
#include "framework/Names.h"

namespace Tessarin {

class CharactersController;
class InteractiveObjectsController;
class LayoutController;
class RewardController;
class SpritesContainer;

// The mission's services for interactive objects. Any of them may be null; what needs it is then left out.
struct InteractiveObjectServices {
  Ref<CharactersController> Characters;
  Ref<LayoutController> Layout;
  Ref<InteractiveObjectsController> InteractiveObjects;
  Ref<RewardController> Rewards;
  Ref<const ILocalizationProvider> Localization;
  Ref<const SpritesContainer> Sprites;
};

}  // namespace Tessarin
