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

// One way for a mob to arrive, which is drawn by its weight.
struct SpawnWeightBase {
  AnimationClipSelector SpawnClipSelector = AnimationClipSelector::Default;
  std::int32_t Weight = 1;
};

template <class T>
struct SpawnWeight : SpawnWeightBase {
  T Value;
  using Fields = reflect::Derived<SpawnWeightBase, &SpawnWeight::Value>;
};

// ClosestToHero looks at the spawn points only, and ignores their weights.
enum class SpawnPointSelectionType { Randomized, ClosestToHero };

// What a mission asks of the mobs that are chosen by their tags.
struct MobChoiceContext {
  Random& LevelGenerationRandom;
  const List<Tag>& MissionTags;  // Those of the mission and of its objectives.
  const GameContent& Content;
  std::int32_t DifficultyProgressionLevel = 0;  // Mobs of a higher level don't appear.
};

class WaveSpawn;

struct WaveSpawnFields {
  static constexpr float _kDefaultOffscreenBufferRatio = -0.15f;

  std::int32_t _warpointContribution = 100;  // Its share of the encounter's budget.
  std::int32_t _rank = 0;
  Ref<const MobTemplate> _mobTemplate;  // Null: it is chosen by tags.

  // For arrivals from outside the screen. A negative ratio lies beyond the screen's border.
  float _maxSpawnDistance = 14;  // Along the path from the hero.
  OffscreenBufferRatios _offscreenBufferRatios = OffscreenBufferRatios::All(_kDefaultOffscreenBufferRatio);
  float _outsideScreenSpawnMaxOffsetDistance = 10;  // Along the border.
  // An entry's sides are tried in order.
  List<SpawnWeight<List<OutsideScreenSpawnMode>>> _outsideScreenSpawnModes;

  SpawnWeightBase _spawnInHideoutsWeight{.Weight = 0};
  Ref<SpawnPoint> _spawnPoint;  // Counts as one more entry of _spawnPoints, with weight 1.
  List<SpawnWeight<Ref<SpawnPoint>>> _spawnPoints;
  SpawnPointSelectionType _spawnPointSelectionType = SpawnPointSelectionType::Randomized;

  float _minSpawnDelaySeconds = 0, _maxSpawnDelaySeconds = 0;
  // Whom the mob guards: somebody who stands in the room, or the mob of another slot.
  Ref<DamageableBase> _targetToProtect;
  Ref<WaveSpawn> _slotToProtect;
  bool _isPatrolAllowed = true;
};

// A slot of a wave that brings one mob. The mob is made before play and waits hidden below it; when no place is found
// for it, it appears right there. A slot without a template brings nobody. The functions stand in the order in which
// they are called.
class WaveSpawn : public TagFilteringObject<MobTemplate>, WaveSpawnFields {
 public:
  Event<CharacterBase&> OnMobPreloaded;
  Event<CharacterBase&> OnMobSpawned;  // After its spawning animation.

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
  void SelectTemplateById(const Text& id);  // An id that its database doesn't hold changes nothing.
  // Draws one of those that fit, or takes the cheapest when that one costs too much. Null when it can't afford any,
  // and when it doesn't use tags.
  const MobTemplate* SelectTemplateByTags(const MobChoiceContext& context,
                                          const Map<MaskTuple>& encounterTagsDict,
                                          std::int32_t currentPointsBudget,
                                          bool ignorePlayerProgressionLevel);
  // It can't choose without a budget.
  const MobTemplate* SelectTemplateByTags(Random&) override { return nullptr; }
  // The first of those with the lowest cost.
  static const MobTemplate* GetCheapestMob(std::span<const MobTemplate* const> contenders,
                                           const GameContent& content);

  // ---- Making it. Initialize is for every slot, the others for those with a template.
  void AssignLoadedAsset(const SceneObject& loadedObject);
  void Initialize(Ref<CharactersController> charactersController, Ref<Camera> mainCamera);
  void Instantiate();
  void LoadCharacterData(const ActionModeCharacterLoadingParameters& loadingParameters,
                         Ref<LayoutController> layoutController);
  const Ref<AICharacter>& GetAICharacter() const { return _aiCharacter; }
  bool IsPreloaded() const;  // Its mob exists, or it is settled that it has none.

  // ---- For its wave. Both do nothing without a mob.
  void StartDelayedSpawning();
  void Despawn();  // Also calls off a mob that is still to come.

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
