#pragma once
#include "Data/Missions/BossFightEvent.h"
#include "framework/Names.h"

namespace engine {
class ClipPlayer;
class Label;
class Picture;
}  // namespace engine

namespace Tessarin {

class SpritesContainer;
struct MobTemplate;

struct BossFightLoopIndicatorWidgetFields {
  Ref<Picture> _completedImage;
  Ref<ClipPlayer> _activeAnimation;  // Its object is active while the loop runs.
};

// The mark of one loop of a boss fight.
class BossFightLoopIndicatorWidget final : public Component, BossFightLoopIndicatorWidgetFields {
 public:
  enum class LoopIndicatorState { Inactive, Active, Completed };

  void Activate() { SetState(LoopIndicatorState::Active); }
  void Complete() { SetState(LoopIndicatorState::Completed); }
  LoopIndicatorState GetState() const { return _state; }

 protected:
  void onStart() override { SetState(_state); }

 private:
  void SetState(LoopIndicatorState state);

  LoopIndicatorState _state = LoopIndicatorState::Inactive;
};

struct BossFightHUDWidgetFields {
  Ref<Label> _bossName;
  Ref<Picture> _bossIcon;
  List<Ref<BossFightLoopIndicatorWidget>> _indicators;  // In the order of the loops.
};

// The boss's name and picture, and a mark for each loop. The boss's health bar is a component of the same
// object.
class BossFightHUDWidget final : public Component, BossFightHUDWidgetFields {
 public:
  // Any service may be null; what needs it is left out.
  void Initialize(Ref<const ILocalizationProvider> localizationProvider,
                  Ref<const SpritesContainer> spritesContainer, const MobTemplate& bossTemplate);
  void SetLoopCount(std::int32_t loops);  // Shows a mark for each loop.
  void AddBossFightEvent(const BossFightEvent& bossFightEvent);

 private:
  std::size_t _activeIndicatorIndex = 0;
};

}  // namespace Tessarin
