#pragma once
#include "engine/timelines/Timeline.h"

namespace Tessarin {

class CharacterBase;

// A clip that acts on the character to whose object its track is bound.
class ScriptedPlayableBehaviour : public ClipBehaviour {
 protected:
  void onClipStarted() override;
  void onFrame(float seconds, SceneObject* bound) override;
  // In the first frame with a bound object, and again in each one until that turns out to be a character.
  virtual void FirstFrame(SceneObject& playerData);

  Ref<CharacterBase> _character;
};

struct PausePlayableFields {
  bool ShouldPauseAndResume = false;  // The timeline waits at the clip's end until its work is done.
};

// A clip whose work takes its own time, such as a walk. The work begins once the character is known, or when a derived
// class starts it. The timeline goes on one frame after it has ended, and at once when it has failed.
class PausePlayableBehaviour : public ScriptedPlayableBehaviour, public PausePlayableFields {
 protected:
  void onClipPaused() override;
  void FirstFrame(SceneObject& playerData) override;

  void StartProcessing();  // Does nothing if the work has begun since the clip was entered.
  virtual Task<> ProcessingAsync() = 0;
  bool IsPlaying() const { return _isPlaying; }

 private:
  Task<> RunAsync();
  void Resume();

  bool _isPlaying = false;  // The work is under way, and the play head still inside the clip.
  bool _isHolding = false;
};

}  // namespace Tessarin
