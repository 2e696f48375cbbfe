/*
 * Keeps a roster screen's characters, its popup, its animations and its turntable preview in step
 * with each other. PrepareRoster() fills the list, a data listener refreshes the owned states, and
 * OnStartClosing() empties the list and releases the preview. Animations run as routines through
 * StartAnimation(), which ends the one before, so the finish handlers placed after a co_yield are
 * skipped when another animation cuts in. Preview loads are numbered, and a result that is no
 * longer the latest is dropped.
 */
#include "View/Roster/RosterView.h"

#include "Core/Sprites/SpritesContainer.h"
#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Player/UnlockablesDataController.h"
#include "Data/Player/UserDataController.h"
#include "Data/Presentation/CharacterTemplate.h"
#include "GameData/GameContent.h"
#include "Utilities/Content/CompanionUtils.h"
#include "View/Widgets/FloatingTextWidget.h"
#include "View/Widgets/Tooltips/TooltipControllerBehaviour.h"
#include "View/WorldMap/WorldMapCharacterVisualsContainer.h"
#include "engine/animation/Animator.h"
#include "engine/canvas/Button.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::RosterView, Tessarin::FTUEView, Tessarin::RosterViewFields>;

namespace Tessarin {

const GameContent& RosterView::GetGameContent() const {
  return GetGameDefinitionDataController()->GetGameContent();
}

RosterWidgetServices RosterView::GetWidgetServices() const {
  return {.gameDefinitions = GetGameDefinitionDataController(),
          .spritesContainer = GetSessionSpritesContainer(),
          .userDataController = GetUserDataController(),
          .localizationProvider = GetLocalizationProvider()};
}

// ---- The characters

const CharacterSplinteredState* RosterView::FindOwned(const Text& characterId) const {
  return GetUserDataController()->GetUnlockablesDataController().GetUnlockableCharacters().find(characterId);
}

void RosterView::PrepareRoster(const ParamsBase& params) {
  _roster = params;
  _characters.clear();
  const GameContent& content = GetGameContent();
  // The entries point into the content instead of copying it, so the content has to outlive the
  // list, which is emptied on closing.
  for (const auto& [id, character] : content.Characters)
    if (CompanionUtils::IsCompanionEnabled(id, content.Companions))
      _characters.push_back({.Definition = &character});
  // The qualified name bypasses virtual dispatch, so an override in a derived screen doesn't run
  // while the screen is still being prepared.
  RosterView::HandleUnlockablesDataUpdated();
  _rosterPopupWidget->object().setActive(false);
}

void RosterView::HandleUnlockablesDataUpdated() {
  for (RosterEntry& entry : _characters) {
    const CharacterSplinteredState* owned = FindOwned(entry.Definition->id);
    // The state is copied, so the entry doesn't depend on the player's data staying in place. A
    // character that isn't owned gets nullopt.
    entry.State = owned ? std::optional(*owned) : std::nullopt;
  }
}

// ---- Opening and closing

void RosterView::OnStartOpening() {
  FTUEView::OnStartOpening();
  Listen(_backButton->onClicked, &RosterView::RequestBack);
  Listen(GetUserDataController()->GetUnlockablesDataController().OnDataUpdated,
         [this] { HandleUnlockablesDataUpdated(); });
}

void RosterView::OnStartClosing() {
  FTUEView::OnStartClosing();
  // The player may leave for the shop while a popup shows. Left there, it would keep the next visit from being refreshed.
  _rosterPopupWidget->OnBackRequested.remove(this);
  _rosterPopupWidget->Clean();
  _rosterPopupWidget->object().setActive(false);
  _characters.clear();
  ReleasePreviews();
  DoAnimation(_animationNames.OutHash());
}

Steps RosterView::DoClose() {
  co_yield FTUEView::DoClose();
  // OnStartClosing() started the closing animation. The local pointer keeps its routine alive
  // during the wait, whatever happens to the member. It is null if the animation ended at once.
  if (const std::shared_ptr<Routine> ending = _currentAnimationCoroutine) co_yield ending;
}

// One press undoes one layer: the tooltip first, then whatever the base class handles, then the
// popup. True means that the key has been used up.
bool RosterView::BackRequested(bool isFTUECurrentlyPlaying) {
  if (GetTooltipController()->TryHideTooltip()) return true;
  if (FTUEView::BackRequested(isFTUECurrentlyPlaying)) return true;
  if (CanRequestBackAction || IsCurrentlyBlockingInput() || isFTUECurrentlyPlaying ||
      !IsRosterPopupWidgetShown())
    return false;
  HidePopup();
  return true;
}

// ---- The popup

void RosterView::ShowPopup(RosterPopupWidget& widget) {
  StopCurrentAnimationCoroutine();  // One that hides the popup before this one ends here, and not after it.
  _rosterPopupWidget->OnBackRequested.remove(this);
  _rosterPopupWidget->OnBackRequested.add(this, [this] { HidePopup(); });
  _isPopupHiding = false;
  _rosterPopupWidget->Show(widget);
  _rosterPopupWidget->object().setActive(true);
  StartAnimation(PlayPopupShowing());
  CanRequestBackAction = false;
}

Steps RosterView::PlayPopupShowing() {
  co_yield DoAnimationAsync(_animationNames.ShowPopupHash());
  HandlePopupOpeningAnimationFinished();
}

void RosterView::HidePopup() {
  if (!IsRosterPopupWidgetShown()) return;
  // Set before HandlePopupClosed() runs, so the popup already counts as closed there, although its
  // object stays active until the animation ends. The flag holds until ShowPopup(), and a second
  // HidePopup() before that returns at once.
  _isPopupHiding = true;
  _errorMessageWidget->HideText();  // It was about the popup.
  _rosterPopupWidget->OnBackRequested.remove(this);
  StartAnimation(PlayPopupHiding());
  HandlePopupClosed();
  CanRequestBackAction = true;
}

Steps RosterView::PlayPopupHiding() {
  // Another animation may end this one early, and the popup has to go all the same.
  const OnExit clean([this] {
    if (!_rosterPopupWidget) return;
    _rosterPopupWidget->object().setActive(false);
    _rosterPopupWidget->Clean();
  });
  co_yield DoAnimationAsync(_animationNames.HidePopupHash());
  // Reached only if the animation wasn't cut short. The exit handler runs after this call, so the
  // popup still has its content here.
  HandlePopupClosingAnimationFinished();
}

// ---- Animations

bool RosterView::IsPlaying(int stateHash) const {
  return GetAnimator() && GetAnimator()->enabled() && GetAnimator()->current(0).nameHash == stateHash;
}

Steps RosterView::DoAnimationAsync(int stateHash) {
  _lastAnimationTriggerHash = stateHash;
  co_yield FTUEView::DoAnimationAsync(stateHash);
}

void RosterView::StartAnimation(Steps steps) {
  StopCurrentAnimationCoroutine();
  std::shared_ptr<Routine> routine = startRoutine(std::move(steps));
  // A routine can end within startRoutine(), and its finish handler may have started the next
  // animation by then. Storing the ended one would overwrite the newer one.
  if (routine && !routine->ended()) _currentAnimationCoroutine = std::move(routine);
}

void RosterView::StopCurrentAnimationCoroutine() {
  stopRoutine(std::exchange(_currentAnimationCoroutine, nullptr));
}

void RosterView::DoOpeningAnimation() { StartAnimation(PlayOpening()); }

Steps RosterView::PlayOpening() {
  co_yield DoAnimationAsync(_animationNames.InUnlockedCharacterHash());
  HandleViewOpeningAnimationFinished();
}

void RosterView::DisplayFloatingText(std::string_view messageLocKey) {
  _errorMessageWidget->ShowText(GetLocalizationProvider()->GetText(messageLocKey));
}

// ---- The model on the turntable

Task<std::optional<RosterView::Preview>> RosterView::LoadPreviewAsync(Ref<const CharacterTemplate> character,
                                                                      bool isOwned) {
  // If this is request 4 and another preview is asked for during a wait, _lastPreview becomes 5,
  // and this one returns nullopt when it resumes.
  const int request = ++_lastPreview;
  const Ref<const WorldMapCharacterVisualsContainer> visuals = _roster.CharacterVisuals;
  Preview preview;
  // Noted before the wait, so ReleasePreviews() also covers a load that is still under way.
  _characterVisuals.push_back(character.get());
  preview.Figure = co_await visuals->GetPreviewPrefabAsync(*character);
  if (request != _lastPreview) co_return std::nullopt;
  if (!isOwned && character->LockedMaterial.valid()) {
    _lockedMaterials.push_back(character.get());
    preview.LockedMaterial = co_await visuals->GetLockedMaterialAsync(*character);
    if (request != _lastPreview) co_return std::nullopt;
  }
  co_return preview;
}

void RosterView::ReleasePreviews() {
  // Makes loads that are still under way return nullopt when they resume.
  ++_lastPreview;
  if (_roster.CharacterVisuals) {
    _roster.CharacterVisuals->ReleasePreviewPrefab(_characterVisuals);
    _roster.CharacterVisuals->ReleaseLockedMaterial(_lockedMaterials);
  }
  _characterVisuals.clear();
  _lockedMaterials.clear();
}

}  // namespace Tessarin
