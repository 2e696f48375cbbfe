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

// One instance of an objective in a room. Several instances may share a definition.
class IObjective {
 public:
  Event<Timer&> OnTimerStarted;
  Event<const DataModels::Objective&, bool> OnCompleted;  // True for a success.
  Event<IObjective&> OnDestroyed;
  // False: the hero needn't be pointed to it any more.
  Event<const DataModels::Objective&, bool> OnIsTrackingChanged;

  virtual const DataModels::Objective* GetMissionObjective() const = 0;  // Null before Initialize.
  virtual AudioProximityTrigger* GetAudioTransitionZone() const = 0;
  virtual SceneObject& GetSceneObject() const = 0;

  virtual void Initialize(const DataModels::Objective& objective,
                          Ref<Aldoran::Vantor::Time::VantorTime> vantorTime, const Text& dataObjectiveKey,
                          const Text& dataMobOverrideId) = 0;
  virtual void SetHero(Hero& hero) = 0;
  virtual void StartTimer() = 0;
  virtual void Clear() = 0;

  virtual InteractiveObject* GetInteractiveObject() const = 0;
  // The fight that it names, wherever in the room that is.
  virtual const Encounter* GetEncounter() const { return nullptr; }
  virtual Text GetObjectiveTargetLocalizationId() const = 0;

 protected:
  ~IObjective() = default;
};

}  // namespace Tessarin
