// Timeline tracks that let cards or icons appear one after the other. Timelines refer to these classes by
// name.
#include "engine/scene/SceneObject.h"
#include "engine/timelines/Timeline.h"

namespace Tessarin {

// Activates the children of the track's object, spread evenly over the clip. When the clip ends, the
// remaining ones are activated at once.
class MultipleActivationClip : public ClipBehaviour {
 protected:
  void onFrame(float seconds, SceneObject* bound) override {
    if (_gameObjects.empty()) Prepare(bound);
    _timer += seconds;
    if (_gameObjects.empty() || _timer < _timeBetweenActivation) return;
    _timer -= _timeBetweenActivation;
    ActivateNext();
  }

  void onClipPaused() override {
    while (!_gameObjects.empty()) ActivateNext();
  }

 private:
  void Prepare(SceneObject* bound) {
    if (!bound || bound->childCount() == 0) return;
    for (SceneObject* child : bound->children()) _gameObjects.emplace_back(child);
    _timer = _timeBetweenActivation = static_cast<float>(length()) / static_cast<float>(bound->childCount());
  }

  void ActivateNext() {
    const Ref<SceneObject> next = _gameObjects.front();
    _gameObjects.erase(_gameObjects.begin());
    if (next) next->setActive(true);
  }

  std::vector<Ref<SceneObject>> _gameObjects;    // Those that are still to come, in their order.
  float _timeBetweenActivation = 0, _timer = 0;  // Seconds.
};

class MultipleActivationTrack : public TrackOf<MultipleActivationClip> {};

}  // namespace Tessarin

template struct reflect::Class<Tessarin::MultipleActivationClip, engine::ClipBehaviour>;
template struct reflect::Class<Tessarin::MultipleActivationTrack, engine::Track>;
