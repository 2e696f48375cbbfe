#pragma once
#include "Core/Bridge/BridgedComponent.h"

namespace engine {
class TimelineDirector;
class Timeline;
}  // namespace engine

namespace Tessarin {

struct SequenceManagerFields {
  Text _SkipTrackName = "Skip Track";
  // What the next ChangeObjectsActivation() switches on and off.
  List<Ref<SceneObject>> _objectsToActivate, _objectsToDeactivate;
};

// Plays timelines on the director of its object, and gives their clips a way back into the game.
//
// The player can skip to the markers of one track. That track must call PassSkipPoint for each of them, or every skip
// leads back to the first. The markers are read from the timeline that the director has at Init(), whatever plays later.
class SequenceManager : public BridgedComponent, SequenceManagerFields {
 public:
  Event<Task<>()> OnContinuePressed;  // What PrepareWaitContinue() has added.

  bool IsPlaying() const { return IsSequencePlaying() || IsSequencePaused(); }
  virtual void Skip();  // Does nothing while the director is paused, or behind the last marker.
  void PassSkipPoint() { ++_skipPoint; }

  // What happens when the player presses "continue", until its owner calls EndWaitContinue().
  virtual void PrepareWaitContinue(const Tracked& owner, std::function<Task<>()> onContinuePressed);
  virtual void EndWaitContinue(const Tracked& owner);

  void ChangeObjectsActivation();  // Each call undoes the one before.

 protected:
  virtual void Init();                            // A derived manager calls it when it is ready to play.
  virtual Task<> PlayAsync(Ref<Asset> timeline);  // Ends when the play is over.
  void HandleContinue();
  // In ascending order; none without such a track.
  std::vector<double> GetSkipTimes(const Text& trackName) const;
  void StartPlaying(Ref<Asset> timeline);

  const Ref<TimelineDirector>& GetDirector() const { return _director; }

 private:
  bool IsSequencePlaying() const;
  // The director is never paused at the very beginning, unless nothing plays.
  bool IsSequencePaused() const;

  Ref<TimelineDirector> _director;
  std::vector<double> _skipTimes;
  std::size_t _skipPoint = 0;
};

}  // namespace Tessarin
