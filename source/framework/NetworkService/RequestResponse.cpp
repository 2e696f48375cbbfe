#include "framework/NetworkService/RequestResponse.h"

#include "framework/NetworkService/IJSONSerializer.h"

namespace Aldoran::Network {

template <class TDocument>
void RequestResponse::DecodeFrom(const TDocument& document, const IJSONSerializer& serializer) {
  if (!_expected) return;
  RawShared value;
  if (!serializer.TryDeserialize(document, *_expected->element, _expected->emplace(&value))) return;
  _type = _expected;
  _value = std::move(value);
}

void RequestResponse::Decode(std::string_view text, const IJSONSerializer& serializer) {
  DecodeFrom(text, serializer);
}
void RequestResponse::Decode(const Json& json, const IJSONSerializer& serializer) {
  DecodeFrom(json, serializer);
}

}  // namespace Aldoran::Network
