#pragma once
#include "engine/timelines/Timeline.h"

namespace Tessarin {

class CharacterBase;

// A clip that acts on the character whose object is bound to its track.
class ScriptedPlayableBehaviour : public ClipBehaviour {
 protected:
  void onClipStarted() override;
  void onFrame(float seconds, SceneObject* bound) override;
  // Called in each frame with a bound object, until that object has a character.
  virtual void FirstFrame(SceneObject& playerData);

  Ref<CharacterBase> _character;
};

struct PausePlayableFields {
  bool ShouldPauseAndResume = false;  // Whether the timeline waits at the clip's end until the work is done.
};

// A clip with work of its own length, such as a walk. The work begins when the character is known, or when a
// derived class starts it. The timeline continues one frame after it has ended, or at once when it has
// failed.
class PausePlayableBehaviour : public ScriptedPlayableBehaviour, public PausePlayableFields {
 protected:
  void onClipPaused() override;
  void FirstFrame(SceneObject& playerData) override;

  void StartProcessing();  // Does nothing when the work has already begun since the clip was entered.
  virtual Task<> ProcessingAsync() = 0;
  bool IsPlaying() const { return _isPlaying; }

 private:
  Task<> RunAsync();
  void Resume();

  bool _isPlaying = false;  // The work is under way, and the play head is still inside the clip.
  bool _isHolding = false;
};

}  // namespace Tessarin
