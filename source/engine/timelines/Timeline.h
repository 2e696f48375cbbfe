#pragma once
#include "engine/assets/Asset.h"
#include "engine/reflection/List.h"
#include "engine/timelines/ClipBehaviour.h"

namespace engine {

class Track;

// A clip on its track, as a file has it. Every play works with a copy of the behaviour.
struct TimelineClip {
  std::shared_ptr<const ClipBehaviour> behaviour;
  double start = 0, length = 0;  // Seconds.

  double end() const { return start + length; }
  std::shared_ptr<ClipBehaviour> copyBehaviour(Cast& cast) const;
};

// A point in time, such as one to which the player can skip. If it names a function, that function is called
// on the components of the director's object, once in each play, when the play head reaches or jumps over the
// marker.
struct TimelineMarker {
  double time = 0;
  Text function;
};

struct TrackFields {
  // When true, the next play leaves out its clips and markers, and those of the tracks inside it.
  bool muted = false;
  List<TimelineClip> clips;
  List<TimelineMarker> markers;
  List<std::shared_ptr<Track>> tracks;
};

// A row of clips that all work on one object of the scene. This class accepts any clip; derived ones may
// accept only some.
class Track : public TrackFields {
 public:
  virtual ~Track() = default;
  const Text& name() const { return name_; }
  virtual bool takes(const ClipBehaviour&) const { return true; }

 private:
  friend struct TrackType;
  Text name_;
};

template <class Behaviour>
class TrackOf : public Track {
 public:
  bool takes(const ClipBehaviour& clip) const override { return dynamic_cast<const Behaviour*>(&clip); }
};

struct TimelineFields {
  double length_ = 0;
  List<std::shared_ptr<Track>> tracks_;
};

// A scene that plays by itself: a script for a TimelineDirector. Each track begins with its class and its
// name. Each clip begins with its class, without the ending "PlayableBehaviour", and the first of that
// class's own fields:
//
//   {"type": "Timeline", "tracks": [
//     {"CharacterTrack": "Hero", "clips": [
//       {"MoveTo": "Gate", "for": 2},
//       {"RotateTowards": "Boat", "for": 0.5, "RotationSpeed": 90}]},
//     {"Track": "Story", "clips": [
//       {"Dialog": "Dialog_Landing", "at": 1.5, "ShouldPauseAndResume": true}]},
//     {"Track": "Skip Track", "markers": [[1.5, "PassSkipPoint"]]}]}
//
// A clip begins at the second `at`, or else when the clip before it on its track ends. It lasts `for`
// seconds, or else 0.1. The timeline ends with its last clip or marker, but not before `length`.
class Timeline : public Asset, TimelineFields {
 public:
  double length() const;
  // In the file's order. A group of tracks is a track with others inside.
  const List<std::shared_ptr<Track>>& rootTracks() const { return tracks_; }
  std::vector<std::shared_ptr<Track>> allTracks() const;  // Each track comes before those inside it.
  Track* findRootTrack(std::string_view name) const;      // Returns the first track with this name, or null.
};

// ---- How files write tracks and clips.

struct TrackType final : reflect::CustomType {
  void read(void* value, const Json& from, reflect::Context* context) const override;
  Json write(const void*, reflect::Context*) const override { return nullptr; }
  void copy(void* to, const void* from, reflect::Context*) const override;
};
inline constexpr TrackType trackType;
constexpr reflect::Type describe(reflect::Tag<std::shared_ptr<Track>>) {
  return reflect::customType<std::shared_ptr<Track>>(trackType);
}

struct TimelineClipType final : reflect::CustomType {
  void read(void* value, const Json& from, reflect::Context* context) const override;
  Json write(const void*, reflect::Context*) const override { return nullptr; }
  void copy(void* to, const void* from, reflect::Context*) const override;
};
inline constexpr TimelineClipType timelineClipType;
constexpr reflect::Type describe(reflect::Tag<TimelineClip>) {
  return reflect::customType<TimelineClip>(timelineClipType);
}

}  // namespace engine
