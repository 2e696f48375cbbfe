#pragma once
#include "Data/Popups/PopupData.h"
#include "View/TessarinView.h"
#include "View/ViewNeeds.h"

namespace Tessarin {

// A view that the PopupController shows. It opens with its record and the session's AssetLoaderController:
//
//   _data = args.Get<std::shared_ptr<InformationPopupData>>(0);
class Popup : public TessarinView, public ILocalizedView {
 public:
  void RequestClose() { OnCloseRequested(); }
  Event<> OnCloseRequested;
  std::shared_ptr<PopupData> Data;
};

}  // namespace Tessarin
