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

// Something to do in a mission.
struct ObjectiveTemplate : TaggableTemplate, ObjectiveTemplateFields {
 protected:
  void validate() override;
};

struct ObjectivesDatabase : TagDatabase<ObjectiveTemplate> {};

const ObjectiveTemplate* GetObjectiveTemplate(const Objective& objective,
                                              const ObjectivesDatabase& objectivesDatabase);
// The template for the first objective of a mission that the content knows; null when there is none.
const ObjectiveTemplate* GetMainObjective(const Mission& mission, const GameContent& gameContent,
                                          const ObjectivesDatabase& objectivesDatabase);

}  // namespace Tessarin
