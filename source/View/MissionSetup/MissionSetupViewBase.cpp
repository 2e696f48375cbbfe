/*
 * Lets the player put together a hero and companions for a mission, with a swap list for each
 * kind. PrepareLineUp has to run before OnStartOpening, which reads the stored parameters for the
 * requirements; OnEndOpening then builds the lists. A swap changes temporary ids only. Confirming
 * raises an event, and the lasting selection is written by SetSelectedHero and
 * SetSelectedCompanions. Slot id 0 belongs to the hero and the companion at index i has id i + 1,
 * while _activeIndex counts companions from 0.
 */
#include "View/MissionSetup/MissionSetupViewBase.h"

#include "Core/Sprites/SpritesContainer.h"
#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Player/UserDataController.h"
#include "Data/Presentation/CharacterTemplate.h"
#include "Data/Presentation/ClassTemplate.h"
#include "Data/Rules/RequirementsUtils.h"
#include "Data/Rules/SquadMissionUtils.h"
#include "GameData/GameContent.h"
#include "Utilities/Collections/MergeSort.h"
#include "Utilities/Content/CompanionUtils.h"
#include "Utilities/Pooling/GameObjectPoolerComponent.h"
#include "View/Rewards/RewardDetailWidget.h"
#include "View/Roster/CharacterSwapListWidget.h"
#include "View/Widgets/Tooltips/TooltipControllerBehaviour.h"
#include "engine/animation/NameHash.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/reflection/Enumeration.h"
#include "framework/Localization/ILocalizationProvider.h"
#include "framework/Vantor/Time/VantorTime.h"

template struct reflect::Class<Tessarin::MissionSetupViewBase, Tessarin::FTUEView,
                               Tessarin::MissionSetupViewBaseFields>;

namespace Tessarin {
namespace {

const Text kNobody = "";

// Null becomes kNobody, so an empty slot keeps its position in a list of ids.
Text GetId(MissionSetupViewBase::Character character) {
  return character ? character->data.definitionId : kNobody;
}

// During a swap the list of ids has an entry for each slot, so its size doesn't tell whether the
// team is empty.
bool HasAnybody(const std::vector<Text>& characters) {
  return std::ranges::any_of(characters, [](const Text& id) { return !id.empty(); });
}

}  // namespace

// ---- Opening and closing

void MissionSetupViewBase::PrepareLineUp(const ParamsBase& params) {
  _baseParams = params;
  if (_requirementsTitle) _requirementsTitle->setActive(!params.SlotRequirements.empty());
  _oddsWidget->InitializeWidget(RewardServicesOf(*this));
  FillRewards(params);

  for (const Ref<MissionSetupCharacterWidget>& slot : GetSlots()) {
    slot->PowerSetupData.MissionFactionTag = params.MissionFactionTag;  // Its abilities need it.
    // This also resets the slot's rules, which OnStartOpening sets afterwards.
    slot->Initialize({GetGameDefinitionDataController(), GetSessionSpritesContainer(), params.Characters,
                      GetLocalizationProvider(), GetUserDataController(), params.Classes, GetVantorTime()});
  }
  for (const Ref<CharacterSwapListWidget>& list : {_companionSwapListWidget, _heroSwapListWidget})
    list->Initialize(GetLocalizationProvider(), GetSessionSpritesContainer(),
                     GetGameDefinitionDataController(), params.Characters, GetUserDataController(),
                     GetVantorTime());
}

void MissionSetupViewBase::FillRewards(const ParamsBase& params) { _oddsWidget->FillRewards(params.Rewards); }

std::vector<Ref<MissionSetupCharacterWidget>> MissionSetupViewBase::GetSlots() const {
  std::vector<Ref<MissionSetupCharacterWidget>> slots(_companionWidgets.begin(), _companionWidgets.end());
  // The hero comes last here although its slot id is 0, so a position in this list is not a slot
  // id.
  slots.push_back(_heroWidget);
  return slots;
}

void MissionSetupViewBase::OnStartOpening() {
  FTUEView::OnStartOpening();
  Listen(_playButton->onClicked, [this] { OnPlayRequested(); });
  Listen(_backButton->onClicked, &MissionSetupViewBase::RequestBack);
  Listen(_companionSwapButton->onClicked, &MissionSetupViewBase::BeginCompanionSwap);
  Listen(_companionSwapListWidget->OnBackRequested, &MissionSetupViewBase::CancelCompanionSwap);
  Listen(_companionSwapListWidget->OnConfirmRequested, &MissionSetupViewBase::ConfirmCompanionSwap);
  Listen(_companionSwapListWidget->OnCharacterClicked,
         &MissionSetupViewBase::HandleCompanionSwapListCharacterClicked);
  Listen(_heroSwapButton->onClicked, &MissionSetupViewBase::BeginHeroSwap);
  Listen(_heroSwapListWidget->OnBackRequested, &MissionSetupViewBase::CancelHeroSwap);
  Listen(_heroSwapListWidget->OnConfirmRequested, &MissionSetupViewBase::ConfirmHeroSwap);
  // Null is dropped here because the handler dereferences the hero to see whether it is busy.
  Listen(_heroSwapListWidget->OnCharacterClicked, [this](Character hero) {
    if (hero) HandleHeroSwapListCharacterClicked(hero);
  });
  for (const Ref<MissionSetupCharacterWidget>& slot : GetSlots()) {
    Listen(slot->OnSkipSquadMissionRequested,
           [this](Character character) { OnSkipSquadMissionRequested(character); });
    Listen(slot->OnClaimSquadMissionRequested,
           [this](Character character) { OnClaimSquadMissionRequested(character); });
  }
  for (const Ref<MissionSetupCharacterWidget>& slot : _companionWidgets)
    Listen(slot->OnClicked, &MissionSetupViewBase::HandleCompanionSetupWidgetClicked);
  // During a swap a click here does nothing, so the hero can be replaced but not taken out, unlike
  // a companion.
  Listen(_heroWidget->OnClicked, [this](Character) {
    if (!_isHeroSwapInProgress) BeginHeroSwap();
  });

  // Counting starts at 1 because 0 is the hero's id: the third companion widget gets the
  // requirements with slotId 3.
  int slotId = 1;
  for (const Ref<MissionSetupCharacterWidget>& slot : _companionWidgets)
    slot->SetRequirements({.Requirements = GetRequirements(slotId++),
                           .ForcedCharacterId = "",
                           .RequiredFactionSynergy = _missionRequiredCompanionFactionSynergyTag},
                          _requirementPortraitPool);
  _heroWidget->SetRequirements(
      {.Requirements = GetRequirements(0), .ForcedCharacterId = _missionForcedHandlerId},
      _requirementPortraitPool);
}

void MissionSetupViewBase::OnEndOpening() {
  FTUEView::OnEndOpening();
  _sortedCompanions = GetSortedCharacters(CharacterType::Companion);
  // Heroes have a single slot, so filtering them once is enough. Companions stay unfiltered here,
  // because RefreshCompanionList bars them by whichever slot is active. The filter uses the rules
  // that OnStartOpening has set.
  _sortedHeroes = _heroWidget->GetFilteredCharacters(GetSortedCharacters(CharacterType::Hero));
  const auto fill = [this](CharacterSwapListWidget& list, const std::vector<RosterEntry>& characters) {
    list.InitializeCharacterList(characters, _baseParams.BusyEndDatesByCharacterId, {},
                                 /*isSelectionValid=*/true);
  };
  fill(*_companionSwapListWidget, _sortedCompanions);
  fill(*_heroSwapListWidget, _sortedHeroes);
  HideLists();
}

std::vector<RosterEntry> MissionSetupViewBase::GetSortedCharacters(CharacterType type) const {
  const GameContent& content = GetGameDefinitionDataController()->GetGameContent();
  std::vector<RosterEntry> characters;
  for (const auto& [id, definition] : content.Characters) {
    if (definition.type != reflect::nameOf(type) ||
        !CompanionUtils::IsCompanionEnabled(id, content.Companions))
      continue;
    // Characters that the player doesn't own get an entry too, but without a state. The entry
    // points to the definition inside the game content.
    RosterEntry& entry = characters.emplace_back(&definition);
    if (const Character owned = FindOwned(id)) entry.State = *owned;
  }
  CharacterSorter::SortCharacters(characters, type, *GetLocalizationProvider(), content,
                                  GetUserDataController().get(), _baseParams.MissionFactionTag);
  return characters;
}

void MissionSetupViewBase::OnStartClosing() {
  FTUEView::OnStartClosing();
  // Stopped before the lists are cleared, so that its callback can't run on a closing view. The
  // exchange leaves no handle to a stopped routine behind.
  stopRoutine(std::exchange(_swapAnimation, nullptr));
  for (const Ref<MissionSetupCharacterWidget>& slot : GetSlots()) slot->Cleanup();
  _companionSwapListWidget->ClearCharacterList();
  _heroSwapListWidget->ClearCharacterList();
  _sortedCompanions.clear();
  _sortedHeroes.clear();
  _tempSelectedCompanions.clear();
  // Has to come before the flag is reset, which is what tells that a slot may be highlighted.
  if (_isCompanionSwapInProgress) HighlightActiveSlot(false);
  _isCompanionSwapInProgress = _isHeroSwapInProgress = false;
  HideLists();
}

void MissionSetupViewBase::onDestroyed() {
  FTUEView::onDestroyed();
  // Closing leaves the pool alone, so it is kept from one opening to the next until the view is
  // destroyed.
  if (_requirementPortraitPool) _requirementPortraitPool->ClearPool();
}

bool MissionSetupViewBase::BackRequested(bool isFTUECurrentlyPlaying) {
  if (GetTooltipController() && GetTooltipController()->TryHideTooltip()) return true;
  // Back undoes one layer at a time: a tooltip first, then a running swap, and the view itself
  // only when there is neither.
  if (!_isCompanionSwapInProgress && !_isHeroSwapInProgress)
    return AcceptsBackKey(isFTUECurrentlyPlaying) && RequestBack();
  if (IsCurrentlyBlockingInput() || isFTUECurrentlyPlaying) return false;
  _isCompanionSwapInProgress ? CancelCompanionSwap() : CancelHeroSwap();
  return true;
}

// ---- What is chosen

MissionSetupViewBase::Character MissionSetupViewBase::FindOwned(const Text& definitionId) const {
  return GetUserDataController()->GetOwnedCharacters().find(definitionId);
}

MissionSetupViewBase::Companions MissionSetupViewBase::FindOwned(
    const std::vector<Text>& definitionIds) const {
  Companions companions;
  // An id that isn't found gives null instead of being left out, so the positions still match the
  // slots.
  for (const Text& id : definitionIds) companions.push_back(FindOwned(id));
  return companions;
}

void MissionSetupViewBase::SetSelectedHero(Character hero) {
  _selectedHero = GetId(hero);
  ShowHero(_selectedHero);
}

void MissionSetupViewBase::SetSelectedCompanions(const Companions& companions) {
  _selectedCompanions.clear();
  std::ranges::transform(companions, std::back_inserter(_selectedCompanions), GetId);
  ShowCompanions(_selectedCompanions);
}

void MissionSetupViewBase::UpdateBusyEndDates(BusyEndDates busyEndDatesByCharacterId) {
  _baseParams.BusyEndDatesByCharacterId = std::move(busyEndDatesByCharacterId);
  // Redraws the choice that is on screen now, so new dates don't throw away a swap that isn't
  // confirmed yet.
  ShowCompanions(_isCompanionSwapInProgress ? _tempSelectedCompanions : _selectedCompanions);
  ShowHero(_isHeroSwapInProgress ? _tempSelectedHero : _selectedHero);
  // The dates also decide whether an empty team can be confirmed, so the list is built again.
  if (_isCompanionSwapInProgress) RefreshCompanionList(/*showFakeLoading=*/false);
}

bool MissionSetupViewBase::IsCharacterBusy(const CharacterSplinteredState& character) const {
  // Being in the map is what counts: an entry without a date still means busy. The key is the
  // objectId, not the definitionId that the selections hold.
  return _baseParams.BusyEndDatesByCharacterId.find(character.objectId) != nullptr;
}

void MissionSetupViewBase::ShowCharacter(MissionSetupCharacterWidget& slot, Character character) const {
  if (!character) return slot.ClearCharacter();
  // The pointer tells whether the character is busy, and the optional behind it whether the end is
  // known.
  const std::optional<double>* busyEndDate = _baseParams.BusyEndDatesByCharacterId.find(character->objectId);
  slot.SelectCharacter(*character, busyEndDate != nullptr, busyEndDate ? *busyEndDate : std::nullopt);
}

void MissionSetupViewBase::ShowHero(const Text& hero) {
  ShowCharacter(*_heroWidget, FindOwned(hero));
  // CancelHeroSwap comes here with the flag still set and _tempSelectedHero already reset, so the
  // slot gets the old hero back while the list is given kNobody.
  if (_isHeroSwapInProgress)
    _heroSwapListWidget->SelectCharacters({hero.empty() ? kNobody : _tempSelectedHero},
                                          /*isSelectionValid=*/true);
}

void MissionSetupViewBase::ShowCompanions(const std::vector<Text>& companions) {
  // Goes by the widgets: with 3 widgets and 1 id the last two are cleared, and ids beyond the last
  // widget aren't shown.
  for (std::size_t i = 0; i < _companionWidgets.size(); ++i)
    ShowCharacter(*_companionWidgets[i], i < companions.size() ? FindOwned(companions[i]) : nullptr);
  if (_isCompanionSwapInProgress) _companionSwapListWidget->SelectCharacters(companions, !companions.empty());
}

// ---- Requirements

List<SlotRequirement> MissionSetupViewBase::GetRequirements(int slotId) const {
  List<SlotRequirement> requirements = noItems;
  for (const SlotRequirement& each : _baseParams.SlotRequirements)
    if (each.slotId == slotId) requirements.push_back(each);
  return requirements;
}

bool MissionSetupViewBase::FitsSlot(int slotId, Character character) const {
  // Covers only the requirements from the parameters. The forced hero and the faction synergy take
  // effect through IsBarred, which the slots work out.
  return RequirementsUtils::Evaluate(GetRequirements(slotId), character,
                                     GetGameDefinitionDataController()->GetGameContent(),
                                     *GetUserDataController());
}

bool MissionSetupViewBase::AreSlotRequirementsSatisfied() const {
  bool areSatisfied = FitsSlot(0, FindOwned(_selectedHero));
  int slotId = 1;
  // The companion at index 1 is checked against slot id 2. An empty place counts as well: its null
  // character is evaluated like any other.
  for (const Text& companion : _selectedCompanions)
    areSatisfied = FitsSlot(slotId++, FindOwned(companion)) && areSatisfied;
  return areSatisfied;
}

bool MissionSetupViewBase::DoesEitherSlotHaveRequirements(int slot1, int slot2) const {
  // The arguments are widget indexes, so 1 is added to get the slot ids.
  return SquadMissionUtils::HasAnySlotRequirementforSlotId(_baseParams.SlotRequirements, slot1 + 1) ||
         SquadMissionUtils::HasAnySlotRequirementforSlotId(_baseParams.SlotRequirements, slot2 + 1);
}

// ---- The lists

bool MissionSetupViewBase::IsListOpen() const {
  // This stays true during the closing animation, because the lists are hidden only after it.
  // Until then no new swap can begin.
  return _companionSwapListWidget->object().active() || _heroSwapListWidget->object().active();
}

void MissionSetupViewBase::OpenList(CharacterSwapListWidget& list, const List<Ref<CanvasGroup>>& waiting) {
  constexpr float kWaitingAlpha = 0.35f;
  // HideLists undoes this and the dimming below, so each opened list has to end there.
  CanRequestBackAction = false;
  list.object().setActive(true);
  for (const Ref<CanvasGroup>& group : waiting) {
    group->interactable = false;
    group->alpha = kWaitingAlpha;
  }
}

void MissionSetupViewBase::HideLists() {
  _companionSwapListWidget->object().setActive(false);
  _heroSwapListWidget->object().setActive(false);
  // Both sets of groups are restored whichever list was open, so the method also works when none
  // was, as in OnEndOpening.
  for (const auto* waiting : {&_waitsForHeroList, &_waitsForCompanionList})
    for (const Ref<CanvasGroup>& group : *waiting) {
      group->interactable = true;
      group->alpha = 1;
    }
  CanRequestBackAction = true;
}

void MissionSetupViewBase::BeginCompanionSwap() {
  if (IsListOpen()) return;
  _tempSelectedCompanions = _selectedCompanions;
  // Gives each slot an entry, since SelectCompanion uses _activeIndex as an index here. One
  // companion and 3 slots give two entries of kNobody.
  _tempSelectedCompanions.resize(_companionWidgets.size(), kNobody);
  OpenList(*_companionSwapListWidget, _waitsForCompanionList);
  ActivateLeftmostEmptySlot();
  RefreshCompanionList(/*showFakeLoading=*/false);
  _isCompanionSwapInProgress = true;
  PlaySwapAnimation(_animatorCompanionSwapStateAndTriggerName,
                    [this] { _companionSwapListWidget->HandleOpeningAnimationFinished(); });
}

void MissionSetupViewBase::SetActiveIndex(int index) {
  const int count = static_cast<int>(_companionWidgets.size());
  // An index past either end wraps around: with 3 slots, 3 becomes 0 and -1 becomes 2.
  _activeIndex = index >= count ? 0 : index < 0 ? count - 1 : index;
}

void MissionSetupViewBase::HighlightActiveSlot(bool isHighlighted) const {
  _companionWidgets[_activeIndex]->SetIsHighlighted(isHighlighted);
}

std::optional<int> MissionSetupViewBase::TryGetLeftmostEmptySlot() const {
  // Asks the widgets and not the temporary ids, so a slot has to be redrawn before the next empty
  // one is searched.
  const auto slot =
      std::ranges::find_if(_companionWidgets, [](const auto& each) { return !each->HasCharacter(); });
  if (slot == _companionWidgets.end()) return std::nullopt;
  return static_cast<int>(slot - _companionWidgets.begin());
}

// Returns false when no slot is empty. The active slot stays active then, but without its highlight.
bool MissionSetupViewBase::ActivateLeftmostEmptySlot() {
  const std::optional<int> slot = TryGetLeftmostEmptySlot();
  if (!slot) return false;
  SetActiveIndex(*slot);
  HighlightActiveSlot(true);
  return true;
}

void MissionSetupViewBase::RefreshCompanionList(bool showFakeLoading) {
  // IsBarred is worked out for the active slot alone, so the list has to be refreshed whenever
  // another slot becomes active.
  std::vector<RosterEntry> companions =
      _companionWidgets[_activeIndex]->GetFilteredCharacters(_sortedCompanions);
  // Whoever is in the team can leave it, also when he doesn't fit into the active slot.
  for (RosterEntry& each : companions)
    if (std::ranges::count(_tempSelectedCompanions, each.Definition->id) > 0) each.IsBarred = false;
  CharacterSorter::SortCompanions(companions, *GetLocalizationProvider(),
                                  GetGameDefinitionDataController()->GetGameContent(),
                                  *GetUserDataController(), _baseParams.MissionFactionTag);
  // Compares nothing but IsBarred, which puts false before true. It runs second, so that a stable
  // merge keeps the order from SortCompanions within both groups.
  MergeSort(std::span(companions),
            [](const RosterEntry& a, const RosterEntry& b) { return a.IsBarred < b.IsBarred; });
  // Whoever has sent all his creatures out can still go with his hero alone.
  const bool canAnybodyGo = std::ranges::any_of(companions, [this](const RosterEntry& each) {
    return each.State && !each.IsBarred && !IsCharacterBusy(*each.State);
  });
  // With someone chosen the selection is valid. An empty one is valid only if no companion is
  // owned, unbarred and free at once.
  _companionSwapListWidget->UpdateCharacterList(
      std::move(companions), _baseParams.BusyEndDatesByCharacterId, _tempSelectedCompanions,
      HasAnybody(_tempSelectedCompanions) || !canAnybodyGo, showFakeLoading);
}

// While the list is open, a click on an empty slot selects the leftmost empty one.
void MissionSetupViewBase::HandleCompanionSetupWidgetClicked(Character companion) {
  // An empty slot passes null, which GetId turns into kNobody, and DeselectCompanion then finds
  // the first entry with that value.
  _isCompanionSwapInProgress ? DeselectCompanion(GetId(companion)) : BeginCompanionSwap();
}

void MissionSetupViewBase::HandleCompanionSwapListCharacterClicked(Character companion) {
  if (!companion) return;
  // A click on a companion who is already chosen takes him out again.
  if (std::ranges::count(_tempSelectedCompanions, GetId(companion)) > 0)
    DeselectCompanion(GetId(companion));
  else
    SelectCompanion(*companion);
}

void MissionSetupViewBase::SelectCompanion(const CharacterSplinteredState& companion) {
  // After each choice the active slot moves to an empty one if there is any, so an occupied entry
  // here means that none was left.
  Text& chosen = _tempSelectedCompanions.at(_activeIndex);
  if (!chosen.empty()) return;  // The team is full.
  if (!FitsSlot(_activeIndex + 1, &companion)) return;
  if (!_canSelectBusyCharacters && IsCharacterBusy(companion)) return;
  chosen = companion.data.definitionId;
  // Kept because ActivateLeftmostEmptySlot changes _activeIndex, while the check at the end needs
  // both slots.
  const int filledIndex = _activeIndex;
  ShowCharacter(*_companionWidgets[filledIndex], FindOwned(chosen));
  // Has to happen while _activeIndex still points to the slot just filled, or its highlight would
  // stay on.
  HighlightActiveSlot(false);
  const bool hasMovedOn = ActivateLeftmostEmptySlot();
  // Moving from index 0 to 1 shows the loading only if slot id 1 or 2 has requirements. With no
  // empty slot left it isn't shown.
  RefreshCompanionList(hasMovedOn && DoesEitherSlotHaveRequirements(filledIndex, _activeIndex));
}

void MissionSetupViewBase::DeselectCompanion(const Text& companion) {
  const auto chosen = std::ranges::find(_tempSelectedCompanions, companion);
  if (chosen == _tempSelectedCompanions.end()) return;
  const int slot = static_cast<int>(chosen - _tempSelectedCompanions.begin());
  // Compares the slot being emptied with the one active so far, so it has to be worked out before
  // SetActiveIndex.
  const bool showFakeLoading = DoesEitherSlotHaveRequirements(slot, _activeIndex);
  *chosen = kNobody;
  _companionWidgets[slot]->ClearCharacter();
  // The old slot loses its highlight before the index changes, so that two slots are never lit
  // together.
  HighlightActiveSlot(false);
  SetActiveIndex(slot);
  HighlightActiveSlot(true);
  RefreshCompanionList(showFakeLoading);
}

void MissionSetupViewBase::ConfirmCompanionSwap() {
  // The handler gets an entry for each slot, with null where nobody was chosen.
  OnSetSelectedCompanionsRequested(FindOwned(_tempSelectedCompanions));
  EndCompanionSwap();
}

void MissionSetupViewBase::CancelCompanionSwap() {
  // Runs while the swap still counts as in progress, so the list's selection goes back together
  // with the slots.
  ShowCompanions(_selectedCompanions);
  EndCompanionSwap();
}

void MissionSetupViewBase::EndCompanionSwap() {
  HighlightActiveSlot(false);
  _isCompanionSwapInProgress = false;
  // The list stays visible while the animation plays. Only the callback hides it and makes the
  // dimmed groups usable again.
  PlaySwapAnimation(_animatorNoSwapStateAndTriggerName, [this] {
    _companionSwapListWidget->HandleClosingAnimationFinished();
    HideLists();
  });
}

// ---- The list of heroes

void MissionSetupViewBase::BeginHeroSwap() {
  if (IsListOpen()) return;
  _tempSelectedHero = _selectedHero;
  OpenList(*_heroSwapListWidget, _waitsForHeroList);
  // Done by hand here, because ShowHero updates the list only once the flag below is set.
  _heroSwapListWidget->SelectCharacters({_tempSelectedHero}, /*isSelectionValid=*/true);
  _isHeroSwapInProgress = true;
  PlaySwapAnimation(_animatorHeroSwapStateAndTriggerName, {});
}

void MissionSetupViewBase::HandleHeroSwapListCharacterClicked(Character hero) {
  if (!FitsSlot(0, hero) || (!_canSelectBusyCharacters && IsCharacterBusy(*hero))) return;
  // The slot shows the new hero at once, but _selectedHero keeps the old one, which CancelHeroSwap
  // needs to go back.
  _tempSelectedHero = GetId(hero);
  ShowHero(_tempSelectedHero);
}

void MissionSetupViewBase::ConfirmHeroSwap() {
  OnSetSelectedHeroRequested(FindOwned(_tempSelectedHero));
  EndHeroSwap();
}

void MissionSetupViewBase::CancelHeroSwap() {
  _tempSelectedHero = kNobody;
  ShowHero(_selectedHero);
  EndHeroSwap();
}

void MissionSetupViewBase::EndHeroSwap() {
  _isHeroSwapInProgress = false;
  PlaySwapAnimation(_animatorNoSwapStateAndTriggerName, [this] { HideLists(); });
}

// ---- Animations

void MissionSetupViewBase::PlaySwapAnimation(const Text& stateName, std::function<void()> onPlayed) {
  // Stopping the earlier routine also drops its callback. If a swap ends during its opening
  // animation, only the closing callback still runs.
  stopRoutine(std::exchange(_swapAnimation, nullptr));
  _swapAnimation = startRoutine(SwapAnimation(nameHash(stateName), std::move(onPlayed)));
}

// The callback is taken by value so that the coroutine owns it. A reference could dangle once the
// routine is suspended.
Steps MissionSetupViewBase::SwapAnimation(int stateHash, std::function<void()> onPlayed) {
  co_yield DoAnimationAsync(stateHash);
  // BeginHeroSwap passes an empty function, and calling that would throw std::bad_function_call.
  if (onPlayed) onPlayed();
}

}  // namespace Tessarin
