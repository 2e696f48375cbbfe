/*
 * Announces fulfilled content unlocks in popups, in two steps. Preparing picks the unlocks whose
 * requirements hold and whose id has no entry in the key-value store, loads their sprites and
 * writes the entry. Showing hands the prepared popups to the popup controller and keeps those it
 * accepts in a queue, which shrinks as they close. When the queue is empty, the sprites are
 * released and the completion event is raised. Showing takes just what preparing has finished, so
 * the two must run in that order.
 */
#include "State/Session/ContentUnlockController.h"

#include "Core/Analytics/GameEvents.h"
#include "Core/Sprites/MultiSourceSpriteController.h"
#include "Data/Rules/RequirementsUtils.h"
#include "Data/Tutorial/IFTUEController.h"
#include "GameData/GameContent.h"
#include "GameData/GameDefinitions.h"
#include "Utilities/Device/KeyValueStoreUtils.h"
#include "View/Popups/PopupController.h"
#include "View/Rewards/ContentUnlockPopup.h"
#include "engine/reflection/Enumeration.h"
#include "engine/text/Parse.h"
#include "framework/Analytics/IAnalyticsDispatcher.h"

namespace Tessarin {
namespace {

// Accepts the name in any letter case, or the number.
std::optional<ContentUnlockController::PopupType> GetPopupType(const ContentUnlockPopupData& popup) {
  const Text& text = popup.ContentUnlockData->popupType;
  // With the values in declaration order from 0, " chaptercomplete " and "1" both give
  // ChapterComplete. A text that matches nothing gives nullopt, and the popup is then skipped.
  for (const auto& [name, value] : reflect::valuesOf<ContentUnlockController::PopupType>())
    if (equalsIgnoringCase(trim(text), name) || parseLong(text) == value)
      return static_cast<ContentUnlockController::PopupType>(value);
  return std::nullopt;
}

// FindUnannounced checks only that the key exists, so the 1 has no meaning of its own.
void MarkAsAnnounced(const ContentUnlock& unlock) { KeyValueStoreUtils::SetInt(unlock.id, 1); }

}  // namespace

ContentUnlockController::ContentUnlockController(
    std::shared_ptr<const GameDefinitions> gameDefinitions, std::shared_ptr<const IPlayerState> player,
    std::shared_ptr<AssetLoaderController> assetLoaderController,
    std::shared_ptr<PopupController> popupController, Ref<const IFTUEController> ftueController,
    std::shared_ptr<Aldoran::Analytics::IAnalyticsDispatcher> analyticsDispatcher)
    : _gameDefinitions(std::move(gameDefinitions)),
      _player(std::move(player)),
      _spriteController(std::make_shared<MultiSourceSpriteController>(std::move(assetLoaderController))),
      _popupController(std::move(popupController)),
      _ftueController(std::move(ftueController)),
      _analyticsDispatcher(std::move(analyticsDispatcher)) {}

// The session's assets may have been released already, so single assets must not be released here.
void ContentUnlockController::Dispose() {
  _spriteController->Dispose();
  _spriteController->ReleaseAllSprites();
}

void ContentUnlockController::UpdateViewedContentUnlocks() {
  // Unlocks whose requirements don't hold yet stay unmarked, so they can still be announced later.
  for (const ContentUnlock* unlock : FindUnannounced()) MarkAsAnnounced(*unlock);
}

Task<> ContentUnlockController::PrepareContentUnlockData() {
  _preparedPopups.clear();
  for (const ContentUnlock* unlock : FindUnannounced()) {
    const auto popup = std::make_shared<ContentUnlockPopupData>();
    popup->Priority = unlock->priority;
    // This points into the game content instead of copying it, so the content must outlive the
    // popup.
    popup->ContentUnlockData = unlock;
    popup->CentreSprite = co_await LoadSprite(unlock->centreSprite);
    popup->LeftSprite = co_await LoadSprite(unlock->leftSprite);
    popup->RightSprite = co_await LoadSprite(unlock->rightSprite);
    _preparedPopups.push_back(popup);
    // Marking comes after the loads, so an unlock whose sprite load throws stays unmarked and is
    // found again by the next call.
    MarkAsAnnounced(*unlock);
  }
}

void ContentUnlockController::ShowContentUnlockPopups() {
  _selectedChapterId = {};
  // The exchange empties the member, so a second call can't show the same popups again.
  for (const auto& popup : std::exchange(_preparedPopups, {})) {
    const auto type = GetPopupType(*popup);
    if (!type) continue;
    popup->OnChapterSelected.add(this, [this](const Text& chapterId) { _selectedChapterId = chapterId; });
    if (type == PopupType::ChapterComplete)
      _popupController->ShowPopup<ChapterCompletePopup>(popup);
    else
      _popupController->ShowPopup<ContentUnlockPopup>(popup);
    // Only popups that the controller has really taken are waited for. One that it turned down
    // would never close, and completion would never come.
    if (_popupController->IsShownOrWaiting(*popup)) _queuedPopups.push_back(popup);
  }
  // Popups of an earlier call may still be open. Removing first keeps a single subscription.
  _popupController->OnPopupClosed.remove(this);
  if (_queuedPopups.empty())
    Complete();
  else
    _popupController->OnPopupClosed.add(this, &ContentUnlockController::HandlePopupClosed);
}

std::optional<Text> ContentUnlockController::TryGetSelectedChapter() const {
  return isBlank(_selectedChapterId) ? std::nullopt : std::optional(_selectedChapterId);
}

std::vector<const ContentUnlock*> ContentUnlockController::FindUnannounced() const {
  const GameContent& content = _gameDefinitions->GetGameContent();
  std::vector<const ContentUnlock*> unlocks;
  // The result follows the order of the content's map. The priority is only passed on to the
  // popup.
  for (const auto& [id, unlock] : content.ContentUnlocks)
    if (!KeyValueStoreUtils::Exists(unlock.id) &&
        RequirementsUtils::Evaluate(unlock.requirements, *_player, content))
      unlocks.push_back(&unlock);
  return unlocks;
}

Task<Ref<Sprite>> ContentUnlockController::LoadSprite(Text key) {
  if (isBlank(key)) co_return nullptr;
  co_return co_await _spriteController->GetSpriteAsync(key);
}

// The event comes for other popups too. The cast and the erase count filter them out: with two
// queued popups, closing a foreign one leaves two, and the second own one to close completes the
// round.
void ContentUnlockController::HandlePopupClosed(const std::shared_ptr<PopupData>& data) {
  // One that only makes way for a more urgent popup still needs its pictures.
  if (_popupController->WillComeBack(*data)) return;
  if (const auto popup = std::dynamic_pointer_cast<ContentUnlockPopupData>(data);
      std::erase(_queuedPopups, popup) > 0) {
    popup->OnChapterSelected.remove(this);
    // Without a tutorial controller the player counts as being past the tutorial.
    const bool isInTutorial = _ftueController && !_ftueController->IsLastMainFTUESequenceCompleted();
    if (isInTutorial && GetPopupType(*popup) == PopupType::ChapterComplete)
      _analyticsDispatcher->LogEvent(
          FTUEStepEvent({.step_name = "Close Prologue", .ftue_sequence = "Close Prologue Meta"}));
  }
  if (_queuedPopups.empty()) Complete();
}

void ContentUnlockController::Complete() {
  _spriteController->ReleaseAllSprites();
  // The subscription ends before the event is raised, so a listener that shows popups again keeps
  // its new subscription.
  _popupController->OnPopupClosed.remove(this);
  OnContentUnlocksCompleted();
}

}  // namespace Tessarin
