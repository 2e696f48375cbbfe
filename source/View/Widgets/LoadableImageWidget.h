#pragma once
#include "engine/assets/AssetReference.h"
#include "engine/canvas/Picture.h"

namespace Tessarin {

class MultiSourceSpriteController;
class SpritesContainer;

struct LoadableImageWidgetFields {
  Ref<Picture> _image;                      // On a child object.
  Ref<SceneObject> _loadingWidget;          // The spinner; may be null.
  AssetReference _fallbackSpriteReference;  // Used when the path gives no sprite. May be empty.
  Text _spritePath;
  bool _shouldLoadAutomatically = false;
  // Shows the image only once it is loaded. With false its visibility doesn't change.
  bool _shouldEnableImageWhenLoaded = true;
};

// An image whose sprite has to be loaded first. The source of the sprite keeps and releases it.
class LoadableImageWidget : public Component, LoadableImageWidgetFields {
 public:
  // With automatic loading, the image is loaded once: now, or when the widget is first activated. Both
  // functions cancel a running load, which would bring the wrong picture in a reused widget.
  void Initialize(Text spritePath, bool shouldLoadAutomatically,
                  Ref<MultiSourceSpriteController> spriteController, bool shouldEnableImageWhenLoaded = true);
  // Gets the sprite of that name from the container when the task has loaded its atlas. Always loads
  // automatically.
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
  std::optional<Task<>> _loadSpriteTask;  // Set when the sprite comes from a container.
  std::shared_ptr<Routine> _setupImageCR;
  bool _isInitialized = false;
  bool _hasLoadingStarted = false;
};

}  // namespace Tessarin
