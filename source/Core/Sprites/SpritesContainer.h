#pragma once
#include "engine/assets/Atlas.h"

namespace Tessarin {

class GameDefinitions;
struct CrateDatabase;

// The sprites of all atlases that are loaded, by name. What is asked for and isn't there is none.
class SpritesContainer : public Service {
 public:
  void SetGameDefinitions(std::shared_ptr<const GameDefinitions> definitions);
  void SetCrateDatabase(Ref<const CrateDatabase> crateDatabase);

  // By its tag, which must be new. The sprites go with the atlas.
  void AddAtlas(const Atlas& atlas);
  bool ContainsAtlas(std::string_view tag) const { return _atlasSprites.contains(tag); }
  void RemoveAtlas(std::string_view tag);
  void RemoveAllAtlases();

  Ref<Sprite> GetSprite(std::string_view key) const;  // of several the one of the oldest atlas

  // The icon of a currency or a crate. The content may give a currency the picture of another one.
  Ref<Sprite> GetCurrencySprite(std::string_view currencyId) const;
  Text GetCurrencyImageOverride(std::string_view currencyId) const;

  // What stands behind another sprite. A source tells the names of both; the first one that knows the key
  // decides.
  using SpriteBackgroundSource = std::function<Map<Text>()>;
  void AddSpriteBackgroundSource(SpriteBackgroundSource source);
  Ref<Sprite> GetBackgroundSprite(std::string_view key) const;
  Ref<Sprite> GetCurrencyBackgroundSprite(std::string_view currencyId) const;

 private:
  Ref<Sprite> GetCrateSprite(std::string_view crateId) const;

  Map<Map<Ref<Sprite>>> _atlasSprites;  // by tag and name
  std::vector<SpriteBackgroundSource> _spriteBackgroundSources;
  std::shared_ptr<const GameDefinitions> _definitions;
  Ref<const CrateDatabase> _crateDatabase;
};

}  // namespace Tessarin
