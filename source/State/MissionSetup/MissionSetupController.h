#pragma once
#include "GameData/FactionTag.h"
#include "State/Mission/MissionLaunch.h"

namespace Tessarin {

class GameDefinitions;
class IPlayerState;

// The player's choices for his next mission: the mission with its difficulty, and the squad. Characters that
// don't meet the requirements are left out. The squad is stored on the device and proposed the next time. A
// mission that allows only certain creatures has a squad of its own, so that the usual one stays as it is.
//
// In the requirements, slot 0 is the hero's, so the companions' slots are counted from 1 there, but from 0
// here.
class MissionSetupController final : public Tracked {
 public:
  // The present state of a character that the player owns.
  using Character = const CharacterSplinteredState*;
  using Companions = std::vector<Character>;  // One entry for each slot; null for an empty one.

  // Starts with the given characters, or else with those of the last time, or else with a hero and random
  // companions.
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
  std::int32_t SelectedMissionPowerLevel = 0;  // The power that is shown.
  bool ShouldUseFreeAttempt = false;           // When true, the next mission costs nothing.

  void SelectChapter(std::string_view chapterId);  // Does nothing for an unknown chapter.
  // Uses the chapter's difficulty. Without a chapter, it uses the first one that has the mission.
  void SelectMissionAndChapter(std::string_view missionId, std::string_view chapterId);
  void SelectDifficulty(std::string_view difficultyId);
  void ClearSelectedMission();  // Keeps the chapter and the characters.

  // ---- The characters. A character that the player no longer owns is null.
  Character GetSelectedHero() const { return FindOwned(_selectedHero); }
  Companions GetSelectedCompanions() const;
  void SelectHero(Character character);
  void SetSelectedCompanions(const Companions& companions);  // Ignores a list with another length.

  // Returns nullopt until a mission and a hero are chosen.
  std::optional<MissionLaunch> TryGetLaunch() const;

  // Doesn't store a squad for a mission that has its own, because it may only be a proposal.
  void SaveCurrentMissionSetupSelections() const;
  void SaveCompanionSelection() const;

  // ---- The rewards of the last skipped mission.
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
  // The ids of the definitions; empty for an empty slot. The characters' own data may change at any time, so
  // it isn't stored here.
  Text _selectedHero;
  std::vector<Text> _selectedCompanions;
  List<Reward> _cachedSkipRewards = noItems;
};

}  // namespace Tessarin
