/*
 * Declares the popup for a mastery's new level, which receives its data in UpdateData, connects
 * its buttons in OnStartOpening and lists the rewards in OnEndOpening.
 */
#pragma once
#include "View/Popups/Popup.h"

namespace engine {
class Button;
class Label;
class Picture;
}  // namespace engine

namespace Tessarin {

class ItemPoolingScrollHandler;
struct MasteryLevelUpPopupData;

struct MasteryLevelUpPopupFields {
  Ref<Label> _levelText, _titleText;
  Ref<Picture> _masteryIconImage;
  Ref<ItemPoolingScrollHandler> _rewardsContainer;
  Ref<Button> _closeButton, _backgroundButton;
};

// Announces a mastery's new level and its rewards.
class MasteryLevelUpPopup final : public Popup,
                                  public IUserDataView,
                                  public ISessionSpriteView,
                                  public IGameContentView,
                                  public ITooltipControllerView,
                                  public IRewardView,
                                  MasteryLevelUpPopupFields {
 public:
  using Parameters = std::shared_ptr<MasteryLevelUpPopupData>;

  bool BackRequested(bool isFTUECurrentlyPlaying) override;

 protected:
  void UpdateData(const Args& args) override;
  void OnStartOpening() override;
  void OnEndOpening() override;
  void OnStartClosing() override;

 private:
  // Set in UpdateData and read again in OnEndOpening, so the pointer and its Mastery must be valid
  // before the popup opens; neither method checks them for null.
  Parameters _data;
};

}  // namespace Tessarin
