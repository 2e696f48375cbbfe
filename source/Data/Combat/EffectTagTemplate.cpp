/*
 * Applies the rules of effect tags: which tags block a new one, which ones it ends, and which look
 * fits the number of stacked effects. The checks only give answers; adding and removing tags is
 * left to the caller. Diminishing returns are absent until Initialize() has found their formula.
 */
#include "Data/Combat/EffectTagTemplate.h"

#include "GameData/GameContent.h"
#include "engine/reflection/Class.h"

template struct reflect::Class<Tessarin::EffectTagTemplate, Tessarin::Template,
                               Tessarin::EffectTagTemplateFields>;
template struct reflect::Class<Tessarin::EffectTagDatabase, engine::Asset,
                               Tessarin::DatabaseFields<Tessarin::EffectTagTemplate>>;

namespace Tessarin {

void EffectTagTemplate::Initialize(const EffectTag& effectTag, const GameContent& gameContent) {
  if (!effectTag.hasDiminishingReturns) return;
  // With an unknown formula id, the diminishing returns stay as they were, so a new template has
  // none.
  if (const Formula* formula = gameContent.Formulas.find(effectTag.diminishingReturnsFormulaId))
    _diminishingReturns = {*formula, effectTag.diminishingReturnsDuration};
}

const FXData* EffectTagTemplate::TryGetFXData(std::int32_t effectStackCount) const {
  if (FXDatas.empty()) return nullptr;
  const auto last = static_cast<std::int32_t>(FXDatas.size()) - 1;
  // With three looks, counts of 0 and 1 give index 0, 2 gives index 1, and 7 gives index 2.
  return &FXDatas[std::min(std::max(effectStackCount, 1) - 1, last)];
}

// Tags are compared by address, so existingTags must point to the same template objects as the
// lists do. Empty references in the lists are skipped.
bool EffectTagTemplate::CanApplyEffectTag(Tags existingTags, bool isCharacterImmuneToCrowdControls) const {
  if (isCharacterImmuneToCrowdControls && IsCrowdControl) return false;
  return std::ranges::none_of(
      HigherPriorityTags, [&](auto& tag) { return tag && std::ranges::count(existingTags, tag.get()) > 0; });
}

std::vector<const EffectTagTemplate*> EffectTagTemplate::FindTagsToRemoveFromActiveTags(
    Tags existingTags) const {
  std::vector<const EffectTagTemplate*> found;
  for (const auto& tag : LowerPriorityTags)
    if (tag && std::ranges::count(existingTags, tag.get()) > 0) found.push_back(tag.get());
  return found;
}

void EffectTagTemplate::validate() {
  for (const FXData& each : FXDatas)
    if (!each.VFXPlayerDataToTrigger && !each.VFXToTrigger.valid())
      logError("[EffectTagTemplate] " + Id + " contains a FXData that has no FX in it.", this);
}

}  // namespace Tessarin
