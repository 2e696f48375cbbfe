#pragma once
#include "engine/assets/Asset.h"

namespace Tessarin {

struct TemplateFields {
  Text Id;
};

// Base of what designers author for something that the content names by this id: how a character looks, what
// an ability does. Nobody changes a template during the game.
//
// Templates and settings that are nothing but data inherit their fields publicly:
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
