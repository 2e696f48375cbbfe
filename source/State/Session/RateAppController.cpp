/*
 * Decides whether to start the store's review flow, and remembers each start in the key-value
 * store of the device. A trigger first passes the session, cooldown and mission checks, unless
 * they are bypassed, and then the yearly count. Only then is the try saved and the routine
 * started, which fetches the review and launches it.
 */
#include "State/Session/RateAppController.h"

#include "Data/Player/MissionHistoryDataController.h"
#include "Data/Player/UserDataController.h"
#include "GameData/GameContent.h"
#include "GameData/GameDefinitions.h"
#include "Utilities/Device/KeyValueStoreUtils.h"
#include "Utilities/Time/VantorTimeExtensions.h"
#include "engine/text/Format.h"
#include "engine/text/Parse.h"
#include "framework/AppReview/IAppReviewer.h"
#include "framework/ExtendedRoutines/SimpleRoutine.h"

namespace Tessarin {
namespace {

// Returns nullopt before the first prompt.
std::optional<DateTime> FindLastTimeShown() {
  // Reads the text that Save() wrote. Both use the invariant culture, so a change of the device's
  // language can't swap day and month.
  return parseDate(KeyValueStoreUtils::GetString(RateAppController::kLastTimeShown, ""), invariantCulture);
}

}  // namespace

RateAppController::RateAppController(std::shared_ptr<Aldoran::AppReview::IAppReviewer> appReviewer,
                                     std::shared_ptr<const GameDefinitions> gameDefinitions,
                                     std::shared_ptr<const UserDataController> userData)
    : _appReviewer(std::move(appReviewer)),
      _gameDefinitions(std::move(gameDefinitions)),
      _userData(std::move(userData)) {}

RateAppController::~RateAppController() { SafeCancel(_rateAppFlow); }

void RateAppController::TryToTriggerRateAppFlow(bool bypassRequirements) {
  // One reading of the time serves the checks and the save, so they can't disagree about the year
  // around midnight.
  const DateTime now = VantorTimeExtensions::GetTime(_userData->GetTime());
  if (!bypassRequirements && !CanTriggerRateAppFlow(now)) return;
  // The year itself is the key of the counter, such as "2031", so a new year starts at 0 without a
  // reset. Counts 0, 1 and 2 pass, and 3 stops.
  if (KeyValueStoreUtils::GetInt(std::to_string(now.year()), 0) < kMaximumTriesPerYear)
    TriggerNativeRateAppFlow(now);
}

bool RateAppController::CanTriggerRateAppFlow(DateTime currentTime) const {
  if (!_wasAnyMissionClearedThisSession) return false;
  const DataModels::GameConstants& constants = _gameDefinitions->GetGameContent().GetGameConstants();
  const std::optional<DateTime> lastTimeShown = FindLastTimeShown();
  // Only the date is stored, so the cooldown runs from midnight: with 30 days, a prompt on 1 March
  // at 18:00 allows the next from 31 March at 0:00.
  return (!lastTimeShown || lastTimeShown->addDays(constants.rateAppDayCooldown) <= currentTime) &&
         _userData->GetMissionHistoryDataController().IsMissionCompleted(
             constants.rateAppRequiredClearedMissionId);
}

void RateAppController::TriggerNativeRateAppFlow(DateTime currentTime) {
  SafeCancel(_rateAppFlow);
  // Saved before the flow starts, so a try counts even when fetching or launching fails.
  Save(currentTime);
  _rateAppFlow = Aldoran::ExtendedRoutines::SimpleRoutine::StartRoutine(NativeRateAppFlow(_appReviewer));
}

void RateAppController::Save(DateTime currentTime) {
  KeyValueStoreUtils::SetString(kLastTimeShown, formatValue(currentTime.date(), "G", invariantCulture));
  const std::string year = std::to_string(currentTime.year());
  KeyValueStoreUtils::SetInt(year, KeyValueStoreUtils::GetInt(year, 0) + 1);
}

// Static, with its own share of the reviewer, so the routine never touches the controller.
Steps RateAppController::NativeRateAppFlow(std::shared_ptr<Aldoran::AppReview::IAppReviewer> appReviewer) {
  co_yield appReviewer->Fetch();
  co_yield appReviewer->Launch();
}

}  // namespace Tessarin
