#pragma once
#include "Data/Missions/BossFightEvent.h"
#include "View/TessarinView.h"
#include "View/ViewNeeds.h"

namespace engine {
class ClipPlayer;
class Label;
}  // namespace engine

namespace Tessarin {

class BossFightHazardWidget;
class BossFightHUDWidget;
class BossFightPointsWidget;
class BossFightTimerWidget;
struct MobTemplate;

struct BossFightViewFields {
  Ref<BossFightHUDWidget> _bossFightHUDWidget;
  Ref<BossFightTimerWidget> _bossFightTimer;
  Ref<BossFightPointsWidget> _bossFightPointsWidget;
  Ref<BossFightHazardWidget> _bossFightHazardWidget;
  Ref<SceneObject> _way;  // Says where the boss has gone.
  Ref<Label> _wayText;
  Ref<ClipPlayer> _tallyUpAnimation;  // Plays when a loop is completed; may be null.
};

// The part of the display that only boss fights have, shown together with the GameView: the boss, the loops
// with their timer, the points, and warnings. The mission connects the view to its BossFightController.
class BossFightView final : public TessarinView,
                            public ISessionSpriteView,
                            public ILocalizedView,
                            public ITimeView,
                            BossFightViewFields {
 public:
  const Ref<BossFightHUDWidget>& GetBossFightHUDWidget() const { return _bossFightHUDWidget; }
  const Ref<BossFightTimerWidget>& GetBossFightTimer() const { return _bossFightTimer; }

  void Prepare(Ref<const SpritesContainer> spritesContainer, const MobTemplate* bossTemplate);
  void AddBossFightEvent(const BossFightEvent& bossFightEvent);
  void ShowWay(std::string_view localizationKey);  // Tells the player where to go; an empty key ends it.
  void SetHazardActivation(bool isActive, const BossFightHazardEventArgs& args);

 protected:
  void onCreated() override;
  void onStart() override;
};

}  // namespace Tessarin
