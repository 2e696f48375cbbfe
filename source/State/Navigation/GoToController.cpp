/*
 * Turns a named target into the place that the state machine has to go to. GoToLocation() resolves
 * the name, refuses places that can't be entered this way, writes the shared context and then
 * raises the event. A second copy of the target keeps the focus until the state that is reached
 * takes it. A delayed target waits in its own slot and later passes the same checks.
 */
#include "State/Navigation/GoToController.h"

#include "Data/Tutorial/IFTUEController.h"
#include "GameData/GameContent.h"
#include "GameData/GameDefinitions.h"
#include "engine/device/Device.h"
#include "engine/reflection/Enumeration.h"
#include "engine/text/Unicode.h"

namespace Tessarin {

namespace {

// reflect::valueOf can't be used, because it would accept "Shop, Idle" as a combination of flags.
std::optional<ContextType> FindPlace(std::string_view name) {
  for (const auto& place : reflect::valuesOf<ContextType>())
    if (equalsIgnoringCase(place.name, name)) return static_cast<ContextType>(place.value);
  return std::nullopt;
}

}  // namespace

GoToController::GoToController(std::shared_ptr<StateContext> context,
                               std::shared_ptr<const IFTUEController> ftueController,
                               std::shared_ptr<const GameDefinitions> definitions)
    : _context(std::move(context)),
      _ftueController(std::move(ftueController)),
      _definitions(std::move(definitions)) {}

void GoToController::GoToLocation(const GoToData& data) {
  // An external location is opened by the device, so the target stays as it is and no event is
  // raised.
  if (data.isExternal) return Device::openAddress(data.location);
  const std::optional<ContextType> type = FindPlace(data.location);
  if (!type || type == ContextType::Reboot || type == ContextType::SkipMissionState) return;
  const StateContext place{*type, data.focus};
  if (IsLocked(place)) return;
  // Both copies are set before the event, so that its listeners already find the new target.
  _goToContext = *_context = place;
  OnGoToUpdated();
}

bool GoToController::IsLocked(const StateContext& place) const {
  if (!_ftueController) return false;
  switch (place.Type) {
    case ContextType::SquadMissionList:
    case ContextType::SquadMissionSetup: return !_ftueController->IsSquadMissionLockSequenceCompleted();
    case ContextType::MissionSelection:
    case ContextType::StandardMissionSetup:
      // Other missions stay open; only those of an event wait for this sequence.
      return IsMissionFocusForAnEvent(place.Focus) && !_ftueController->IsWaveEventLockSequenceCompleted();
    default: return false;
  }
}

bool GoToController::TryGoToDelayedLocation() {
  // The slot is emptied first, so a target is tried once. True means that one was stored, even if
  // GoToLocation() then refuses it.
  const std::optional<GoToData> data = std::exchange(_delayedData, std::nullopt);
  if (data) GoToLocation(*data);
  return data.has_value();
}

std::optional<Text> GoToController::TryGetGoToContextFocus(ContextType currentStateContextType) {
  // A state of another type leaves the target in place for the right one.
  if (!_goToContext || _goToContext->Type != currentStateContextType) return std::nullopt;
  Text focus = std::move(_goToContext->Focus);
  _goToContext.reset();
  return focus;
}

bool GoToController::IsMissionFocusForAnEvent(std::string_view focus) const {
  if (isBlank(focus)) return false;
  const GameContent& content = _definitions->GetGameContent();
  if (content.Events.contains(focus)) return true;
  const ChapterGroup* group = content.ChapterGroups.find(focus);
  // The focus is tried as the id of a group, then of a chapter, then of a mission, and the first
  // group found decides.
  if (!group) group = content.TryGetChapterGroupFromChapterId(focus);
  if (!group) group = content.TryGetChapterGroupFromMissionId(focus);
  return group && group->category == reflect::nameOf(ChapterCategory::Event);
}

}  // namespace Tessarin
