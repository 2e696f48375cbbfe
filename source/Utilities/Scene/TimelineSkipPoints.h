#pragma once

namespace engine {
class TimelineDirector;
}

namespace Tessarin {

// The points of a timeline to which the player can skip: the markers of one of its root tracks. Pass() must
// be called at each of them, for example by the markers themselves, or every skip leads back to the first
// one.
class TimelineSkipPoints {
 public:
  // Uses the timeline that the director has now. Without such a track there are no points.
  void Read(const TimelineDirector& director, const Text& trackName);
  void Clear() { _times.clear(); }
  void Restart() { _next = 0; }
  void Pass() { ++_next; }
  // Moves the director to the next point, which doesn't count as passed yet. Returns false when there is none
  // left.
  bool TrySkip(TimelineDirector& director) const;

 private:
  std::vector<double> _times;  // In ascending order.
  std::size_t _next = 0;
};

}  // namespace Tessarin
