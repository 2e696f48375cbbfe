#pragma once
#include "Data/Popups/PopupData.h"
#include "View/TessarinView.h"
#include "View/ViewNeeds.h"

namespace Tessarin {

class AssetLoaderController;

struct PopupFields {
  bool _isUsingSnapshot = true;  // Shows a blurred picture of the screen behind the popup.
};

// A view that the PopupController shows. Its Parameters are its record, and it is shown with no other kind:
//
//   using Parameters = std::shared_ptr<InformationPopupData>;
//   _data = args.Read<Parameters>();                        // in PrepareOpening() or UpdateData()
//   _loader = GetAssetLoader(args);                         // if it loads assets
//
// The controller switches it off as soon as it has begun to close, so a closing animation is cut short, and
// OnEndClosing() with it: let go of the record in OnStartClosing().
class Popup : public TessarinView, public ILocalizedView, public IBlurredView, PopupFields {
 public:
  using Parameters = std::shared_ptr<PopupData>;

  void RequestClose() { OnCloseRequested(); }  // Templates bind their close buttons to this.
  bool BackRequested(bool isFTUECurrentlyPlaying) override;

  Event<> OnCloseRequested;
  std::shared_ptr<PopupData> Data;  // Its latest record in this session, set after it has opened.

 protected:
  static Ref<AssetLoaderController> GetAssetLoader(const Args& args);  // Null outside a session.

  Steps DoOpen() override;
  Steps DoClose() override;
};

}  // namespace Tessarin
