#pragma once
#include "Data/Tags/TagDatabase.h"
#include "engine/assets/AssetReference.h"

namespace DataModels {
struct GameContent;
struct Mission;
struct Objective;
}  // namespace DataModels

namespace Tessarin {

struct ObjectiveTemplateFields {
  AssetReference ObjectivePrefab;
  Text UILocalizationKey;
  Text UICountLocalizationKey = "Objective_Tracker";
  AssetReference IntroSequence;
};

// An objective of a mission.
struct ObjectiveTemplate : TaggableTemplate, ObjectiveTemplateFields {
 protected:
  void validate() override;
};

struct ObjectivesDatabase : TagDatabase<ObjectiveTemplate> {};

const ObjectiveTemplate* GetObjectiveTemplate(const Objective& objective,
                                              const ObjectivesDatabase& objectivesDatabase);
// Returns the template for the mission's first objective that the content has, or null.
const ObjectiveTemplate* GetMainObjective(const Mission& mission, const GameContent& gameContent,
                                          const ObjectivesDatabase& objectivesDatabase);

}  // namespace Tessarin
