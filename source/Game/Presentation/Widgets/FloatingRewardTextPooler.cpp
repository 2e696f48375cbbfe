/*
 * Shows collected rewards as pooled texts at the hero, one after the other with a gap between
 * their starts. HandlePickupReward() spawns the text at once, and Display() then holds it in a
 * queue until it is the first. A text can leave the queue before its display ends, so several may
 * be visible at the same time. Initialize() must run before the first pickup.
 */
#include "Game/Presentation/Widgets/FloatingRewardTextPooler.h"

#include "Data/Rewards/RewardController.h"
#include "Game/Characters/Hero.h"
#include "Game/Presentation/Widgets/FloatingRewardText.h"
#include "Utilities/Pooling/GameObjectPoolerComponent.h"

template struct reflect::Class<Tessarin::FloatingRewardTextPooler, engine::Component,
                               Tessarin::FloatingRewardTextPoolerFields>;

namespace Tessarin {

void FloatingRewardTextPooler::Initialize(Ref<Hero> hero, RewardController& rewardController,
                                          Ref<Transform> gameUITransform,
                                          Ref<const ILocalizationProvider> localizationProvider,
                                          Ref<const SpritesContainer> spritesContainer) {
  _hero = std::move(hero);
  _gameUITransform = std::move(gameUITransform);
  _localizationProvider = std::move(localizationProvider);
  _spritesContainer = std::move(spritesContainer);
  // Calling Initialize() again must not show each reward twice.
  rewardController.OnRewardPickedUp.remove(this);
  rewardController.OnRewardPickedUp.add(this, &FloatingRewardTextPooler::HandlePickupReward);
  _pooler->Initialize();
}

void FloatingRewardTextPooler::HandlePickupReward(const DataModels::Reward& reward) {
  if (!_hero) return;
  auto& text = _pooler->SpawnFromPool<FloatingRewardText>(&_gameUITransform->object());
  Transform* anchor = _hero->GetFloatingCombatTextAnchor();
  text.Initialize(reward.amount, reward.id, anchor ? anchor : &_hero->transform(), _localizationProvider,
                  _spritesContainer);
  startRoutine(Display(&text));
}

bool FloatingRewardTextPooler::IsFirstInQueue(const Ref<FloatingRewardText>& text) {
  // A destroyed text at the front would block all behind it. The caller's own text must still be
  // in the queue, or front() could be called on an empty one.
  std::erase(_rewardsToCollect, nullptr);
  return _rewardsToCollect.front() == text;
}

Steps FloatingRewardTextPooler::Display(Ref<FloatingRewardText> text) {
  _rewardsToCollect.push_back(text);
  // At some frame rates no refresh falls between the gap and the end of the display.
  const OnExit leaveQueue{[&] { std::erase(_rewardsToCollect, text); }};
  co_yield endOfFrame;
  while (text && !IsFirstInQueue(text)) co_yield frame;
  if (!text) co_return;

  text->PlayAnimation();
  const Ref config = &text->GetConfiguration();
  const float start = Loop::gameTime();
  while (text && Loop::gameTime() < start + config->DisplayDuration) {
    text->UpdateTextAndCurrencyImage();
    // With a gap of 0.5 and refreshes every 0.2 seconds, the next text may start after the refresh
    // at about 0.6. Erasing this one again later has no effect.
    if (Loop::gameTime() >= start + config->SecondsBetweenFloatingTexts) std::erase(_rewardsToCollect, text);
    co_yield seconds(config->SecondsBetweenTextUpdates);
  }
  if (text) _pooler->ReturnToPool(text->object());
}

}  // namespace Tessarin
