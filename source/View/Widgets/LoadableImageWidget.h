#pragma once
#include "engine/assets/AssetReference.h"
#include "engine/canvas/Picture.h"

namespace Tessarin {

class MultiSourceSpriteController;
class SpritesContainer;

struct LoadableImageWidgetFields {
  Ref<Picture> _image;                      // On a child object.
  Ref<SceneObject> _loadingWidget;          // The spinner; may be null.
  AssetReference _fallbackSpriteReference;  // For a path that gives no sprite; may be empty.
  Text _spritePath;
  bool _shouldLoadAutomatically = false;
  bool _shouldEnableImageWhenLoaded = true;  // The image is hidden while it loads, and after a failure.
};

// An image whose sprite has to be loaded first. It keeps and releases nothing; that is left to the sprite's source.
class LoadableImageWidget : public Component, LoadableImageWidgetFields {
 public:
  // Automatically, it loads once for each initialisation: now, or when the widget is first active. Both end a load
  // that is under way, whose picture would be the wrong one in a recycled row.
  void Initialize(Text spritePath, bool shouldLoadAutomatically,
                  Ref<MultiSourceSpriteController> spriteController, bool shouldEnableImageWhenLoaded = true);
  // Takes the sprite of that name from the container, once the task has loaded its atlas. Always automatic.
  void InitializeFromSpritesContainer(Text spritePath, Ref<const SpritesContainer> spritesContainer,
                                      Task<> loadSpriteTask);

  void LoadSprite();
  void Teardown();

 protected:
  void onEnabled() override { LoadIfDue(); }

 private:
  void Configure(Text spritePath, bool shouldLoadAutomatically, bool shouldEnableImageWhenLoaded);
  void LoadIfDue();
  Steps SetupImage();
  Task<Ref<Sprite>> GetSpriteAsync() const;
  void ShowLoading(bool isLoading, bool hasSprite);

  Ref<MultiSourceSpriteController> _multiSourceSpriteController;
  Ref<const SpritesContainer> _spritesContainer;
  std::optional<Task<>> _loadSpriteTask;  // Present when the container is the source.
  std::shared_ptr<Routine> _setupImageCR;
  bool _isInitialized = false;
  bool _hasLoadingStarted = false;
};

}  // namespace Tessarin
