#pragma once
#include "GameData/Chapters.h"
#include "View/FTUEView.h"
#include "View/MissionSetup/MissionSetupCharacterWidget.h"
#include "View/ViewNeeds.h"

namespace Tessarin {

class CharacterSwapListWidget;
class RewardDetailWidget;

struct MissionSetupViewBaseFields {
  // Names of the animations for opening and closing a list of characters.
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
  // What can't be pressed while the list of heroes is open, and while the list of companions is open.
  List<Ref<CanvasGroup>> _waitsForHeroList, _waitsForCompanionList;
};

// The line-up before a mission: a hero, a row of companions, and a list of characters for each of them.
// Changes in an open list are made on a copy, which the view passes on only when the player confirms. Until
// then nothing else can be pressed.
//
// In the requirements, slot 0 is the hero's and the companions' slots start at 1. In this class the
// companions' slots start at 0.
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
  // The characters on squad missions, by the object ids of their states, each with its time of return if that
  // is known.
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
  // Raised for a character on a squad mission.
  Event<Character> OnSkipSquadMissionRequested, OnClaimSquadMissionRequested;

  virtual void SetSelectedHero(Character hero);
  virtual void SetSelectedCompanions(const Companions& companions);
  void UpdateBusyEndDates(BusyEndDates busyEndDatesByCharacterId);
  bool AreSlotRequirementsSatisfied() const;

  // Closes the tooltip or the list first, if one is open.
  bool BackRequested(bool isFTUECurrentlyPlaying) override;

 protected:
  void PrepareLineUp(const ParamsBase& params);  // The first step of each opening.
  void OnStartOpening() override;
  void OnEndOpening() override;
  void OnStartClosing() override;
  void onDestroyed() override;

  virtual void FillRewards(const ParamsBase& params);
  virtual void HandleHeroSwapListCharacterClicked(Character hero);
  virtual void SelectCompanion(const CharacterSplinteredState& companion);
  virtual std::optional<int> TryGetLeftmostEmptySlot() const;

  void CancelCompanionSwap();  // Closes the list without taking over the changes.
  void CancelHeroSwap();

  bool IsCharacterBusy(const CharacterSplinteredState& character) const;
  bool DoesEitherSlotHaveRequirements(int slot1, int slot2) const;
  bool HasSelectedHero() const { return !_selectedHero.empty(); }

  // None if any companion may be chosen.
  FactionTag _missionRequiredCompanionFactionSynergyTag = FactionTag::None;
  Text _missionForcedHandlerId = "";  // Blank if any hero may be chosen.

 private:
  std::vector<Ref<MissionSetupCharacterWidget>> GetSlots() const;  // Returns all slots, the hero's last.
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
  // The ids of their definitions, empty for an empty slot. Pointers would not do, as the player's records may
  // change at any time.
  std::vector<Text> _selectedCompanions, _tempSelectedCompanions;
  Text _selectedHero = "", _tempSelectedHero = "";
  bool _isCompanionSwapInProgress = false, _isHeroSwapInProgress = false;
  int _activeIndex = 0;  // The companion slot that the next choice fills.
  std::shared_ptr<Routine> _swapAnimation;
};

}  // namespace Tessarin
