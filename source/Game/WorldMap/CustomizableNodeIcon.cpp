/*
 * Finds and shows a mission's icon in a routine, since a picture may have to be downloaded first.
 * LoadIcon chooses between the character image and the supplementary one. The setup methods change
 * sprite and background colour only once a sprite is found, and LoadIcon then switches the objects
 * on or off together. The nested routine reports through _isSupplementaryIconSetupSuccessful,
 * which LoadIcon clears at its start and reads after waiting.
 */
#include "Game/WorldMap/CustomizableNodeIcon.h"

#include "Core/Sprites/SpritesContainer.h"
#include "Core/Sprites/WwwSpritesController.h"
#include "Data/Player/UserDataController.h"
#include "Data/Presentation/CharacterTemplate.h"
#include "Data/Rewards/RewardsUtils.h"
#include "Data/Rules/RewardDisplay.h"
#include "Data/Rules/UserDataUtils.h"
#include "GameData/GameDefinitions.h"
#include "Utilities/Looks/ColorUtils.h"
#include "Utilities/Looks/RarityColor.h"
#include "engine/canvas/Picture.h"
#include "engine/tasks/Routine.h"
#include "framework/Utils/Async/TaskExtensions.h"

template struct reflect::Class<Tessarin::CustomizableNodeIcon, engine::Component,
                               Tessarin::CustomizableNodeIconFields>;

namespace Tessarin {

// All that the first difficulty may bring. The lists before a mission leave out what crates in its room may hold.
static List<Reward> FindPossibleRewards(const DataModels::Mission& mission,
                                        const UserDataController& userData,
                                        const DataModels::GameContent& content) {
  // The caller has to make sure that there is a difficulty; SetupDNAImage does.
  const DataModels::MissionDifficulty& difficulty = mission.difficulties[0];
  List<Reward> rewards = UserDataUtils::GetProgressiveMissionRewards(
      difficulty.progressiveRewardsArrayId, userData, content,
      {userData.GetMissionHistory(mission.identifier), difficulty.id});
  // Rewards whose requirements the player doesn't meet are not added, so they can't decide the
  // icon.
  const auto add = [&](const auto& sources) {
    for (const auto& source : sources)
      for (const Reward& reward :
           RewardsUtils::FilterBySatisfiedRequirements(source.rewards, userData, content))
        rewards.push_back(reward);
  };
  if (const auto* room = FindNamed(content.InteractiveObjects, difficulty.interactiveObjectsArrayId))
    add(room->interactiveObjects);
  if (!mission.tagObjectives.empty()) add(mission.tagObjectives.front().missionObjectives);
  return rewards;
}

// ShowBackground may overwrite this colour with that of a rarity, so it is kept for pictures and
// for ClearImages.
void CustomizableNodeIcon::onCreated() { _originalBackgroundColor = _backgroundImage->color(); }

void CustomizableNodeIcon::SetupIcon(const DataModels::Mission& mission, Sources sources) {
  // Otherwise a slow download for the previous mission could finish later and replace the new
  // icon.
  if (_setup) _setup->stop();
  _setup = startRoutine(LoadIcon(mission, std::move(sources)));
}

void CustomizableNodeIcon::ClearImages() {
  if (_setup) std::exchange(_setup, nullptr)->stop();
  for (const Ref<Picture>& image : {_supplementaryImage, _characterImage, _backgroundImage})
    image->object().setActive(false);
  _backgroundImage->setColor(_originalBackgroundColor);
}

// Mission and sources are taken by value, because the routine can go on after SetupIcon has
// returned and its reference is gone.
Steps CustomizableNodeIcon::LoadIcon(DataModels::Mission mission, Sources sources) {
  _isSupplementaryIconSetupSuccessful = false;
  bool hasCharacter = false;
  const Text nodeSprite = mission.nodeSprite;
  // A named sprite is final: if it can't be loaded, the icon is hidden and the DNA isn't tried.
  if (!isBlank(nodeSprite)) {
    if (const DataModels::Character* character =
            sources.GameData->GetGameContent().Characters.find(nodeSprite))
      hasCharacter = SetupCharacterImage(character, sources);
    else
      co_yield SetupSupplementaryImage(nodeSprite, sources);
  } else if (mission.type == "Story") {
    hasCharacter = SetupDNAImage(mission, sources);
  }
  const bool hasPicture = _isSupplementaryIconSetupSuccessful;
  _supplementaryImage->object().setActive(hasPicture);
  _characterImage->object().setActive(hasCharacter);
  _backgroundImage->object().setActive(hasPicture || hasCharacter);
  for (const Ref<SceneObject>& object : _gameObjectsToActivateIfImageIsActive)
    if (object) object->setActive(hasPicture || hasCharacter);
}

// It stays as opaque as it was authored.
void CustomizableNodeIcon::ShowBackground(Color color) {
  _backgroundImage->setColor(ColorUtils::WithAlpha(color, _backgroundImage->color().a));
}

bool CustomizableNodeIcon::SetupCharacterImage(const DataModels::Character* character,
                                               const Sources& sources) {
  const CharacterTemplate* look = character ? sources.Characters->GetTemplateById(character->id) : nullptr;
  if (!look) return false;
  // The active icon takes precedence; the other is used when there is none.
  const Text& name = look->ActiveIconSpriteName ? look->ActiveIconSpriteName : look->IconSpriteName;
  const Ref<Sprite> sprite = sources.Sprites->GetSprite(name);
  if (!sprite) return false;
  _characterImage->setSprite(sprite);
  ShowBackground(_rarityColors->GetRarityColor(character->rarity));
  return true;
}

bool CustomizableNodeIcon::SetupDNAImage(const DataModels::Mission& mission, const Sources& sources) {
  if (mission.difficulties.empty()) return false;
  const DataModels::GameContent& content = sources.GameData->GetGameContent();
  const Text dna =
      TryFindDNA(FindPossibleRewards(mission, *sources.UserData, content), sources.GameData->GetLootTables());
  if (!dna) return false;
  // The rewards lead only to a DNA, so its owner is looked up by dnaCurrencyId, and the first
  // match is taken.
  for (const auto& [id, character] : content.Characters)
    if (character.dnaCurrencyId == dna) return SetupCharacterImage(&character, sources);
  return false;
}

Steps CustomizableNodeIcon::SetupSupplementaryImage(Text spritePath, Sources sources) {
  Ref<Sprite> sprite;
  // The form of the name decides: a web key is loaded asynchronously, and other names are looked
  // up in the sprites container without waiting.
  if (WwwSpritesController::IsStringValidWwwSpriteKey(spritePath)) {
    const Task<Ref<Sprite>> load = sources.WwwSprites->LoadSpriteAsync(spritePath);
    co_yield load;
    // A failed download leaves the sprite null, and the routine ends below with the flag still
    // false.
    if (CompletedSuccessfully(load)) sprite = load.result();
  } else {
    sprite = sources.Sprites->GetSprite(spritePath);
  }
  if (!sprite) co_return;
  _supplementaryImage->setSprite(sprite);
  // An earlier character may have left its rarity colour here.
  ShowBackground(_originalBackgroundColor);
  _isSupplementaryIconSetupSuccessful = true;
}

}  // namespace Tessarin
