#include "framework/NetworkService/RequestResponse.h"

#include "framework/NetworkService/IJSONSerializer.h"

namespace Aldoran::Network {

void RequestResponse::Decode(std::string_view text, const IJSONSerializer& serializer) {
  if (!_expectedType) return;
  auto value = _makeExpected();
  if (!serializer.TryDeserialize(text, *_expectedType, value.get())) return;
  _type = _expectedType;
  _value = std::move(value);
}

}  // namespace Aldoran::Network
