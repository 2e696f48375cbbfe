#pragma once
#include "GameData/Chapters.h"

namespace Aldoran::Vantor::Time {
class VantorTime;
}

namespace Tessarin {

class AudioProximityTrigger;
class Encounter;
class Hero;
class InteractiveObject;
class Timer;

// An instance of an objective in a room. Several instances may have the same definition.
class IObjective {
 public:
  Event<Timer&> OnTimerStarted;
  Event<const DataModels::Objective&, bool> OnCompleted;  // Passes whether the objective was successful.
  Event<IObjective&> OnDestroyed;
  // Passes false when the hero no longer has to be shown the way to it.
  Event<const DataModels::Objective&, bool> OnIsTrackingChanged;

  virtual const DataModels::Objective* GetMissionObjective() const = 0;  // Returns null before Initialize().
  virtual AudioProximityTrigger* GetAudioTransitionZone() const = 0;
  virtual SceneObject& GetSceneObject() const = 0;

  virtual void Initialize(const DataModels::Objective& objective,
                          Ref<Aldoran::Vantor::Time::VantorTime> vantorTime, const Text& dataObjectiveKey,
                          const Text& dataMobOverrideId) = 0;
  virtual void SetHero(Hero& hero) = 0;
  virtual void StartTimer() = 0;
  virtual void Clear() = 0;

  virtual InteractiveObject* GetInteractiveObject() const = 0;
  // Returns the encounter that belongs to the objective, or null.
  virtual const Encounter* GetEncounter() const { return nullptr; }
  virtual Text GetObjectiveTargetLocalizationId() const = 0;

 protected:
  ~IObjective() = default;
};

}  // namespace Tessarin
