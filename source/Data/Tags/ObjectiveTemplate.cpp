/*
 * Finds the template with which an objective of the content is shown. The objective's tags select
 * it through the database, and a mission's main objective is first looked up in the content by its
 * id. Both functions return a pointer into the database or null, so callers must check the result
 * and not keep it longer than the database.
 */
#include "Data/Tags/ObjectiveTemplate.h"

#include "GameData/GameContent.h"
#include "engine/reflection/Class.h"

template struct reflect::Class<Tessarin::ObjectiveTemplate, Tessarin::TaggableTemplate,
                               Tessarin::ObjectiveTemplateFields>;
// ObjectivesDatabase names this type as its base below, and the list of templates is a field of
// this one.
template struct reflect::Class<Tessarin::Database<Tessarin::ObjectiveTemplate>, engine::Asset,
                               Tessarin::DatabaseFields<Tessarin::ObjectiveTemplate>>;
template struct reflect::Class<Tessarin::ObjectivesDatabase, Tessarin::Database<Tessarin::ObjectiveTemplate>,
                               Tessarin::TagDatabaseFields<Tessarin::ObjectiveTemplate>>;

namespace Tessarin {

void ObjectiveTemplate::validate() {
  TaggableTemplate::validate();
  if (!ObjectivePrefab.valid())
    logWarning("Objective Template " + name() + " has no AssetReference assigned!", this);
}

const ObjectiveTemplate* GetObjectiveTemplate(const Objective& objective,
                                              const ObjectivesDatabase& objectivesDatabase) {
  std::vector<const ObjectiveTemplate*> templates;
  // The database adds its fallback when nothing matches, so the list stays empty only when there
  // is no fallback either.
  objectivesDatabase.FillFilteredTemplateObjects(objective.objectiveTags, templates);
  return templates.empty() ? nullptr : templates.front();
}

const ObjectiveTemplate* GetMainObjective(const Mission& mission, const GameContent& gameContent,
                                          const ObjectivesDatabase& objectivesDatabase) {
  // Only the first entry of tagObjectives counts. The loop skips ids that the content lacks and
  // stops at the first known one, even when that has no template and the result is null.
  if (mission.tagObjectives.empty()) return nullptr;
  for (const MissionObjectives& each : mission.tagObjectives.front().missionObjectives) {
    if (const Objective* objective = gameContent.Objectives.find(each.objectiveId))
      return GetObjectiveTemplate(*objective, objectivesDatabase);
  }
  return nullptr;
}

}  // namespace Tessarin
