#pragma once
#include "framework/NetworkService/Wrapper/RecordJsonSerializer.h"

namespace Aldoran::Network::Wrapper {

// A serializer that neither rounds nor converts: fractions keep all their digits, and a value of the wrong kind
// or an unknown name of an enumeration fails the reading. Containers prefer FieldJsonSerializer.
class PlainJsonSerializer final : public RecordJsonSerializer {
 public:
  PlainJsonSerializer() : RecordJsonSerializer({.acceptsNull = true}) {}
};

}  // namespace Aldoran::Network::Wrapper
