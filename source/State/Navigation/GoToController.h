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

  // Nothing happens for a place that doesn't exist, or that the tutorial still keeps locked. Nor for "Reboot":
  // only the RebootController leads out of that one again.
  void GoToLocation(const GoToData& data);
  Event<> OnGoToUpdated;  // the target has been set

  // For what comes while the player can't be sent anywhere. Only the last one is kept.
  void DelayedGoToLocation(GoToData data) { _delayedData = std::move(data); }
  bool TryGoToDelayedLocation();  // false: none was kept
  void ClearDelayedLocation() { _delayedData.reset(); }

  // What a state is to show when the player was sent to its place. It is told only once.
  std::optional<Text> TryGetGoToContextFocus(ContextType currentStateContextType);

  bool IsMissionFocusForAnEvent(std::string_view focus) const;  // the event itself, or a part of it

 private:
  bool IsLocked(const StateContext& place) const;

  std::shared_ptr<StateContext> _context;  // the machine's target
  std::shared_ptr<const IFTUEController> _ftueController;
  std::shared_ptr<const GameDefinitions> _definitions;
  std::optional<StateContext> _goToContext;  // the last one, until its focus has been told
  std::optional<GoToData> _delayedData;
};

}  // namespace Tessarin
