#pragma once
#include "engine/assets/Atlas.h"

namespace Tessarin {

class GameDefinitions;
struct CrateDatabase;

// The sprites of all loaded atlases, by name. The functions return null for an unknown name.
class SpritesContainer : public Service {
 public:
  void SetGameDefinitions(std::shared_ptr<const GameDefinitions> definitions);
  void SetCrateDatabase(Ref<const CrateDatabase> crateDatabase);

  // Adds an atlas by its tag, which must be new. The sprites are removed with the atlas.
  void AddAtlas(const Atlas& atlas);
  bool ContainsAtlas(std::string_view tag) const { return _atlasSprites.contains(tag); }
  void RemoveAtlas(std::string_view tag);
  void RemoveAllAtlases();

  // When several atlases have the sprite, that of the oldest is returned.
  Ref<Sprite> GetSprite(std::string_view key) const;

  // Returns the icon of a currency or a crate. The content may use the picture of another currency.
  Ref<Sprite> GetCurrencySprite(std::string_view currencyId) const;
  Text GetCurrencyImageOverride(std::string_view currencyId) const;

  // Returns the sprite that is drawn behind another one. A source maps the names; the first source that knows
  // the key decides.
  using SpriteBackgroundSource = std::function<Map<Text>()>;
  void AddSpriteBackgroundSource(SpriteBackgroundSource source);
  Ref<Sprite> GetBackgroundSprite(std::string_view key) const;
  Ref<Sprite> GetCurrencyBackgroundSprite(std::string_view currencyId) const;

 private:
  Ref<Sprite> GetCrateSprite(std::string_view crateId) const;

  Map<Map<Ref<Sprite>>> _atlasSprites;  // By tag and name.
  std::vector<SpriteBackgroundSource> _spriteBackgroundSources;
  std::shared_ptr<const GameDefinitions> _definitions;
  Ref<const CrateDatabase> _crateDatabase;
};

}  // namespace Tessarin
