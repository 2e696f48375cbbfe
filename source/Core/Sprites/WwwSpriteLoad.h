#pragma once
#include "Core/Sprites/WwwSpritesController.h"

namespace Tessarin {

// Loads the picture from the asset server that a widget shows. Start() and Stop() end an earlier load, so a
// card that shows something else by then never gets a late picture.
//
//   _picture.Start(controller, offer.GetSprite(), [this](const Ref<Sprite>& sprite) { _image->setSprite(sprite); });
//
// It releases each picture when the next one replaces it, or when it is destroyed.
class WwwSpriteLoad {
 public:
  using Show = std::function<void(const Ref<Sprite>&)>;  // Null after a failure.

  WwwSpriteLoad() = default;
  WwwSpriteLoad(const WwwSpriteLoad&) = delete;
  WwwSpriteLoad& operator=(const WwwSpriteLoad&) = delete;
  ~WwwSpriteLoad() { Stop(); }

  void Start(std::shared_ptr<WwwSpritesController> controller, std::string key, Show show);
  void Stop();
  bool IsInUse() const { return _load != nullptr; }  // True from Start() to Stop().

 private:
  struct Load {
    std::shared_ptr<WwwSpritesController> controller;
    std::string key;
    Show show;
    bool isWanted = true;
    bool isHeld = false;  // Whether it holds a reference to the picture.

    void End();
  };
  static Task<> Run(std::shared_ptr<Load> load);

  std::shared_ptr<Load> _load;
};

}  // namespace Tessarin
