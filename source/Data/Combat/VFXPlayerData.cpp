#include "Data/Combat/VFXPlayerData.h"

#include "Data/Quality/TessarinQualitySettingsManager.h"
#include "Data/Tags/MobTemplate.h"
#include "Data/Weather/WeatherScenario.h"
#include "engine/reflection/Class.h"

template struct reflect::Class<Tessarin::VFXPlayerData, engine::Asset, Tessarin::VFXPlayerDataFields>;

namespace Tessarin {
namespace {

bool Fits(const TagTuplePairing& tags, const TaggableTemplate* mob, const TaggableTemplate* weather) {
  const auto& quality = TessarinQualitySettingsManager::Instance();
  if (const auto allowed = quality.ValidateExtendedSettings(tags)) return *allowed;
  if (!tags.TagTypeSet) return tags.GetMasks().Accepts(0);
  for (const TaggableTemplate* each : {mob, weather})
    if (each && each->GetTagSetToMaskDict().contains(tags.TagTypeSet->Id))
      return each->Matches(tags.TagTypeSet->Id, tags.GetMasks());
  return tags.GetMasks().Accepts(0);
}

bool IsMeantFor(const VFXListElement& picker, std::optional<CharacterType> type) {
  if (!type || *type == CharacterType::Hero) return true;
  const auto restriction = static_cast<std::int32_t>(picker.CharacterTypeRestriction);
  const auto bits = static_cast<std::int32_t>(*type);
  return restriction == 0 || (restriction & bits) == bits;
}

}  // namespace

const List<WeightedGORef>& VFXPlayerData::GetFXListMatchingCriteria(
    const WeatherScenario* weatherScenario, const MobTagDatabase* mobDatabase,
    std::optional<CharacterType> characterType, const Text& mobId) const {
  static const List<WeightedGORef> none;
  if (VFXPickers.empty()) return none;
  const MobTemplate* mob = mobDatabase ? mobDatabase->GetTemplateById(mobId) : nullptr;
  const VFXListElement* first = nullptr;
  for (const VFXListElement& each : VFXPickers) {
    if (!std::ranges::all_of(each.TagTupleList, [&](auto& tags) { return Fits(tags, mob, weatherScenario); }))
      continue;
    if (IsMeantFor(each, characterType)) return each.WeightedVFXList;
    if (!first) first = &each;
  }
  return (first ? *first : VFXPickers.front()).WeightedVFXList;
}

void VFXPlayerData::validate() {
  if (VFXPickers.empty() || VFXPickers.front().WeightedVFXList.empty())
    logError("Error with VFX Player Data " + name() +
                 " - At least 1 list of weighted VFX containing at least 1 entry must be provided!",
             this);
}

}  // namespace Tessarin
