#pragma once
#include "GameData/Chapters.h"
#include "View/FTUEView.h"
#include "View/MissionSetup/MissionSetupCharacterWidget.h"
#include "View/ViewNeeds.h"

namespace Tessarin {

class CharacterSwapListWidget;
class RewardDetailWidget;

struct MissionSetupViewBaseFields {
  // Animations of the screen, when a list of characters opens and when it closes.
  Text _animatorHeroSwapStateAndTriggerName = "HeroSelect";
  Text _animatorCompanionSwapStateAndTriggerName = "CompanionSelect";
  Text _animatorNoSwapStateAndTriggerName = "NoSelect";
  Ref<Button> _playButton, _backButton, _companionSwapButton, _heroSwapButton;
  List<Ref<MissionSetupCharacterWidget>> _companionWidgets;  // The slots, from left to right.
  Ref<MissionSetupCharacterWidget> _heroWidget;
  Ref<CharacterSwapListWidget> _companionSwapListWidget, _heroSwapListWidget;
  Ref<GameObjectPoolerComponent> _requirementPortraitPool;
  Ref<RewardDetailWidget> _oddsWidget;
  Ref<SceneObject> _requirementsTitle;  // May be null.
  bool _canSelectBusyCharacters = false;
  // What can't be pressed while the list of heroes is open, and while that of the companions is.
  List<Ref<CanvasGroup>> _waitsForHeroList, _waitsForCompanionList;
};

// The line-up before a mission: a hero, a row of companions, and a list for each to choose from. The view asks for
// changes and shows what it is given back; while a list is open it works on a copy, which only "confirm" hands out, and
// nothing else can be pressed.
//
// Slot 0 of the requirements is the hero's, the companions' slots begin with 1. Here companions count from 0.
class MissionSetupViewBase : public FTUEView,
                             public ILocalizedView,
                             public IUserDataView,
                             public ISessionSpriteView,
                             public IGameContentView,
                             public IRewardView,
                             public ITimeView,
                             public ITooltipControllerView,
                             protected MissionSetupViewBaseFields {
 public:
  using Character = const CharacterSplinteredState*;  // Null for an empty slot.
  using Companions = std::vector<Character>;          // One for each slot.
  // Who is on a squad mission, by the object id of his state, and until when, if that is known.
  using BusyEndDates = Map<std::optional<double>>;

  struct ParamsBase {
    List<SlotRequirement> SlotRequirements;
    List<Reward> Rewards;
    BusyEndDates BusyEndDatesByCharacterId;
    Ref<const ClassDatabase> Classes;
    Ref<const CharacterDatabase> Characters;
    FactionTag MissionFactionTag = FactionTag::None;
  };

  Event<> OnPlayRequested;
  Event<const Companions&> OnSetSelectedCompanionsRequested;
  Event<Character> OnSetSelectedHeroRequested;
  Event<Character> OnSkipSquadMissionRequested,
      OnClaimSquadMissionRequested;  // Raised for a character who is on a squad mission.

  virtual void SetSelectedHero(Character hero);
  virtual void SetSelectedCompanions(const Companions& companions);
  void UpdateBusyEndDates(BusyEndDates busyEndDatesByCharacterId);
  bool AreSlotRequirementsSatisfied() const;

  // Closes the tooltip or the list first, if one is open.
  bool BackRequested(bool isFTUECurrentlyPlaying) override;

 protected:
  void PrepareLineUp(const ParamsBase& params);  // The first step of an opening.
  void OnStartOpening() override;
  void OnEndOpening() override;
  void OnStartClosing() override;
  void onDestroyed() override;

  virtual void FillRewards(const ParamsBase& params);
  virtual void HandleHeroSwapListCharacterClicked(Character hero);
  virtual void SelectCompanion(const CharacterSplinteredState& companion);
  virtual std::optional<int> TryGetLeftmostEmptySlot() const;

  void CancelCompanionSwap();  // Close the list, and show again who was chosen before.
  void CancelHeroSwap();

  bool IsCharacterBusy(const CharacterSplinteredState& character) const;
  bool DoesEitherSlotHaveRequirements(int slot1, int slot2) const;
  bool HasSelectedHero() const { return !_selectedHero.empty(); }

  FactionTag _missionRequiredCompanionFactionSynergyTag = FactionTag::None;  // None if there is no such rule.
  Text _missionForcedHandlerId = "";                                         // Blank: any hero may go.

 private:
  std::vector<Ref<MissionSetupCharacterWidget>> GetSlots() const;  // All slots; the hero's is the last one.
  Character FindOwned(const Text& definitionId) const;
  Companions FindOwned(const std::vector<Text>& definitionIds) const;
  std::vector<RosterEntry> GetSortedCharacters(CharacterType type) const;
  List<SlotRequirement> GetRequirements(int slotId) const;
  bool FitsSlot(int slotId, Character character) const;

  void ShowCharacter(MissionSetupCharacterWidget& slot, Character character) const;
  void ShowHero(const Text& hero);
  void ShowCompanions(const std::vector<Text>& companions);

  void BeginCompanionSwap();
  void HandleCompanionSetupWidgetClicked(Character companion);
  void HandleCompanionSwapListCharacterClicked(Character companion);
  void DeselectCompanion(const Text& companion);
  void SetActiveIndex(int index);
  void HighlightActiveSlot(bool isHighlighted) const;
  bool ActivateLeftmostEmptySlot();
  void RefreshCompanionList(bool showFakeLoading);
  void ConfirmCompanionSwap();
  void EndCompanionSwap();

  void BeginHeroSwap();
  void ConfirmHeroSwap();
  void EndHeroSwap();

  bool IsListOpen() const;
  void OpenList(CharacterSwapListWidget& list, const List<Ref<CanvasGroup>>& waiting);
  void HideLists();

  void PlaySwapAnimation(const Text& stateName, std::function<void()> onPlayed);
  Steps SwapAnimation(int stateHash, std::function<void()> onPlayed);

  ParamsBase _baseParams;
  std::vector<RosterEntry> _sortedCompanions, _sortedHeroes;
  // The ids of their definitions, empty for an empty slot: the player's records may change at any time.
  std::vector<Text> _selectedCompanions, _tempSelectedCompanions;
  Text _selectedHero = "", _tempSelectedHero = "";
  bool _isCompanionSwapInProgress = false, _isHeroSwapInProgress = false;
  int _activeIndex = 0;  // The companions' slot that the next choice fills.
  std::shared_ptr<Routine> _swapAnimation;
};

}  // namespace Tessarin
