#pragma once
#include "Data/Popups/PopupData.h"
#include "framework/IDisposable.h"
#include "framework/UI/ViewType.h"

namespace Tessarin {

class AssetLoaderController;
class BaseUISubsystem;
class IFTUEController;
class Popup;
class TessarinPersistentUISubsystem;
class TessarinSessionUISubsystem;

// Shows one popup at a time, the most urgent first. Equally urgent popups are shown in the order of their
// requests. A more urgent popup replaces the shown one, which goes back into its waiting list. Each session
// has one controller.
//
// Listeners may show, cancel, pause and resume popups; their errors are logged. A popup that is requested
// while another one closes waits with the others for the free place.
class PopupController final : public Service, public IDisposable {
 public:
  using ViewType = Aldoran::UI::ViewType;

  PopupController(std::shared_ptr<TessarinSessionUISubsystem> sessionUI,
                  std::shared_ptr<TessarinPersistentUISubsystem> persistentUI);
  void SetAssetDataLoader(Ref<AssetLoaderController> assetLoaderController);
  void SetFTUEController(Ref<IFTUEController> ftueController);
  void Dispose() override;  // Closes the current popup without an event. From then on no popup is shown.

  // If the popup's view is not loaded when its turn comes, or refuses to open, a warning is logged and the
  // popup is dropped.
  template <class T>
  void ShowPopup(typename T::Parameters data) {
    static_assert(std::derived_from<T, Popup>);
    ShowPopup(ViewType::Of<T>(), std::move(data));
  }
  // For a popup whose class is known only at run time. The type of the record is not checked.
  void ShowPopup(ViewType popupType, std::shared_ptr<PopupData> data);

  // Closes the popup, or removes it from its waiting list without an event. Returns false if it is neither
  // shown nor waiting.
  bool TryToCancelPopup(const std::shared_ptr<PopupData>& popupData);
  Popup* GetCurrentPopup() const;  // During the events of closing this still returns the closing popup.

  void PauseWaitingList(PopupListType listType);  // The current popup stays open.
  void ResumeWaitingList(PopupListType listType);

  Event<const std::shared_ptr<PopupData>&> OnPopupOpened;
  // Also raised for a popup that is only replaced by a more urgent one: check WillComeBack() before cleaning
  // up.
  Event<const std::shared_ptr<PopupData>&> OnPopupClosed;
  // Raised when a popup of the list has closed or the list is resumed, and nothing else is waiting in it.
  Event<PopupListType> OnPopupListEmptied;

  bool WillComeBack(const PopupData& data) const;  // For the listeners of OnPopupClosed.
  // Also true for a popup that is being replaced by a more urgent one.
  bool IsShownOrWaiting(const PopupData& data) const;

 private:
  struct Entry {
    ViewType popupType;
    std::shared_ptr<PopupData> data;
  };
  struct WaitingPopupsData {
    bool isActive = true;
    std::vector<Entry> entries;  // The most urgent first.
  };
  enum class Phase : std::uint8_t { Idle, Opening, Shown, Closing, MakingWay };

  void AddPopupToWaitingList(Entry entry);
  void OpenNextPopup();
  std::optional<Entry> TakeMostUrgent();
  void OpenPopup(Entry entry);
  Popup* ShowView();
  void ClosePopup(Phase phase);
  void CloseView();
  void CheckIfListIsEmpty(PopupListType listType);
  bool IsFree() const;
  bool MayComeBack(const PopupData& data) const;

  std::shared_ptr<BaseUISubsystem> _sessionUISubsystem, _persistentUISubsystem;
  Ref<AssetLoaderController> _assetLoaderController;
  Ref<IFTUEController> _ftueController;
  std::map<PopupListType, WaitingPopupsData> _waitingPopupsData;  // A list is created when it is first used.
  bool _isDisposed = false;

  Phase _phase = Phase::Idle;
  Entry _current;
  Ref<Popup> _currentPopup;
  Ref<BaseUISubsystem> _currentUI;  // The subsystem that shows the current popup.
};

}  // namespace Tessarin
