#pragma once
#include "framework/NetworkService/Wrapper/RecordJsonSerializer.h"

namespace Aldoran::Network::Wrapper {

// The serializer of the whole game. It leaves out absent members and writes fractions with one to five
// decimals. When reading it converts where nothing is lost: it accepts keys in another letter case, numbers
// as texts, and texts as numbers. It skips members that a record lacks, and reads an unknown name of an
// enumeration as the value 0, or as absent where that is possible.
class FieldJsonSerializer final : public RecordJsonSerializer {
 public:
  FieldJsonSerializer()
      : RecordJsonSerializer({.reading = {.convert = true, .unknownNames = true}, .decimals = 5}) {}
};

}  // namespace Aldoran::Network::Wrapper
