#pragma once
#include "View/Popups/ErrorPopup.h"

namespace Tessarin {

struct BanPopupFields {
  Ref<Label> _banDurationText;
  Ref<Label> _banReasonText;
};

// Shows a BannedErrorPopupData: why the player is banned and, unless it is for ever, for how much longer.
class BanPopup final : public ErrorPopup, BanPopupFields {
 public:
  using Parameters = std::shared_ptr<BannedErrorPopupData>;

 protected:
  void PrepareOpening(const Args& args) override;
};

}  // namespace Tessarin
