#pragma once
#include "GameData/FactionTag.h"
#include "State/Mission/MissionLaunch.h"

namespace Tessarin {

class GameDefinitions;
class IPlayerState;

// What the player has chosen for his next mission: the mission at one of its difficulties, and who goes there. Whoever
// doesn't meet its requirements is left out. The choice of characters is stored on the device, and is the next proposal.
// A mission on which only some creatures may go has a team of its own, so that the usual one stays as it is.
//
// Slot 0 of the requirements is the hero's; the companions' slots are counted from 0 here and from 1 there.
class MissionSetupController final : public Tracked {
 public:
  using Character = const CharacterSplinteredState*;  // One that the player owns, as he is now.
  using Companions = std::vector<Character>;          // One for each slot; an empty slot is null.

  // Begins with the given characters, else with those of the last time, else with a hero and random companions.
  void Setup(std::shared_ptr<const GameDefinitions> gameDefinitions,
             std::shared_ptr<const IPlayerState> userData, MissionType missionType, int maxNumCompanions,
             Character selectedHero = nullptr, const std::optional<Companions>& selectedCompanions = {});
  void SelectDefaultCharacters(Character selectedHero = nullptr,
                               const std::optional<Companions>& selectedCompanions = {});

  // ---- The mission. These are null while none is selected.
  const Chapter* GetSelectedChapter() const { return _chapter; }
  const Mission* GetSelectedMission() const { return _mission; }
  const MissionDifficulty* GetSelectedDifficulty() const { return _difficulty; }
  FactionTag SelectedMissionFactionTag = FactionTag::None;
  std::int32_t SelectedMissionPowerLevel = 0;  // As it is shown.
  bool ShouldUseFreeAttempt = false;           // The next launch costs nothing.

  void SelectChapter(std::string_view chapterId);  // An unknown one changes nothing.
  // At the chapter's difficulty. Without a chapter it is the first one that has the mission.
  void SelectMissionAndChapter(std::string_view missionId, std::string_view chapterId);
  void SelectDifficulty(std::string_view difficultyId);
  void ClearSelectedMission();  // The chapter and the characters stay.

  // ---- The characters. One that the player has lost meanwhile is null.
  Character GetSelectedHero() const { return FindOwned(_selectedHero); }
  Companions GetSelectedCompanions() const;
  void SelectHero(Character character);
  void SetSelectedCompanions(const Companions& companions);  // A list of another length is ignored.

  // None until there is a mission to play and a hero.
  std::optional<MissionLaunch> TryGetLaunch() const;

  // All but a team of the mission's own, which may only be a proposal.
  void SaveCurrentMissionSetupSelections() const;
  void SaveCompanionSelection() const;

  // ---- What the last skipped mission has given.
  void CacheSkipRewards(const List<Reward>& newRewards) { _cachedSkipRewards = newRewards; }
  const List<Reward>& GetSkipRewards() const { return _cachedSkipRewards; }

 private:
  Character FindOwned(const Text& definitionId) const;
  const GameContent& GetContent() const;
  bool FitsSlot(int slotId, Character character) const;
  FactionTag GetRequiredFaction() const;
  bool HasFactionBonus(const CharacterSplinteredState& character, FactionTag faction) const;
  bool CanGo(int companionSlot, Character companion) const;
  bool HasOwnTeam() const;
  void ReevaluateCompanions() { SetSelectedCompanions(GetSelectedCompanions()); }

  std::vector<Character> FindOwnedOfType(std::string_view type) const;
  bool TrySelectSavedHero();
  void SelectDefaultHero();
  bool TrySelectSavedCompanions(const std::string& team);
  void SelectRandomCompanions();
  std::string GetTeamName() const;
  std::string GetSavedHeroKey() const;

  std::shared_ptr<const GameDefinitions> _gameDefinitions;
  std::shared_ptr<const IPlayerState> _userData;
  const Chapter* _chapter = nullptr;
  const Mission* _mission = nullptr;
  const MissionDifficulty* _difficulty = nullptr;
  std::string _missionType;
  // The ids of their definitions; none for an empty slot. The player's record of a character may change at any time.
  Text _selectedHero;
  std::vector<Text> _selectedCompanions;
  List<Reward> _cachedSkipRewards = noItems;
};

}  // namespace Tessarin
