#include "framework/Vantor/Analytics/EventsBuffer.h"

#include "engine/text/Unicode.h"

namespace Aldoran::Vantor::Analytics {

void EventsBuffer::Append(std::string_view events) { Insert(events, false); }

void EventsBuffer::Prepend(std::string_view events) { Insert(events, true); }

void EventsBuffer::Insert(std::string_view events, bool inFront) {
  if (events.empty()) return;
  const std::string_view between = IsEmpty() ? "" : separator;
  SetLength(_length + between.size() + utf16Length(events));
  if (inFront)
    _text.insert(0, between).insert(0, events);
  else
    _text.append(between).append(events);
}

void EventsBuffer::ReplaceAll(std::string_view oldValue, std::string_view newValue) {
  std::string replaced = replaceAll(_text, oldValue, newValue);
  SetLength(utf16Length(replaced));
  _text = std::move(replaced);
}

void EventsBuffer::SetLength(std::size_t length) {
  if (length > _maxCapacity) throw ArgumentError("the events are too long for their buffer");
  _length = length;
}

void EventsBuffer::AppendAndClear(EventsBuffer& source) {
  if (IsEmpty()) return std::swap(*this, source);
  Append(source._text);
  source.Clear();
}

void EventsBuffer::PrependAndClear(EventsBuffer& source) {
  if (IsEmpty()) return std::swap(*this, source);
  Prepend(source._text);
  source.Clear();
}

void EventsBuffer::Clear() {
  _text.clear();
  _length = 0;
}

std::string EventsBuffer::Merge(std::initializer_list<const EventsBuffer*> buffers) {
  EventsBuffer merged;
  for (const EventsBuffer* buffer : buffers) merged.Append(buffer->_text);
  return std::move(merged._text);
}

}  // namespace Aldoran::Vantor::Analytics
