#pragma once
#include "engine/assets/Asset.h"

namespace Tessarin {

struct TemplateFields {
  Text Id;
};

// Base of data that designers author for a record of the content with the same id: how a character looks, or
// what an ability does. Templates don't change during the game.
//
// Templates and settings that only contain data inherit their fields publicly:
//
//   struct EquipmentTemplateFields {
//     Text IconSpriteName;
//   };
//   struct EquipmentTemplate : Template, EquipmentTemplateFields {};
struct Template : Asset, TemplateFields {
 protected:
  Template() = default;
};

}  // namespace Tessarin
