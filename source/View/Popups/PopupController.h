#pragma once
#include "Data/Popups/PopupData.h"
#include "framework/IDisposable.h"
#include "framework/UI/ViewType.h"

namespace Tessarin {

class AssetLoaderController;
class IFTUEController;
class Popup;
class TessarinPersistentUISubsystem;
class TessarinSessionUISubsystem;

// Shows one popup at a time, the most urgent one; the others wait. One for each session.
class PopupController final : public Service, public IDisposable {
 public:
  PopupController(std::shared_ptr<TessarinSessionUISubsystem> sessionUI,
                  std::shared_ptr<TessarinPersistentUISubsystem> persistentUI);
  void SetAssetDataLoader(Ref<AssetLoaderController> assetLoaderController);
  void SetFTUEController(Ref<IFTUEController> ftueController);
  void Dispose() override;

  template <class T>
  void ShowPopup(std::shared_ptr<PopupData> data) {
    ShowPopup(Aldoran::UI::ViewType::Of<T>(), std::move(data));
  }
  void ShowPopup(Aldoran::UI::ViewType popupType, std::shared_ptr<PopupData> data);
  bool TryToCancelPopup(const std::shared_ptr<PopupData>& popupData);
  Popup* GetCurrentPopup() const;

  Event<const std::shared_ptr<PopupData>&> OnPopupOpened;
  // Also for one that only makes way for a more urgent one: its owner asks WillComeBack() before it cleans up.
  Event<const std::shared_ptr<PopupData>&> OnPopupClosed;
  bool WillComeBack(const PopupData& data) const;
  bool IsShownOrWaiting(const PopupData& data) const;  // also while it makes way; never after Dispose()
};

}  // namespace Tessarin
