#pragma once
#include "Data/Animation/AnimationClipTypes.h"
#include "Data/Combat/AttackForeshadowConfiguration.h"
#include "Data/Combat/FXData.h"
#include "Data/Templates/Database.h"
#include "engine/trees/BehaviorTree.h"

namespace Tessarin {

// How characters perform an ability.
struct AbilityData {
  Ref<engine::BehaviorTree> BehaviorTree;
  Tessarin::FXData FXData;  // Played when the ability fires.
  ForeshadowData Foreshadow;
  Tessarin::AnimationClipSelector AnimationClipSelector = Tessarin::AnimationClipSelector::Default;
};

struct AbilitiesTemplateFields {
  Map<AbilityData> AbilityDatas;  // By the ability's id.
};
struct AbilitiesTemplate : Template, AbilitiesTemplateFields {};

class AbilityDatabase : public Database<AbilitiesTemplate> {
 public:
  // Returns null when there is none. When several templates have the ability, the first one counts.
  const AbilityData* TryGetAbilityData(const Text& abilityId) const;

 private:
  mutable std::optional<Map<const AbilityData*>> _abilitiesData;
};

}  // namespace Tessarin
