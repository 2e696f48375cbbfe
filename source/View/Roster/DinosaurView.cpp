/*
 * Runs the screen with the player's creatures: a pooled scroll of cards, the model and panels of
 * the selected creature, and the popups that upgrade it. Opening sets up the panels, then the
 * listeners, then the cards, and closing takes them down. _characters holds the sorted roster, and
 * _currentlyShownCharacters a filtered copy whose indexes are those of the cards. Select stores
 * the creature in _currentCharacter, from which the panels, popups and animations are filled.
 * Upgrades leave as requests, and the Start and Complete methods show their outcome.
 */
#include "View/Roster/DinosaurView.h"

#include "Core/AssetLoader/AssetLoaderController.h"
#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Player/UserDataController.h"
#include "Data/Presentation/CharacterTemplate.h"
#include "Data/Rules/UserDataUtils.h"
#include "GameData/GameContent.h"
#include "Utilities/Constants/Characters.h"
#include "Utilities/Pooling/GameObjectPoolerComponent.h"
#include "View/Roster/CharacterSwapListWidget.h"
#include "View/Roster/CompanionSelectionWidget.h"
#include "View/Roster/DinoAbilityPanel.h"
#include "View/Roster/DinoInfoPanel.h"
#include "View/Roster/DinoRankUpRosterWidget.h"
#include "View/Roster/DinoUpgradePanel.h"
#include "View/Roster/PrefabPreviewWidget.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/GridLayout.h"
#include "engine/rendering/Lighting.h"
#include "engine/rendering/ParticleEffect.h"
#include "framework/Localization/ILocalizationProvider.h"
#include "framework/Utils/Async/TaskExtensions.h"

template struct reflect::Class<Tessarin::DinosaurView, Tessarin::RosterView, Tessarin::DinosaurViewFields>;

namespace Tessarin {

// Moves the model aside for an open panel. 0 is one edge of the screen and 1 the other.
static constexpr float kDinosaurUpgradeCameraAimComposerScreenX = 0.3f;

// ---- Opening and closing

void DinosaurView::PrepareOpening(const Args& args) {
  RosterView::PrepareOpening(args);
  const Parameters& parameters = args.Read<Parameters>();
  PrepareRoster(parameters);
  _rankUpFTUEDinosaurId = parameters.RankUpFTUEDinosaurId;
  // Select ignores a creature that is already selected. Without this reset, a creature left over
  // from an earlier opening would not be shown again.
  _currentCharacter = nullptr;
  _isBioOpen = false;
  _previewSection->setActive(false);

  const RosterWidgetServices services = GetWidgetServices();
  _infoPanel->Initialize(services, GetTooltipController(), parameters.MissionFactionTag);
  _abilityPanel->Initialize(services, GetTooltipController(), parameters.MissionFactionTag);
  _upgradePanel->Initialize(services);
  _unlockPanel->Initialize(services);
  _levelUpRosterWidget->Initialize(services);
  _dinoRankUpRosterWidget->Initialize(services);
}

void DinosaurView::OnStartOpening() {
  RosterView::OnStartOpening();
  // Lives until OnStartClosing resets it, so it covers the time in which the screen is open.
  _quality.emplace(*_keylight);
  // These two must be connected before ShowCompanions sets the number of cards, because the scroll
  // has its cards filled through them.
  Listen(_characterPoolHandler->OnShowWidget, &DinosaurView::ShowCard);
  Listen(_characterPoolHandler->OnHideWidget, [this](CharacterWidget& card, int) { HideCard(card); });

  Listen(_upgradePanel->OnLevelUpClicked, &DinosaurView::OpenLevelUpPopup);
  Listen(_upgradePanel->OnRankUpClicked, &DinosaurView::OpenRankUpPopup);
  // The state that comes with the event is ignored. Whatever is shown afterwards looks the state
  // up again by the creature's id.
  Listen(_levelUpRosterWidget->OnLevelUpRequested,
         [this](const Character& character, const CharacterSplinteredState&, const CostList& costs) {
           OnLevelUpRequested(character, costs);
         });
  Listen(_dinoRankUpRosterWidget->OnLevelUpRequested,
         [this](const Character& character, const CharacterSplinteredState&, const CostList& costs) {
           OnRankUpRequested(character, costs);
         });
  Listen(_levelUpRosterWidget->OnFinishingLevelUpAnimation,
         [this](int) { HandleLevelUpAnimationFinished(); });
  Listen(_dinoRankUpRosterWidget->OnFinishingLevelUpAnimation,
         [this](int) { HandleRankUpAnimationFinished(); });
  // Drops a click that arrives when nothing is selected or when the creature is already shown as
  // owned, so that it isn't requested a second time.
  Listen(_unlockPanel->OnUnlockClicked, [this] {
    if (_currentCharacter && !_isShownAsOwned) OnBuyCharacterRequested(*_currentCharacter);
  });
  Listen(_showInfoButton->onClicked, &DinosaurView::OpenBio);
  Listen(_closeInfoButton->onClicked, &DinosaurView::CloseBio);
  Listen(_showFindButton->onClicked, &DinosaurView::RequestFindPopup);
  DoOpeningAnimation();
}

void DinosaurView::OnEndOpening() {
  RosterView::OnEndOpening();
  ShowCompanions();
  // Has to follow ShowCompanions, which sorts the cards and may move one to the front; an index
  // taken earlier could point at another creature.
  const int focus = FindIndex(_roster.CharacterIdToFocus);
  // An unknown id gives -1, which becomes 0 and selects the first card without scrolling. A found
  // index such as 7 is selected and scrolled to.
  if (!_currentlyShownCharacters.empty()) Select(*_currentlyShownCharacters[std::max(focus, 0)].Definition);
  if (focus >= 0) _characterPoolHandler->ScrollTo(focus, /*shouldBeCentered=*/false);
}

void DinosaurView::OnStartClosing() {
  RosterView::OnStartClosing();
  _quality.reset();
  _currentCharacter = nullptr;
  // The scroll is emptied before the list, since ShowCard reads the list by the index of a card.
  _characterPoolHandler->EmptyScroll();
  _currentlyShownCharacters.clear();
}

void DinosaurView::OnEndClosing() {
  RosterView::OnEndClosing();
  // The model stays until the closing has ended, so that it doesn't vanish while the screen is
  // still visible.
  _prefabPreview->ClearPreview();
}

void DinosaurView::SetupAnimationEnd() {
  RosterView::SetupAnimationEnd();
  HandleAnimationFinished();
}

// ---- The cards

void DinosaurView::FillShownCharacters() {
  // Copies the entries in the order of _characters. The copy doesn't follow later changes, so this
  // has to run again after each sorting, moving or reloading of _characters.
  _currentlyShownCharacters.clear();
  std::ranges::copy_if(_characters, std::back_inserter(_currentlyShownCharacters),
                       [](const RosterEntry& entry) {
                         return entry.Definition->type == Constants::CharacterTypes::kCompanion;
                       });
}

void DinosaurView::ShowCompanions() {
  CharacterSorter::SortCompanions(_characters, *GetLocalizationProvider(), GetGameContent(),
                                  *GetUserDataController(), _roster.MissionFactionTag);
  // The tutorial points at a card, which has to be in view: in one of the first two lines.
  const auto pointedAt = std::ranges::find(_characters, _rankUpFTUEDinosaurId,
                                           [](const RosterEntry& entry) { return entry.Definition->id; });
  // The position of the tutorial's card is judged in the filtered list, so that list has to be
  // filled before the test below.
  FillShownCharacters();
  // With 4 columns the limit is 8: index 7 is the end of the second line and stays, index 8 starts
  // the third line and is moved. A creature that the filter leaves out has index -1 and is never
  // moved.
  if (pointedAt != _characters.end() &&
      FindIndex(_rankUpFTUEDinosaurId) >= 2 * _characterGridLayoutGroup->constraintCount) {
    // Brings one entry to the front and keeps the others in order: A B C D with D pointed at
    // becomes D A B C. The filtered copy still has the old order and is filled again.
    std::rotate(_characters.begin(), pointedAt, std::next(pointedAt));
    FillShownCharacters();
  }
  // The same index may now stand for another creature, so the cards are given back and asked for
  // again.
  _characterPoolHandler->EmptyScroll();
  _characterPoolHandler->SetCount(static_cast<int>(_currentlyShownCharacters.size()));
}

void DinosaurView::HandleUnlockablesDataUpdated() {
  RosterView::HandleUnlockablesDataUpdated();
  // The cards are looked up in the filtered copy, which would otherwise keep the old entries.
  FillShownCharacters();
}

// Returns the index of the card, or -1 if the creature isn't among those shown. Callers that use
// the result as an index have to deal with -1 themselves.
int DinosaurView::FindIndex(std::string_view characterId) const {
  const auto found = std::ranges::find(_currentlyShownCharacters, characterId,
                                       [](const RosterEntry& entry) { return entry.Definition->id.view(); });
  return found == _currentlyShownCharacters.end()
             ? -1
             : static_cast<int>(std::distance(_currentlyShownCharacters.begin(), found));
}

// Called by the scroll whenever a pooled card gets an index. The card may have shown another
// creature before, so everything is set again. An index outside the list or a card of another type
// throws.
void DinosaurView::ShowCard(CharacterWidget& widget, int index) {
  const Character& character = *_currentlyShownCharacters.at(index).Definition;
  auto& card = dynamic_cast<CompanionSelectionWidget&>(widget);
  card.Initialize(GetGameDefinitionDataController(), GetSessionSpritesContainer(), GetLocalizationProvider(),
                  GetUserDataController(), nullptr);
  FillCard(card, character);
  // The handler asks the clicked card for its creature at the time of the click, rather than
  // capturing the one of this call.
  card.OnClicked.add(
      this, [this](const CharacterSelectionWidget& clicked) { Select(*clicked.GetCharacterDefinition()); });
  // The selected card may have been scrolled out of view and come back as a different widget, so
  // the mark is restored here.
  card.SetSelected(IsSelected(character));
}

// Undoes ShowCard before the widget returns to the pool. If the handler stayed, a card used twice
// would react twice to one click.
void DinosaurView::HideCard(CharacterWidget& widget) {
  auto& card = dynamic_cast<CompanionSelectionWidget&>(widget);
  card.OnClicked.remove(this);
  card.SetSelected(false);
  card.ClearCharacterData();
}

void DinosaurView::FillCard(CompanionSelectionWidget& card, const Character& character) const {
  card.SetCharacterData({.CharacterId = character.id,
                         .State = FindOwned(character.id),
                         .Template = _roster.Characters->GetTemplateById(character.id)});
}

// Finds a card only while the scroll shows it, so null is a normal result and simply means that
// there is nothing to update. Definitions are compared by address, so the caller has to pass the
// same object that the card was filled with, not a copy.
CompanionSelectionWidget* DinosaurView::FindCard(const Character& character) const {
  for (const PoolingScroll::ShownItem& shown : _characterPoolHandler->GetShownItems())
    if (auto* card = shown.Item->find<CompanionSelectionWidget>();
        card && card->GetCharacterDefinition() == &character)
      return card;
  return nullptr;
}

// ---- The selected creature

const CharacterSplinteredState* DinosaurView::FindSelectedState() const {
  return _currentCharacter ? FindOwned(_currentCharacter->id) : nullptr;
}

Text DinosaurView::GetCurrentCharacterId() const { return _currentCharacter ? _currentCharacter->id : ""; }

void DinosaurView::Select(const Character& character) {
  if (IsSelected(character)) return;
  // The old card is found through _currentCharacter, so its mark has to go before the field is
  // overwritten.
  if (_currentCharacter)
    if (auto* card = FindCard(*_currentCharacter)) card->SetSelected(false);
  _currentCharacter = &character;
  _currentCharacterTemplate = _roster.Characters->GetTemplateById(character.id);
  // ShowSelected comes first because it sets _isShownAsOwned, which chooses the animation.
  ShowSelected();
  PlaySelection(_isShownAsOwned);
}

// Refills everything that depends on the selected creature. The caller must make sure that there
// is one, as _currentCharacter is used without a check.
void DinosaurView::ShowSelected() {
  const CharacterSplinteredState* state = FindSelectedState();
  // Remembers what the player sees, not what is true now. UpdateUnlockedCharacters compares it
  // with the current state to notice that the creature has just been unlocked.
  _isShownAsOwned = state != nullptr;
  if (auto* card = FindCard(*_currentCharacter)) {
    card->SetSelected(true);
    FillCard(*card, *_currentCharacter);  // It isn't new any more.
  }
  // At most the backgrounds of the creature's own rarity stay on. Without a state all of them are
  // switched off, so a locked creature has none.
  for (const DinosaurRarityPrefabs& background : _vfxRarityBackgrounds)
    background.Prefab->setActive(state && background.Rarity == _currentCharacter->rarity);
  _infoPanel->Setup(*_currentCharacter, state);
  _abilityPanel->Setup(*_currentCharacter, state);
  if (state)
    _upgradePanel->Show(*_currentCharacter, *state);
  else
    _unlockPanel->Show(*_currentCharacter);
  // Nothing waits for the model: the texts and prices appear at once, and the figure follows when
  // it has been loaded.
  Catch(ShowFigureAsync(_isShownAsOwned));
}

// Removes the old figure at once, so that the panels of the new creature never stand beside the
// previous model while the new one loads.
Task<> DinosaurView::ShowFigureAsync(bool isOwned) {
  _prefabPreview->ClearPreview();
  ReleasePreviews();
  // Held in a local, because the player can select another creature during the loading. The camera
  // settings below have to belong to the figure that was loaded.
  const Ref<const CharacterTemplate> look = _currentCharacterTemplate;
  if (!look) co_return;
  const std::optional<Preview> preview = co_await LoadPreviewAsync(look, isOwned);
  if (!preview || !preview->Figure) co_return;
  _prefabPreview->UpdateCharacterPreview(*preview->Figure, look->PreviewCameraSettings, _roster.AssetLoader,
                                         preview->LockedMaterial, /*isPlayingPoseBreakAnimations=*/isOwned);
  _prefabPreview->SetSceneOffsetFromAspectRatio(look->PreviewCameraSettings.TabletRatioOffset);
  // Setting up the figure uses the normal camera settings, so the move for an open popup or bio
  // has to come after it.
  if (IsRosterPopupWidgetShown() || _isBioOpen) MoveFigureAside();  // The player was faster.
  // The section has been off since PrepareOpening, so it doesn't appear before there is a figure
  // in it.
  _previewSection->setActive(true);
}

// Starts the animation of a click, unless a popup, an unlocking or the opening of the bio is
// playing, which it would interrupt.
void DinosaurView::PlaySelection(bool isOwned) {
  for (const int busyWith :
       {_animationNames.ShowPopupHash(), _animationNames.UnlockCharacterHash(),
        _animationNames.ShowExtraInfoLockedHash(), _animationNames.ShowExtraInfoUnlockedHash()})
    if (IsPlaying(busyWith)) return;
  if (isOwned && _lastAnimationTriggerHash == _animationNames.InUnlockedCharacterHash()) return;
  const int hash =
      isOwned ? _animationNames.ClickUnlockedCharacterHash() : _animationNames.ClickLockedCharacterHash();
  // The same trigger isn't repeated. After a click on one locked creature, another locked one
  // starts nothing, while an owned one does.
  if (hash != _lastAnimationTriggerHash) StartAnimation(PlayAfterOpening(hash));
}

// This animation may cut the opening one short. The tutorial waits for that, so its end is reported here.
Steps DinosaurView::PlayAfterOpening(int stateHash) {
  co_yield DoAnimationAsync(stateHash);
  if (!IsViewOpeningAnimationFinished()) HandleViewOpeningAnimationFinished();
}

void DinosaurView::UpdateUnlockedCharacters() {
  if (!_currentCharacter) return;
  // An unlocked creature can change the order, so the cards are sorted anew and the scroll follows
  // the selected one to its new place.
  ShowCompanions();
  _characterPoolHandler->ScrollTo(FindIndex(_currentCharacter->id), /*shouldBeCentered=*/false);
  if (_isShownAsOwned || !FindSelectedState()) return;  // It was another one.
  // Must precede ShowSelected, which sets _isShownAsOwned to true. CloseBio would then pick the
  // animation for unlocked creatures, although the bio was opened with the one for locked
  // creatures.
  if (_isBioOpen) CloseBio();
  ShowSelected();
  StartAnimation(PlayUnlocking());
}

// The second animation is the one that a click on an owned creature starts, so the screen ends up
// as if the creature had been owned when it was selected.
Steps DinosaurView::PlayUnlocking() {
  co_yield DoAnimationAsync(_animationNames.UnlockCharacterHash());
  co_yield DoAnimationAsync(_animationNames.ClickUnlockedCharacterHash());
}

// ---- Upgrades

void DinosaurView::RefreshProgress(const Character& character) {
  // The card is updated for any creature in view, since an upgrade may concern one that the player
  // has left meanwhile. The panels belong to the selected creature and are skipped for others.
  if (auto* card = FindCard(character)) FillCard(*card, character);
  const CharacterSplinteredState* state = FindOwned(character.id);
  if (!IsSelected(character) || !state) return;
  _upgradePanel->Show(character, *state);
  _abilityPanel->Refresh(state);
  _infoPanel->ShowPowerAndHealth(character, state);
}

// The price of an upgrade may now be missing for other creatures.
void DinosaurView::RefreshIndicators() const {
  for (const PoolingScroll::ShownItem& shown : _characterPoolHandler->GetShownItems())
    if (auto* card = shown.Item->find<CompanionSelectionWidget>()) card->RefreshIndicators();
}

// Shows an upgrade as soon as it starts, before its answer is known. The numbers are read from the
// player's state, so the new level or rank has to be there already. The popup takes part only if
// its creature is still selected, because fillPopup works with the selected one.
void DinosaurView::StartUpgrade(const Character& character, RosterPopupWidget& popup, FillPopup fillPopup) {
  RefreshProgress(character);
  RefreshIndicators();
  PlayLevelUpVFX(character.rarity);
  if (!IsSelected(character)) return;
  popup.LevelUp();
  (this->*fillPopup)();
}

// A success is shown again, too: the answer may tell of an earlier upgrade whose own answer was lost.
void DinosaurView::CompleteUpgrade(const Character& character, bool wasSuccessful,
                                   const RosterPopupWidget& popup, FillPopup fillPopup) {
  // Reads the state again, so after a failure the card and the panels return to whatever the state
  // now says.
  RefreshProgress(character);
  // The popup may have been closed, or the selection changed, between the request and the answer.
  if (IsSelected(character) && popup.activeAndEnabled()) (this->*fillPopup)();
  if (wasSuccessful) return;
  RefreshIndicators();
  if (_currentCharacter && !IsSelected(character))
    RefreshProgress(*_currentCharacter);  // What comes back may pay for this one.
}

// Levels and ranks go through the same steps. They differ only in the popup and in the method that
// fills it.
void DinosaurView::StartCompanionLevelUp(const Character& character) {
  StartUpgrade(character, *_levelUpRosterWidget, &DinosaurView::FillLevelUpPopup);
}
void DinosaurView::CompleteCompanionLevelUp(const Character& character, bool wasSuccessful) {
  CompleteUpgrade(character, wasSuccessful, *_levelUpRosterWidget, &DinosaurView::FillLevelUpPopup);
}
void DinosaurView::StartCompanionRankUp(const Character& character) {
  StartUpgrade(character, *_dinoRankUpRosterWidget, &DinosaurView::FillRankUpPopup);
}
void DinosaurView::CompleteCompanionRankUp(const Character& character, bool wasSuccessful) {
  CompleteUpgrade(character, wasSuccessful, *_dinoRankUpRosterWidget, &DinosaurView::FillRankUpPopup);
}

void DinosaurView::PlayLevelUpVFX(const Text& rarity) {
  const auto* effect = std::ranges::find(_vfxRarityLevelUps, rarity, &DinosaurRarityEffect::Rarity);
  // A rarity without an entry in the list plays no effect.
  if (effect != _vfxRarityLevelUps.end()) startRoutine(PlayEffect(effect->Pool));
}

Steps DinosaurView::PlayEffect(Ref<GameObjectPoolerComponent> pool) {
  const Ref effect =
      &pool->SpawnFromPool<ParticleEffect>(_levelUpEffectParent.get(), true, Vec3{}, Vec3{1, 1, 1});
  // Gives the effect back when the routine ends, and also when it is stopped during the wait,
  // since its locals are destroyed then. The pool or the effect may be gone by that time, hence
  // the check.
  const OnExit giveBack([pool, effect] {
    if (pool && effect) pool->ReturnToPool(effect->object());
  });
  co_yield seconds(effect->duration);
}

// ---- The popups of upgrades

void DinosaurView::FillLevelUpPopup() {
  const CharacterSplinteredState* state = FindSelectedState();
  // A state is found only if a creature is selected, so this check also covers the uses of
  // _currentCharacter below.
  if (!state) return;
  const GameContent& content = GetGameContent();
  const int level = state->data.level;
  // At the last level there is no next price to show, so only the number is updated. With a
  // maximum of 30, level 29 still gets the full data and level 30 just the number.
  if (level < UserDataUtils::GetMaxLevel(*_currentCharacter, content))
    _levelUpRosterWidget->SetData(*_currentCharacter, *state,
                                  UserDataUtils::GetLevelUpCosts(*_currentCharacter, *state, content, level),
                                  level);
  else
    _levelUpRosterWidget->SetLevel(level);
}

void DinosaurView::FillRankUpPopup() {
  const CharacterSplinteredState* state = FindSelectedState();
  if (!state) return;
  const GameContent& content = GetGameContent();
  const int rank = state->data.rank;
  // As for the levels: the price exists only below the highest rank. The comparison uses the rank
  // in the state, which after StartUpgrade is the new one.
  if (rank < UserDataUtils::GetMaxRank(*_currentCharacter, content))
    _dinoRankUpRosterWidget->SetData(*_currentCharacter, *state,
                                     UserDataUtils::GetRankUpCosts(*_currentCharacter, *state, content, rank),
                                     rank, _roster.MissionFactionTag);
  else
    _dinoRankUpRosterWidget->SetLevel(rank);
}

void DinosaurView::OpenLevelUpPopup() {
  // The popup is filled before it is shown, so it doesn't appear with the data of another
  // creature.
  FillLevelUpPopup();
  ShowUpgradePopup(*_levelUpRosterWidget);
}

void DinosaurView::OpenRankUpPopup() {
  FillRankUpPopup();
  ShowUpgradePopup(*_dinoRankUpRosterWidget);
}

void DinosaurView::ShowUpgradePopup(RosterPopupWidget& popup) {
  if (!_currentCharacter || _isBioOpen) return;  // The buttons can still be pressed while they fade.
  MoveFigureAside();
  ShowPopup(popup);
  _characterPoolHandler->ScrollTo(FindIndex(_currentCharacter->id), /*shouldBeCentered=*/false);
}

void DinosaurView::HandlePopupClosed() { MoveFigureBack(); }

// Makes room for a popup or the bio. The camera's position comes from the creature's template and
// is skipped without one, while the horizontal aim is the same for all creatures.
void DinosaurView::MoveFigureAside() const {
  if (_currentCharacterTemplate)
    _prefabPreview->MoveCameraPosition(_currentCharacterTemplate->PopupCameraPosition,
                                       /*shouldAnimate=*/true);
  _prefabPreview->SetCameraAimComposerScreenX(kDinosaurUpgradeCameraAimComposerScreenX);
}

// Returns to the same camera position and offset that ShowFigureAsync uses for a new figure, so
// both ways lead to the same view.
void DinosaurView::MoveFigureBack() const {
  if (!_currentCharacterTemplate) return;
  const CameraSettings& settings = _currentCharacterTemplate->PreviewCameraSettings;
  _prefabPreview->MoveCameraPosition(settings.CameraPosition, /*shouldAnimate=*/true);
  _prefabPreview->SetSceneOffsetFromAspectRatio(settings.TabletRatioOffset);
}

void DinosaurView::HandleLevelUpAnimationFinished() {
  const CharacterSplinteredState* state = FindSelectedState();
  // The popup closes at the current limit, even if a higher level exists, because the next step
  // isn't possible yet. Below the limit it stays open for another upgrade.
  if (state && UserDataUtils::IsAtCurrentMaxLevel(*_currentCharacter, *state, GetGameContent())) HidePopup();
}

void DinosaurView::HandleRankUpAnimationFinished() {
  const CharacterSplinteredState* state = FindSelectedState();
  // Here only the highest rank closes the popup. A level that is too low for the next rank leaves
  // it open.
  if (state && state->data.rank >= UserDataUtils::GetMaxRank(*_currentCharacter, GetGameContent()))
    HidePopup();
}

// ---- Information about the creature

void DinosaurView::RequestFindPopup() {
  if (!_currentCharacter) return;
  const GameContent& content = GetGameContent();
  // The amount that the player is looking for: the DNA for the next rank of an owned creature, or
  // the first cost of unlocking another one. It stays empty if there is no such cost, and the
  // request is sent all the same.
  std::optional<Cost> goal;
  if (const CharacterSplinteredState* state = FindSelectedState()) {
    const CostList costs =
        UserDataUtils::GetRankUpCosts(*_currentCharacter, *state, content, state->data.rank);
    // The price of a rank can contain other currencies, such as coins, so the creature's own DNA
    // is searched for by its id.
    const Cost* dna = std::ranges::find(costs.costs, _currentCharacter->dnaCurrencyId, &Cost::id);
    if (dna != costs.costs.end()) goal = *dna;
  } else if (const CostList* price = content.Costs.find(_currentCharacter->costsArrayId);
             price && !price->costs.empty()) {
    goal = price->costs.front();
  }
  OnFindPopupRequested(*_currentCharacter, goal);
}

void DinosaurView::OpenBio() {
  DoAnimation(_isShownAsOwned ? _animationNames.ShowExtraInfoUnlockedHash()
                              : _animationNames.ShowExtraInfoLockedHash());
  MoveFigureAside();
  // Together with _isBioOpen this makes BackRequested close the bio instead of leaving the screen.
  CanRequestBackAction = false;
  _isBioOpen = true;
}

void DinosaurView::CloseBio() {
  // Has to match the animation that OpenBio started, so _isShownAsOwned must not change while the
  // bio is open.
  DoAnimation(_isShownAsOwned ? _animationNames.HideExtraInfoUnlockedHash()
                              : _animationNames.HideExtraInfoLockedHash());
  MoveFigureBack();
  CanRequestBackAction = true;
  _isBioOpen = false;
}

bool DinosaurView::BackRequested(bool isFTUECurrentlyPlaying) {
  // The base class goes first, and true means that the request has been dealt with. The bio is
  // closed only if nothing there has used it.
  if (RosterView::BackRequested(isFTUECurrentlyPlaying)) return true;
  // The bio stays open while input is blocked or the tutorial is playing. The result is then
  // false, as nothing was done.
  if (CanRequestBackAction || !_isBioOpen || IsCurrentlyBlockingInput() || isFTUECurrentlyPlaying)
    return false;
  CloseBio();
  return true;
}

}  // namespace Tessarin
