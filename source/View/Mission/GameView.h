#pragma once
#include "Game/Missions/Objectives/IObjectiveDisplay.h"
#include "View/TessarinView.h"
#include "View/ViewNeeds.h"

namespace engine {
class Label;
}

namespace Tessarin {

class DashButton;
class EncounterWavesWidget;
class EnduranceBar;
class ObjectiveDynamicDisplayWidget;
class ObjectiveTimerWidget;
class ProgressBarWidget;
class ShootButton;
class SummonButton;

struct GameViewFields {
  Ref<Label> _missionProgressionText;
  Ref<ShootButton> _shootButton;
  Ref<DashButton> _dashButton;
  Ref<EnduranceBar> _enduranceBar;
  Ref<EncounterWavesWidget> _encounterWavesWidget;
  Ref<ObjectiveTimerWidget> _objectiveTimerWidget;
  Ref<ObjectiveDynamicDisplayWidget> _primaryObjectiveTemplate, _secondaryObjectiveTemplate;
  Ref<SceneObject> _objectivesParent;
  List<Ref<SummonButton>> _summonButtons;  // One for each companion.
  // Show the ability points, which summons cost. Both may be null.
  Ref<ProgressBarWidget> _apProgressBar;
  Ref<Label> _apAmount;
  float _apBarUpdateTime = 0.25f;  // Seconds.
};

// The controls and displays of a running fight. The mission connects them to the hero and updates them; the
// view has no rules of its own. It stays open for the whole mission: pauses and sequences only call Hide().
class GameView final : public TessarinView,
                       public ILocalizedView,
                       public ISessionSpriteView,
                       public IObjectiveDisplay,
                       GameViewFields {
 public:
  // Each of these is null if the template lacks it.
  const Ref<ShootButton>& GetShootButton() const { return _shootButton; }
  const Ref<DashButton>& GetDashButton() const { return _dashButton; }
  const Ref<EnduranceBar>& GetEnduranceBar() const { return _enduranceBar; }
  const Ref<EncounterWavesWidget>& GetEncounterWavesWidget() const { return _encounterWavesWidget; }
  const Ref<ObjectiveTimerWidget>& GetObjectiveTimerWidget() const { return _objectiveTimerWidget; }
  const List<Ref<SummonButton>>& GetSummonButtons() const { return _summonButtons; }
  const Ref<ProgressBarWidget>& GetApProgressBar() const { return _apProgressBar; }
  const Ref<Label>& GetApAmount() const { return _apAmount; }
  float GetApBarUpdateTime() const { return _apBarUpdateTime; }

  ObjectiveLine& CreatePrimaryObjective(std::shared_ptr<ObjectiveProgress> progress, const Text& objectiveKey,
                                        const Text& countKey, const Text& secondaryKey) override;
  ObjectiveLine& CreateSecondaryObjective(std::shared_ptr<ObjectiveProgress> progress,
                                          const Text& objectiveKey, const Text& countKey,
                                          const Text& secondaryKey) override;

  void SetMissionProgressionText(const Text& text);
  // A companion is active while it is on the field.
  void SetCompanionState(int companionIndex, bool isActive);
  // The present number of ability points and their limit.
  void SetAmount(float newValue, int maxAbilityPoints);

 protected:
  void PrepareOpening(const Args& args) override;

 private:
  ObjectiveLine& CreateObjective(const ObjectiveDynamicDisplayWidget& lineTemplate,
                                 std::shared_ptr<ObjectiveProgress> progress, const Text& objectiveKey,
                                 const Text& countKey, const Text& secondaryKey);
};

}  // namespace Tessarin
