#pragma once
#include "GameData/Common.h"
#include "State/Navigation/StateContext.h"

namespace Tessarin {

class GameDefinitions;
class IFTUEController;
using DataModels::GoToData;

// Leads the game to the target of a button, a message, a link or a notification, by setting the target that
// the states of the machine follow.
class GoToController final : public Service {
 public:
  GoToController(std::shared_ptr<StateContext> context, std::shared_ptr<const IFTUEController> ftueController,
                 std::shared_ptr<const GameDefinitions> definitions);

  // Does nothing for an unknown place, or one that the tutorial has locked. The same is true for "Reboot",
  // which only the RebootController can complete, and for "SkipMissionState", which needs a skipped mission.
  void GoToLocation(const GoToData& data);
  Event<> OnGoToUpdated;  // Raised after the target has been set.

  // Stores a target for a time when the player can be led there. It replaces an earlier one.
  void DelayedGoToLocation(GoToData data) { _delayedData = std::move(data); }
  bool TryGoToDelayedLocation();  // Returns false when there is no stored target.
  void ClearDelayedLocation() { _delayedData.reset(); }

  // Returns the focus of the last target, if it has led to this place. Only the first call returns it.
  std::optional<Text> TryGetGoToContextFocus(ContextType currentStateContextType);

  // Whether the focus names an event, or a chapter or mission of one.
  bool IsMissionFocusForAnEvent(std::string_view focus) const;

 private:
  bool IsLocked(const StateContext& place) const;

  std::shared_ptr<StateContext> _context;  // The target of the state machine.
  std::shared_ptr<const IFTUEController> _ftueController;
  std::shared_ptr<const GameDefinitions> _definitions;
  std::optional<StateContext> _goToContext;  // The last target, until a state has taken its focus.
  std::optional<GoToData> _delayedData;
};

}  // namespace Tessarin
