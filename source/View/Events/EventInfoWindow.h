#pragma once
#include "engine/assets/Sprite.h"
#include "framework/Names.h"

namespace engine {
class Label;
class Picture;
}  // namespace engine

namespace Tessarin {

class MultiSourceSpriteController;
class SpritesContainer;

struct EventInfoWindowFields {
  Ref<Picture> _headerImage;
  Ref<Label> _description;
  Ref<Picture> _footerImage;
  Ref<SceneObject> _loadingWidget;
};

// Explains a live event with a text between two pictures. Text and pictures appear together; a picture that
// can't be loaded leaves no gap.
class EventInfoWindow final : public Component, EventInfoWindowFields {
 public:
  struct Content {
    Text HeaderUri, FooterUri;  // Addresses on the asset server or names of sprites. Either may be empty.
    Text DescriptionKey;
  };
  void Setup(Content content, Ref<MultiSourceSpriteController> spritesController,
             Ref<const SpritesContainer> sessionSprites, const ILocalizationProvider& texts);
  void Clear();

 private:
  static Task<> GetHeaderAndFooterAsync(Ref<EventInfoWindow> window, int load, Content content,
                                        Ref<MultiSourceSpriteController> spritesController,
                                        Ref<const SpritesContainer> sessionSprites);
  void ShowParts(bool areLoaded);

  int _load = 0;  // Counts the loads, so that a late picture doesn't appear with another event's text.
};

}  // namespace Tessarin
