#pragma once
#include "GameData/Common.h"
#include "State/Navigation/StateContext.h"

namespace Tessarin {

class GameDefinitions;
class IFTUEController;
using DataModels::GoToData;

// Sends the game to where a button, a message, a link or a notification leads: it sets the target that the states
// of the machine follow.
class GoToController final : public Service {
 public:
  GoToController(std::shared_ptr<StateContext> context, std::shared_ptr<const IFTUEController> ftueController,
                 std::shared_ptr<const GameDefinitions> definitions);

  // Nothing happens for a place that doesn't exist, or that the tutorial still keeps locked. Nor for "Reboot", out of
  // which only the RebootController leads again, and "SkipMissionState", which needs a mission that was skipped.
  void GoToLocation(const GoToData& data);
  Event<> OnGoToUpdated;  // Raised after the target has been set.

  // Keeps a request that comes while the player can't be sent anywhere. It replaces an earlier one.
  void DelayedGoToLocation(GoToData data) { _delayedData = std::move(data); }
  bool TryGoToDelayedLocation();  // False when no request was kept.
  void ClearDelayedLocation() { _delayedData.reset(); }

  // The focus of the last go-to, if that led to this place. Only the first call gets it.
  std::optional<Text> TryGetGoToContextFocus(ContextType currentStateContextType);

  // It names an event, or its chapter or mission.
  bool IsMissionFocusForAnEvent(std::string_view focus) const;

 private:
  bool IsLocked(const StateContext& place) const;

  std::shared_ptr<StateContext> _context;  // the machine's target
  std::shared_ptr<const IFTUEController> _ftueController;
  std::shared_ptr<const GameDefinitions> _definitions;
  std::optional<StateContext> _goToContext;  // The last go-to, until a state has taken its focus.
  std::optional<GoToData> _delayedData;
};

}  // namespace Tessarin
