#include "engine/assets/Atlas.h"

#include "engine/frame/LoopStep.h"
#include "engine/reflection/Class.h"

template struct reflect::Class<engine::Atlas, engine::Asset, engine::AtlasFields>;

namespace engine {
namespace {

struct Waiting {
  std::vector<Ref<Sprite>> sprites;
  std::weak_ptr<const std::string> question;  // lives as long as somebody can answer it
};
std::map<std::string, Waiting> waiting;  // by the tag of their atlas

const LoopHook forgetAtlases(LoopPlace::ShutDownServices, [] {
  waiting.clear();
  Atlas::onRequested = {};
  Atlas::onRegistered = {};
});

}  // namespace

std::vector<Ref<Sprite>> Atlas::copySprites() const {
  std::vector<Ref<Sprite>> copies;
  for (const auto& [name, sprite] : sprites_) {
    auto& copy = create<Sprite>(std::string(name) + "(Clone)", texture_, sprite.rectangle, sprite.pivot);
    copy.look_ = sprite.look;
    copies.emplace_back(&copy);
  }
  return copies;
}

void Atlas::request(const std::string& tag, Sprite& sprite) {
  Waiting& forAtlas = waiting[tag];
  forAtlas.sprites.emplace_back(&sprite);
  if (!forAtlas.question.expired()) return;
  const auto question = std::make_shared<const std::string>(tag);
  forAtlas.question = question;
  onRequested.callAll(tag, [question](Atlas& atlas) {
    for (const Ref<Sprite>& each : std::exchange(waiting[*question], {}).sprites) atlas.give(each);
    onRegistered.callAll(atlas);
  });
}

void Atlas::give(const Ref<Sprite>& sprite) const {
  const AtlasSprite* const part = sprite ? sprites_.find(sprite->name()) : nullptr;
  if (!part) return;
  sprite->texture_ = texture_;
  sprite->rectangle_ = part->rectangle;
  sprite->pivot_ = part->pivot;
  sprite->look_ = part->look;
}

}  // namespace engine
