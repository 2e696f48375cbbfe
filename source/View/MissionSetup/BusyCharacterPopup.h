#pragma once
#include "View/Popups/Popup.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace Tessarin {

struct BusyCharacterPopupData;

struct BusyCharacterPopupFields {
  Ref<Label> _description;
  Ref<Button> _goToSquadMissionButton, _cancelButton;
};

// Tells the player that a character is on a squad mission, and offers to open that mission.
class BusyCharacterPopup final : public Popup, BusyCharacterPopupFields {
 public:
  using Parameters = std::shared_ptr<BusyCharacterPopupData>;

 protected:
  void UpdateData(const Args& args) override;
  void OnStartOpening() override;

 private:
  void HandleGoToSquadMissionClicked();

  std::shared_ptr<BusyCharacterPopupData> _data;
};

}  // namespace Tessarin
