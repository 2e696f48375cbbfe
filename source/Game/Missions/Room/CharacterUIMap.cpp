/*
 * Chooses and creates the widgets that belong to a character. The character's class decides on a
 * set of templates, with its data telling mobs from stronger enemies, and each template present is
 * instantiated under the given parent. If the underfoot widget made this way is one for mobs, its
 * faction and class icons are then picked by the character's tags. Health bars are only looked up
 * here, not created.
 */
#include "Game/Missions/Room/CharacterUIMap.h"

#include "Core/Sprites/SpritesContainer.h"
#include "Game/AI/AICharacter.h"
#include "Game/Characters/Companion.h"
#include "Game/Presentation/Widgets/AmmoWidget.h"
#include "Game/Presentation/Widgets/HealthBar.h"
#include "Game/Presentation/Widgets/TargetWidgets.h"
#include "Game/Presentation/Widgets/TrackingUnderfootWidget.h"
#include "engine/scene/Instantiate.h"

template struct reflect::Class<Tessarin::CharacterUIMap, engine::Component, Tessarin::CharacterUIMapFields>;

namespace Tessarin {
namespace {

template <class Widget>
Ref<Widget> InstantiateIfPresent(const Ref<Widget>& original, Transform& parent) {
  return original ? &instantiate(*original, &parent.object()) : nullptr;
}

void ShowIconOfTag(Picture& image, const List<SpriteAsset>& icons, const CharacterBase* character,
                   const SpritesContainer* sprites) {
  // The first entry that fits wins, so the order of the list matters. Entries without a sprite id
  // are passed over, and a null character matches none.
  const auto icon = std::ranges::find_if(icons, [&](const SpriteAsset& each) {
    return each.SpriteId && character && character->HasTag(each.Tag);
  });
  Ref<Sprite> sprite;
  if (icon != icons.end()) {
    if (sprites) sprite = sprites->GetSprite(icon->SpriteId);
    image.setSprite(sprite);
  }
  // The image is shown only if a sprite was really found. A matching tag without a container, or
  // with a sprite that the container lacks, hides it just like no match.
  image.object().setActive(static_cast<bool>(sprite));
}

}  // namespace

const HealthBar* CharacterUIMap::TryGetHealthBarPrefab(CharacterType characterType) const {
  switch (characterType) {
    case CharacterType::Hero: return _heroHealthBarReference.get();
    case CharacterType::Companion: return _companionHealthBarReference.get();
    case CharacterType::Mob: return _mobHealthBarReference.get();
    case CharacterType::Boss: return _bossHealthBarReference.get();
    case CharacterType::MiniBoss: return _miniBossHealthBarReference.get();
  }
  // Reached only by a value outside the cases above. Without a default label, compilers can warn
  // when a new type isn't handled.
  return nullptr;
}

const CharacterTargetWidgets& CharacterUIMap::GetWidgetPrefabs(const CharacterBase* character) const {
  // Companions are tested first, so they get their own set even if they also count as AICharacter.
  // Casting null gives null, so a null character leaves with the hero's set before it would be
  // dereferenced.
  if (dynamic_cast<const Companion*>(character)) return _companionWidgetPrefabs;
  if (!dynamic_cast<const AICharacter*>(character)) return _heroWidgetPrefabs;
  const CharacterDataPtr& data = character->GetCharacterData();
  // A character whose data is missing gets the set for mini-bosses.
  return data && data->CharacterType == CharacterType::Mob ? _mobWidgetPrefabs : _miniBossWidgetPrefabs;
}

CharacterTargetWidgets CharacterUIMap::InstantiateTargetWidgets(const CharacterBase* character,
                                                                const SpritesContainer* spritesContainer,
                                                                Transform& parent) const {
  const CharacterTargetWidgets& prefabs = GetWidgetPrefabs(character);
  const CharacterTargetWidgets widgets{InstantiateIfPresent(prefabs.OwnUnderfootWidget, parent),
                                       InstantiateIfPresent(prefabs.OwnTrackingUnderfootWidget, parent),
                                       InstantiateIfPresent(prefabs.TargetUnderfootWidget, parent),
                                       InstantiateIfPresent(prefabs.TargetOverheadWidget, parent)};
  // The icons are set on the new instance, which leaves the template unchanged. The cast gives
  // null for a missing widget or another kind, and then no icon is touched.
  if (const auto* ring = dynamic_cast<const MobUnderfootWidget*>(widgets.OwnUnderfootWidget.get())) {
    ShowIconOfTag(ring->GetFactionImage(), _factionSprites, character, spritesContainer);
    ShowIconOfTag(ring->GetClassImage(), _classSprites, character, spritesContainer);
  }
  return widgets;
}

}  // namespace Tessarin
