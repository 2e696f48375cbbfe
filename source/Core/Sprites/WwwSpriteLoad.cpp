/*
 * Gives each start its own Load object, shared with the running coroutine, so that a replaced load
 * can still finish and return its reference after the widget has gone.
 */
#include "Core/Sprites/WwwSpriteLoad.h"

namespace Tessarin {

void WwwSpriteLoad::Start(std::shared_ptr<WwwSpritesController> controller, std::string key, Show show) {
  auto load = std::make_shared<Load>(
      Load{.controller = std::move(controller), .key = std::move(key), .show = std::move(show)});
  const std::shared_ptr<Load> before = std::exchange(_load, load);
  if (before) before->isWanted = false;
  forget(Run(load));
  if (before) before->End();  // Only now, so that the same picture needn't be loaded again.
}

void WwwSpriteLoad::Stop() {
  if (const std::shared_ptr<Load> load = std::exchange(_load, nullptr)) load->End();
}

void WwwSpriteLoad::Load::End() {
  isWanted = false;
  // The exchange makes a second call harmless.
  if (std::exchange(isHeld, false)) controller->ReleaseSprite(key);
}

Task<> WwwSpriteLoad::Run(std::shared_ptr<Load> load) {
  const Ref<Sprite> sprite = co_await load->controller->LoadSpriteAsync(load->key);
  load->isHeld = static_cast<bool>(sprite);
  if (load->isWanted)
    load->show(sprite);
  else
    load->End();
}

}  // namespace Tessarin
