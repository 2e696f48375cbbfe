/*
 * Instantiates the reflection classes for the templates and databases of the presentation headers,
 * and collects the ids of the creature classes. Each instantiation names a type, its base and the
 * struct with the fields that the type adds, which is why those fields stand in structs of their
 * own. The databases here share one pattern: their base is engine::Asset, and their fields are the
 * DatabaseFields of the template that they list. An explicit instantiation may be defined only
 * once in a program, so these stand in a source file and not in a header.
 */
#include "Data/Presentation/CharacterTemplate.h"
#include "Data/Presentation/ClassTemplate.h"
#include "Data/Presentation/ItemTemplates.h"
#include "Data/Presentation/ToggleableNotificationTemplate.h"
#include "Data/Presentation/UIColorTemplate.h"
#include "engine/reflection/Class.h"

template struct reflect::Class<Tessarin::CharacterTemplate, Tessarin::Template,
                               Tessarin::CharacterTemplateFields>;
// The base here is CharacterTemplate and not Template, so this entry names just the fields that a
// companion adds to those of a character.
template struct reflect::Class<Tessarin::CompanionTemplate, Tessarin::CharacterTemplate,
                               Tessarin::CompanionTemplateFields>;
template struct reflect::Class<Tessarin::CharacterDatabase, engine::Asset,
                               Tessarin::DatabaseFields<Tessarin::CharacterTemplate>>;
template struct reflect::Class<Tessarin::ClassTemplate, Tessarin::Template, Tessarin::ClassTemplateFields>;
template struct reflect::Class<Tessarin::ClassDatabase, engine::Asset,
                               Tessarin::DatabaseFields<Tessarin::ClassTemplate>>;
template struct reflect::Class<Tessarin::CrateTemplate, Tessarin::Template, Tessarin::CrateTemplateFields>;
template struct reflect::Class<Tessarin::CrateDatabase, engine::Asset,
                               Tessarin::DatabaseFields<Tessarin::CrateTemplate>>;
template struct reflect::Class<Tessarin::EquipmentTemplate, Tessarin::Template,
                               Tessarin::EquipmentTemplateFields>;
template struct reflect::Class<Tessarin::EquipmentDatabase, engine::Asset,
                               Tessarin::DatabaseFields<Tessarin::EquipmentTemplate>>;
template struct reflect::Class<Tessarin::LeagueTemplate, Tessarin::Template, Tessarin::LeagueTemplateFields>;
template struct reflect::Class<Tessarin::LeagueDatabase, engine::Asset,
                               Tessarin::DatabaseFields<Tessarin::LeagueTemplate>>;
template struct reflect::Class<Tessarin::PickUpItemTemplate, Tessarin::Template,
                               Tessarin::PickUpItemTemplateFields>;
template struct reflect::Class<Tessarin::PickUpItemDatabase, engine::Asset,
                               Tessarin::DatabaseFields<Tessarin::PickUpItemTemplate>>;
template struct reflect::Class<Tessarin::InteractPromptTemplate, Tessarin::Template,
                               Tessarin::InteractPromptTemplateFields>;
template struct reflect::Class<Tessarin::UIColorTemplate, Tessarin::Template,
                               Tessarin::UIColorTemplateFields>;
template struct reflect::Class<Tessarin::ToggleableNotificationTemplate,
                               Aldoran::Notifications::NotificationTemplate,
                               Tessarin::ToggleableNotificationTemplateFields>;

namespace Tessarin {

// Copies the ids and keeps duplicates. The entries A, null, B give A, B, so an index into the
// result may differ from the index into the list.
std::vector<Text> ClassDatabase::AllClassIds() const {
  std::vector<Text> ids;
  // The list may contain null entries, so the check has to come before the id is read.
  for (const Ref<ClassTemplate>& each : GetAllTemplates())
    if (each) ids.push_back(each->Id);
  return ids;
}

}  // namespace Tessarin
