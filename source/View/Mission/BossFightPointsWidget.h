#pragma once
#include "Data/Missions/BossFightEvent.h"
#include "framework/Names.h"

namespace engine {
class Label;
}

namespace Tessarin {

struct BossFightPointsWidgetFields {
  Ref<Label> _totalPointsText;  // May be null.
  Ref<Label> _abreviatedPointsText;
  Ref<Label> _damagePointsMultiplierText;  // May be null.
  float _secondsToReachTargetedTotalPoints = 0.3f;
};

// The points of a boss fight, which count up to each new total, and the present multiplier for damage to the
// boss.
class BossFightPointsWidget final : public Component, BossFightPointsWidgetFields {
 public:
  void Initialize(Ref<const ILocalizationProvider> localizationProvider);
  void AddBossFightEvent(const BossFightEvent& bossFightEvent);

  void SetTotalPoints(float totalPoints, float secondsToReachTotalPoints);
  void SetDamagePointsMultiplier(float damagePointsMultiplier);
  // Returns the points that are shown now, in the middle of counting up too.
  float GetCurrentTotalPoints() const { return _currentTotalPoints; }
  void SetCurrentTotalPoints(float points);

 private:
  Steps CountTo(float target, float duration);

  Ref<const ILocalizationProvider> _localizationProvider;
  std::shared_ptr<Routine> _countUp;
  float _currentTotalPoints = -1;
  float _targetedTotalPoints = -1;
};

}  // namespace Tessarin
