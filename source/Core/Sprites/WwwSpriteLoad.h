#pragma once
#include "Core/Sprites/WwwSpritesController.h"

namespace Tessarin {

// The one picture of the asset server that a widget shows. Each Start() ends the load before it, and so does Stop(): a
// card that shows something else by then never gets a late picture.
//
//   _picture.Start(controller, offer.GetSprite(), [this](const Ref<Sprite>& sprite) { _image->setSprite(sprite); });
//
// It gives each picture back when the next one takes its place, or at its own end.
class WwwSpriteLoad {
 public:
  using Show = std::function<void(const Ref<Sprite>&)>;  // Null after a failure.

  WwwSpriteLoad() = default;
  WwwSpriteLoad(const WwwSpriteLoad&) = delete;
  WwwSpriteLoad& operator=(const WwwSpriteLoad&) = delete;
  ~WwwSpriteLoad() { Stop(); }

  void Start(std::shared_ptr<WwwSpritesController> controller, std::string key, Show show);
  void Stop();
  bool IsInUse() const { return _load != nullptr; }  // From Start() to Stop().

 private:
  struct Load {
    std::shared_ptr<WwwSpritesController> controller;
    std::string key;
    Show show;
    bool isWanted = true;
    bool isHeld = false;  // The controller counts it as in use.

    void End();
  };
  static Task<> Run(std::shared_ptr<Load> load);

  std::shared_ptr<Load> _load;
};

}  // namespace Tessarin
