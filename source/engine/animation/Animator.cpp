#include "engine/animation/Animator.h"

#include "engine/reflection/Class.h"
#include "engine/scene/Callable.h"
#include "engine/scene/EnabledList.h"
#include "engine/scene/SceneObject.h"

template struct reflect::Class<engine::Animator, engine::Component, engine::AnimatorFields>;

namespace engine {
namespace {

using Kind = GraphPlayback::Happening::Kind;

EnabledList<Animator> animators;

template <class Call>
void logErrorOf(const Animator& animator, Call call) {
  try {
    call();
  } catch (...) {
    logError(std::current_exception(), "the animator of \"" + animator.object().name() + "\" failed",
             &animator);
  }
}

}  // namespace

const LoopHook Animator::stepAll(LoopPlace::Animators, [] {
  animators.forEach([](Animator& animator) { logErrorOf(animator, [&] { animator.step(); }); });
});

void Animator::validate() {
  if (!graph || !clipEvents) return;
  for (const AnimatorLayer& layer : graph->layers())
    for (const AnimatorState& state : layer.states)
      for (const AnimationEvent& event : state.playedEvents()) receiversOf(event);
}

void Animator::onEnabled() { animators.add(*this); }
void Animator::onDisabled() { animators.remove(*this); }

GraphPlayback& Animator::playback() const {
  if (!playback_) playback_.emplace(*graph);
  return *playback_;
}

std::vector<Animator::Parameter> Animator::parameters() const {
  std::vector<Parameter> all;
  if (graph)
    for (const AnimatorParameter& each : graph->parameters()) all.push_back({nameHash(each.name), each.kind});
  return all;
}

void Animator::setFloat(int id, float value) {
  if (graph) playback().set(id, value);
}

int Animator::layerCount() const { return graph ? static_cast<int>(graph->layers().size()) : 0; }

bool Animator::hasState(int layer, int state) const {
  return hasLayer(layer) && graph->layers()[layer].indexOf(state);
}

StateInfo Animator::current(int layer) const {
  return hasLayer(layer) ? playback().current(layer) : StateInfo{};
}

void Animator::play(int state, int layer, float normalizedTime) {
  if (hasState(layer, state)) playback().play(layer, *graph->layers()[layer].indexOf(state), normalizedTime);
}

const std::vector<Animator::Behaviour>& Animator::ownBehaviours() {
  if (behaviours_) return *behaviours_;
  behaviours_.emplace();
  for (std::size_t layer = 0; hasLayer(static_cast<int>(layer)); ++layer) {
    const List<AnimatorState>& states = graph->layers()[layer].states;
    for (std::size_t state = 0; state < states.size(); ++state)
      for (const AuthoredBehaviour& authored : states[state].behaviours)
        behaviours_->push_back({layer, state, authored.copy()});
  }
  return *behaviours_;
}

void Animator::step() {
  if (!graph) return;
  for (const auto& happening : playback().step((unscaled ? Loop::unscaledDelta() : Loop::delta()) * speed)) {
    if (!object().active()) return;
    if (happening.kind != Kind::ClipEvent)
      tellBehaviours(happening);
    else if (clipEvents)
      logErrorOf(*this, [&] { callFunction(happening.event); });
  }
}

void Animator::tellBehaviours(const GraphPlayback::Happening& happening) {
  const auto callback = happening.kind == Kind::Enter  ? &StateBehaviour::onEnter
                        : happening.kind == Kind::Exit ? &StateBehaviour::onExit
                                                       : &StateBehaviour::onUpdate;
  for (const Behaviour& each : ownBehaviours())
    if (each.layer == happening.layer && each.state == happening.state)
      logErrorOf(*this, [&] {
        std::invoke(callback, *each.behaviour, object(), happening.info, static_cast<int>(each.layer));
      });
}

void Animator::callFunction(const AnimationEvent& event) {
  for (Component* receiver : receiversOf(event))
    CallableFunction::find(*receiver, event.function)->call(*receiver, {event.object, event.number});
}

std::vector<Component*> Animator::receiversOf(const AnimationEvent& event) const {
  if (event.function.empty()) return {};  // for code that reads the clip's list itself
  std::vector<Component*> receivers = object().findAll<Component>();
  std::erase_if(receivers,
                [&](const Component* each) { return !CallableFunction::find(*each, event.function); });
  if (receivers.empty())
    throw NotFoundError("no component here has a Callable line for \"" + event.function + '"');
  return receivers;
}

}  // namespace engine
