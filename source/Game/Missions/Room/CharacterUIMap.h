#pragma once
#include "Data/Combat/CharacterType.h"
#include "Game/Presentation/Widgets/CharacterTargetWidgets.h"
#include "engine/scene/Component.h"

namespace Tessarin {

class AmmoWidget;
class CharacterBase;
class HealthBar;
class SpritesContainer;

// The icon of the characters that have a tag.
struct SpriteAsset {
  Text Tag;
  Text SpriteId;
};

// Every template may be left out; such a character has no such widget.
struct CharacterUIMapFields {
  Ref<HealthBar> _heroHealthBarReference, _companionHealthBarReference, _mobHealthBarReference;
  Ref<HealthBar> _bossHealthBarReference, _miniBossHealthBarReference;
  Ref<AmmoWidget> _heroAmmoWidgetPrefab;
  // Bosses take those of mini-bosses.
  CharacterTargetWidgets _mobWidgetPrefabs, _companionWidgetPrefabs, _heroWidgetPrefabs,
      _miniBossWidgetPrefabs;
  List<SpriteAsset> _classSprites, _factionSprites;  // The first whose tag a character has counts.
};

// A room's table of the widgets that each kind of character gets.
class CharacterUIMap : public Component, CharacterUIMapFields {
 public:
  const HealthBar* TryGetHealthBarPrefab(CharacterType characterType) const;
  const Ref<AmmoWidget>& GetHeroAmmoWidgetPrefab() const { return _heroAmmoWidgetPrefab; }

  // The parent has to lie flat on the floor. Without a character they are the hero's; without sprites there are no icons.
  CharacterTargetWidgets InstantiateTargetWidgets(const CharacterBase* character,
                                                  const SpritesContainer* spritesContainer,
                                                  Transform& parent) const;

 private:
  const CharacterTargetWidgets& GetWidgetPrefabs(const CharacterBase* character) const;
};

}  // namespace Tessarin
