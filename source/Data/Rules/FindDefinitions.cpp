/*
 * Describes what the player can be sent to: events, achievements, missions, store offers and
 * calendar days. The base class holds the text keys, the kind and the sort order; the derived
 * classes answer which title their content has, whether it shows and when its timer ends.
 * Achievements and missions that belong to an event look it up by id and leave the check and the
 * end date to helpers of the base class. Missions and offers need their setup call first, since
 * their other methods dereference what it stores.
 */
#include "Data/Rules/FindDefinitions.h"

#include "Data/Player/EventDataController.h"
#include "Data/Player/MissionHistoryDataController.h"
#include "Data/Player/UserDataController.h"
#include "Data/Player/WelcomeBackController.h"
#include "Data/Rules/RequirementsUtils.h"
#include "Data/Rules/UserDataUtils.h"
#include "Data/Store/ShopOfferUtils.h"
#include "GameData/Achievements.h"
#include "GameData/GameContent.h"
#include "Utilities/Constants/Missions.h"
#include "Utilities/Texts/LocalizationUtils.h"
#include "Utilities/Time/VantorTimeExtensions.h"

namespace Tessarin {

void FindDefinition::Setup(Text titleLocalizationKey, Text subtitleLocalizationKey) {
  _titleLocalizationKey = std::move(titleLocalizationKey);
  // An unset subtitle key leaves the earlier one in place, whereas the title key is replaced in
  // any case.
  if (subtitleLocalizationKey) _subtitleLocalizationKey = std::move(subtitleLocalizationKey);
}

int FindDefinition::CompareTo(const FindDefinition& other) const {
  // Priority decides first; the order among equals counts just when the priorities match. Entries
  // alike in both compare as 0, even if their content differs.
  const auto order =
      std::tie(_priority, _orderAmongEquals) <=> std::tie(other._priority, other._orderAmongEquals);
  return order < 0 ? -1 : order > 0 ? 1 : 0;
}

std::string FindDefinition::GetLocalizedTitle() const {
  return isBlank(_titleLocalizationKey) ? "" : _context.Localization->GetText(_titleLocalizationKey);
}

FindDefinition::Subtitle FindDefinition::GetLocalizedSubtitle() const {
  return {isBlank(_subtitleLocalizationKey) ? "" : _context.Localization->GetText(_subtitleLocalizationKey)};
}

void FindDefinition::SetKind(std::string_view type, Priority priority) {
  _type = type;
  _priority = priority;
}

std::string FindDefinition::GetTitleOf(const Text& id) const {
  // An id of "raid" is looked up as "raid_title".
  return _context.Localization->GetText(id + "_title");
}

bool FindDefinition::IsOpenWith(const TessarinEvent* event) const {
  const UserDataController& userData = *_context.UserData;
  // Content without an event is open at all times. With one, the event must be active and also
  // available to this player.
  return !event || (UserDataUtils::IsActive(*event, userData.GetTime()) &&
                    userData.GetEventDataController().IsEventAvailable(*event));
}

std::int64_t FindDefinition::GetEndOf(const TessarinEvent* event) const {
  return event ? _context.UserData->GetEventDataController().GetEventDates(*event).EndDate : kNoTimer;
}

// ---- Events

EventFindDefinition::EventFindDefinition(FindContext context, GoToData goToData,
                                         const TessarinEvent& eventDefinition)
    : FindDefinition(std::move(context), std::move(goToData)), _eventDefinition(eventDefinition) {
  SetKind("Event", Priority::Event);
}

std::string EventFindDefinition::GetLocalizedTitle() const { return GetTitleOf(_eventDefinition.id); }

bool EventFindDefinition::AreVisibilityRequirementsMet() const {
  const UserDataController& userData = *_context.UserData;
  // Wider than IsOpenWith: the event shows from its preview until it expires, not just while it is
  // active.
  return UserDataUtils::IsVisible(_eventDefinition, userData.GetTime()) &&
         userData.GetEventDataController().IsEventAvailable(_eventDefinition);
}

std::int64_t EventFindDefinition::GetTimerEndTime() const {
  // The expiration matches the visibility above, whereas achievements and missions of an event
  // stop at its EndDate.
  return _context.UserData->GetEventDataController().GetEventDates(_eventDefinition).ExpirationDate;
}

// ---- Achievements

std::string AchievementFindDefinition::GetLocalizedTitle() const {
  const Text& key = _achievement.gameSpecificData.titleOverridenLocKey;
  // An override key in the content goes before the title made from the id.
  return isBlank(key) ? GetTitleOf(_achievement.id) : _context.Localization->GetText(key);
}

bool AchievementFindDefinition::AreVisibilityRequirementsMet() const {
  return IsOpenWith(FindEvent()) && _achievement.gameSpecificData.isActive;
}

std::int64_t AchievementFindDefinition::GetTimerEndTime() const { return GetEndOf(FindEvent()); }

const TessarinEvent* AchievementFindDefinition::FindEvent() const {
  return FindNamed(_context.Content->Events, _achievement.gameSpecificData.eventId);
}

// ---- Missions

void MissionFindDefinition::SetupMissionData(const ChapterGroup& chapterGroup, const Chapter& chapter,
                                             const Mission& mission, Indexes indexes) {
  // The pointers refer to the caller's objects, which must outlive this definition.
  _chapterGroup = &chapterGroup;
  _chapter = &chapter;
  _mission = &mission;
  // The chapters of a group are its difficulties, so those of one mission stand together.
  _orderAmongEquals = {indexes.ChapterGroupIndex, indexes.MissionIndex, indexes.ChapterIndex};
  if (chapterGroup.category == reflect::nameOf(ChapterCategory::Event))
    SetKind("EventMission", Priority::EventMission);
  else
    SetKind("Mission", Priority::Mission);
}

std::string MissionFindDefinition::GetLocalizedTitle() const {
  const std::string difficultyKey =
      format(Constants::ChapterAndMissionConstants::LocalizationKeyFormatString, _chapter->type);
  return _context.Localization->GetText(
      "find_difficulty_modifier_title",
      {GetTitleOf(_mission->identifier), _context.Localization->GetText(difficultyKey)});
}

FindDefinition::Subtitle MissionFindDefinition::GetLocalizedSubtitle() const {
  // Other types, and missions without a limit of repetitions, get an empty subtitle.
  if (_mission->type != reflect::nameOf(MissionType::Story) || _mission->maxRepetitions <= 0) return {};
  const ILocalizationProvider& localization = *_context.Localization;
  const MissionHistoryDataController& histories = _context.UserData->GetMissionHistoryDataController();
  const MissionHistory* history = histories.GetMissionHistory(_mission->identifier);
  // While wins are left, the text shows the count, such as 2 of 3. It doesn't run down with time,
  // so no update interval is given.
  if (!histories.IsMissionMaxRepetitionsCompleted(*_mission))
    return {
        localization.GetText("find_daily_wins_subtitle",
                             {histories.GetRepetitionsCount(history, *_mission), _mission->maxRepetitions})};

  const auto reset = static_cast<double>(histories.GetNextResetTime(history, *_mission));
  // The remaining time goes stale, so the interval until its next update is returned along with
  // the text.
  const auto [text, untilNextUpdate] = LocalizationUtils::FormatRemainingTime(
      Duration::fromSeconds(VantorTimeExtensions::SecondsUntil(_context.UserData->GetTime(), reset)),
      localization, LocalizationUtils::kTwoUnits);
  return {localization.GetText("find_not_available_subtitle", {text}), untilNextUpdate};
}

bool MissionFindDefinition::AreGoToRequirementsMet() const {
  // Missions of other types are not held back by the repetition limit.
  return _mission->type != reflect::nameOf(MissionType::Story) ||
         !_context.UserData->GetMissionHistoryDataController().IsMissionMaxRepetitionsCompleted(*_mission);
}

bool MissionFindDefinition::AreUnlockRequirementsMet() const {
  // A mission needs both its own requirements and those of its chapter. Visibility is tested
  // separately, so a locked mission can still be shown.
  return RequirementsUtils::Evaluate(_chapter->requirements, *_context.UserData, *_context.Content) &&
         RequirementsUtils::Evaluate(_mission->requirements, *_context.UserData, *_context.Content);
}

bool MissionFindDefinition::AreVisibilityRequirementsMet() const {
  if (!IsOpenWith(FindEvent())) return false;
  const bool isPlayedOnce = _mission->type == reflect::nameOf(MissionType::Content);
  // Hides a mission of this type as soon as it is completed.
  if (isPlayedOnce &&
      _context.UserData->GetMissionHistoryDataController().IsMissionCompleted(_mission->identifier))
    return false;
  return _chapterGroup->isEnabled &&
         RequirementsUtils::Evaluate(_chapter->visibilityRequirements, *_context.UserData, *_context.Content);
}

std::int64_t MissionFindDefinition::GetTimerEndTime() const { return GetEndOf(FindEvent()); }

const TessarinEvent* MissionFindDefinition::FindEvent() const {
  return FindNamed(_context.Content->Events, _chapterGroup->eventId);
}

// ---- Offers

void StoreOfferFindDefinition::SetupOfferData(std::shared_ptr<const IStoreOffer> storeOffer,
                                              FeatureTest isVantorFeatureEnabled) {
  // Has to be stored first, since GetTimerEndTime below reads the offer.
  _storeOffer = std::move(storeOffer);
  _isVantorFeatureEnabled = std::move(isVantorFeatureEnabled);
  // Relies on kNoTimer being negative. The kind is fixed here, and an offer with an end gets the
  // priority EndingOffer.
  if (GetTimerEndTime() < 0)
    SetKind("StoreOffer", Priority::Offer);
  else
    SetKind(FindEvent() ? "EventStoreOffer" : "TimeLimitedStoreOffer", Priority::EndingOffer);
}

std::string StoreOfferFindDefinition::GetLocalizedTitle() const {
  return ShopOfferUtils::GetLocalizedName(*_storeOffer, *_context.Localization);
}

bool StoreOfferFindDefinition::AreVisibilityRequirementsMet() const {
  return ShopOfferUtils::ShouldDisplayOfferInStore(*_storeOffer, nullptr, *_context.UserData,
                                                   *_context.Content,
                                                   PaymentFeatures::From(_isVantorFeatureEnabled));
}

std::int64_t StoreOfferFindDefinition::GetTimerEndTime() const {
  const StoreOfferTimeLimit limit = _storeOffer->GetTimeLimit();
  const std::int64_t endOfLimit = _storeOffer->GetStartTime() + limit.duration;
  const TessarinEvent* event = FindEvent();
  // Outside an event, a limit counts if it is enabled and has a duration above 0.
  if (!event) return limit.enabled && limit.duration > 0 ? endOfLimit : kNoTimer;
  const std::int64_t endInEvent = ShopOfferUtils::GetEventOfferEndDate(
      *_storeOffer, _context.UserData->GetEventDataController().GetEventDates(*event));
  // The earlier end wins: with 500 from the limit and 400 from the event, the timer ends at 400.
  return limit.enabled ? std::min(endOfLimit, endInEvent) : endInEvent;
}

const TessarinEvent* StoreOfferFindDefinition::FindEvent() const {
  return FindNamed(_context.Content->Events, _storeOffer->GetEventId());
}

// ---- Calendar days

std::string WelcomeBackFindDefinition::GetLocalizedTitle() const {
  return _context.Localization->GetText("WelcomeBack_title", {_day});
}

bool WelcomeBackFindDefinition::AreVisibilityRequirementsMet() const {
  const auto* claimedDays = _context.UserData->GetWelcomeBackController().TryGetDefaultCalendarClaimedDays();
  // With two claimed days, day 2 is hidden and day 3 still shows. When there is no list of claimed
  // days, the entry stays hidden.
  return claimedDays && std::ssize(*claimedDays) < _day;
}

}  // namespace Tessarin
