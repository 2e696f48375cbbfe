#pragma once
#include <initializer_list>

namespace Aldoran::Vantor::Analytics {

// Events in the form of a JSON list without its brackets: "{…}, {…}".
class EventsBuffer {
 public:
  static constexpr std::string_view separator = ", ";

  // Adding more than maxCapacity throws ArgumentError and leaves the content unchanged.
  explicit EventsBuffer(int capacity = 0, int maxCapacity = std::numeric_limits<int>::max())
      : _maxCapacity(static_cast<std::size_t>(maxCapacity)) {
    _text.reserve(static_cast<std::size_t>(capacity));
  }

  const std::string& GetText() const { return _text; }
  std::size_t GetLength() const { return _length; }  // Counted in UTF-16 units.
  bool IsEmpty() const { return _text.empty(); }
  std::size_t GetMaxCapacity() const { return _maxCapacity; }

  void Append(std::string_view events);
  void Prepend(std::string_view events);
  void ReplaceAll(std::string_view oldValue, std::string_view newValue);
  // Moving into an empty buffer copies nothing.
  void AppendAndClear(EventsBuffer& source);
  void PrependAndClear(EventsBuffer& source);
  void Clear();

  static std::string Merge(std::initializer_list<const EventsBuffer*> buffers);

 private:
  void Insert(std::string_view events, bool inFront);
  void SetLength(std::size_t length);

  std::string _text;
  std::size_t _length = 0;
  std::size_t _maxCapacity;
};

}  // namespace Aldoran::Vantor::Analytics
