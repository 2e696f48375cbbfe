/*
 * Chooses the list of effects that suits the weather, the enemy, the device and the character.
 * Pickers are first filtered by their tags, then the first one meant for the character type wins.
 * Both steps fall back to a first entry, so the result is a reference to an existing list even
 * when nothing fits.
 */
#include "Data/Combat/VFXPlayerData.h"

#include "Data/Quality/TessarinQualitySettingsManager.h"
#include "Data/Tags/MobTemplate.h"
#include "Data/Weather/WeatherScenario.h"
#include "engine/reflection/Class.h"

template struct reflect::Class<Tessarin::VFXPlayerData, engine::Asset, Tessarin::VFXPlayerDataFields>;

namespace Tessarin {
namespace {

// The sources are asked in a fixed order, and the first that knows the tag set decides alone:
// quality settings, then the enemy, then the weather. An enemy that has the set but doesn't match
// gives false, even if the weather would match. When nobody knows the set, the masks are tested
// against 0, as for something without tags.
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
  // A restriction of Boss and Mob is 4 + 8 = 12. It accepts Mob, as 12 & 8 is 8, but not MiniBoss,
  // as 12 & 16 is 0.
  return restriction == 0 || (restriction & bits) == bits;
}

}  // namespace

const List<WeightedGORef>& VFXPlayerData::GetFXListMatchingCriteria(
    const WeatherScenario* weatherScenario, const MobTagDatabase* mobDatabase,
    std::optional<CharacterType> characterType, const Text& mobId) const {
  // Static, because the caller gets a reference that must outlive this call.
  static const List<WeightedGORef> none;
  if (VFXPickers.empty()) return none;
  const std::vector<const VFXListElement*> pickers = FilterPickersByTags(weatherScenario, mobDatabase, mobId);
  for (const VFXListElement* each : pickers)
    if (IsMeantFor(*each, characterType)) return each->WeightedVFXList;
  // front() needs at least one picker, which FilterPickersByTags() guarantees once VFXPickers
  // isn't empty.
  return pickers.front()->WeightedVFXList;
}

std::vector<const VFXListElement*> VFXPlayerData::FilterPickersByTags(const WeatherScenario* weatherScenario,
                                                                      const MobTagDatabase* mobDatabase,
                                                                      const Text& mobId) const {
  const MobTemplate* mob = mobDatabase ? mobDatabase->GetTemplateById(mobId) : nullptr;
  std::vector<const VFXListElement*> pickers;
  for (const VFXListElement& each : VFXPickers)
    if (!ShouldRemoveListElement(each, weatherScenario, mob)) pickers.push_back(&each);
  if (pickers.empty() && !VFXPickers.empty()) pickers.push_back(&VFXPickers.front());
  return pickers;
}

bool VFXPlayerData::ShouldRemoveListElement(const VFXListElement& element, const TaggableTemplate* weather,
                                            const TaggableTemplate* mob) {
  // An element without tags stays, since all_of is true for an empty list. Fits() takes the enemy
  // before the weather, the reverse of this method's order; both have the same type, so the
  // compiler wouldn't notice a swap.
  return !std::ranges::all_of(element.TagTupleList, [&](auto& tags) { return Fits(tags, mob, weather); });
}

// Only the first picker is checked, because it is the one used when no tags match.
void VFXPlayerData::validate() {
  if (VFXPickers.empty() || VFXPickers.front().WeightedVFXList.empty())
    logError("Error with VFX Player Data " + name() +
                 " - At least 1 list of weighted VFX containing at least 1 entry must be provided!",
             this);
}

}  // namespace Tessarin
