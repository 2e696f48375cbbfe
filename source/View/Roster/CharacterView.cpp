/*
 * Runs the screen on which the player looks through heroes, raises their level, upgrades their
 * equipment and unlocks them. PrepareOpening hands the services to the panels, then OnStartOpening
 * attaches the listeners and selects a card. Each selection ends in ShowHero, which stores the
 * definition and a copy of the owned state, and the other functions read these two. Requests leave
 * through events; their results come back through the Start and Complete functions, and
 * HandleUnlockablesDataUpdated renews the copy. While a popup is open the hero behind it is not
 * refreshed, and HidePopup catches up. OnStartClosing drops the selection, so the definition is
 * null until a hero is selected again.
 */
#include "View/Roster/CharacterView.h"

#include "Core/Sprites/SpritesContainer.h"
#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Player/UserDataController.h"
#include "Data/Presentation/ItemTemplates.h"
#include "Data/Rules/EquipmentRules.h"
#include "Data/Rules/UserDataUtils.h"
#include "GameData/GameContent.h"
#include "Utilities/Constants/Characters.h"
#include "Utilities/Constants/Rewards.h"
#include "View/Roster/CharacterSelectionWidget.h"
#include "View/Roster/DinoProgressBarWidget.h"
#include "View/Roster/EquipUpgradeRosterWidget.h"
#include "View/Roster/HeroProfileWidget.h"
#include "View/Roster/LevelUpRosterWidget.h"
#include "View/Roster/PrefabPreviewWidget.h"
#include "View/Widgets/FloatingTextWidget.h"
#include "View/Widgets/IntValueWidget.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Label.h"
#include "engine/canvas/Picture.h"
#include "engine/canvas/ScrollView.h"
#include "engine/rendering/Lighting.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::CharacterView, Tessarin::RosterView, Tessarin::CharacterViewFields>;

namespace Tessarin {

// ---- Opening and closing

void CharacterView::PrepareOpening(const Aldoran::Args& args) {
  const auto& parameters = args.Read<Parameters>();
  PrepareRoster(parameters);
  _equipmentDatabase = parameters.Equipments;
  const RosterWidgetServices services = GetWidgetServices();
  _levelUpRosterWidget->Initialize(services);
  _equipUpgradeRosterWidget->Initialize(services);
  _profile->Initialize(services);
  for (const Ref<HeroEquipmentWidget>& widget : _equipmentWidgets) widget->Initialize(services);
  _levelWidget->Initialize(services.localizationProvider);
  _levelUpProgressBarWidget->Setup(services.userDataController, services.spritesContainer,
                                   services.localizationProvider, services.gameDefinitions->GetCurrencies());
  // The player may have left while he read about a hero.
  _infoPanel->setActive(false);
  _isInfoOpen = false;
  _prefabPreview->SetInteractable(true);
}

void CharacterView::OnStartOpening() {
  RosterView::OnStartOpening();
  ListenToPanels();
  // Held until OnStartClosing resets it.
  _raisedQuality.emplace(*_keylight);

  // A card and its hero share the same index. With three heroes and five cards, cards 0 to 2 are
  // shown and cards 3 and 4 are hidden.
  const std::vector<const RosterEntry*> heroes = GetCurrentlyShownHeroes();
  for (std::size_t i = 0; i < _characterWidgets.size(); ++i) {
    HandlerSelectionWidget& card = *_characterWidgets[i];
    card.object().setActive(i < heroes.size());
    card.Initialize(GetGameDefinitionDataController(), GetSessionSpritesContainer(),
                    GetLocalizationProvider(), GetUserDataController(), nullptr);
    // Must be set before UpdateCharacterWidgets fills the card, because the power is worked out
    // with it at that moment.
    card.PowerSetupData.MissionFactionTag = _roster.MissionFactionTag;
    card.SetSelected(false);
    Listen(card.OnClicked, [this, i](CharacterSelectionWidget&) { SelectCharacter(i, true); });
  }
  const std::size_t count = std::min(heroes.size(), _characterWidgets.size());
  // Without a hero nothing is selected and _definition stays null, so the functions that
  // dereference it must not be reached.
  if (count == 0) return;

  UpdateCharacterWidgets();
  // If the id isn't found, the index equals the number of heroes and fails the test below, so the
  // first hero is selected. With three heroes that is 3 < 3. The same happens to a hero for whom
  // there is no card.
  const auto focus = std::ranges::find(heroes, _roster.CharacterIdToFocus,
                                       [](const RosterEntry* hero) { return hero->Definition->id; });
  const auto index = static_cast<std::size_t>(focus - heroes.begin());
  // No click animation here, since the opening animation follows.
  SelectCharacter(index < count ? index : 0, false);
  DoOpeningAnimation();
}

// Both level buttons open the same popup, so a player who can't pay still sees what the next level
// costs. UpdateLevel decides which of the two is active.
void CharacterView::ListenToPanels() {
  Listen(_affordableLevelUpButton->onClicked, &CharacterView::InvokeLevelUpRequested);
  Listen(_unaffordableLevelUpButton->onClicked, &CharacterView::InvokeLevelUpRequested);
  Listen(_unlockButton->onClicked, [this] {
    if (_definition) HandleCharacterUnlockRequested(*_definition, GetState());
  });
  Listen(_showInfoButton->onClicked, &CharacterView::ShowInfo);
  Listen(_closeInfoButton->onClicked, &CharacterView::HideInfo);

  Listen(_levelUpRosterWidget->OnLevelUpRequested,
         [this](const Character& hero, const CharacterSplinteredState& state, const CostList& costs) {
           // At the cap the popup stays open until its animation has finished, still holding the
           // costs of the level just bought. Another press in that time must not send a request.
           if (IsBelowLevelCap()) OnLevelUpRequested(hero, state, costs);
         });
  // The popup stays open for the next level and closes by itself once the cap is reached.
  Listen(_levelUpRosterWidget->OnFinishingLevelUpAnimation, [this](int) {
    if (!IsBelowLevelCap()) HidePopup();
  });
  Listen(_equipUpgradeRosterWidget->OnEquipmentUpgradeRequested, [this] {
    // Copies: the answer to the request fills the popup anew.
    const CharacterSplinteredState state = *_splinteredState;
    const Text equipmentId = _equipUpgradeRosterWidget->GetEquipment().id;
    const CostList costs = _equipUpgradeRosterWidget->GetCosts();
    OnEquipmentUpgradeRequested(state, equipmentId, costs);
  });
  Listen(_equipUpgradeRosterWidget->OnFinishingLevelUpAnimation,
         &CharacterView::HandleEquipmentUpgradeAnimationFinishing);
  Listen(_equipUpgradeRosterWidget->OnFloatingTextRequested,
         [this](const std::string& text) { _errorMessageWidget->ShowText(text); });
}

void CharacterView::OnStartClosing() {
  RosterView::OnStartClosing();
  _raisedQuality.reset();
  // Also removes the listeners that SetupEquipmentWidgets added.
  TeardownEquipmentWidgets();
  for (const Ref<HandlerSelectionWidget>& card : _characterWidgets) card->ClearCharacterData();
  _prefabPreview->ClearPreview();
  _selectedWidget = nullptr;
  _definition = nullptr;
  _splinteredState.reset();
  // Forgotten so that the next opening loads the model again. Otherwise ShowPreviewIfChanged would
  // take the same hero for already shown, although the preview has been cleared.
  _previewedHero = nullptr;
}

// ---- The heroes

std::vector<const RosterEntry*> CharacterView::GetCurrentlyShownHeroes() const {
  // The pointers lead into _characters and hold until that list changes, so callers ask again
  // instead of keeping them. Leaving out the other character types keeps the result in step with
  // the cards.
  std::vector<const RosterEntry*> heroes;
  for (const RosterEntry& entry : _characters)
    if (entry.Definition->type == Constants::CharacterTypes::kHero) heroes.push_back(&entry);
  return heroes;
}

// Fills cards up to the shorter of the two lists, without changing the selection.
void CharacterView::UpdateCharacterWidgets() {
  const std::vector<const RosterEntry*> heroes = GetCurrentlyShownHeroes();
  for (std::size_t i = 0; i < std::min(heroes.size(), _characterWidgets.size()); ++i) {
    const Text& id = heroes[i]->Definition->id;
    _characterWidgets[i]->SetCharacterData(
        {.CharacterId = id, .State = FindOwned(id), .Template = _roster.Characters->GetTemplateById(id)});
  }
  if (_selectedWidget)
    _selectedWidget->SetSelected(true);  // Who is unlocked while he shows isn't new any more.
}

// The index must be below both the number of cards and the number of heroes, as neither access is
// checked. The old card is deselected first, so that clicking the selected card again leaves it
// selected.
void CharacterView::SelectCharacter(std::size_t index, bool shouldAnimate) {
  if (_selectedWidget) _selectedWidget->SetSelected(false);
  _selectedWidget = _characterWidgets[index];
  _selectedWidget->SetSelected(true);
  ShowHero(*GetCurrentlyShownHeroes()[index]->Definition, shouldAnimate);
}

void CharacterView::ShowHero(const Character& hero, bool canPlayAnimation) {
  // Compared before _definition is overwritten, or each hero would count as the same one.
  const bool isAnother = !_definition || _definition->id != hero.id;
  _definition = &hero;
  const CharacterSplinteredState* owned = FindOwned(hero.id);
  // A copy, so the screen keeps showing this state until ShowHero or HandleUnlockablesDataUpdated
  // takes a new one.
  _splinteredState = owned ? std::optional(*owned) : std::nullopt;
  // Comes after the state is set, because the animation depends on whether the hero is owned.
  if (isAnother && canPlayAnimation) PlayClickAnimation();
  _profile->ShowHero(hero);
  SetupEquipmentWidgets();
  RefreshHero();
}

void CharacterView::PlayClickAnimation() {
  // What it moves is hidden below the popup or the panel about the hero.
  if (IsRosterPopupWidgetShown() || _isInfoOpen || IsPlaying(_animationNames.UnlockCharacterHash())) return;
  const int trigger = _splinteredState ? _animationNames.ClickUnlockedCharacterHash()
                                       : _animationNames.ClickLockedCharacterHash();
  // A trigger equal to the last one is not sent again, for example when the player goes from one
  // owned hero straight to another.
  if (trigger != _lastAnimationTriggerHash) DoAnimation(trigger);
}

// Shows the stored hero again without selecting or animating anything. _definition must not be
// null.
void CharacterView::RefreshHero() {
  _ownedState->setActive(_splinteredState.has_value());
  _notOwnedState->setActive(!_splinteredState);
  if (!_splinteredState) ShowUnlockPrice();
  UpdateLevel();
  _profile->UpdateProgressionStats(*_definition, GetState(), _roster.MissionFactionTag);
  ShowPreviewIfChanged();
}

// The model depends on the hero and on whether he is owned, so a new level doesn't reload it but
// an unlock does. Both values are stored before loading starts, which keeps a second call from
// loading the same model again.
void CharacterView::ShowPreviewIfChanged() {
  const bool isUnlocked = _splinteredState.has_value();
  if (_previewedHero == _definition->id && _isPreviewUnlocked == isUnlocked) return;
  _previewedHero = _definition->id;
  _isPreviewUnlocked = isUnlocked;
  forget(ShowPreviewAsync());
}

Task<> CharacterView::ShowPreviewAsync() {
  // Clearing comes first, so the old hero is gone while the new one loads, and also if the new one
  // has no template.
  _prefabPreview->ClearPreview();
  ReleasePreviews();
  const Ref<const CharacterTemplate> character = _roster.Characters->GetTemplateById(_definition->id);
  if (!character) co_return;
  // Read before the wait, since the selection or the state may change during loading. The material
  // and the animations then belong to the same ownership that was loaded.
  const bool isOwned = _splinteredState.has_value();
  const std::optional<Preview> preview = co_await LoadPreviewAsync(character, isOwned);
  if (preview && preview->Figure)
    _prefabPreview->UpdateCharacterPreview(*preview->Figure, character->PreviewCameraSettings,
                                           _roster.AssetLoader, preview->LockedMaterial,
                                           /*isPlayingPoseBreakAnimations=*/isOwned);
}

// Takes over changed player data for the selected hero, whether the change was made in advance,
// confirmed or undone.
void CharacterView::HandleUnlockablesDataUpdated() {
  RosterView::HandleUnlockablesDataUpdated();
  if (!_definition) return;
  const bool wasOwned = _splinteredState.has_value();
  const CharacterSplinteredState* owned = FindOwned(_definition->id);
  _splinteredState = owned ? std::optional(*owned) : std::nullopt;
  UpdateCharacterWidgets();
  if (IsRosterPopupWidgetShown()) {  // Hiding it refreshes the rest.
    if (_selectedWidget) _selectedWidget->SetCharacterLevel(GetDisplayedLevel());
    return;
  }
  // With unchanged ownership the equipment widgets just need the new state. Otherwise ShowHero
  // sets them up afresh; it plays no click animation, because the id is the same.
  if (wasOwned == _splinteredState.has_value()) {
    UpdateEquipmentWidgets();
    RefreshHero();
  } else {
    ShowHero(*_definition, true);
  }
}

// ---- The level

int CharacterView::GetMaxLevelForCurrentRank(const Character& hero) const {
  // The cap is the maxLevel of the first entry. With a cap of 10, level 9 can still rise and level
  // 10 can't. A missing or empty list gives 1, and then no hero is below the cap.
  const XpProgressionList* levels = GetGameContent().XpProgressions.find(hero.levelsArrayId);
  return levels && !levels->xpProgressions.empty() ? levels->xpProgressions[0].maxLevel : 1;
}

CostList CharacterView::GetLevelUpCosts() const {
  // A hero who isn't owned has no state to calculate from, so the list of costs is empty.
  if (!_splinteredState) return {.costs = noItems};
  return UserDataUtils::GetLevelUpCosts(*_definition, *_splinteredState, GetGameContent(),
                                        GetDisplayedLevel());
}

// Exactly one of the two buttons is active. At level 5 of 10 it is the affordable one if the
// player can pay; if not, it is the other, which can still be pressed. At level 10 the other one
// is shown, can't be pressed and says that the maximum is reached, while price and progress bar
// are hidden.
void CharacterView::UpdateLevel() {
  const bool isBelowCap = IsBelowLevelCap();
  const CostList costs = GetLevelUpCosts();
  const bool canPay =
      isBelowCap && _splinteredState && UserDataUtils::CanAfford(costs, *GetUserDataController());
  _levelWidget->SetValue(GetDisplayedLevel());
  if (_selectedWidget) _selectedWidget->SetCharacterLevel(GetDisplayedLevel());
  _affordableLevelUpButton->object().setActive(canPay);
  _unaffordableLevelUpButton->object().setActive(!canPay);
  _unaffordableLevelUpButton->setInteractable(isBelowCap);
  for (const Ref<Label>& label : _levelUpButtonTexts)
    label->setText(
        GetLocalizationProvider()->GetText(isBelowCap ? "btn_LevelUp" : "characterScreen_MaxLevel"));
  _levelUpCostContainer->setActive(isBelowCap);
  _levelUpButtonIcon->setActive(isBelowCap);
  _levelUpProgressBarWidget->object().setActive(isBelowCap);
  if (!isBelowCap) return;
  _levelUpProgressBarWidget->SetData(costs, Constants::Currencies::kExperience);
  ShowLevelUpPrice(costs, Constants::Currencies::kBasicCurrency, _levelUpCostText, _levelUpCostIcon);
  ShowLevelUpPrice(costs, Constants::Currencies::kExperience, _levelUpXpCostText, _levelUpXpCostIcon);
}

void CharacterView::ShowLevelUpPrice(const CostList& costs, std::string_view currencyGroup,
                                     const Ref<Label>& text, const Ref<Picture>& icon) const {
  // A null result means that there is no price to show for this currency, so text and icon are
  // hidden together.
  const bool isShown =
      GetWidgetServices().ShowPrice(costs, currencyGroup, _notEnoughCurrencyColor, *text, *icon) != nullptr;
  text->object().setActive(isShown);
  icon->object().setActive(isShown);
}

void CharacterView::InvokeLevelUpRequested() {
  // The popup needs a state, which a locked hero doesn't have.
  if (!_splinteredState) return;
  FillLevelUpPopup();
  ShowPopup(*_levelUpRosterWidget);
}

void CharacterView::FillLevelUpPopup() {
  _levelUpRosterWidget->SetData(*_definition, *_splinteredState, GetLevelUpCosts(), GetDisplayedLevel());
}

void CharacterView::StartLevelUp(const Character& character) {
  // The player may have selected another hero in the meantime, whose popup and level must not
  // change.
  if (!_splinteredState || _definition->id != character.id) return;
  UpdateLevel();
  _levelUpRosterWidget->LevelUp();
  // With a cap of 10, reaching level 9 fills the popup with the costs of level 10. Reaching level
  // 10 leaves no next level to offer, so just the number changes, and the popup closes when its
  // animation finishes.
  if (IsBelowLevelCap())
    FillLevelUpPopup();
  else
    _levelUpRosterWidget->SetLevel(GetDisplayedLevel());
}

// The popup is filled after a success, too: the answer may tell of an earlier upgrade whose own answer was lost.
void CharacterView::CompleteLevelUp(const Character& character, bool) {
  if (!_splinteredState || _definition->id != character.id) return;
  UpdateLevel();
  // The player may have closed the popup before the answer came.
  if (_levelUpRosterWidget->activeAndEnabled() && IsBelowLevelCap()) FillLevelUpPopup();
}

// ---- Equipment

void CharacterView::SetupEquipmentWidgets() {
  // Must come first: the widgets are reused for each hero, and without it their listeners would
  // pile up.
  TeardownEquipmentWidgets();
  const EquipmentList* list = GetGameContent().Equipments.find(_definition->equipmentArrayId);
  const std::size_t count = list ? list->equipments.size() : 0;
  for (std::size_t i = 0; i < _equipmentWidgets.size(); ++i) {
    HeroEquipmentWidget& widget = *_equipmentWidgets[i];
    // The index links a widget, a piece of equipment and an unlock type, so a widget is used only
    // if the other two exist. With four widgets and three pieces the fourth is hidden.
    const bool isUsed = i < count && i < std::size(Constants::UnlockType::kEquipmentByIndex);
    widget.object().setActive(isUsed);
    if (!isUsed) continue;
    const Equipment& equipment = list->equipments[i];
    widget.Setup({.Equipment = &equipment,
                  .Template = _equipmentDatabase->GetTemplateById(equipment.id),
                  .Character = _definition,
                  .State = _splinteredState,
                  .ProgressionType = Constants::UnlockType::kEquipmentByIndex[i]});
    widget.OnEquipmentPopupRequested.add(this, &CharacterView::InvokeEquipmentUpgradeRequested);
  }
}

// Hidden widgets were torn down and not set up again, so they are skipped.
void CharacterView::UpdateEquipmentWidgets() {
  for (const Ref<HeroEquipmentWidget>& widget : _equipmentWidgets)
    if (widget->IsSetUp()) widget->UpdateWidget(GetState());
}

void CharacterView::TeardownEquipmentWidgets() {
  for (const Ref<HeroEquipmentWidget>& widget : _equipmentWidgets) {
    widget->OnEquipmentPopupRequested.remove(this);
    widget->Teardown();
  }
}

// Returns null if the shown hero doesn't have this piece, for example when another hero was
// selected before the answer came. The callers then do nothing.
HeroEquipmentWidget* CharacterView::FindEquipmentWidget(const Text& equipmentId) const {
  for (const Ref<HeroEquipmentWidget>& widget : _equipmentWidgets)
    if (widget->IsSetUp() && widget->GetEquipment().id == equipmentId) return widget.get();
  return nullptr;
}

void CharacterView::InvokeEquipmentUpgradeRequested(HeroEquipmentWidget& widget) {
  // A piece at its maximum level has no upgrade to offer.
  if (widget.GetHeroEquipment().GetLevel() >= widget.GetEquipment().maxLevel) return;
  _equipUpgradeRosterWidget->SetData(widget.GetHeroEquipment());
  ShowPopup(*_equipUpgradeRosterWidget);
}

void CharacterView::StartEquipmentUpgrade(const Text& equipmentId) {
  HeroEquipmentWidget* widget = FindEquipmentWidget(equipmentId);
  if (!widget) return;
  // The widget must take the new state first, because the popup is filled from it below.
  widget->UpdateWidget(GetState());
  _equipUpgradeRosterWidget->LevelUp();
  _equipUpgradeRosterWidget->SetData(widget->GetHeroEquipment());
}

void CharacterView::CompleteEquipmentUpgrade(const Text& equipmentId, bool) {
  HeroEquipmentWidget* widget = FindEquipmentWidget(equipmentId);
  if (!widget) return;
  widget->UpdateWidget(GetState());
  // By now the popup may be closed or show another piece, which must not be replaced.
  if (_equipUpgradeRosterWidget->activeAndEnabled() &&
      _equipUpgradeRosterWidget->GetEquipment().id == equipmentId)
    _equipUpgradeRosterWidget->SetData(widget->GetHeroEquipment());
}

void CharacterView::HandleEquipmentUpgradeAnimationFinishing(int equipmentLevel) {
  // Below the maximum the popup stays open for the next upgrade.
  if (equipmentLevel >= _equipUpgradeRosterWidget->GetEquipment().maxLevel) HidePopup();
}

// ---- The popup

void CharacterView::HidePopup() {
  // Without an open popup there is nothing to catch up on. Otherwise the widgets, cards and hero
  // are brought up to date here, as HandleUnlockablesDataUpdated left most of that out while the
  // popup covered them.
  if (!IsRosterPopupWidgetShown()) return;
  RosterView::HidePopup();
  UpdateEquipmentWidgets();
  UpdateCharacterWidgets();
  RefreshHero();
}

// ---- Unlocking

void CharacterView::ShowUnlockPrice() {
  const CostList* price = GetGameContent().Costs.find(_definition->costsArrayId);
  // A missing or empty price means that the hero is free. Of several costs the first is shown.
  const bool hasPrice = price && !price->costs.empty();
  _unlockCost->setActive(hasPrice);
  if (!hasPrice) return;
  const Cost& cost = price->costs[0];
  const ILocalizationProvider& texts = *GetLocalizationProvider();
  const int balance = UserDataUtils::GetForeseenBalance(GetUserDataController()->GetWallet(), cost.id);
  _requiredCurrencyText->setText(texts.GetText("int_number", {cost.amount}));
  _currentCurrencyText->setText(texts.GetText("generic_UpgradeItemsOwned_desc", {texts.GetInt(balance)}));
  _currencyImage->setSprite(GetSessionSpritesContainer()->GetCurrencySprite(cost.id));
}

// Changes the card in advance, but not _splinteredState. The rest of the screen follows when the
// player's data are updated.
void CharacterView::UnlockCharacter() {
  if (_selectedWidget) _selectedWidget->PredictCharacterUnlocked();
  StartAnimation(PlayUnlock());
}

// The second animation starts after the first. Its trigger is named outright and not chosen by
// ownership, because the state may still be empty at this point.
Steps CharacterView::PlayUnlock() {
  co_yield DoAnimationAsync(_animationNames.UnlockCharacterHash());
  co_yield DoAnimationAsync(_animationNames.ClickUnlockedCharacterHash());
}

void CharacterView::CompleteCharacterUnlock(bool wasSuccessful) {
  // A success needs nothing more here. After a failure the animation is stopped before it can go
  // on to the unlocked look, and filling the cards again removes the predicted level and rank.
  if (wasSuccessful || !_definition) return;
  StopCurrentAnimationCoroutine();
  UpdateCharacterWidgets();
  ShowHero(*_definition, false);
}

// ---- Details

void CharacterView::ShowInfo() {
  _isInfoOpen = true;
  // While the panel is open, going back closes the panel, which BackRequested takes care of.
  CanRequestBackAction = false;
  _prefabPreview->SetInteractable(false);
  _infoPanel->setActive(true);
  // Each opening starts the biography at the same place, not where the player left it.
  _biographyScrollRect->setNormalizedPosition({0, 1});
  DoAnimation(_splinteredState ? _animationNames.ShowExtraInfoUnlockedHash()
                               : _animationNames.ShowExtraInfoLockedHash());
}

void CharacterView::HideInfo() {
  // The flag changes at once, but the panel stays active until PlayInfoHiding ends, so that its
  // animation can be seen.
  _isInfoOpen = false;
  CanRequestBackAction = true;
  _prefabPreview->SetInteractable(true);
  StartAnimation(PlayInfoHiding());
}

Steps CharacterView::PlayInfoHiding() {
  // Runs however the steps end, even if the animation is cut short. It uses the flag instead of
  // false, so a panel that was opened again in the meantime stays visible. The panel itself may
  // already be gone by then.
  const OnExit hide([this] {
    if (_infoPanel) _infoPanel->setActive(_isInfoOpen);
  });
  co_yield DoAnimationAsync(_splinteredState ? _animationNames.HideExtraInfoUnlockedHash()
                                             : _animationNames.HideExtraInfoLockedHash());
}

bool CharacterView::BackRequested(bool isFTUECurrentlyPlaying) {
  // The base class goes first, and the info panel is closed only if it had nothing to do. The
  // result is true if the request was used up here.
  if (RosterView::BackRequested(isFTUECurrentlyPlaying)) return true;
  if (!_isInfoOpen || IsCurrentlyBlockingInput() || isFTUECurrentlyPlaying) return false;
  HideInfo();
  return true;
}

}  // namespace Tessarin
