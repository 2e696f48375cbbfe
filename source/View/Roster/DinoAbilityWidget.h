#pragma once
#include "Data/Models/SplinteredStates.h"
#include "Data/Rules/Formulas.h"
#include "GameData/FactionTag.h"
#include "View/Roster/PooledLines.h"
#include "engine/canvas/Label.h"
#include "engine/canvas/Picture.h"
#include "framework/Names.h"

namespace engine {
class CanvasGroup;
}

namespace DataModels {
struct MetaAbility;
}

namespace Tessarin {

class GameDefinitions;
class GameObjectPoolerComponent;
class SpritesContainer;
class TooltipControllerBehaviour;
class UserDataController;

struct DinoAbilityWidgetFields {
  Ref<Picture> _iconImage;
  Ref<Label> _typeText, _nameText;
  bool _showAttackOnly = false;  // Shows only the creature's attack instead of the ability's effects.
  Ref<SceneObject> _effectParentTransform;     // The parent of the lines.
  Ref<GameObjectPoolerComponent> _effectPool;  // Contains labels.
};

// The card of a creature's ability, with its values at the present level and rank or at predicted ones.
class DinoAbilityWidget final : public Component, DinoAbilityWidgetFields {
 public:
  void Initialize(Ref<const ILocalizationProvider> localizationProvider,
                  Ref<const SpritesContainer> spritesContainer, Ref<const GameDefinitions> gameDefinitions,
                  Ref<const UserDataController> userDataController,
                  FactionTag missionFactionTag = FactionTag::None);

  // The ability and the state may be null. The predicted numbers are at least 1.
  void Setup(const MetaAbility* ability, const CharacterSplinteredState* state, const Character& character,
             int predictedDinoLevel, int predictedDinoRank);
  void UpdateWidgetState(const CharacterSplinteredState* state, int predictedDinoLevel,
                         int predictedDinoRank);

 private:
  std::vector<std::string> GetLines(const CharacterSplinteredState* state, int level, int rank) const;

  Ref<const ILocalizationProvider> _localizationProvider;
  Ref<const SpritesContainer> _spritesContainer;
  Ref<const GameDefinitions> _gameDefinitions;
  Ref<const UserDataController> _userDataController;
  FactionTag _missionFactionTag = FactionTag::None;
  const Character* _character = nullptr;
  const MetaAbility* _metaAbility = nullptr;
  PooledLines _displayedEffects;
};

struct PassiveDinoAbilityGroupWidgetFields {
  Ref<SceneObject> _passiveAbilityParentTransform;  // The parent of the cards.
  Ref<SceneObject> _lockedOverlay;
  Ref<CanvasGroup> _lockedCanvasGroup;
  Ref<Label> _rankText;
};

// The passive abilities that a creature gets at one rank. Until it reaches that rank they are covered, and
// the rank is shown.
class PassiveDinoAbilityGroupWidget final : public Component, PassiveDinoAbilityGroupWidgetFields {
 public:
  void Initialize(Ref<const ILocalizationProvider> localizationProvider, int rankRequirement);
  void UpdateLockedState(int currentRank) { SetLocked(currentRank < _rankRequirement); }
  void SetLocked(bool locked);
  SceneObject& GetPassiveAbilityParent() const { return *_passiveAbilityParentTransform; }

 private:
  Ref<const ILocalizationProvider> _localizationProvider;
  int _rankRequirement = 0;
};

struct RosterAbilityIconWidgetFields {
  Ref<Picture> _iconImage;
  // Any of these may be null.
  Ref<Label> _percentageText, _unlockRankText, _unlockLevelText;
  Ref<SceneObject> _unlockedParentGameObject, _lockedParentGameObject;
  Ref<SceneObject> _unlockRankParentGameObject, _unlockLevelParentGameObject, _percentageParentGameObject;
};

// The icon of an ability, with the level or rank that unlocks it, and a tooltip that describes it.
class RosterAbilityIconWidget final : public Component, RosterAbilityIconWidgetFields {
 public:
  void Initialize(Ref<const ILocalizationProvider> localizationProvider,
                  Ref<const SpritesContainer> spritesContainer,
                  Ref<const UserDataController> userDataController,
                  Ref<const GameDefinitions> gameDefinitions,
                  Ref<TooltipControllerBehaviour> tooltipController);
  void SetMetaAbility(const MetaAbility& ability, const Character& character, int characterLevel,
                      int characterRank, bool shouldForceLock);
  void ShowTooltip();  // Templates bind their control to it.

 private:
  void ShowUnlockCondition(const Unlock* condition);
  void ShowPercentage(const MetaAbility& ability, const Character& character);

  Ref<const ILocalizationProvider> _localizationProvider;
  Ref<const SpritesContainer> _spritesContainer;
  Ref<const UserDataController> _userDataController;
  Ref<const GameDefinitions> _gameDefinitions;
  Ref<TooltipControllerBehaviour> _tooltipController;
  Text _description;
};

}  // namespace Tessarin
