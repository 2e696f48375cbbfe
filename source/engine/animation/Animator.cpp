/*
 * Plays an animator's graph and writes the values of its clips to the object. In each pass of the
 * loop, step advances the playback, passes on what has happened to state behaviours and component
 * functions, and then poses the object layer by layer. The playback and the behaviours are made
 * when they are first needed, and setGraph drops both. Callbacks may deactivate the object or
 * replace the graph, so the code checks again after each of them.
 */
#include "engine/animation/Animator.h"

#include "engine/maths/Scalar.h"
#include "engine/reflection/Class.h"
#include "engine/scene/Callable.h"
#include "engine/scene/EnabledList.h"
#include "engine/scene/SceneObject.h"

template struct reflect::Class<engine::Animator, engine::Component, engine::AnimatorFields>;

namespace engine {
namespace {

using Kind = GraphPlayback::Happening::Kind;

EnabledList<Animator> animators;

// Keeps a failure local: the exception is logged, and the other animators or callbacks still get
// their turn.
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

// Discards the receivers, because only the exception matters that receiversOf throws when no
// component has the function.
void Animator::validate() {
  if (!graph || !clipEvents) return;
  const auto check = [this](const List<AnimationEvent>& events) {
    for (const AnimationEvent& event : events) receiversOf(event);
  };
  for (const Ref<AnimationClip>& clip : graph->plan().clips) check(clip->events());
  for (const GraphPlan::Layer& layer : graph->plan().layers)
    for (const GraphPlan::State& state : layer.states) check(state.authored->events);
}

void Animator::onEnabled() { animators.add(*this); }
void Animator::onDisabled() { animators.remove(*this); }

// Needs a graph, so callers test graph or hasLayer first. Even a getter may create the playback
// here.
GraphPlayback& Animator::playback() const {
  if (!playback_) playback_.emplace(graph->plan());
  return *playback_;
}

std::vector<Animator::Parameter> Animator::parameters() const {
  std::vector<Parameter> all;
  if (graph)
    for (const GraphPlan::Parameter& each : graph->plan().parameters) all.push_back({each.id, each.kind});
  return all;
}

void Animator::setFloat(int id, float value) {
  if (graph) playback().set(id, value);
}

float Animator::getFloat(int id) const { return graph ? playback().get(id) : 0; }
// The playback hands out every parameter as a float, and whole numbers are converted on the way
// out.
int Animator::getInt(int id) const { return toInt(getFloat(id)); }

void Animator::setGraph(Ref<AnimatorGraph> other) {
  graph = std::move(other);
  // Playback and behaviours were both made from the plan of the old graph, and their layer and
  // state indexes mean nothing in another.
  playback_.reset();
  behaviours_.reset();
}

void Animator::restart() {
  // If there is no playback yet, there is nothing to rewind.
  if (graph && playback_) playback_->restart();
}

int Animator::layerCount() const { return graph ? static_cast<int>(graph->plan().layers.size()) : 0; }

float Animator::layerWeight(int layer) const { return hasLayer(layer) ? playback().weight(layer) : 0; }

void Animator::setLayerWeight(int layer, float weight) {
  if (hasLayer(layer)) playback().weight(layer) = weight;
}

bool Animator::hasState(int layer, int state) const {
  return hasLayer(layer) && graph->plan().stateIndex(layer, state);
}

StateInfo Animator::current(int layer) const {
  return hasLayer(layer) ? playback().current(layer) : StateInfo{};
}

void Animator::play(int state, int layer, float normalizedTime) {
  // Callers name a state by its id, while the playback wants its index in the layer.
  if (hasState(layer, state)) playback().play(layer, *graph->plan().stateIndex(layer, state), normalizedTime);
}

std::vector<Animator::ClipOverride> Animator::overrides() const {
  std::vector<ClipOverride> pairs;
  if (graph)
    for (const Ref<AnimationClip>& original : graph->plan().clips)
      pairs.push_back({original, playback().overrideOf(pairs.size())});
  return pairs;
}

void Animator::setOverrides(std::span<const ClipOverride> pairs) {
  if (!graph) return;
  const auto& originals = graph->plan().clips;
  for (std::size_t i = 0; i < pairs.size(); ++i) {
    // Most callers hand back the list that they got, which needs no search.
    const bool isInPlace = i < originals.size() && originals[i] == pairs[i].original;
    const auto index =
        isInPlace
            ? i
            : static_cast<std::size_t>(std::ranges::find(originals, pairs[i].original) - originals.begin());
    // A clip that isn't in the graph gets the index originals.size() from the search and is
    // skipped.
    if (index < originals.size()) playback().overrideOf(index) = pairs[i].replacement;
  }
}

void Animator::setOverride(std::string_view originalName, Ref<AnimationClip> replacement) {
  if (!graph) return;
  const auto& originals = graph->plan().clips;
  // Doesn't stop at the first match, so all clips with this name are replaced.
  for (std::size_t i = 0; i < originals.size(); ++i)
    if (originals[i] && originals[i]->name() == originalName) playback().overrideOf(i) = replacement;
}

std::shared_ptr<const Animator::Behaviours> Animator::ownBehaviours() {
  if (behaviours_) return behaviours_;
  // Each animator gets copies of its own, so that what a behaviour stores isn't shared through the
  // graph. The loops add them by layer and then by state, and tellBehaviours relies on that order
  // for its search.
  behaviours_ = std::make_shared<Behaviours>();
  for (std::size_t layer = 0; hasLayer(static_cast<int>(layer)); ++layer) {
    const auto& states = graph->plan().statesOf(layer);
    for (std::size_t state = 0; state < states.size(); ++state)
      for (const AuthoredBehaviour& authored : states[state].authored->behaviours)
        behaviours_->push_back({{layer, state}, authored.copy()});
  }
  return behaviours_;
}

void Animator::step() {
  if (!graph) return;
  playback().step((unscaled ? Loop::unscaledDelta() : Loop::delta()) * speed, clipEvents, happenings_);
  // Remembered only for comparison, to notice when a callback has set another graph.
  const AnimatorGraph* played = graph.get();
  for (const auto& happening : happenings_) {
    // Returning here also skips the pose, since the remaining happenings belong to a graph or an
    // object that is no longer playing.
    if (!object().active() || graph != played) return;
    if (happening.kind != Kind::ClipEvent)
      tellBehaviours(happening);
    else if (clipEvents)
      logErrorOf(*this, [&] { callFunction(happening.event); });
  }
  pose();
}

// A track may call a function that changes the animator, so nothing is kept from one layer to the next.
void Animator::pose() {
  // The old pose has to be back before the layers write, because a partial share mixes with the
  // value that is there.
  if (restoresPose) restorePose();
  for (int layer = 0; layer < layerCount() && object().active(); ++layer) pose(layer);
  restPose_.passOn(unscaled ? Loop::unscaledDelta() : Loop::delta());
}

void Animator::pose(int layer) {
  const auto [clip, next, share] = posingClips(layer);
  if (!clip && !next) return;
  const StateInfo state = current(layer);
  // A looping state at 2.25 is at 0.25 of its clip, while one that doesn't loop stays at 1. Both
  // clips use this same fraction, each scaled by its own length.
  const float progress = state.loops ? repeat(state.normalizedTime, 1) : clamp01(state.normalizedTime);
  if (clip) {
    for (const ClipTrack& track : clip->tracks()) {
      const float value = track.at(progress * clip->length());
      // A value that both clips set is interpolated: 10 and 20 with a share of 0.25 give 12.5. A
      // value that only this clip sets is applied with the remaining 0.75.
      if (const ClipTrack* other = next ? next->trackLike(track) : nullptr)
        track.set(object(), lerp(value, other->at(progress * next->length()), share));
      else
        track.set(object(), value, 1 - share);
    }
  }
  if (!next) return;
  // The loop above has already set the tracks that both clips have, so only those of the next clip
  // alone are left.
  for (const ClipTrack& track : next->tracks())
    if (!clip || !clip->trackLike(track)) track.set(object(), track.at(progress * next->length()), share);
}

GraphPlayback::Mixture Animator::posingClips(int layer) const {
  // A layer led by another one doesn't pose by itself. The negated comparison also rules out a
  // weight that isn't a number.
  if (std::cmp_not_equal(graph->plan().layers[layer].leader, layer) || !(playback().weight(layer) > 0))
    return {};
  // Without a pose to return to there is nothing to mix with.
  GraphPlayback::Mixture clips =
      restoresPose ? playback().mixture(layer) : GraphPlayback::Mixture{playback().currentClip(layer)};
  // A clip without tracks moves nothing, so it is treated as absent.
  for (const AnimationClip** clip : {&clips.clip, &clips.next})
    if (*clip && (*clip)->tracks().empty()) *clip = nullptr;
  return clips;
}

void Animator::restorePose() {
  // Each layer has two places, its clip at 2 * layer and the next clip right after it. New places
  // are null, so a layer's first clip counts as a change.
  posedClips_.resize(2 * layerCount());
  bool hasChanged = false, mixes = false;
  for (int layer = 0; layer < layerCount(); ++layer) {
    const auto [clip, next, share] = posingClips(layer);
    // The exchange has to run for each place to record the clip, which is why the results are
    // joined with |= and not with a short-circuiting ||.
    hasChanged |= std::exchange(posedClips_[2 * layer], clip) != clip;
    hasChanged |= std::exchange(posedClips_[2 * layer + 1], next) != next;
    mixes |= share > 0;
  }
  // New clips call for a new rest pose. With the same clips and no mixture, the tracks overwrite
  // their values in full and nothing needs to be put back.
  if (hasChanged)
    restPose_.beginWith(posedClips_, object(), hasPosed_);
  else if (mixes || restPose_.passing())
    restPose_.putBack();
  hasPosed_ = true;
}

void Animator::onDeactivated() {
  restart();
  // The next pose after activation counts as the first one again.
  hasPosed_ = false;
}

void Animator::tellBehaviours(const GraphPlayback::Happening& happening) {
  // Whatever is neither Enter nor Exit is treated as an update, so clip events must be sorted out
  // before, as step does.
  const auto callback = happening.kind == Kind::Enter  ? &StateBehaviour::onEnter
                        : happening.kind == Kind::Exit ? &StateBehaviour::onExit
                                                       : &StateBehaviour::onUpdate;
  const std::pair place(happening.layer, happening.state);
  // Holding the shared list keeps it alive when a behaviour calls setGraph, which resets
  // behaviours_ during the loop.
  const auto all = ownBehaviours();
  for (const Behaviour& each : std::ranges::equal_range(*all, place, {}, &Behaviour::place))
    logErrorOf(*this, [&] {
      std::invoke(callback, *each.behaviour, object(), happening.info, static_cast<int>(happening.layer));
    });
}

void Animator::callFunction(const AnimationEvent& event) {
  // Calls the function on each component that has it. The result of find needs no test, because
  // receiversOf has removed the components without the function.
  for (Component* receiver : receiversOf(event))
    CallableFunction::find(*receiver, event.function)
        ->call(*receiver, {.object = event.object, .number = event.number, .text = event.text});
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
