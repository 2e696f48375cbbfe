#pragma once
#include <initializer_list>

namespace Aldoran::Vantor::Analytics {

// Events as they stand in a JSON list, without its brackets: "{…}, {…}".
class EventsBuffer {
 public:
  static constexpr std::string_view separator = ", ";

  explicit EventsBuffer(int capacity = 0) { _text.reserve(static_cast<std::size_t>(capacity)); }

  const std::string& GetText() const { return _text; }
  std::size_t GetLength() const { return _length; }  // in UTF-16 units
  bool IsEmpty() const { return _text.empty(); }

  void Append(std::string_view events);
  // What is moved into an empty buffer isn't copied.
  void AppendAndClear(EventsBuffer& source);
  void PrependAndClear(EventsBuffer& source);
  void Clear();

  static std::string Merge(std::initializer_list<const EventsBuffer*> buffers);

 private:
  std::string _text;
  std::size_t _length = 0;
};

}  // namespace Aldoran::Vantor::Analytics
