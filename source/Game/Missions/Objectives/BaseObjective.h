#pragma once
#include "Game/Missions/Interactive/TriggerZone.h"
#include "Game/Missions/Objectives/IObjective.h"
#include "Game/Presentation/Hooks/AudioProximityTrigger.h"
#include "Game/Presentation/Widgets/Trackable.h"

namespace Tessarin {

class InteractiveObjectState;
class WaveSpawn;

// When the countdown of a timed objective starts.
struct TimedObjectiveCondition {
  enum class Type { MissionStart, TriggerZoneEnter, TriggerZoneExit };

  Type TypeName = Type::MissionStart;
  std::uint32_t Triggerers = 0;  // A set of layers. Left empty, it is the hero's.
  List<Ref<TriggerZone>> TriggerZones;
};

struct BaseObjectiveFields {
  bool _isTimed = false;
  std::int32_t _objectiveDurationInSeconds = 180;
  TimedObjectiveCondition _startCondition;
  Ref<AudioProximityTrigger> _audioTransitionZone;  // May be null.
};

// What all kinds of objective share, above all the countdown. That runs on the backend's time, and rests while the game
// is paused or a scripted sequence controls the hero. At its deadline the objective fails, even after a success, and
// the Timer switches the objective's object off.
class BaseObjective : public Trackable, public IObjective, BaseObjectiveFields {
 public:
  const DataModels::Objective* GetMissionObjective() const override { return _missionObjective; }
  AudioProximityTrigger* GetAudioTransitionZone() const override { return _audioTransitionZone.get(); }
  SceneObject& GetSceneObject() const override { return object(); }

  // The definition must outlive the objective.
  void Initialize(const DataModels::Objective& objective, Ref<Aldoran::Vantor::Time::VantorTime> vantorTime,
                  const Text& dataObjectiveKey, const Text& dataMobOverrideId) override;
  void SetHero(Hero& hero) override;  // The first one stays.
  void StartTimer() override;         // Starts the countdown, or lets it wait for its trigger zones.

  // Both throw StateError before Initialize.
  void SetObjectiveAsCompleted(bool success) const { OnCompleted(GetDefinition(), success); }
  void SetIsTracking(bool isTracking) const { OnIsTrackingChanged(GetDefinition(), isTracking); }

 protected:
  BaseObjective() = default;

  // Calls HandleInteracted() whenever the object changes to the state "Interacted".
  void ListenTo(InteractiveObject& interactiveObject);
  void StopListeningTo(const Ref<InteractiveObject>& interactiveObject);
  virtual void HandleInteracted() { SetIsTracking(false); }

  // The mission's name for the target wins over the objective's own.
  Text GetTargetKeyOr(Text ownKey) const;
  static Text GetNameKeyOfMob(const WaveSpawn& spawn);  // Empty while it has no template.

  void validate() override;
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
  Ref<Timer> _timer;                            // Null before the countdown and after it.
  std::optional<double> _timeRemainingAtPause;  // Seconds.
};

}  // namespace Tessarin
