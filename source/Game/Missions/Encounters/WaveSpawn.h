#pragma once
#include "Data/Animation/AnimationClipTypes.h"
#include "Data/Missions/OffscreenBufferRatios.h"
#include "Data/Tags/MobTemplate.h"
#include "Game/Missions/Encounters/OutsideScreenSpawnUtils.h"
#include "Game/Missions/Encounters/SpawnPoint.h"
#include "Game/Missions/Room/TagFilteringObject.h"
#include "engine/navigation/NavPath.h"

namespace engine {
class Camera;
}

namespace Tessarin {

class AICharacter;
class CharacterBase;
class CharactersController;
class DamageableBase;
class Hero;
class LayoutController;
struct ActionModeCharacterLoadingParameters;

// One of several ways to appear, with the weight for the random choice.
struct SpawnWeightBase {
  AnimationClipSelector SpawnClipSelector = AnimationClipSelector::Default;
  std::int32_t Weight = 1;
};

template <class T>
struct SpawnWeight : SpawnWeightBase {
  T Value;
  using Fields = reflect::Derived<SpawnWeightBase, &SpawnWeight::Value>;
};

// ClosestToHero only considers spawn points, and ignores their weights.
enum class SpawnPointSelectionType { Randomized, ClosestToHero };

// The mission's requirements for mobs that are chosen by their tags.
struct MobChoiceContext {
  Random& LevelGenerationRandom;
  const List<Tag>& MissionTags;  // The tags of the mission and its objectives.
  const GameContent& Content;
  std::int32_t DifficultyProgressionLevel = 0;  // Mobs of a higher level are not chosen.
};

class WaveSpawn;

struct WaveSpawnFields {
  static constexpr float _kDefaultOffscreenBufferRatio = -0.15f;

  std::int32_t _warpointContribution = 100;  // Its share of the encounter's budget.
  std::int32_t _rank = 0;
  Ref<const MobTemplate> _mobTemplate;  // If null, it is chosen by tags.

  // For mobs that appear outside the screen. Positions with a negative ratio are beyond the edge.
  float _maxSpawnDistance = 14;  // Along the path from the hero.
  OffscreenBufferRatios _offscreenBufferRatios = OffscreenBufferRatios::All(_kDefaultOffscreenBufferRatio);
  float _outsideScreenSpawnMaxOffsetDistance = 10;  // Along the edge of the screen.
  // The sides in an entry are tried in this order.
  List<SpawnWeight<List<OutsideScreenSpawnMode>>> _outsideScreenSpawnModes;

  SpawnWeightBase _spawnInHideoutsWeight{.Weight = 0};
  Ref<SpawnPoint> _spawnPoint;  // Added to _spawnPoints with weight 1.
  List<SpawnWeight<Ref<SpawnPoint>>> _spawnPoints;
  SpawnPointSelectionType _spawnPointSelectionType = SpawnPointSelectionType::Randomized;

  float _minSpawnDelaySeconds = 0, _maxSpawnDelaySeconds = 0;
  // The character that the mob protects: one in the room, or the mob of another slot.
  Ref<DamageableBase> _targetToProtect;
  Ref<WaveSpawn> _slotToProtect;
  bool _isPatrolAllowed = true;
};

// A slot of a wave, which spawns one mob. The mob is created before the fight, and is hidden below the slot's
// object. If no other position is found, it appears there. A slot without a template spawns nothing. The
// functions are listed in the order in which they are called.
class WaveSpawn : public TagFilteringObject<MobTemplate>, WaveSpawnFields {
 public:
  Event<CharacterBase&> OnMobPreloaded;
  Event<CharacterBase&> OnMobSpawned;  // Raised after the mob's spawning animation.

  bool IsTargetingHeroWhenSpawned = false;

  std::int32_t GetWarpointContribution() const { return _warpointContribution; }
  std::int32_t GetRank() const { return _rank; }
  const Ref<const MobTemplate>& GetMobTemplate() const { return _mobTemplate; }
  Text GetCharacterId() const { return _mobTemplate ? _mobTemplate->CharacterId : Text(""); }
  const AssetReference* GetAssetReference() const {
    return _mobTemplate ? &_mobTemplate->AssetReference : nullptr;
  }
  bool IsUsingTags() const { return !_mobTemplate && _tagDatabase; }

  // ---- Choosing the mob
  void SelectTemplateById(const Text& id);  // Does nothing for an id that is not in its database.
  // Chooses a random matching mob, or the cheapest one if the budget doesn't suffice. Returns null if that is
  // too expensive as well, or if the slot doesn't use tags.
  const MobTemplate* SelectTemplateByTags(const MobChoiceContext& context,
                                          const Map<MaskTuple>& encounterTagsDict,
                                          std::int32_t currentPointsBudget,
                                          bool ignorePlayerProgressionLevel);
  // A budget is needed; use the function above.
  const MobTemplate* SelectTemplateByTags(Random&) override { return nullptr; }
  // Returns the first one with the lowest cost.
  static const MobTemplate* GetCheapestMob(std::span<const MobTemplate* const> contenders,
                                           const GameContent& content);

  // ---- Creating the mob. Initialize() is for all slots, the other functions only for those with a template.
  void AssignLoadedAsset(const SceneObject& loadedObject);
  void Initialize(Ref<CharactersController> charactersController, Ref<Camera> mainCamera);
  void Instantiate();
  void LoadCharacterData(const ActionModeCharacterLoadingParameters& loadingParameters,
                         Ref<LayoutController> layoutController);
  const Ref<AICharacter>& GetAICharacter() const { return _aiCharacter; }
  bool IsPreloaded() const;  // Returns true if its mob exists, or if it is certain that it has none.

  // ---- For its wave. Both functions do nothing without a mob.
  void StartDelayedSpawning();
  void Despawn();  // Also cancels a mob that has not appeared yet.

 protected:
  void onCreated() override;

 private:
  void MergeMasks(const Map<MaskTuple>& encounterTagsDict, const List<Tag>& missionTags);
  void HandleMobKilled(DamageableBase& mob);
  void GuardMobOfOtherSlot();

  Task<> SpawnAfterDelayAsync();
  Task<> SpawnAtClosestPointAsync();
  std::optional<Vec3> PickRandomSpawnPosition();
  std::optional<Vec3> FindPositionOutsideScreen(OutsideScreenSpawnMode mode);
  std::optional<Vec3> FindHideoutPosition() const;
  void SelectSpawningClip(const SpawnWeightBase& entry) const;
  Vec3 UseSpawnPoint(const SpawnPoint& point) const;
  Hero* GetHero() const;

  Ref<const AICharacter> _loadedCharacter;
  Ref<AICharacter> _aiCharacter;
  Ref<CharactersController> _charactersController;
  Ref<Camera> _mainCamera;
  NavPath _path;
  float _spawnDelayInSeconds = 0;
  int _despawnCount = 0;
};

}  // namespace Tessarin
