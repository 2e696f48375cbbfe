#pragma once
#include "View/Popups/Popup.h"
#include "View/Widgets/SkipCostPoller.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace Tessarin {

class CurrencyCostButton;
class GameDefinitions;
class SquadMissionWidget;
struct ShopPurchaseButtonData;
struct SkipSquadMissionExtendedPopupData;
struct SkipSquadMissionPopupData;

struct SkipSquadMissionPopupFields {
  Ref<CurrencyCostButton> _purchaseSkipButton, _adSkipButton;
  Ref<Button> _cancelButton;
  Ref<Label> _titleText, _descriptionText, _adSkipsLeftText;
  Ref<SceneObject> _advert;  // Hidden when no advert ends the mission.
  Ref<ShopPurchaseButtonData> _regularPurchaseButtonData, _freePurchaseButtonData;
  // The colour of a price that the player can't pay, as in rich text: "#ff5040".
  Text _notEnoughCurrencyColor;
};

// Offers to complete a squad mission at once, for an advert or for a price that falls with the remaining
// time.
class SkipSquadMissionPopup : public Popup,
                              public ISessionSpriteView,
                              public IUserDataView,
                              public IGameContentView,
                              public ITooltipControllerView,
                              SkipSquadMissionPopupFields {
 public:
  using Parameters = std::shared_ptr<SkipSquadMissionPopupData>;

  // Sets all members that don't depend on the way the popup is opened.
  static void FillData(SkipSquadMissionPopupData& data, const ActionInstance& action,
                       const GameDefinitions& gameDefinitions);

  bool IsSkipRequested() const {
    return _isSkipRequested;
  }  // True after the player has chosen to skip, until the popup opens again.
  bool BackRequested(bool isFTUECurrentlyPlaying) override;

 protected:
  void UpdateData(const Args& args) override;
  void OnStartOpening() override;
  void OnStartClosing() override;
  void onUpdate() override;

 private:
  void ShowCost(float cost);
  void ShowAdvertSkips();
  void RequestSkip(const Event<SkipSquadMissionPopupData&>& event);

  std::shared_ptr<SkipSquadMissionPopupData> _data;
  std::optional<SkipCostPoller> _skipCostPoller;
  bool _isSkipRequested = false;
};

struct SkipSquadMissionExtendedPopupFields {
  Ref<SquadMissionWidget> _squadMissionWidget;  // May be null.
};

// The same popup for the line-up of a mission: it also shows the squad mission that the character is on.
class SkipSquadMissionExtendedPopup final : public SkipSquadMissionPopup,
                                            public IRewardView,
                                            public ITimeView,
                                            SkipSquadMissionExtendedPopupFields {
 public:
  using Parameters = std::shared_ptr<SkipSquadMissionExtendedPopupData>;

 protected:
  void UpdateData(const Args& args) override;
  void OnStartClosing() override;
};

}  // namespace Tessarin
