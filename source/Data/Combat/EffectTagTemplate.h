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

// Each further application within the duration has less effect, according to the formula.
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

// A state in which effects put a character, such as being stunned.
class EffectTagTemplate : public Template, public EffectTagTemplateFields {
 public:
  using Tags = std::span<const EffectTagTemplate* const>;

  // Takes over the content's data of the tag with the same id.
  void Initialize(const EffectTag& effectTag, const GameContent& gameContent);
  const std::optional<DiminishingReturnsData>& GetDiminishingReturns() const { return _diminishingReturns; }

  // Returns the look for this number of effects with the tag. For a higher number than there are looks, it
  // returns the last one. Null when the tag is invisible.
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
