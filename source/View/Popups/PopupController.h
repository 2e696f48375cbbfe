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

// Shows one popup at a time, the most urgent one; the others wait, equals in the order in which they came. A more
// urgent one pushes the shown one back into its list. One for each session.
//
// Listeners may show, cancel, pause and resume; an error of theirs is logged. What they show while a popup closes
// joins those that wait for its place.
class PopupController final : public Service, public IDisposable {
 public:
  using ViewType = Aldoran::UI::ViewType;

  PopupController(std::shared_ptr<TessarinSessionUISubsystem> sessionUI,
                  std::shared_ptr<TessarinPersistentUISubsystem> persistentUI);
  void SetAssetDataLoader(Ref<AssetLoaderController> assetLoaderController);
  void SetFTUEController(Ref<IFTUEController> ftueController);
  void Dispose() override;  // Closes the shown popup without an event. No popup is shown afterwards.

  // A popup whose view is not loaded when its turn comes, or refuses to open, is dropped with a warning.
  template <class T>
  void ShowPopup(typename T::Parameters data) {
    static_assert(std::derived_from<T, Popup>);
    ShowPopup(ViewType::Of<T>(), std::move(data));
  }
  // For a popup whose class is known only at run time. Nothing checks that the record fits it.
  void ShowPopup(ViewType popupType, std::shared_ptr<PopupData> data);

  // Closes it, or takes it out of its list without an event. False when it is neither shown nor waiting.
  bool TryToCancelPopup(const std::shared_ptr<PopupData>& popupData);
  Popup* GetCurrentPopup() const;  // During the events of a closing, this is still the closing popup.

  void PauseWaitingList(PopupListType listType);  // A popup that is already shown stays.
  void ResumeWaitingList(PopupListType listType);

  Event<const std::shared_ptr<PopupData>&> OnPopupOpened;
  // Also raised for a popup that only makes way for a more urgent one: its owner asks WillComeBack() before it cleans up.
  Event<const std::shared_ptr<PopupData>&> OnPopupClosed;
  // Raised when a popup of the list ends, or the list resumes, and nothing else waits in it.
  Event<PopupListType> OnPopupListEmptied;

  bool WillComeBack(const PopupData& data) const;      // For the listeners of OnPopupClosed.
  bool IsShownOrWaiting(const PopupData& data) const;  // True also while it makes way for another.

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
  std::map<PopupListType, WaitingPopupsData> _waitingPopupsData;  // a list is made when it is first named
  bool _isDisposed = false;

  Phase _phase = Phase::Idle;
  Entry _current;
  Ref<Popup> _currentPopup;
  Ref<BaseUISubsystem> _currentUI;  // The subsystem that shows the current popup.
};

}  // namespace Tessarin
