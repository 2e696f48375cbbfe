/*
 * Reads tracks and clips from JSON, and answers questions about the finished timeline. The leading
 * name of a node selects the class, the remaining members fill its fields, and tracks inside a
 * track are read in the same way. Clips without a start get one only when their whole track has
 * been read, because it depends on the clip before. Copying a track copies just the pointer, so
 * copies of a timeline share their track objects.
 */
#include "engine/timelines/Timeline.h"

#include "engine/reflection/NamedObject.h"

template struct reflect::Class<engine::Timeline, engine::Asset, engine::TimelineFields>;
template struct reflect::Class<engine::Track, reflect::None, engine::TrackFields>;

namespace engine {
namespace {

constexpr reflect::Family clipFamily{
    .base = typeid(ClipBehaviour), .kind = "clip", .ending = "PlayableBehaviour"};
constexpr reflect::Family trackFamily{.base = typeid(Track), .kind = "track"};
constexpr double afterThePreviousOne = -1;  // The start of a clip that doesn't say when it begins.

// Removes the member that it returns, so that the strict fillFields afterwards meets only fields
// of the clip's class.
double takeNumber(Map<Json>& members, std::string_view key, double fallback) {
  const Json* const member = members.find(key);
  if (!member) return fallback;
  const double number = member->number();
  members.erase(key);
  return number;
}

// Needs the clips in the file's order, as a missing start is the end of the clip just before, not
// the latest end so far. After a clip at 1.5 that lasts 0.5, the next one starts at 2.
void placeClips(Track& track) {
  double end = 0;
  for (TimelineClip& clip : track.clips) {
    if (!track.takes(*clip.behaviour)) {
      const ClipBehaviour& wrong = *clip.behaviour;
      throw FormatError("the track \"" + track.name() + "\" doesn't take the clip " +
                        reflect::classOf(wrong).name);
    }
    if (clip.start == afterThePreviousOne) clip.start = end;
    end = clip.end();
  }
}

void appendTracks(const List<std::shared_ptr<Track>>& tracks, std::vector<std::shared_ptr<Track>>& all) {
  for (const std::shared_ptr<Track>& track : tracks) {
    all.push_back(track);
    appendTracks(track->tracks, all);
  }
}

}  // namespace

void TrackType::read(void* value, const Json& from, reflect::Context* context) const {
  const reflect::NamedNode node(from);
  std::shared_ptr<Track> track = reflect::create<Track>(trackFamily.find(node.name));
  track->name_ = node.content.text();
  reflect::fillFields(*track, Json(node.rest), {.strict = true, .context = context});
  // The clips exist only after fillFields. Tracks inside this one have already been placed by
  // their own read.
  placeClips(*track);
  *static_cast<std::shared_ptr<Track>*>(value) = std::move(track);
}

void TrackType::copy(void* to, const void* from, reflect::Context*) const {
  *static_cast<std::shared_ptr<Track>*>(to) = *static_cast<const std::shared_ptr<Track>*>(from);
}

void TimelineClipType::read(void* value, const Json& from, reflect::Context* context) const {
  reflect::NamedNode node(from);
  const double start = takeNumber(node.rest, "at", afterThePreviousOne),
               length = takeNumber(node.rest, "for", 0.1);
  if ((start < 0 && start != afterThePreviousOne) || length <= 0)
    throw FormatError("a clip begins at 0 or later, and lasts for more than 0 seconds");

  const reflect::ClassInfo& type = clipFamily.find(node.name);
  // The value beside the class's name goes to its main field, so "MoveTo" with "Gate" sets that
  // field to "Gate". A null adds nothing, and the field can still be given by its own name.
  if (!node.content.isNull()) node.rest[reflect::mainFieldOf(type)] = node.content;
  std::shared_ptr<ClipBehaviour> behaviour = reflect::create<ClipBehaviour>(type);
  reflect::fillFields(*behaviour, Json(node.rest), {.strict = true, .context = context});
  *static_cast<TimelineClip*>(value) = {std::move(behaviour), start, length};
}

void TimelineClipType::copy(void* to, const void* from, reflect::Context*) const {
  *static_cast<TimelineClip*>(to) = *static_cast<const TimelineClip*>(from);
}

// Passes the cast as the context of the copy, so names in fields can be looked up there while the
// behaviour from the file stays unchanged.
std::shared_ptr<ClipBehaviour> TimelineClip::copyBehaviour(Cast& cast) const {
  std::shared_ptr<ClipBehaviour> copy = reflect::create<ClipBehaviour>(reflect::classOf(*behaviour));
  reflect::copyFields(*copy, *behaviour, &cast);
  return copy;
}

// Muted tracks count too. With a length_ of 5, a last clip that ends at 3 gives 5, and a marker at
// 6 gives 6.
double Timeline::length() const {
  double length = length_;
  for (const std::shared_ptr<Track>& track : allTracks()) {
    for (const TimelineClip& clip : track->clips) length = std::max(length, clip.end());
    for (const TimelineMarker& marker : track->markers) length = std::max(length, marker.time);
  }
  return length;
}

std::vector<std::shared_ptr<Track>> Timeline::allTracks() const {
  std::vector<std::shared_ptr<Track>> all;
  appendTracks(tracks_, all);
  return all;
}

// Looks at the top level only; a track inside a group isn't found.
Track* Timeline::findRootTrack(std::string_view name) const {
  const auto found = std::ranges::find(tracks_, name, [](const auto& track) { return track->name().view(); });
  return found == tracks_.end() ? nullptr : found->get();
}

}  // namespace engine
