#pragma once
#include "framework/NetworkService/Wrapper/RecordJsonSerializer.h"

namespace Aldoran::Network::Wrapper {

// The serializer of the whole game. It leaves out what is absent and writes fractions with one to five
// decimals. It reads what fits without loss: keys in another letter case, numbers given as text, texts given
// as numbers; what a record doesn't know is skipped, and a name that an enumeration doesn't know is its value
// 0, or none where it may be absent.
class FieldJsonSerializer final : public RecordJsonSerializer {
 public:
  FieldJsonSerializer()
      : RecordJsonSerializer({.reading = {.convert = true, .unknownNames = true}, .decimals = 5}) {}
};

}  // namespace Aldoran::Network::Wrapper
