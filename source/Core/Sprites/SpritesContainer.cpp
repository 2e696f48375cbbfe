/*
 * Indexes copies of the atlases' sprites by tag and name, and owns them until their atlas is
 * removed. The lookups for currencies and crates turn an id into a sprite name with the help of
 * the game's content, then search all atlases. Without definitions or a crate database they still
 * work, with names made from the id or the general crate icon. Backgrounds take one more step: a
 * source maps the key to the sprite's name.
 */
#include "Core/Sprites/SpritesContainer.h"

#include "Data/Presentation/ItemTemplates.h"
#include "GameData/GameContent.h"
#include "GameData/GameDefinitions.h"
#include "engine/text/Unicode.h"

namespace Tessarin {

namespace {

const std::string iconPrefix = "UI_Icon_";
constexpr std::string_view cloneSuffix = "(Clone)";

}  // namespace

void SpritesContainer::SetGameDefinitions(std::shared_ptr<const GameDefinitions> definitions) {
  _definitions = std::move(definitions);
}
void SpritesContainer::SetCrateDatabase(Ref<const CrateDatabase> crateDatabase) {
  _crateDatabase = std::move(crateDatabase);
}

void SpritesContainer::AddAtlas(const Atlas& atlas) {
  if (ContainsAtlas(atlas.tag())) throw ArgumentError("the atlas " + atlas.tag() + " is there already");
  auto& sprites = _atlasSprites[atlas.tag()];
  for (const Ref<Sprite>& sprite : atlas.copySprites()) {
    // The copies' names end in the suffix, which is cut by its length: "Coin(Clone)" has 11
    // characters, and 11 - 7 leaves "Coin".
    sprite->setName(sprite->name().substr(0, sprite->name().size() - cloneSuffix.size()));
    sprites[sprite->name()] = sprite;
  }
}

void SpritesContainer::RemoveAtlas(std::string_view tag) {
  const auto* sprites = _atlasSprites.find(tag);
  if (!sprites) return;
  // The sprites are destroyed, not just forgotten, so users must let go of them before.
  for (const auto& [name, sprite] : *sprites)
    if (sprite) sprite->destroy();
  _atlasSprites.erase(tag);
}

void SpritesContainer::RemoveAllAtlases() {
  while (!_atlasSprites.empty()) RemoveAtlas(Text(_atlasSprites.begin()->key));
}

Ref<Sprite> SpritesContainer::GetSprite(std::string_view key) const {
  for (const auto& [tag, sprites] : _atlasSprites)
    if (const auto* sprite = sprites.find(key)) return *sprite;
  return nullptr;
}

Ref<Sprite> SpritesContainer::GetCurrencySprite(std::string_view currencyId) const {
  // An override whose sprite isn't loaded doesn't end the search; the id itself is tried next.
  if (const Text imageOverride = GetCurrencyImageOverride(currencyId))
    if (const auto sprite = GetSprite(iconPrefix + imageOverride)) return sprite;
  const auto contains = [&](std::string_view part) { return currencyId.find(part) != currencyId.npos; };
  // A key for a crate is an ordinary currency: "GoldCrate" takes the crate's path, but
  // "GoldCrateKey" becomes "UI_Icon_GoldCrateKey".
  if (contains("Crate") && !contains("Key")) return GetCrateSprite(currencyId);
  return GetSprite(iconPrefix + std::string(currencyId));
}

Ref<Sprite> SpritesContainer::GetCrateSprite(std::string_view crateId) const {
  const auto* crate = _definitions ? _definitions->GetGameContent().RewardCollections.find(crateId) : nullptr;
  const auto* crateTemplate =
      crate && _crateDatabase ? _crateDatabase->GetTemplateById(crate->crateType) : nullptr;
  // An unknown crate, or one without a template, gets "UI_Icon_Crate".
  return GetSprite(crateTemplate ? std::string(crateTemplate->IconSpriteName) : iconPrefix + "Crate");
}

Text SpritesContainer::GetCurrencyImageOverride(std::string_view currencyId) const {
  if (!_definitions) return nullptr;
  const auto* currency = _definitions->GetGameContent().CurrenciesGameSpecificData.find(currencyId);
  return currency && !isBlank(currency->imageOverride) ? currency->imageOverride : nullptr;
}

void SpritesContainer::AddSpriteBackgroundSource(SpriteBackgroundSource source) {
  _spriteBackgroundSources.push_back(std::move(source));
}

Ref<Sprite> SpritesContainer::GetBackgroundSprite(std::string_view key) const {
  if (isBlank(key)) return nullptr;
  for (const auto& source : _spriteBackgroundSources) {
    // The source is asked at each lookup, so changes in its map take effect without adding it
    // again.
    const Map<Text> backgrounds = source();
    if (const Text* name = backgrounds.find(key)) return GetSprite(*name);
  }
  return nullptr;
}

Ref<Sprite> SpritesContainer::GetCurrencyBackgroundSprite(std::string_view currencyId) const {
  if (const Text imageOverride = GetCurrencyImageOverride(currencyId))
    if (const auto sprite = GetBackgroundSprite(iconPrefix + imageOverride)) return sprite;
  return GetBackgroundSprite(iconPrefix + std::string(currencyId));
}

}  // namespace Tessarin
