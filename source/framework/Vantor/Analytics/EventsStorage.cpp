#include "framework/Vantor/Analytics/EventsStorage.h"

#include "engine/device/Files.h"
#include "engine/reflection/Records.h"
#include "engine/text/Unicode.h"

namespace Aldoran::Vantor::Analytics {

namespace {

std::string InBrackets(const std::string& events) { return "[" + events + "]"; }

// Returns nullopt when there is no such file, or it can't be used.
std::optional<std::string> ReadEvents(const std::string& path, std::size_t maximumLength) try {
  std::string events = Files::read(path);
  (void)Json::parse(InBrackets(events));
  return utf16Length(events) <= maximumLength ? std::optional(std::move(events)) : std::nullopt;
} catch (const Error&) { return std::nullopt; }

// The newest texts that fit into a buffer together. A text that is too long by itself doesn't displace any
// other.
struct NewestTexts {
  EventsBuffer buffer;
  std::vector<bool> isKept;
};
NewestTexts KeepNewest(const std::vector<std::string>& oldestFirst, std::size_t maximumLength) {
  NewestTexts newest{.buffer = EventsBuffer(), .isKept = std::vector<bool>(oldestFirst.size())};
  std::size_t length = 0;
  for (std::size_t i = oldestFirst.size(); i-- > 0;) {
    const std::size_t own = utf16Length(oldestFirst[i]);
    if (own > maximumLength) continue;
    if (length + own > maximumLength) break;
    length += own + EventsBuffer::separator.size();
    newest.isKept[i] = true;
  }
  for (std::size_t i = 0; i < oldestFirst.size(); ++i)
    if (newest.isKept[i]) newest.buffer.Append(oldestFirst[i]);
  return newest;
}

bool WriteEvents(const std::string& path, const std::string& events) try {
  if (events.empty())
    Files::remove(path);
  else
    Files::write(path, events);
  return true;
} catch (const Error&) { return false; }

}  // namespace

EventsStorage::EventsStorage(const std::string& folder, Capacity capacity)
    : _resolvedPath(folder + "/resolved_events"),
      _pendingPath(folder + "/pending_events"),
      _maximumLength(static_cast<std::size_t>(capacity.maximum)),
      _outgoing(std::min(capacity.initial, capacity.maximum)),
      _queued(std::min(capacity.initial, capacity.maximum)) {
  _savedQueued.Append(ReadEvents(_resolvedPath, _maximumLength).value_or(""));
  const auto pending = ReadEvents(_pendingPath, _maximumLength);
  _hasPendingFile = pending.has_value();
  try {
    const auto events = reflect::fromJson<List<PendingEvent>>(InBrackets(pending.value_or("")));
    _pending.assign(events.begin(), events.end());
  } catch (const FormatError&) {
    logWarning("The analytics events that waited for their user can't be read and are left out");
  }
}

std::size_t EventsStorage::GetLength() const {
  std::size_t length = 0;
  for (const EventsBuffer* buffer : {&_savedOutgoing, &_savedQueued, &_outgoing, &_queued})
    if (!buffer->IsEmpty()) length += buffer->GetLength() + EventsBuffer::separator.size();
  return length;
}

bool EventsStorage::HasRoomFor(std::string_view event) const {
  return GetLength() + utf16Length(event) <= _maximumLength;
}

bool EventsStorage::MakeRoomFor(std::string_view event) {
  if (utf16Length(event) > _maximumLength) return false;
  if (HasRoomFor(event)) return true;
  const bool hasSaved = !_savedOutgoing.IsEmpty() || !_savedQueued.IsEmpty();
  for (EventsBuffer* oldest : {&_savedOutgoing, &_savedQueued, &_outgoing, &_queued})
    if (!HasRoomFor(event)) oldest->Clear();
  if (hasSaved) SaveResolved();
  return true;
}

std::string EventsStorage::TakeBatch() {
  _outgoing.AppendAndClear(_queued);
  _savedOutgoing.AppendAndClear(_savedQueued);
  return InBrackets(EventsBuffer::Merge({&_savedOutgoing, &_outgoing}));
}

void EventsStorage::PutBatchBack() {
  _queued.PrependAndClear(_outgoing);
  _savedQueued.PrependAndClear(_savedOutgoing);
}

void EventsStorage::RemoveBatch() {
  _outgoing.Clear();
  if (_savedOutgoing.IsEmpty()) return;
  _savedOutgoing.Clear();
  SaveResolved();
}

void EventsStorage::Add(PendingEvent event) {
  _pending.push_back(std::move(event));
  _isPendingChanged = true;
}

int EventsStorage::CompletePending(const std::function<void(PendingEvent&)>& complete) {
  std::vector<std::string> ready;
  bool isChanged = false;
  for (PendingEvent& event : _pending) {
    const Text before = event.serializedEvent;
    complete(event);
    isChanged |= event.IsReady() || event.serializedEvent != before;
    if (event.IsReady()) ready.push_back(event.serializedEvent);
  }
  const auto [completed, isKept] = KeepNewest(ready, _maximumLength);
  if (!completed.IsEmpty() && MakeRoomFor(completed.GetText())) Queue(completed.GetText());
  std::erase_if(_pending, [](const PendingEvent& event) { return event.IsReady(); });
  _isPendingChanged |= isChanged;
  if (isChanged && _hasPendingFile) Save();  // or else the next run would send them again
  return static_cast<int>(std::ranges::count(isKept, true));
}

void EventsStorage::Save() {
  // In this order: what has become complete must be in one of the files at any time.
  if (HasUnsavedResolved() && !SaveResolved()) return;
  if (_isPendingChanged) SavePending();
}

bool EventsStorage::SaveResolved() {
  const auto events = EventsBuffer::Merge({&_savedOutgoing, &_outgoing, &_savedQueued, &_queued});
  if (!WriteEvents(_resolvedPath, events)) return false;
  _savedOutgoing.AppendAndClear(_outgoing);
  _savedQueued.AppendAndClear(_queued);
  return true;
}

void EventsStorage::SavePending() {
  std::vector<std::string> texts;
  texts.reserve(_pending.size());
  for (const PendingEvent& event : _pending) texts.push_back(reflect::toJson(event));
  const auto [saved, isKept] = KeepNewest(texts, _maximumLength);
  std::vector<PendingEvent> all = std::exchange(_pending, {});
  for (std::size_t i = 0; i < all.size(); ++i)
    if (isKept[i]) _pending.push_back(std::move(all[i]));
  if (!WriteEvents(_pendingPath, saved.GetText())) return;
  _isPendingChanged = false;
  _hasPendingFile = !_pending.empty();
}

}  // namespace Aldoran::Vantor::Analytics
