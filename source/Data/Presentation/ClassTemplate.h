#pragma once
#include "Data/Templates/Database.h"

namespace Tessarin {

struct ClassTemplateFields {
  Text MissionSetupIconSpriteName;
  Text MissionSetupSynergyIconSpriteName;
};

// A class of creatures.
struct ClassTemplate : Template, ClassTemplateFields {};

struct ClassDatabase : Database<ClassTemplate> {
  std::vector<Text> AllClassIds() const;  // In the order of the list.
};

}  // namespace Tessarin
