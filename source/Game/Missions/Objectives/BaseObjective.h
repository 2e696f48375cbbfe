#pragma once
#include "Game/Missions/Interactive/TriggerZone.h"
#include "Game/Missions/Objectives/IObjective.h"
#include "Game/Presentation/Hooks/AudioProximityTrigger.h"
#include "Game/Presentation/Widgets/Trackable.h"

namespace Tessarin {

class InteractiveObjectState;
class WaveSpawn;

// Determines when the countdown of a timed objective starts.
struct TimedObjectiveCondition {
  enum class Type { MissionStart, TriggerZoneEnter, TriggerZoneExit };

  Type TypeName = Type::MissionStart;
  std::uint32_t Triggerers = 0;  // A mask of layers. If empty, the hero's layer.
  List<Ref<TriggerZone>> TriggerZones;
};

struct BaseObjectiveFields {
  bool _isTimed = false;
  std::int32_t _objectiveDurationInSeconds = 180;
  TimedObjectiveCondition _startCondition;
  Ref<AudioProximityTrigger> _audioTransitionZone;  // May be null.
};

// Base of all objectives, with their countdown. That uses the backend's time, and is paused while the game is
// paused or a scripted sequence controls the hero. When it ends, the objective fails even if it has succeeded
// before, and the Timer deactivates the objective's object.
class BaseObjective : public Trackable, public IObjective, BaseObjectiveFields {
 public:
  const DataModels::Objective* GetMissionObjective() const override { return _missionObjective; }
  AudioProximityTrigger* GetAudioTransitionZone() const override { return _audioTransitionZone.get(); }
  SceneObject& GetSceneObject() const override { return object(); }

  // The definition must outlive the objective.
  void Initialize(const DataModels::Objective& objective, Ref<Aldoran::Vantor::Time::VantorTime> vantorTime,
                  const Text& dataObjectiveKey, const Text& dataMobOverrideId) override;
  void SetHero(Hero& hero) override;  // Only the first call has an effect.
  void StartTimer() override;         // Starts the countdown, or waits for its trigger zones.

  // Both functions throw StateError before Initialize().
  void SetObjectiveAsCompleted(bool success) const { OnCompleted(GetDefinition(), success); }
  void SetIsTracking(bool isTracking) const { OnIsTrackingChanged(GetDefinition(), isTracking); }

 protected:
  BaseObjective() = default;

  // The hero is led to this object; without one, to the objective itself. While an interaction is to end the mission,
  // the fights that are left come first.
  void SetGoal(Ref<SceneObject> goal);

  // Calls HandleInteracted() whenever the object enters the state "Interacted".
  void ListenTo(InteractiveObject& interactiveObject);
  void StopListeningTo(const Ref<InteractiveObject>& interactiveObject);
  virtual void HandleInteracted() { SetIsTracking(false); }

  // Returns the mission's name for the target if it has one, and the given key otherwise.
  Text GetTargetKeyOr(Text ownKey) const;
  static Text GetNameKeyOfMob(const WaveSpawn& spawn);  // Returns an empty text if it has no template yet.

  void validate() override;
  void onUpdate() override;
  void onDestroyed() override;

 private:
  const DataModels::Objective& GetDefinition() const;
  void HandleTriggerZone(Collider& collider);
  void StartCountdown(double seconds);
  void SetCountdownPaused(bool isPaused);
  void HandleTimerExpired();

  const DataModels::Objective* _missionObjective = nullptr;
  Text _dataLocalizationKey;
  Ref<Aldoran::Vantor::Time::VantorTime> _vantorTime;
  Ref<Hero> _hero;
  Ref<SceneObject> _goal;
  Ref<Timer> _timer;                            // Null before and after the countdown.
  std::optional<double> _timeRemainingAtPause;  // Seconds.
};

}  // namespace Tessarin
