/*
 * Presents a queue of new creatures one at a time, with the same timeline for each.
 * PlaySequenceAsync() shows the front entry and waits for the timeline; EndSequence() then removes
 * that entry and brings the buttons back, even after a failure. The continue button starts the
 * next sequence or, once the queue is empty, closes the popup. The queue is part of the shared
 * popup data, so opening again with the same data goes on with the creatures that are left.
 */
#include "View/Roster/UnlockDinoPopup.h"

#include "Core/AssetLoader/AssetLoaderController.h"
#include "Core/Sprites/SpritesContainer.h"
#include "Data/Presentation/CharacterTemplate.h"
#include "Utilities/Looks/RarityColor.h"
#include "View/Roster/PrefabPreviewWidget.h"
#include "engine/camera/RigCamera.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Label.h"
#include "engine/canvas/Picture.h"
#include "engine/rendering/Lighting.h"
#include "engine/timelines/TimelineDirector.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::UnlockDinoPopup, Tessarin::Popup, Tessarin::UnlockDinoPopupFields>;
template struct engine::Callable<&Tessarin::UnlockDinoPopup::SkipPoint>;
template struct engine::Callable<&Tessarin::UnlockDinoPopup::Skip>;

namespace Tessarin {

static constexpr float kUnlockDinoCameraAimComposerScreenX = 0.5f;

// A more urgent popup may have replaced this one after it had presented the last creature. Then there is
// nothing left to show.
bool UnlockDinoPopup::ShouldOpen(const Args& args) {
  return !args.Read<Parameters>()->UnlockableCharacters.empty();
}

void UnlockDinoPopup::PrepareOpening(const Args& args) {
  Popup::PrepareOpening(args);
  _data = args.Read<Parameters>();
  if (const Ref loader = GetAssetLoader(args))
    _assetLoaderController = std::static_pointer_cast<AssetLoaderController>(loader->shared_from_this());
  _director->timeline = _timeline;
  _skipPoints.Read(*_director, _skipTrack);
}

void UnlockDinoPopup::OnStartOpening() {
  Popup::OnStartOpening();
  _quality.emplace(*_keylight);
  Listen(_skipAllButton->onClicked, &UnlockDinoPopup::RequestClose);
  Listen(_continueButton->onClicked, &UnlockDinoPopup::HandleContinueClicked);
  Listen(_dinosaursButton->onClicked, [this] {
    // Raised before the close request, because closing sets _data to null.
    _data->OnDinosaursRequested(_currentDinosaurId);
    RequestClose();
  });
  StartSequence();
}

void UnlockDinoPopup::OnStartClosing() {
  Popup::OnStartClosing();
  _director->play(nullptr);
  _quality.reset();
  _prefabPreviewWidget->ClearPreview();
  // Released after the preview is cleared, as _shown keeps the model in memory.
  _shown = {};
  _data = nullptr;
}

void UnlockDinoPopup::HandleContinueClicked() {
  if (_data->UnlockableCharacters.empty())
    RequestClose();
  else
    StartSequence();
}

// ---- A creature

void UnlockDinoPopup::StartSequence() { forget(PlaySequenceAsync()); }

Task<> UnlockDinoPopup::PlaySequenceAsync() {
  // Keeps the data alive and marks this run. Closing sets _data to null, which ends the loop below
  // and skips EndSequence(), so a creature whose presentation was broken off stays in the queue.
  const Parameters data = _data;
  // Also after a failure, or the player would have no button left.
  const engine::OnExit end([this, data] {
    if (_data == data) EndSequence();
  });
  _skipPoints.Restart();
  SetButtons(true);
  ShowDinosaur(_data->UnlockableCharacters.front());
  _director->play(_timeline);
  // A timeline paused midway still counts as playing. With an initial time of 0, a pause at 2.5
  // keeps the sequence waiting, while a pause at 0 ends it.
  const auto isPlaying = [this] {
    return _director->isPlaying() || (_director->isPaused() && _director->time() > _director->initialTime);
  };
  while (_data == data && isPlaying()) co_await nextFrame();
}

void UnlockDinoPopup::EndSequence() {
  std::vector<UnlockDino>& waiting = _data->UnlockableCharacters;
  // Removed before the buttons are set, because they depend on what is left: of three creatures
  // two remain, and the skip-all button appears; of two only one remains, and it stays hidden.
  if (!waiting.empty()) waiting.erase(waiting.begin());
  SetButtons(false);
}

void UnlockDinoPopup::Skip() { _skipPoints.TrySkip(*_director); }

void UnlockDinoPopup::SetButtons(bool isPlayingSequence) {
  CanRequestBackAction = !isPlayingSequence;
  _skipAllButton->object().setActive(!isPlayingSequence && _data->UnlockableCharacters.size() > 1);
  _continueButton->object().setActive(!isPlayingSequence);
  _dinosaursButton->object().setActive(!isPlayingSequence && _data->ShowDinosaurButton);
}

void UnlockDinoPopup::ShowDinosaur(UnlockDino dinosaur) {
  _prefabPreviewWidget->ClearPreview();
  // Takes over the caller's copy, so the model outlives the queue entry that EndSequence() erases.
  _shown = std::move(dinosaur);
  const DataModels::Character& character = *_shown.Character;
  _currentDinosaurId = character.id;
  ShowTexts(character, _shown.CharacterTemplate ? _shown.CharacterTemplate->Id : character.id);
  // Without a model or template the texts still appear, and the timeline plays over an empty
  // preview.
  if (!_shown.CharacterPrefab || !_shown.CharacterTemplate) return;
  _prefabPreviewWidget->UpdateCharacterPreview(*_shown.CharacterPrefab,
                                               _shown.CharacterTemplate->UnlockCameraSettings,
                                               _assetLoaderController, nullptr,
                                               /*isPlayingPoseBreakAnimations=*/true);
  _prefabPreviewWidget->SetCameraAimComposerScreenX(kUnlockDinoCameraAimComposerScreenX);
}

void UnlockDinoPopup::ShowTexts(const DataModels::Character& character, const Text& name) {
  const ILocalizationProvider& texts = *GetLocalizationProvider();
  for (const Ref<Picture>& icon : _dinoMasterIcons)
    icon->setSprite(_data->SpritesContainer->GetSprite(format("UI_Icon_{0}", character.master)));
  _dinoNameText->setText(
      texts.GetText("UnlockDinoSequence_new_dinosaur_name", {texts.GetText(format("{0}_name", name))}));
  _rarityText->setText(texts.GetText(format("rarity_{0}", character.rarity)));
  _rarityText->setColor(_rarityColors->GetRarityColor(character.rarity));
  // Also switches off the background of the previous creature if its rarity was different.
  for (const DinosaurRarityBackgrounds& each : _vfxRarityBackgrounds)
    each.Background->setActive(each.Rarity == character.rarity);
  const LevelableWithXp* mastery = _data->Masteries->find(character.master);
  // Levels are stored from zero: level 4 is shown as 5, and a mastery without an entry as 1.
  _masteryText->setText(texts.GetText("int_number", {mastery ? mastery->level + 1 : 1}));
}

}  // namespace Tessarin
