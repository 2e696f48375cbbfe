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
  std::vector<Text> AllClassIds() const;  // in the order of the list
};

}  // namespace Tessarin
