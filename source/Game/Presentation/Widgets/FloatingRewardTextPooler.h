#pragma once
#include "GameData/Rewards.h"
#include "engine/scene/Component.h"
#include "framework/Names.h"

namespace Tessarin {

class FloatingRewardText;
class GameObjectPoolerComponent;
class Hero;
class RewardController;
class SpritesContainer;

struct FloatingRewardTextPoolerFields {
  Ref<GameObjectPoolerComponent> _pooler;  // On another object, as a pool switches its own off.
};

// Lets each reward that is picked up in a room rise from the hero. Those that come close together take turns.
class FloatingRewardTextPooler : public Component, FloatingRewardTextPoolerFields {
 public:
  void Initialize(Ref<Hero> hero, RewardController& rewardController, Ref<Transform> gameUITransform,
                  Ref<const ILocalizationProvider> localizationProvider,
                  Ref<const SpritesContainer> spritesContainer);
  void HandlePickupReward(const DataModels::Reward& reward);

 private:
  Steps Display(Ref<FloatingRewardText> text);
  bool IsFirstInQueue(const Ref<FloatingRewardText>& text);

  Ref<Hero> _hero;
  Ref<Transform> _gameUITransform;
  Ref<const ILocalizationProvider> _localizationProvider;
  Ref<const SpritesContainer> _spritesContainer;
  std::vector<Ref<FloatingRewardText>> _rewardsToCollect;  // Only the first may start.
};

}  // namespace Tessarin
