#pragma once
#include "View/TessarinView.h"

namespace Tessarin {

struct FTUEViewFields {
  Text _ftueViewId;  // The id by which the tutorial names this view.
};

// Base of the screens whose animations the tutorial waits for. Their animation clips or the derived class
// must call the four handlers, or the tutorial waits for ever.
class FTUEView : public TessarinView, FTUEViewFields {
 public:
  const Text& GetFTUEViewId() const { return _ftueViewId; }
  bool IsViewOpeningAnimationFinished() const { return _isViewOpeningAnimationFinished; }

  Event<FTUEView&> OnViewOpeningDone;                       // Raised while the flag above is still false.
  Event<FTUEView&> OnPopupOpeningDone, OnPopupClosingDone;  // For a popup inside the screen.
  Event<FTUEView&> OnAnimationDone;

  void HandleViewOpeningAnimationFinished();
  void HandlePopupOpeningAnimationFinished() { OnPopupOpeningDone(*this); }
  void HandlePopupClosingAnimationFinished() { OnPopupClosingDone(*this); }
  void HandleAnimationFinished() { OnAnimationDone(*this); }

 protected:
  void OnStartClosing() override;

 private:
  bool _isViewOpeningAnimationFinished = false;
};

}  // namespace Tessarin
