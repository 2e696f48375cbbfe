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
  Ref<GameObjectPoolerComponent> _pooler;  // Must be on another object, because a pool deactivates its own.
};

// Shows each reward that is collected in a room above the hero. Rewards that are collected at the same time
// are shown one after the other.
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
  std::vector<Ref<FloatingRewardText>> _rewardsToCollect;  // Only the first one may start.
};

}  // namespace Tessarin
