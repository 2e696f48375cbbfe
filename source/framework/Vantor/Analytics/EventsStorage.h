#pragma once
#include "framework/Vantor/Analytics/EventsBuffer.h"
#include "framework/Vantor/Analytics/PendingEvent.h"

namespace Aldoran::Vantor::Analytics {

// The events that have not reached the backend yet. Save() stores a copy of them on the device, with which
// the next run begins. When a file can't be written, its events stay unsaved until the next Save().
//
// Lengths are those of the JSON texts, in UTF-16 units. When all events together become longer than allowed,
// the oldest ones are lost.
class EventsStorage {
 public:
  struct Capacity {
    int initial;
    int maximum;
  };
  EventsStorage(const std::string& folder, Capacity capacity);

  // Complete events wait in a queue until a batch takes all of them.
  std::size_t GetLength() const;  // Includes the batch.
  bool HasRoomFor(std::string_view event) const;
  bool MakeRoomFor(std::string_view event);  // Returns false when the event alone is too long.
  void Queue(std::string_view event) { _queued.Append(event); }  // Call MakeRoomFor() first.
  bool HasQueued() const { return !_queued.IsEmpty() || !_savedQueued.IsEmpty(); }

  // There is one batch at a time. Calling either of the last two functions ends it.
  std::string TakeBatch();  // Returns a JSON list.
  void PutBatchBack();      // Puts the events in front of those that were queued since.
  void RemoveBatch();

  // For events that are not complete yet.
  void Add(PendingEvent event);
  bool HasPending() const { return !_pending.empty(); }
  // Moves the events that are complete after the call to the queue. Returns their number.
  int CompletePending(const std::function<void(PendingEvent&)>& complete);

  bool HasUnsaved() const { return HasUnsavedResolved() || _isPendingChanged; }
  void Save();

 private:
  bool HasUnsavedResolved() const { return !_queued.IsEmpty() || !_outgoing.IsEmpty(); }
  bool SaveResolved();
  void SavePending();

  std::string _resolvedPath, _pendingPath;
  std::size_t _maximumLength;

  // Saved events have buffers of their own, so that only new ones have to be written or can be lost.
  EventsBuffer _savedOutgoing, _savedQueued, _outgoing, _queued;
  std::vector<PendingEvent> _pending;  // The oldest one first.
  bool _isPendingChanged = false;      // Whether it has changed since it was saved.
  bool _hasPendingFile = false;
};

}  // namespace Aldoran::Vantor::Analytics
