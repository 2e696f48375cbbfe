#pragma once
#include "framework/NetworkService/Wrapper/RecordJsonSerializer.h"

namespace Aldoran::Network::Wrapper {

// A serializer that neither rounds nor converts: fractions keep all their digits, and reading fails for a
// value of the wrong type or an unknown name of an enumeration. Containers prefer FieldJsonSerializer.
class PlainJsonSerializer final : public RecordJsonSerializer {
 public:
  PlainJsonSerializer() : RecordJsonSerializer({.acceptsNull = true}) {}
};

}  // namespace Aldoran::Network::Wrapper
