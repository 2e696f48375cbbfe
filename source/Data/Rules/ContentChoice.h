#pragma once
#include "GameData/GameContent.h"

// What is chosen from the content. Chance is cosmetic here: it changes no fight.
namespace Tessarin {

// The sequence of a dialogue to play: each comes once, then they start anew, but not with the last one. The
// device remembers for the player which have had their turn. Null when there is none.
const DialogSequence* ChooseDialogSequence(const DialogList& dialogs, std::string_view dialogId);

// A tip for the player who has failed a mission, by the weights of those that suit it. Null when there is none.
const Tooltip* ChooseTooltip(const List<Tooltip>& tooltips, const Mission& failedMission,
                             const std::function<bool(const List<Requirement>&)>& areMet);

// The welcome-back calendar with the lowest priority, the first of equal ones. Without any it is an empty one.
const WelcomeBackCalendar& GetDefaultCalendar(const Map<WelcomeBackCalendar>& calendars);

}  // namespace Tessarin
