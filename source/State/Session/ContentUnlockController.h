#pragma once
#include "Data/Popups/PlayerPopupData.h"
#include "framework/IDisposable.h"

namespace Aldoran::Analytics {
class IAnalyticsDispatcher;
}

namespace Tessarin {

class AssetLoaderController;
class GameDefinitions;
class IFTUEController;
class IPlayerState;
class MultiSourceSpriteController;
class PopupController;

// Shows a popup for each thing that the player has unlocked, once, when he is back on the world map. The
// device remembers an unlock as soon as its popup is prepared, whether or not he sees it.
class ContentUnlockController final : public Service, public IDisposable {
 public:
  enum class PopupType { ContentUnlock, ChapterComplete };

  ContentUnlockController(std::shared_ptr<const GameDefinitions> gameDefinitions,
                          std::shared_ptr<const IPlayerState> player,
                          std::shared_ptr<AssetLoaderController> assetLoaderController,
                          std::shared_ptr<PopupController> popupController,
                          Ref<const IFTUEController> ftueController,
                          std::shared_ptr<Aldoran::Analytics::IAnalyticsDispatcher> analyticsDispatcher);
  void Dispose() override;

  // Call it at the end of loading. Everything that is unlocked by then is never announced.
  void UpdateViewedContentUnlocks();
  // Call it while the world map is prepared. It finds new unlocks and loads their pictures.
  Task<> PrepareContentUnlockData();
  // Call it when the main menu is entered. It queues the prepared popups.
  void ShowContentUnlockPopups();

  // Returns the chapter that the player has chosen in one of the popups since they were last shown.
  std::optional<Text> TryGetSelectedChapter() const;

  Event<> OnContentUnlocksCompleted;  // Raised when the last popup has closed, or when there was none.

 private:
  std::vector<const DataModels::ContentUnlock*> FindUnannounced() const;
  Task<Ref<Sprite>> LoadSprite(Text key);
  void HandlePopupClosed(const std::shared_ptr<PopupData>& data);
  void Complete();

  std::shared_ptr<const GameDefinitions> _gameDefinitions;
  std::shared_ptr<const IPlayerState> _player;
  std::shared_ptr<MultiSourceSpriteController> _spriteController;
  std::shared_ptr<PopupController> _popupController;
  Ref<const IFTUEController> _ftueController;
  std::shared_ptr<Aldoran::Analytics::IAnalyticsDispatcher> _analyticsDispatcher;

  std::vector<std::shared_ptr<ContentUnlockPopupData>> _preparedPopups, _queuedPopups;
  Text _selectedChapterId;
};

}  // namespace Tessarin
