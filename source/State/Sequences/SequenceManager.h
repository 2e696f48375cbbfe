#pragma once
#include "Core/Bridge/BridgedComponent.h"
#include "Utilities/Scene/TimelineSkipPoints.h"

namespace engine {
class Button;
}

namespace Tessarin {

struct SequenceManagerFields {
  Text _skipTrackName = "Skip Track";
  // The objects that the next ChangeObjectsActivation() switches on and off.
  List<Ref<SceneObject>> _objectsToActivate, _objectsToDeactivate;
};

// Plays timelines on the director of its object, and gives their clips access to the game.
//
// The player can skip to the markers of one track. That track must call PassSkipPoint at each of them, or
// every skip leads back to the first. The markers are read from the timeline that the director has at Init(),
// whatever is played later.
class SequenceManager : public BridgedComponent, SequenceManagerFields {
 public:
  Event<Task<>()> OnContinuePressed;  // PrepareWaitContinue() adds its listeners.

  bool IsPlaying() const { return IsSequencePlaying() || IsSequencePaused(); }
  virtual void Skip();  // Does nothing while the director is paused, or after the last marker.
  void PassSkipPoint() { _skipPoints.Pass(); }

  // Sets what happens when the player presses "continue", until the owner calls EndWaitContinue().
  virtual void PrepareWaitContinue(const Tracked& owner, std::function<Task<>()> onContinuePressed);
  virtual void EndWaitContinue(const Tracked& owner);
  // The same, with a button that is visible only during that time.
  virtual void PrepareWaitContinue(const Tracked& owner, std::function<Task<>()> onContinuePressed,
                                   const Button& continueButton);
  virtual void EndWaitContinue(const Tracked& owner, const Button& continueButton);

  void ChangeObjectsActivation();  // Each call undoes the last one.

 protected:
  virtual void Init();                            // A derived manager calls it when it is ready to play.
  virtual Task<> PlayAsync(Ref<Asset> timeline);  // Ends when the play is over.
  void StartPlaying(Ref<Asset> timeline);
  void HandleContinue();
  const Ref<TimelineDirector>& GetDirector() const { return _director; }

  void validate() override;

 private:
  bool IsSequencePlaying() const;
  bool IsSequencePaused() const;  // A sequence that is paused at its very beginning counts as over.

  Ref<TimelineDirector> _director;
  TimelineSkipPoints _skipPoints;
};

}  // namespace Tessarin
