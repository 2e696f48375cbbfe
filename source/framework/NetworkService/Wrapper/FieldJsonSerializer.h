#pragma once
#include "engine/tasks/Service.h"
#include "framework/NetworkService/IJSONSerializer.h"

namespace Aldoran::Network::Wrapper {

// The serializer of the whole game. It leaves out what is absent and writes fractions with one to five
// decimals. It reads what fits without loss: keys in another letter case, numbers given as text, texts given
// as numbers; what a record doesn't know is skipped, and a name that an enumeration doesn't know is its value
// 0, or none where it may be absent.
class FieldJsonSerializer final : public Service, public IJSONSerializer {
 public:
  using IJSONSerializer::TryDeserialize;
  using IJSONSerializer::TrySerialize;
  std::optional<Text> TrySerialize(const reflect::Type& type, const void* value) const override;
  bool TryDeserialize(std::string_view text, const reflect::Type& type, void* value) const override;
  bool TryDeserialize(const Json& json, const reflect::Type& type, void* value) const override;
};

}  // namespace Aldoran::Network::Wrapper
