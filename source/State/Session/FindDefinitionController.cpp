/*
 * Builds an index from currency ids to the places where the currency can be found. Each Add
 * function walks one part of the content and passes its entries to TryAdd, which looks up the
 * FindData, creates one definition and files it under the listed currencies. CreateFindDefinitions
 * empties the index first, so store offers must be added after it, and again after each further
 * call.
 */
#include "State/Session/FindDefinitionController.h"

#include "Data/Store/IStoreOffer.h"
#include "GameData/DailyObjectives.h"
#include "GameData/GameContent.h"
#include "GameData/GameDefinitions.h"
#include "State/Session/VantorFeaturesStatusMonitor.h"

namespace Tessarin {

FindDefinitionController::FindDefinitionController(
    std::shared_ptr<const UserDataController> userData,
    std::shared_ptr<const GameDefinitions> gameDefinitions,
    std::shared_ptr<const VantorFeaturesStatusMonitor> featuresStatusMonitor,
    std::shared_ptr<const ILocalizationProvider> localization)
    : _userData(std::move(userData)),
      _gameDefinitions(std::move(gameDefinitions)),
      _featuresStatusMonitor(std::move(featuresStatusMonitor)),
      _localization(std::move(localization)) {}

// The returned pointer doesn't own the definition; the lists in _findDefinitions do. Callers use
// it at once to finish the setup.
template <class TDefinition, class... Arguments>
TDefinition* FindDefinitionController::TryAdd(std::string_view findDataId, GoToData goToData,
                                              const Arguments&... arguments) {
  const GameContent& content = _gameDefinitions->GetGameContent();
  const FindData* findData = FindNamed(content.FindData, findDataId);
  // Without currencies no list would keep the definition alive, and the returned pointer would
  // dangle.
  if (!findData || findData->currencyIds.empty()) return nullptr;
  const auto definition = std::make_shared<TDefinition>(FindContext{_localization, _userData, &content},
                                                        std::move(goToData), arguments...);
  // The lists share one object. With two currencies there is one definition in two lists, so a
  // setup done after the return shows in both.
  for (const auto& currencyId : findData->currencyIds) _findDefinitions[currencyId].push_back(definition);
  return definition.get();
}

void FindDefinitionController::CreateFindDefinitions() {
  // Otherwise the second load of a first session would list each place twice.
  _findDefinitions.clear();
  AddDailyObjectives();
  AddMissions();
  AddAchievements();
  AddEvents();
  AddCalendarDays();
}

void FindDefinitionController::AddStoreOfferFindDefinitions(
    const std::vector<std::shared_ptr<IStoreOffer>>& storeOffers) {
  // Offers without a matching FindData are skipped. The callback holds its own reference to the
  // monitor, so it doesn't depend on this controller's lifetime.
  for (const auto& offer : storeOffers)
    if (auto* added = TryAdd<StoreOfferFindDefinition>(offer->GetFindDataId(), {"Shop", offer->GetId()}))
      added->SetupOfferData(offer, [monitor = _featuresStatusMonitor](std::string_view feature) {
        return monitor->IsVantorFeatureEnabled(feature);
      });
}

void FindDefinitionController::AddDailyObjectives() {
  for (const auto& [id, objective] : _gameDefinitions->GetDailyObjectives())
    if (auto* added =
            TryAdd<FindDefinition>(objective.gameSpecificData.findDataId, {"Challenges", "DailyObjectives"}))
      added->Setup("find_daily_quests_title");
}

void FindDefinitionController::AddMissions() {
  MissionFindDefinition::Indexes at;
  for (const auto& [id, group] : _gameDefinitions->GetGameContent().ChapterGroups) {
    at.ChapterIndex = 0;
    for (const Chapter& chapter : group.chapters) {
      at.MissionIndex = 0;
      for (const Mission& mission : chapter.missions) {
        if (auto* added =
                TryAdd<MissionFindDefinition>(mission.findDataId, {"MissionSelection", mission.identifier}))
          added->SetupMissionData(group, chapter, mission, at);
        // Missions without a place count too, so the index is the position in the chapter: if only
        // the second mission has a FindData, it still gets index 1. The mission index restarts in
        // each chapter and the chapter index in each group, while the group index runs on.
        ++at.MissionIndex;
      }
      ++at.ChapterIndex;
    }
    ++at.ChapterGroupIndex;
  }
}

void FindDefinitionController::AddAchievements() {
  for (const auto& [id, achievement] : _gameDefinitions->GetAchievements()) {
    const AchievementGameSpecificData& data = achievement.gameSpecificData;
    const GoToData goToData = isBlank(data.eventId) ? GoToData{"Challenges", "Achievements"}
                                                    : GoToData{"MissionSelection", achievement.id};
    TryAdd<AchievementFindDefinition>(data.findDataId, goToData, achievement);
  }
}

void FindDefinitionController::AddEvents() {
  for (const auto& [id, event] : _gameDefinitions->GetGameContent().Events)
    TryAdd<EventFindDefinition>(event.findDataId, {"MissionSelection", event.id}, event);
}

void FindDefinitionController::AddCalendarDays() {
  for (const auto& [id, calendar] : _gameDefinitions->GetGameContent().WelcomeBackCalendars) {
    // Days are numbered from 1 in each calendar. The number rises before TryAdd looks for the
    // FindData, so the third day is 3 even if the first two have no place.
    std::int32_t number = 0;
    for (const WelcomeBackCalendarDay& day : calendar.days)
      TryAdd<WelcomeBackFindDefinition>(day.findDataId, {"WelcomeBack"}, ++number);
  }
}

}  // namespace Tessarin
