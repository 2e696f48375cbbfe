#pragma once
#include "GameData/GameContent.h"

// Functions that choose from the content. They use cosmetic random numbers, so they don't affect a fight.
namespace Tessarin {

// Returns the sequence of a dialogue to play. Each is played once before any is repeated, and never twice in
// a row. The device stores for the player which ones were played. Null when there is none.
const DialogSequence* ChooseDialogSequence(const DialogList& dialogs, std::string_view dialogId);

// Returns a tip for the player who has failed a mission: one of those that fit, chosen by weight. Null when
// there is none.
const Tooltip* ChooseTooltip(const List<Tooltip>& tooltips, const Mission& failedMission,
                             const std::function<bool(const List<Requirement>&)>& areMet);

// Returns the welcome-back calendar with the lowest priority; among equals, the first one. Empty when there
// is none.
const WelcomeBackCalendar& GetDefaultCalendar(const Map<WelcomeBackCalendar>& calendars);

}  // namespace Tessarin
