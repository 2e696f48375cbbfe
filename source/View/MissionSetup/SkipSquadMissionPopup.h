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
  Ref<ShopPurchaseButtonData> _regularPurchaseButtonData, _freePurchaseButtonData;
  Text _notEnoughCurrencyColor;  // For the price, as rich text writes it: "#ff5040".
};

// Offers to end a squad mission at once, for a price that falls with the time that is left, or for an advert.
class SkipSquadMissionPopup : public Popup,
                              public ISessionSpriteView,
                              public IUserDataView,
                              public IGameContentView,
                              public ITooltipControllerView,
                              SkipSquadMissionPopupFields {
 public:
  using Parameters = std::shared_ptr<SkipSquadMissionPopupData>;

  // Writes all that is the same for each squad mission.
  static void FillData(SkipSquadMissionPopupData& data, const ActionInstance& action,
                       const GameDefinitions& gameDefinitions);

  bool IsSkipRequested() const {
    return _isSkipRequested;
  }  // True once the player has chosen a way to skip in this visit.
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

// The same from the line-up of a mission: it also shows the squad mission that keeps a character busy.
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
