/*
 * Picks a dialogue sequence, a tooltip for a failed mission or a default calendar out of the game
 * content. The first two narrow the content to candidates and then draw one at random; the
 * calendar follows from its priority alone. The dialogue choice also keeps state: it reads and
 * writes flags in the key-value store, so calling it counts the sequence as played.
 */
#include "Data/Rules/ContentChoice.h"

#include "Data/Tags/TagMasks.h"
#include "Utilities/Collections/RandomUtils.h"
#include "Utilities/Collections/Weighted.h"
#include "Utilities/Constants/StoredValues.h"
#include "Utilities/Device/KeyValueStoreUtils.h"
#include "engine/maths/Random.h"
#include "engine/text/Format.h"

namespace Tessarin {

const DialogSequence* ChooseDialogSequence(const DialogList& dialogs, std::string_view dialogId) {
  using namespace Constants::PlayerPrefStrings;
  const auto wasChosen = [](const Text& sequenceId) { return format(kDialogSequenceWasChosen, sequenceId); };
  const std::string lastChosen = format(kLastChosenDialogSequence, dialogId);

  using Sequence = Map<DialogSequence>::Entry;
  std::vector<const Sequence*> candidates;
  for (const Sequence& each : dialogs.dialogSequences)
    if (KeyValueStoreUtils::GetInt(wasChosen(each.key), 0) != 1) candidates.push_back(&each);
  // With no unplayed sequence left, a new round begins. If C was the last of A, B and C, the flags
  // of all three are cleared but the draw is between A and B; C can follow later in the round. A
  // lone sequence has to be allowed again, or nothing could be chosen.
  if (candidates.empty()) {
    const Text last = KeyValueStoreUtils::GetString(lastChosen, {});
    for (const Sequence& each : dialogs.dialogSequences) {
      KeyValueStoreUtils::SetInt(wasChosen(each.key), 0);
      if (each.key != last || dialogs.dialogSequences.size() == 1) candidates.push_back(&each);
    }
  }
  // Empty at this point means that the dialogue has no sequences at all.
  if (candidates.empty()) return nullptr;

  const Sequence& chosen = *candidates[static_cast<std::size_t>(
      Random::cosmetic().intIn(0, static_cast<std::int32_t>(candidates.size())))];
  KeyValueStoreUtils::SetInt(wasChosen(chosen.key), 1);
  KeyValueStoreUtils::SetString(lastChosen, chosen.key);
  return &chosen.value;
}

const Tooltip* ChooseTooltip(const List<Tooltip>& tooltips, const Mission& failedMission,
                             const std::function<bool(const List<Requirement>&)>& areMet) {
  List<Tag> missionTags;
  for (const TagObjectives& each : failedMission.tagObjectives)
    for (const Tag& tag : each.missionTags) missionTags.push_back(tag);

  std::vector<Weighted<const Tooltip*>> candidates;
  // A tooltip without mission tags fits every mission.
  for (const Tooltip& each : tooltips)
    if (areMet(each.requirements) &&
        (each.missionTags.empty() || HasCommonTag(each.missionTags, missionTags)))
      candidates.push_back({.Value = &each, .Weight = each.weight});
  const auto* picked = RandomUtils::Pick(candidates, &Random::cosmetic());
  return picked ? picked->Value : nullptr;
}

const WelcomeBackCalendar& GetDefaultCalendar(const Map<WelcomeBackCalendar>& calendars) {
  // Static, because the function returns a reference that has to outlive the call.
  static const WelcomeBackCalendar empty = {.id = "EmptyCalendar",
                                            .priority = std::numeric_limits<std::int32_t>::max()};
  const auto found =
      std::ranges::min_element(calendars, {}, [](auto& calendar) { return calendar.value.priority; });
  return found == calendars.end() ? empty : found->value;
}

}  // namespace Tessarin
