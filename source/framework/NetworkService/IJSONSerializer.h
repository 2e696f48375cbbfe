#pragma once
#include "engine/reflection/Members.h"

namespace Aldoran::Network {

// Converts values to JSON and back, for everything that goes to the backend or into the login store. It never
// throws.
//
// A text alone is written and read as it is, without quotes. A number or a flag alone is written plainly.
class IJSONSerializer {
 public:
  virtual ~IJSONSerializer() = default;

  // Returns nullopt when the value can't be written. An absent value gives an absent text.
  virtual std::optional<Text> TrySerialize(const reflect::Type& type, const void* value) const = 0;
  // Returns false when the text doesn't fit or is null. The value may be partly read then.
  [[nodiscard]] virtual bool TryDeserialize(std::string_view text, const reflect::Type& type,
                                            void* value) const = 0;
  // Reads from a value that has been parsed already. The result is the same, but numbers are not rounded.
  [[nodiscard]] virtual bool TryDeserialize(const Json& json, const reflect::Type& type,
                                            void* value) const = 0;

  template <class T>
  std::optional<Text> TrySerialize(const T& value) const {
    return TrySerialize(reflect::typeOf<T>(), &value);
  }
  template <class T>
  std::optional<T> TryDeserialize(std::string_view text) const {
    return TryDeserializeFrom<T>(text);
  }
  template <class T, std::same_as<Json> TJson>
  std::optional<T> TryDeserialize(const TJson& json) const {
    return TryDeserializeFrom<T>(json);
  }

 private:
  template <class T, class TDocument>
  std::optional<T> TryDeserializeFrom(const TDocument& document) const {
    std::optional<T> value(std::in_place);
    if (!TryDeserialize(document, reflect::typeOf<T>(), &*value)) value.reset();
    return value;
  }
};

}  // namespace Aldoran::Network
