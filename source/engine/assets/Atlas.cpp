#include "engine/assets/Atlas.h"

#include "engine/frame/LoopStep.h"
#include "engine/reflection/Class.h"

template struct reflect::Class<engine::Atlas, engine::Asset, engine::AtlasFields>;

namespace engine {
namespace {

std::map<std::string, std::vector<Ref<Sprite>>> waiting;  // by the tag of their atlas

const LoopHook atShutDown(LoopPlace::ShutDownServices, [] {
  waiting.clear();
  Atlas::onRequested = {};
  Atlas::onRegistered = {};
});

}  // namespace

std::vector<Ref<Sprite>> Atlas::copySprites() const {
  std::vector<Ref<Sprite>> copies;
  for (const auto& [name, sprite] : sprites_)
    copies.emplace_back(
        &create<Sprite>(std::string(name) + "(Clone)", texture_, sprite.rectangle, sprite.pivot));
  return copies;
}

void Atlas::request(const std::string& tag, Sprite& sprite) {
  auto& sprites = waiting[tag];
  sprites.emplace_back(&sprite);
  if (sprites.size() > 1) return;  // it has been asked for
  onRequested.callAll(tag, [tag](Atlas& atlas) {
    for (const Ref<Sprite>& each : std::exchange(waiting[tag], {})) atlas.give(each);
    onRegistered.callAll(atlas);
  });
}

void Atlas::give(const Ref<Sprite>& sprite) const {
  const AtlasSprite* const part = sprite ? sprites_.find(sprite->name()) : nullptr;
  if (!part) return;
  sprite->texture_ = texture_;
  sprite->rectangle_ = part->rectangle;
  sprite->pivot_ = part->pivot;
}

}  // namespace engine
