#pragma once
#include "framework/Vantor/Analytics/EventsBuffer.h"
#include "framework/Vantor/Analytics/PendingEvent.h"

namespace Aldoran::Vantor::Analytics {

// The events that the backend has not got yet. Save() keeps a copy of them on the device, with which the next
// run begins. A file that can't be written leaves its events unsaved, until the next Save().
//
// Lengths are those of the JSON texts, in UTF-16 units. When the events together become longer than allowed,
// the oldest ones are lost.
class EventsStorage {
 public:
  struct Capacity {
    int initial;
    int maximum;
  };
  EventsStorage(const std::string& folder, Capacity capacity);

  // Events that are complete wait in a queue, until a batch takes them all.
  std::size_t GetLength() const;  // Includes the batch.
  bool HasRoomFor(std::string_view event) const;
  bool MakeRoomFor(std::string_view event);                      // False when the event alone is too long.
  void Queue(std::string_view event) { _queued.Append(event); }  // Make room for it first.
  bool HasQueued() const { return !_queued.IsEmpty() || !_savedQueued.IsEmpty(); }

  // One batch at a time; it ends with either of the other two.
  std::string TakeBatch();  // A JSON list.
  void PutBatchBack();      // In front of what has been queued since.
  void RemoveBatch();

  // Events that lack something.
  void Add(PendingEvent event);
  bool HasPending() const { return !_pending.empty(); }
  // Those that are ready after the call go to the queue. The number of them.
  int CompletePending(const std::function<void(PendingEvent&)>& complete);

  bool HasUnsaved() const { return HasUnsavedResolved() || _isPendingChanged; }
  void Save();

 private:
  bool HasUnsavedResolved() const { return !_queued.IsEmpty() || !_outgoing.IsEmpty(); }
  bool SaveResolved();
  void SavePending();

  std::string _resolvedPath, _pendingPath;
  std::size_t _maximumLength;

  // What is saved has a buffer of its own, so that only what is new has to be written or can be lost.
  EventsBuffer _savedOutgoing, _savedQueued, _outgoing, _queued;
  std::vector<PendingEvent> _pending;  // The oldest one first.
  bool _isPendingChanged = false;      // True when it has changed since it was saved.
  bool _hasPendingFile = false;
};

}  // namespace Aldoran::Vantor::Analytics
