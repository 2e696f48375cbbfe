#include "framework/NetworkService/RequestResponse.h"

#include "framework/NetworkService/IJSONSerializer.h"

namespace Aldoran::Network {

template <class TDocument>
void RequestResponse::DecodeFrom(const TDocument& document, const reflect::Type* type,
                                 const IJSONSerializer& serializer) {
  if (!type) return;
  RawShared value;
  if (!serializer.TryDeserialize(document, *type->element, type->emplace(&value))) return;
  _type = type;
  _value = std::move(value);
}

void RequestResponse::Decode(std::string_view text, const IJSONSerializer& serializer) {
  DecodeFrom(text, _expected, serializer);
}
void RequestResponse::Decode(const Json& json, const IJSONSerializer& serializer) {
  DecodeFrom(json, _expected, serializer);
}

void RequestResponse::DecodeFailure(std::string_view text, const IJSONSerializer& serializer) {
  DecodeFrom(text, _failure.value_or(_expected), serializer);
}

}  // namespace Aldoran::Network
