// Clips that affect the mission in which the sequence plays. Only timelines name these classes.
#include "Game/Missions/Interactive/TriggerableObject.h"
#include "Game/Missions/Room/Exit.h"
#include "State/Sequences/Clips/PausePlayableBehaviour.h"
#include "State/Sequences/ScriptedSequenceManager.h"
#include "State/Tutorial/FTUEController.h"
#include "engine/scene/SceneObject.h"
#include "engine/tasks/TaskSource.h"
#include "engine/timelines/TimelineDirector.h"

namespace Tessarin {

// Waits until the player presses "continue".
class WaitingValidationPlayableBehaviour : public PausePlayableBehaviour {
  void onGraphStart() override { Manager = director()->object().find<SequenceManager>(); }
  void onFrame(float, SceneObject*) override { StartProcessing(); }

  Task<> ProcessingAsync() override {
    const OnExit end([this] {
      if (Manager) Manager->EndWaitContinue(*this);
    });
    co_await ListenForContinue();
  }

  // Only the manager holds the source, so the wait is cancelled when that goes.
  Task<> ListenForContinue() {
    const TaskSource<> pressed;
    Manager->PrepareWaitContinue(*this, [pressed] {
      pressed.complete();
      return pressed.task();
    });
    return pressed.task();
  }

  Ref<SequenceManager> Manager;
};

// Wins the mission. Don't place it at the very start of a timeline, where the play would count as over.
class ExitPlayableBehaviour : public ClipBehaviour {
  void onFrame(float, SceneObject*) override {
    Ref(director()->object().find<ScriptedSequenceManager>())
        ->GetExitController()
        ->TriggerExit(/*forceExit=*/true);
    director()->pause();
  }
};

struct FTUEEventPlayableFields {
  Text FTUEEventId;
};

// Sends an event to the running sequences of the tutorial.
class FTUEEventPlayableBehaviour : public ClipBehaviour, FTUEEventPlayableFields {
  void onClipStarted() override { _hasPlayed = false; }
  void onFrame(float, SceneObject*) override {
    if (!std::exchange(_hasPlayed, true))
      Ref(director()->object().find<ScriptedSequenceManager>())
          ->GetFTUEController()
          ->FireDirectorEvent(std::string(FTUEEventId));
  }

  bool _hasPlayed = false;
};

class TriggerTriggerableObjectPlayableBehaviour : public ClipBehaviour {
  void onClipStarted() override { _hasTriggeredThisPlayback = false; }
  void onFrame(float, SceneObject* bound) override {
    if (!bound || std::exchange(_hasTriggeredThisPlayback, true)) return;
    if (auto* triggerable = bound->find<TriggerableObject>()) triggerable->Trigger();
  }

  bool _hasTriggeredThisPlayback = false;
};

class InteractiveObjectTrack : public TrackOf<TriggerTriggerableObjectPlayableBehaviour> {};

}  // namespace Tessarin

template struct reflect::Class<Tessarin::WaitingValidationPlayableBehaviour,
                               Tessarin::PausePlayableBehaviour>;
template struct reflect::Class<Tessarin::ExitPlayableBehaviour, engine::ClipBehaviour>;
template struct reflect::Class<Tessarin::FTUEEventPlayableBehaviour, engine::ClipBehaviour,
                               Tessarin::FTUEEventPlayableFields>;
template struct reflect::Class<Tessarin::TriggerTriggerableObjectPlayableBehaviour, engine::ClipBehaviour>;
template struct reflect::Class<Tessarin::InteractiveObjectTrack, engine::Track>;
