#pragma once

namespace engine {
class TimelineDirector;
}

namespace Tessarin {

// The points of a timeline to which the player can skip: the markers of one of its root tracks. Something must call
// Pass() at each of them, or every skip leads back to the first; the markers themselves can do that.
class TimelineSkipPoints {
 public:
  // Takes them from the timeline that the director has now. Without such a track there are none.
  void Read(const TimelineDirector& director, const Text& trackName);
  void Clear() { _times.clear(); }
  void Restart() { _next = 0; }
  void Pass() { ++_next; }
  // Moves the director to the next point, but doesn't count that one as passed. False when there is none left.
  bool TrySkip(TimelineDirector& director) const;

 private:
  std::vector<double> _times;  // In ascending order.
  std::size_t _next = 0;
};

}  // namespace Tessarin
