/*
 * Copies the marker times of one root track into a sorted list, from which a skip takes the entry
 * at the index that Pass() advances. Reading again keeps that index; Restart() sets it back.
 */
#include "Utilities/Scene/TimelineSkipPoints.h"

#include "engine/timelines/TimelineDirector.h"

namespace Tessarin {

void TimelineSkipPoints::Read(const TimelineDirector& director, const Text& trackName) {
  _times.clear();
  const auto* timeline = dynamic_cast<const Timeline*>(director.timeline.get());
  const Track* track = timeline ? timeline->findRootTrack(trackName) : nullptr;
  if (!track) return;
  for (const TimelineMarker& marker : track->markers) _times.push_back(marker.time);
  std::ranges::sort(_times);
}

bool TimelineSkipPoints::TrySkip(TimelineDirector& director) const {
  if (_next >= _times.size()) return false;
  director.setTime(_times[_next]);
  return true;
}

}  // namespace Tessarin
