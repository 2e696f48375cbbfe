#pragma once
#include "Utilities/Scene/TimelineSkipPoints.h"

namespace Tessarin {

struct TimelineSkipTrackHandlerFields {
  Ref<TimelineDirector> _playableDirector;
  Text _skipTrackName = "Skip Track";
};

// Lets the player skip through a presentation, to one marker of a track after the other. The skip button calls Skip(),
// and the markers call PassSkipPoint().
class TimelineSkipTrackHandler : public Component, TimelineSkipTrackHandlerFields {
 public:
  Event<bool> OnSkipAttempted;  // False when no point was left.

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
