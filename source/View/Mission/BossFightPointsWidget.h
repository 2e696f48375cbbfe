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

// The points of a boss fight, which count up to each new total, and how much the boss's damage counts now.
class BossFightPointsWidget final : public Component, BossFightPointsWidgetFields {
 public:
  void Initialize(Ref<const ILocalizationProvider> localizationProvider);
  void AddBossFightEvent(const BossFightEvent& bossFightEvent);

  void SetTotalPoints(float totalPoints, float secondsToReachTotalPoints);
  void SetDamagePointsMultiplier(float damagePointsMultiplier);
  float GetCurrentTotalPoints() const { return _currentTotalPoints; }  // The points that are shown now.
  void SetCurrentTotalPoints(float points);

 private:
  Steps CountTo(float target, float duration);

  Ref<const ILocalizationProvider> _localizationProvider;
  std::shared_ptr<Routine> _countUp;
  float _currentTotalPoints = -1;
  float _targetedTotalPoints = -1;
};

}  // namespace Tessarin
