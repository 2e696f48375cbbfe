/*
 * Shows dialogue lines in a view, waits until each is dismissed or its time is over, and keeps
 * track of the atlases with the speakers' portraits. Loading by id also chooses the sequence;
 * starting by id reads that stored choice back, so loading has to come first. A running dialogue
 * or single line has a Stage in _stages, and stages with the same layout share one view, which
 * closes with the last of them. Button presses and forced stops only raise the counters in
 * _requests; the waiting coroutines compare them with a snapshot and then do the closing.
 */
#include "State/Sequences/DialogManager.h"

#include "Core/Analytics/GameEvents.h"
#include "Core/Sprites/SpriteAtlasController.h"
#include "Data/Rules/ContentChoice.h"
#include "GameData/GameContent.h"
#include "GameData/GameDefinitions.h"
#include "State/Sequences/ScriptedSequenceManager.h"
#include "Utilities/Constants/Characters.h"
#include "Utilities/Constants/StoredValues.h"
#include "Utilities/Device/KeyValueStoreUtils.h"
#include "View/TessarinSessionUISubsystem.h"
#include "View/Tutorial/DialogNames.h"
#include "View/Tutorial/DialogView.h"
#include "View/Tutorial/FTUEDialogView.h"
#include "framework/Analytics/IAnalyticsDispatcher.h"

namespace Tessarin {

using DataModels::DialogLayoutType;

struct DialogManager::Stage {
  DialogLayoutType layout{};
  Ref<IDialogView> view;
  // The counters at the time of opening. Once they differ from _requests, the line has been
  // dismissed, even if its wait has yet to wake up.
  Requests openedAt;
  // The latest line.
  Dialog dialog;
  Text formatStringLocID;
  bool isRaycastBlockingEnabled = false;
};

DialogManager::DialogManager(std::shared_ptr<TessarinSessionUISubsystem> sessionUI,
                             std::shared_ptr<SpriteAtlasController> spriteAtlasController,
                             std::shared_ptr<const GameDefinitions> controller,
                             std::shared_ptr<Aldoran::Analytics::IAnalyticsDispatcher> analyticsDispatcher)
    : _sessionUI(std::move(sessionUI)),
      _spriteAtlasController(std::move(spriteAtlasController)),
      _controller(std::move(controller)),
      _analyticsDispatcher(std::move(analyticsDispatcher)) {}

// Only sets a flag. A wait under way throws TaskCancelled after its next frame, and from then on
// CloseDialogView() leaves the views alone.
void DialogManager::Dispose() { _isDisposed = true; }

// ---- The choice of a sequence

const DataModels::DialogSequence& DialogManager::ChooseDialogSequence(const DialogList& dialogs,
                                                                      const Text& dialogId) {
  const DataModels::DialogSequence* chosen = Tessarin::ChooseDialogSequence(dialogs, dialogId);
  if (!chosen) throw NotFoundError("the dialogue " + dialogId + " has no sequences");
  return *chosen;
}

// ---- The portraits

namespace {

List<Dialog> GetLines(const DataModels::DialogSequence& sequence) {
  List<Dialog> lines;
  for (const auto& [key, line] : sequence.dialogs) lines.push_back(line);
  return lines;
}

}  // namespace

Task<> DialogManager::InitializeDialogAssetsAsync(Text dialogId) {
  const DialogList& dialogs = _controller->GetGameContent().Dialogs.at(dialogId);
  co_await InitializeDialogAssetsAsync(GetLines(ChooseDialogSequence(dialogs, dialogId)));
}

Task<> DialogManager::InitializeDialogAssetsAsync(List<Dialog> dialogs) {
  std::vector<Task<>> loads;
  for (const Dialog& dialog : dialogs) loads.push_back(InitializeDialogAssetsAsync(dialog));
  co_await whenAll(loads);
  _areAssetsLoaded = true;
}

Task<> DialogManager::InitializeDialogAssetsAsync(Dialog dialog) {
  const std::string tag = format(Constants::Dialogs::kCharacterAtlasTemplate, GetActorId(dialog));
  // Inserted before the wait, so that lines of one actor acquire the atlas once: actors A, A, B
  // lead to two loads.
  if (!_spriteAtlasIds.insert(tag).second) co_return;
  const Task<Ref<Atlas>> load = _spriteAtlasController->AcquireSpriteAtlasAsync(tag, /*useVariants=*/false);
  // settled() doesn't throw, which leaves time to take the tag out again. A tag kept after a
  // failed load would block a retry and be released without having been acquired.
  co_await load.settled();
  if (load.status() != TaskStatus::Completed) _spriteAtlasIds.erase(tag);
  load.result();  // Throws the load's error.
}

void DialogManager::ReleaseDialogAssets() {
  if (!std::exchange(_areAssetsLoaded, false)) return;
  ForceStopDialog();
  // The set is emptied first and holds finished tags, so each atlas is released once, under the
  // hero's id it was loaded with.
  for (const std::string& tag : std::exchange(_spriteAtlasIds, {}))
    _spriteAtlasController->ReleaseSpriteAtlas(tag);
}

// Both the atlas tag and the sprite name come from this id, so the hero has to be set before the
// portraits load.
Text DialogManager::GetActorId(const Dialog& dialog) const {
  return dialog.actorId == "Handler" ? _selectedHeroId : dialog.actorId;
}

Ref<Sprite> DialogManager::GetAtlasSprite(const Text& characterId, const Text& characterPose) const {
  return _spriteAtlasController->GetSpritesContainer()->GetSprite(
      format(Constants::Dialogs::kAtlasSpriteTemplate, characterId, characterPose));
}

// ---- The lines

Task<> DialogManager::StartDialogSequenceAsync(Text dialogId,
                                               ScriptedSequenceManagers scriptedSequenceManagers,
                                               Text formatStringLocID) {
  const DialogList& dialogs = _controller->GetGameContent().Dialogs.at(dialogId);
  // Doesn't choose again, because another choice could name a sequence whose portraits aren't
  // loaded.
  const Text chosen = KeyValueStoreUtils::GetString(
      format(Constants::PlayerPrefStrings::kLastChosenDialogSequence, dialogId), nullptr);
  co_await StartDialogSequenceAsync(GetLines(dialogs.dialogSequences.at(chosen)),
                                    std::move(scriptedSequenceManagers), std::move(formatStringLocID));
}

Task<> DialogManager::StartDialogSequenceAsync(List<Dialog> dialogs,
                                               ScriptedSequenceManagers scriptedSequenceManagers,
                                               Text formatStringLocID) {
  // A changed skip counter ends the loop before the next line, whereas a changed next counter ends
  // only the current wait.
  const int skipRequests = _requests.skip;
  StagePointer stage;
  const OnExit close([&] { CloseDialogView(stage); });
  for (const Dialog& dialog : dialogs) {
    if (_requests.skip != skipRequests) break;
    const auto layout = ParseDialogName<DialogLayoutType>(dialog.layout);
    if (!stage || stage->layout != layout) {
      CloseDialogView(stage);
      stage = OpenDialogView(layout);
    }
    ShowLine(*stage, dialog, formatStringLocID, /*isRaycastBlockingEnabled=*/true);
    co_await WaitForDialog(dialog);
    for (const Ref<ScriptedSequenceManager>& manager : scriptedSequenceManagers)
      if (manager) co_await manager->PlayDialogEndTimelineAsync(dialog.id);
  }
}

Task<> DialogManager::ShowStandloneDialogAsync(Dialog dialog, bool isRaycastBlockingEnabled,
                                               Text formatStringLocID) {
  const auto layout = ParseDialogName<DialogLayoutType>(dialog.layout);
  // The shown line may have been closed in this very frame, and its wait hasn't noticed yet.
  if (_standaloneStage && _standaloneStage->openedAt != _requests)
    CloseDialogView(std::exchange(_standaloneStage, nullptr));
  if (_standaloneStage) {
    // The call that opened the stage goes on waiting, with its own line's delay, and this call
    // returns without waiting.
    if (_standaloneStage->layout == layout)
      ShowLine(*_standaloneStage, dialog, formatStringLocID, isRaycastBlockingEnabled);
    co_return;
  }

  const StagePointer stage = _standaloneStage = OpenDialogView(layout);
  const OnExit close([&] {
    // A newer call may have closed this stage and stored its own, which must stay.
    // CloseDialogView() then finds this one gone and does nothing.
    if (_standaloneStage == stage) _standaloneStage = nullptr;
    CloseDialogView(stage);
  });
  ShowLine(*stage, dialog, formatStringLocID, isRaycastBlockingEnabled);
  co_await WaitForDialog(dialog);
}

Task<> DialogManager::WaitForDialog(Dialog dialog) {
  const Requests before = _requests;
  const double start = Loop::exactRealTime();
  bool isTimeOver = false;
  while (!isTimeOver && _requests == before) {
    // A negative delay means no time limit. The check comes before the frame, so a delay of 0
    // still shows the line for one frame.
    isTimeOver = dialog.autoSkipDelay >= 0 && Loop::exactRealTime() >= start + dialog.autoSkipDelay;
    co_await nextFrame();
    if (_isDisposed) throw TaskCancelled();
  }
}

// ---- The views

DialogManager::StagePointer DialogManager::OpenDialogView(DialogLayoutType layoutType) {
  Ref<IDialogView> view;
  if (layoutType == DialogLayoutType::Default) {
    const Ref large = _sessionUI->ShowView<DialogView>();
    // The view may be open already for another stage, so the handler is removed first; otherwise
    // one press would call it twice.
    large->OnSkipSequenceRequested.remove(this);
    large->OnSkipSequenceRequested.add(this, &DialogManager::ForceStopDialog);
    view = large;
  } else {
    view = Ref(_sessionUI->ShowView<FTUEDialogView>());
  }
  view->OnNextDialogRequested.remove(this);
  view->OnNextDialogRequested.add(this, &DialogManager::ForceRequestNextDialog);
  return _stages.emplace_back(std::make_shared<Stage>(layoutType, view, _requests));
}

void DialogManager::ShowLine(Stage& stage, const Dialog& dialog, const Text& formatStringLocID,
                             bool isRaycastBlockingEnabled) const {
  // Kept in the stage so that the line can be drawn again when another stage gives up the shared
  // view.
  stage.dialog = dialog;
  stage.formatStringLocID = formatStringLocID;
  stage.isRaycastBlockingEnabled = isRaycastBlockingEnabled;
  UpdateView(stage);
}

void DialogManager::UpdateView(const Stage& stage) const {
  const Text actorId = GetActorId(stage.dialog);
  stage.view->UpdateDialog(stage.dialog, GetAtlasSprite(actorId, stage.dialog.pose), actorId,
                           stage.formatStringLocID, stage.isRaycastBlockingEnabled);
}

void DialogManager::CloseDialogView(const StagePointer& stage) {
  // Erasing comes first because it also covers null and a second close: neither is in _stages, so
  // the stage isn't dereferenced.
  if (std::erase(_stages, stage) == 0 || !stage->view || _isDisposed) return;
  if (const Text& sequence = stage->dialog.ftueCloseDialogAnalyticsEvent; !isBlank(sequence))
    _analyticsDispatcher->LogEvent(FTUEStepEvent({.step_name = "Close Dialogue", .ftue_sequence = sequence}));

  const auto other = std::ranges::find(_stages, stage->view, &Stage::view);
  // The view is still in use, so it goes back to the line of the oldest remaining stage instead of
  // closing.
  if (other != _stages.end()) return UpdateView(**other);
  stage->view->OnNextDialogRequested.remove(this);
  if (auto* large = dynamic_cast<DialogView*>(stage->view.get())) large->OnSkipSequenceRequested.remove(this);
  _sessionUI->CloseView(dynamic_cast<View*>(stage->view.get()));
}

}  // namespace Tessarin
