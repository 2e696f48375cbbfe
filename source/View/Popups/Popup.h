#pragma once
#include "Data/Popups/PopupData.h"
#include "View/TessarinView.h"
#include "View/ViewNeeds.h"

namespace Tessarin {

struct PopupFields {
  bool _isUsingSnapshot = true;  // it stands before a blurred picture of the screen
};

// A view that the PopupController shows. It opens with its record and the session's AssetLoaderController:
//
//   _data = args.Get<std::shared_ptr<InformationPopupData>>(0);
//
// The controller switches it off as soon as it has begun to close, so a closing animation is cut short, and
// OnEndClosing() with it: let go of the record in OnStartClosing().
class Popup : public TessarinView, public ILocalizedView, public IBlurredView, PopupFields {
 public:
  void RequestClose() { OnCloseRequested(); }  // what its close buttons are bound to
  bool BackRequested(bool isFTUECurrentlyPlaying) override;

  Event<> OnCloseRequested;
  std::shared_ptr<PopupData> Data;  // what it was last opened with in this session; set after the opening

 protected:
  Steps DoOpen() override;
  Steps DoClose() override;
};

}  // namespace Tessarin
