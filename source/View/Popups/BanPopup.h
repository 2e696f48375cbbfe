#pragma once
#include "View/Popups/ErrorPopup.h"

namespace Tessarin {

struct BanPopupFields {
  Ref<Label> _banDurationText;
  Ref<Label> _banReasonText;
};

// Shows a BannedErrorPopupData: the reason for the ban and, unless it is permanent, the remaining time.
class BanPopup final : public ErrorPopup, BanPopupFields {
 public:
  using Parameters = std::shared_ptr<BannedErrorPopupData>;

 protected:
  void PrepareOpening(const Args& args) override;
};

}  // namespace Tessarin
