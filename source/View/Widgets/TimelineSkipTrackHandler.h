#pragma once
#include "Utilities/Scene/TimelineSkipPoints.h"

namespace Tessarin {

struct TimelineSkipTrackHandlerFields {
  Ref<TimelineDirector> _playableDirector;
  Text _skipTrackName = "Skip Track";
};

// Lets the player skip a presentation step by step, to the next marker of a track. The skip button calls
// Skip(), and the markers call PassSkipPoint().
class TimelineSkipTrackHandler : public Component, TimelineSkipTrackHandlerFields {
 public:
  Event<bool> OnSkipAttempted;  // Passes false when no marker was left.

  void PrepareSkipTrack() { _skipPoints.Read(*_playableDirector, _skipTrackName); }
  void ResetSkipTrack();
  void PassSkipPoint() { _skipPoints.Pass(); }
  void Skip() { OnSkipAttempted(_skipPoints.TrySkip(*_playableDirector)); }

 protected:
  void validate() override;
  void onEnabled() override { PrepareSkipTrack(); }
  void onDisabled() override { ResetSkipTrack(); }

 private:
  TimelineSkipPoints _skipPoints;
};

}  // namespace Tessarin
