#include "framework/Vantor/Analytics/EventsBuffer.h"

#include "engine/text/Unicode.h"

namespace Aldoran::Vantor::Analytics {

void EventsBuffer::Append(std::string_view events) {
  if (events.empty()) return;
  if (!IsEmpty()) {
    _text += separator;
    _length += separator.size();
  }
  _text += events;
  _length += utf16Length(events);
}

void EventsBuffer::AppendAndClear(EventsBuffer& source) {
  if (IsEmpty()) return std::swap(*this, source);
  Append(source._text);
  source.Clear();
}

void EventsBuffer::PrependAndClear(EventsBuffer& source) {
  source.AppendAndClear(*this);
  std::swap(*this, source);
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
