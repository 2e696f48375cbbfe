#pragma once
#include "Data/Combat/FXData.h"
#include "Data/Templates/Database.h"
#include "GameData/Common.h"

namespace DataModels {
struct EffectTag;
struct GameContent;
}  // namespace DataModels

namespace Tessarin {

class EffectTagTemplate;

// Each application within the duration counts less, by the formula.
struct DiminishingReturnsData {
  DataModels::Formula Formula;
  float Duration = 0;  // Seconds.
};

struct EffectTagTemplateFields {
  FXData OnMaxStackReachedFX;
  // The first entry is for one stacked effect with this tag, the second for two, and so on.
  List<FXData> FXDatas;
  bool IsCrowdControl = false;
  bool IsModifyingBehaviour = false;
  // While one of these tags is present, this one is not applied.
  List<Ref<EffectTagTemplate>> HigherPriorityTags;
  List<Ref<EffectTagTemplate>> LowerPriorityTags;  // Applying this tag ends these.
};

// A state that effects put a character in, such as being stunned.
class EffectTagTemplate : public Template, public EffectTagTemplateFields {
 public:
  using Tags = std::span<const EffectTagTemplate* const>;

  // Takes over what the content says about the tag of the same id.
  void Initialize(const EffectTag& effectTag, const GameContent& gameContent);
  const std::optional<DiminishingReturnsData>& GetDiminishingReturns() const { return _diminishingReturns; }

  // What so many effects with this tag look like; a higher number than there is something for looks like the
  // highest. Null when it can't be seen.
  const FXData* TryGetFXData(std::int32_t effectStackCount) const;

  bool CanApplyEffectTag(Tags existingTags, bool isCharacterImmuneToCrowdControls) const;
  std::vector<const EffectTagTemplate*> FindTagsToRemoveFromActiveTags(Tags existingTags) const;

 protected:
  void validate() override;

 private:
  std::optional<DiminishingReturnsData> _diminishingReturns;
};

struct EffectTagDatabase : Database<EffectTagTemplate> {};

}  // namespace Tessarin
