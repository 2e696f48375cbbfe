#pragma once
#include "Data/Combat/CharacterType.h"
#include "Game/Presentation/Widgets/CharacterTargetWidgets.h"
#include "engine/scene/Component.h"

namespace Tessarin {

class AmmoWidget;
class CharacterBase;
class HealthBar;
class SpritesContainer;

// The icon for characters with a certain tag.
struct SpriteAsset {
  Text Tag;
  Text SpriteId;
};

// Any template may be null; the characters then don't have this widget.
struct CharacterUIMapFields {
  Ref<HealthBar> _heroHealthBarReference, _companionHealthBarReference, _mobHealthBarReference;
  Ref<HealthBar> _bossHealthBarReference, _miniBossHealthBarReference;
  Ref<AmmoWidget> _heroAmmoWidgetPrefab;
  // Bosses use those of mini-bosses.
  CharacterTargetWidgets _mobWidgetPrefabs, _companionWidgetPrefabs, _heroWidgetPrefabs,
      _miniBossWidgetPrefabs;
  List<SpriteAsset> _classSprites, _factionSprites;  // The first one whose tag the character has is used.
};

// Defines the widgets for each kind of character in a room.
class CharacterUIMap : public Component, CharacterUIMapFields {
 public:
  const HealthBar* TryGetHealthBarPrefab(CharacterType characterType) const;
  const Ref<AmmoWidget>& GetHeroAmmoWidgetPrefab() const { return _heroAmmoWidgetPrefab; }

  // The parent has to lie flat on the floor. If the character is null, the hero's widgets are created.
  // Without sprites there are no icons.
  CharacterTargetWidgets InstantiateTargetWidgets(const CharacterBase* character,
                                                  const SpritesContainer* spritesContainer,
                                                  Transform& parent) const;

 private:
  const CharacterTargetWidgets& GetWidgetPrefabs(const CharacterBase* character) const;
};

}  // namespace Tessarin
