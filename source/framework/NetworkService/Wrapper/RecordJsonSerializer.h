#pragma once
#include "engine/reflection/Records.h"
#include "engine/tasks/Service.h"
#include "framework/NetworkService/IJSONSerializer.h"

namespace Aldoran::Network::Wrapper {

// The base of the serializers, which differ only in their rules. All of them leave out absent members.
class RecordJsonSerializer : public Service, public IJSONSerializer {
 public:
  using IJSONSerializer::TryDeserialize;
  using IJSONSerializer::TrySerialize;

  std::optional<Text> TrySerialize(const reflect::Type& type, const void* value) const final {
    return TrySerialize(type, value, false);
  }
  // With prettyPrint, each member is on a line of its own, indented by four spaces for each level.
  std::optional<Text> TrySerialize(const reflect::Type& type, const void* value, bool prettyPrint) const;
  template <class T>
  std::optional<Text> TrySerialize(const T& value, std::same_as<bool> auto prettyPrint) const {
    return TrySerialize(reflect::typeOf<T>(), &value, prettyPrint);
  }

  bool TryDeserialize(std::string_view text, const reflect::Type& type, void* value) const final;
  bool TryDeserialize(const Json& json, const reflect::Type& type, void* value) const final;

 protected:
  struct Rules {
    reflect::Reading reading;
    int decimals = -1;         // As in reflect::Writing.
    bool acceptsNull = false;  // Whether reading the document "null" succeeds.
  };
  explicit RecordJsonSerializer(const Rules& rules) : _rules(rules) {}

 private:
  template <class Document>
  bool TryRead(const Document& document, const reflect::Type& type, void* value) const;

  Rules _rules;
};

}  // namespace Aldoran::Network::Wrapper
