/*
 * Holds the chapter, mission, difficulty and squad chosen for the next mission and turns them into
 * a MissionLaunch. Setup() must run first, because the lookups read the definitions and player
 * data that it stores. The squad is kept as definition ids and looked up anew on each read, and
 * selecting a mission or difficulty puts the companions through the slot and faction rules again.
 * Saved choices go to the device's key-value store, under keys built from the mission type or the
 * mission's id.
 */
#include "State/MissionSetup/MissionSetupController.h"

#include "Data/Rules/RequirementsUtils.h"
#include "GameData/GameContent.h"
#include "GameData/GameDefinitions.h"
#include "Utilities/Collections/RandomUtils.h"
#include "Utilities/Constants/Characters.h"
#include "Utilities/Constants/StoredValues.h"
#include "Utilities/Device/KeyValueStoreUtils.h"
#include "engine/reflection/Enumeration.h"
#include "engine/text/Format.h"
#include "engine/text/Unicode.h"

namespace Tessarin {

using namespace Constants::PlayerPrefStrings;
// Marks a slot that was left empty on purpose. A key that was never stored reads as a blank id
// instead, and TrySelectSavedCompanions() has to tell the two apart.
constexpr const char* kEmptySavedCompanionString = "empty";

void MissionSetupController::Setup(std::shared_ptr<const GameDefinitions> gameDefinitions,
                                   std::shared_ptr<const IPlayerState> userData, MissionType missionType,
                                   int maxNumCompanions, Character selectedHero,
                                   const std::optional<Companions>& selectedCompanions) {
  _gameDefinitions = std::move(gameDefinitions);
  _userData = std::move(userData);
  // The enumerator's name becomes part of the storage keys, so renaming it would cut players off
  // from their saved squads.
  _missionType = reflect::nameOf(missionType);
  // The slots must have their number before the defaults are chosen, because
  // SetSelectedCompanions() ignores a list of another length.
  _selectedCompanions.assign(maxNumCompanions, Text());
  SelectDefaultCharacters(selectedHero, selectedCompanions);
}

const GameContent& MissionSetupController::GetContent() const { return _gameDefinitions->GetGameContent(); }

MissionSetupController::Character MissionSetupController::FindOwned(const Text& definitionId) const {
  return definitionId ? _userData->GetOwnedCharacters().find(definitionId) : nullptr;
}

// ---- The mission

void MissionSetupController::SelectChapter(std::string_view chapterId) {
  if (const Chapter* chapter = GetContent().TryGetChapterFromId(chapterId)) _chapter = chapter;
}

void MissionSetupController::SelectMissionAndChapter(std::string_view missionId, std::string_view chapterId) {
  // Without a chapter id, an unknown mission changes nothing. With one, an unknown mission clears
  // the selection, and an unknown chapter leaves the former one in place, where the mission is
  // then looked for.
  if (isBlank(chapterId)) {
    const Chapter* chapter = GetContent().TryGetChapterFromMissionId(missionId);
    if (!chapter) return;
    _chapter = chapter;
  } else {
    SelectChapter(chapterId);
  }
  _mission = _chapter ? _chapter->TryGetMission(missionId) : nullptr;
  _difficulty = _mission ? _chapter->TryGetDifficulty(*_mission) : nullptr;
  SelectedMissionFactionTag = _mission ? MissionController::FindMissionFaction(*_mission) : FactionTag::None;
  SelectedMissionPowerLevel = _difficulty ? _difficulty->GetShownPower() : 0;
  // Comes last, because CanGo() reads the mission, the difficulty and the faction tag set above.
  ReevaluateCompanions();
}

void MissionSetupController::SelectDifficulty(std::string_view difficultyId) {
  if (!_mission) return;
  // An unknown id leaves no difficulty: slot requirements then no longer apply, and TryGetLaunch()
  // returns nullopt.
  _difficulty = _mission->TryGetDifficulty(difficultyId);
  ReevaluateCompanions();
}

void MissionSetupController::ClearSelectedMission() {
  SelectedMissionFactionTag = FactionTag::None;
  SelectedMissionPowerLevel = 0;
  _mission = nullptr;
  _difficulty = nullptr;
}

// ---- The characters

bool MissionSetupController::FitsSlot(int slotId, Character character) const {
  if (!character) return false;
  // Slot requirements belong to a difficulty, so without one any existing character fits.
  if (!_difficulty) return true;
  List<SlotRequirement> requirements = noItems;
  std::ranges::copy_if(_difficulty->slotRequirements, std::back_inserter(requirements),
                       [slotId](const SlotRequirement& each) { return each.slotId == slotId; });
  return RequirementsUtils::Evaluate(requirements, character, GetContent(), *_userData);
}

void MissionSetupController::SelectHero(Character character) {
  // A hero who doesn't fit, or null, leaves the former choice as it is.
  if (FitsSlot(0, character)) _selectedHero = character->data.definitionId;
}

MissionSetupController::Companions MissionSetupController::GetSelectedCompanions() const {
  Companions companions;
  for (const Text& id : _selectedCompanions) companions.push_back(FindOwned(id));
  return companions;
}

void MissionSetupController::SetSelectedCompanions(const Companions& companions) {
  if (companions.size() != _selectedCompanions.size()) return;
  // A companion who can't go empties just his own slot. The others keep their places and don't
  // move up.
  for (int slot = 0; slot < std::ssize(companions); ++slot)
    _selectedCompanions[slot] =
        CanGo(slot, companions[slot]) ? Text(companions[slot]->data.definitionId) : Text();
}

bool MissionSetupController::CanGo(int companionSlot, Character companion) const {
  const FactionTag faction = GetRequiredFaction();
  // Companion slot 0 is tested against the requirements with slotId 1. FitsSlot() must come first,
  // because it turns down null before HasFactionBonus() dereferences the companion.
  return FitsSlot(companionSlot + 1, companion) &&
         (faction == FactionTag::None || HasFactionBonus(*companion, faction));
}

FactionTag MissionSetupController::GetRequiredFaction() const {
  return _mission ? RequirementsUtils::GetRequiredCompanionFaction(*_mission, SelectedMissionFactionTag)
                  : FactionTag::None;
}

bool MissionSetupController::HasFactionBonus(const CharacterSplinteredState& character,
                                             FactionTag faction) const {
  const auto* definition = GetContent().Characters.find(character.data.definitionId);
  const auto bonus = definition ? _userData->TryGetCharacterFactionBonus(*definition, GetContent())
                                : std::optional<BonusDamageRatioAgainstFaction>();
  return bonus && bonus->Faction == faction;
}

std::optional<MissionLaunch> MissionSetupController::TryGetLaunch() const {
  const Character hero = GetSelectedHero();
  if (!_chapter || !_mission || !_difficulty || !hero) return std::nullopt;
  MissionLaunch launch{.Mission = {.ChapterId = _chapter->identifier,
                                   .MissionId = _mission->identifier,
                                   .DifficultyId = _difficulty->id},
                       .ShouldUseFreeAttempt = ShouldUseFreeAttempt,
                       .Hero = *hero};
  // Empty slots go in as nullopt, so that a companion's position in the launch is still his slot.
  for (const Character companion : GetSelectedCompanions())
    launch.Companions.push_back(companion ? std::optional(*companion) : std::nullopt);
  return launch;
}

// ---- The proposal

void MissionSetupController::SelectDefaultCharacters(Character selectedHero,
                                                     const std::optional<Companions>& selectedCompanions) {
  // Both must be given. A hero without a list of companions is ignored, and the saved or default
  // squad is used.
  if (selectedHero && selectedCompanions) {
    SelectHero(selectedHero);
    SetSelectedCompanions(*selectedCompanions);
    return;
  }
  if (!TrySelectSavedHero()) SelectDefaultHero();
  // A mission with its own squad tries that one first, then the usual squad of the mission type,
  // then a random one. For other missions GetTeamName() is the mission type itself, so the second
  // try just repeats the first.
  if (!TrySelectSavedCompanions(GetTeamName()) && !TrySelectSavedCompanions(_missionType))
    SelectRandomCompanions();
}

std::vector<MissionSetupController::Character> MissionSetupController::FindOwnedOfType(
    std::string_view type) const {
  std::vector<Character> found;
  for (const auto& [id, character] : _userData->GetOwnedCharacters()) {
    const auto* definition = GetContent().Characters.find(character.data.definitionId);
    if (definition && definition->type == type) found.push_back(&character);
  }
  return found;
}

bool MissionSetupController::TrySelectSavedHero() {
  const Character saved = FindOwned(KeyValueStoreUtils::GetString(GetSavedHeroKey(), {}));
  if (saved) _selectedHero = saved->data.definitionId;
  return saved;
}

void MissionSetupController::SelectDefaultHero() {
  const std::vector<Character> heroes = FindOwnedOfType(Constants::CharacterTypes::kHero);
  // Takes the first owned hero who fits. When there is none, the id stays empty and TryGetLaunch()
  // returns nullopt.
  const auto found = std::ranges::find_if(heroes, [this](Character hero) { return FitsSlot(0, hero); });
  _selectedHero = found != heroes.end() ? Text((*found)->data.definitionId) : Text();
}

static std::string GetSavedCompanionKey(const std::string& team, int slot) {
  return format(SavedCompanionFormat, team, slot);
}

// Restores all slots or none: when one companion is no longer available, the whole choice is dropped.
bool MissionSetupController::TrySelectSavedCompanions(const std::string& team) {
  Companions saved;
  for (int slot = 0; slot < std::ssize(_selectedCompanions); ++slot) {
    const Text id = KeyValueStoreUtils::GetString(GetSavedCompanionKey(team, slot), {});
    saved.push_back(FindOwned(id));
    // Null is accepted only together with the marker. A companion who is no longer owned ends the
    // attempt before anything has been changed, and so does a slot that was never stored.
    if (!saved.back() && id != kEmptySavedCompanionString) return false;
  }
  SetSelectedCompanions(saved);
  // The mission's rules may have emptied slots just now. When no companion is left, false makes
  // the caller go on to its next source.
  return std::ranges::any_of(_selectedCompanions, [](const Text& id) { return bool(id); });
}

void MissionSetupController::SelectRandomCompanions() {
  std::vector<Character> candidates = FindOwnedOfType(Constants::CharacterTypes::kCompanion);
  RandomUtils::Shuffle(candidates);
  Companions chosen;
  for (int slot = 0; slot < std::ssize(_selectedCompanions); ++slot) {
    // The list is shuffled, so the first one who fits is a random choice. With A before B and a
    // slot 0 that takes only B, B goes to slot 0 and A remains for slot 1.
    const auto found =
        std::ranges::find_if(candidates, [&](Character companion) { return CanGo(slot, companion); });
    chosen.push_back(found != candidates.end() ? *found : nullptr);
    // Removed so that nobody fills two slots. The pointer was stored before, because erase()
    // invalidates the iterator.
    if (found != candidates.end()) candidates.erase(found);
  }
  SetSelectedCompanions(chosen);
}

// ---- Storage on the device

bool MissionSetupController::HasOwnTeam() const {
  // Requirements for slot 0 concern the hero alone, so they don't give a mission a squad of its
  // own.
  return GetRequiredFaction() != FactionTag::None ||
         (_difficulty && std::ranges::any_of(_difficulty->slotRequirements,
                                             [](const SlotRequirement& each) { return each.slotId > 0; }));
}

std::string MissionSetupController::GetTeamName() const {
  // For a type named "Raid" and a mission "m7" this gives "Raid_m7_", otherwise "Raid".
  // HasOwnTeam() is true only while a mission is selected, so _mission isn't null here.
  return HasOwnTeam() ? format("{0}_{1}_", _missionType, _mission->identifier) : _missionType;
}

std::string MissionSetupController::GetSavedHeroKey() const { return format(SavedHeroFormat, _missionType); }

void MissionSetupController::SaveCurrentMissionSetupSelections() const {
  if (!HasOwnTeam()) SaveCompanionSelection();
  if (_selectedHero) KeyValueStoreUtils::SetString(GetSavedHeroKey(), _selectedHero);
  // A difficulty is set only together with a mission, so _mission needs no test of its own.
  if (_difficulty)
    KeyValueStoreUtils::SetString(format(SavedDifficultyFormat, _mission->identifier), _difficulty->id);
}

void MissionSetupController::SaveCompanionSelection() const {
  for (int slot = 0; slot < std::ssize(_selectedCompanions); ++slot) {
    const Text& companion = _selectedCompanions[slot];
    KeyValueStoreUtils::SetString(GetSavedCompanionKey(GetTeamName(), slot),
                                  companion ? companion : Text(kEmptySavedCompanionString));
  }
}

}  // namespace Tessarin
