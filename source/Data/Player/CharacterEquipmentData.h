#pragma once
#include "engine/reflection/Text.h"

namespace Tessarin {

// A piece of equipment that a character of the player owns, as the backend keeps it.
struct CharacterEquipmentData {
  Text id;
  std::int32_t level = 0;
};

}  // namespace Tessarin
