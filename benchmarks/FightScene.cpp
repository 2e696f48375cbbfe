// The time that the engine needs for a frame of a fight, without any code of the game. To run at 100 times
// real time, a complete frame may take 333 microseconds.
#include <benchmark/benchmark.h>
#include <fmt/format.h>

#include "Utilities/Scene/Layers.h"
#include "engine/animation/Animator.h"
#include "engine/maths/Random.h"
#include "engine/navigation/NavAgent.h"
#include "engine/navigation/NavSurface.h"
#include "engine/navigation/NavVolume.h"
#include "engine/physics/Physics.h"
#include "engine/scene/SceneObject.h"

namespace engine::fightscene {

namespace Layers = Tessarin::LayerIds;

constexpr double frameSeconds = 1 / 30.0;
// These numbers also serve as bits in an area mask (1u << area), so they must stay below 32.
constexpr int mudArea = 6, iceArea = 5;

// Draws x and z from the global generator. Braces fix the order from left to right, so the same
// seed gives the same places.
Vec3 somewhere(float reach, float height = 0) {
  return {Random::global().floatIn(-reach, reach), height, Random::global().floatIn(-reach, reach)};
}

SceneObject& place(SceneObject& parent, int layer, Vec3 position) {
  SceneObject& object = parent.addChild("object");
  object.setLayer(layer);
  object.transform().setLocalPosition(position);
  return object;
}

NavVolume& addVolume(SceneObject& object, Vec3 size, int area) {
  auto& volume = object.add<NavVolume>();
  volume.size = size;
  volume.area = area;
  return volume;
}

// A room of 50 by 50 with 80 crates and two areas of other ground.
struct Room {
  Room() {
    Loop::reset();
    // A fixed seed gives every room the same crates, which keeps runs comparable. Extra draws
    // before or between the crates would change the room.
    Random::global() = Random(7);
    root = &SceneObject::create("room");
    addVolume(*root, {50, 1, 50}, 0).ground = true;
    addVolume(place(*root, 0, {6, 0, 6}), {5, 1, 5}, mudArea);
    addVolume(place(*root, 0, {-6, 0, -6}), {5, 1, 5}, iceArea);
    for (int i = 0; i < 80; ++i) {
      SceneObject& crate = place(*root, Layers::Cover, somewhere(24, 1));
      crate.transform().turn({0, Random::global().floatIn(0, 360), 0});
      const Vec3 size{Random::global().floatIn(0.5f, 3), 2, Random::global().floatIn(0.5f, 1.5f)};
      crate.add<BoxCollider>().setSize(size);
      lastCrate = &addVolume(crate, size, navAreaNotWalkable);
    }
    // Adding the surface bakes it, which is also what bakeARoom() measures. So the volumes must
    // exist before this line.
    surface = &root->add<NavSurface>();
  }
  ~Room() { Loop::reset(); }

  // These three point into the scene and end with the reset in the destructor.
  SceneObject* root;
  NavVolume* lastCrate;
  NavSurface* surface;
};

// Six layers in two groups, like those of the characters, with a behaviour on each state.
struct CharacterGraph : AnimatorGraph {
  // Writes the graph as JSON and fills the fields through reflection. Doubled braces in the format
  // string become single ones. Each of the ten states lasts 1 and then goes to Move, which starts
  // itself again. Layers 1 to 3 follow layer 0, and layer 5 follows layer 4, which makes two
  // groups.
  CharacterGraph() {
    std::string states;
    for (const char* name : {"Move", "Ability", "IdleBreak", "Interact", "KnockedOut", "KneeDown", "Revive",
                             "Interrupted", "Spawn", "OptionalAction"})
      states += fmt::format(R"({}{{"name": "{}", "length": 1, "behaviours": [{{"type": "BaseAnimatorState"}}],
                                 "transitions": [{{"to": "Move", "atEnd": true}}]}})",
                            states.empty() ? "" : ",", name);
    const Json fields = Json::parse(
        R"({"parameters": [{"name": "Speed", "kind": "Float"}], "layers": [{"states": [)" + states + R"(]},
        {"follows": 0}, {"follows": 0}, {"follows": 0}, {"states": [{"name": "Unhurt"}, {"name": "Damaged"}]}, {"follows": 4}]})");
    // The cast matches the class that is named beside it; the fields belong to AnimatorGraph, not
    // to this subclass.
    reflect::fillFields(reflect::classOf(typeid(AnimatorGraph)), static_cast<AnimatorGraph*>(this), fields,
                        {.strict = true});
    validate();
  }
};

// The number makes each instance a component type of its own, so that one object can hold ten
// different ones.
template <int>
struct OtherBehaviour : Component {};

// Makes the same calls to the engine as a character's behaviours in each frame: a path, two checks of the
// ground, four searches for objects, and access to eight components.
struct Fighter : Component {
  void onUpdate() override {
    auto& agent = *object().find<NavAgent>();
    // Enemies ask for a new path in every frame, since their target moves. A hero picks a random
    // goal only when it has no path left.
    if (!isHero)
      agent.setDestination(target->position());
    else if (!agent.hasPath())
      agent.setDestination(somewhere(15));
    object().find<Animator>()->setFloat(nameHash("Speed"), agent.velocity().length());

    // Nothing reads the results here, so DoNotOptimize keeps the compiler from dropping the calls.
    for (const int area : {mudArea, iceArea})
      benchmark::DoNotOptimize(
          Navigation::nearestPoint(transform().position(), 0.1f, {.areaMask = 1u << area}));
    for (int i = 0; i < 2; ++i) look();
    // The last of the ten types from addFighter(). With the agent, the animator and the body in
    // both calls of look(), this makes eight accesses.
    for (int i = 0; i < 4; ++i) benchmark::DoNotOptimize(object().find<OtherBehaviour<9>>());
  }

  void look() {
    // Shared by the fighters and overwritten by each call, so that a search needs no new memory.
    // One search has room for 512 results.
    static std::array<Collider*, 512> found;
    static std::array<RayHit, 512> hits;
    const Vec3 eye = object().find<Body>()->centerOfMass(), way = target->position() - transform().position();
    benchmark::DoNotOptimize(Physics::overlapSphere(eye, 8, 1u << target->object().layer(), found));
    benchmark::DoNotOptimize(
        Physics::castAll({eye, way.normalized()}, way.length(), 1u << Layers::Cover, hits));
  }

  bool isHero = false;
  // Must be set before the first frame, because onUpdate() and look() use it without a check.
  Transform* target = nullptr;
};

struct Shot : Component {
  // The object is inactive while it jumps, so no active body makes the move. The direction has no
  // height, so the shot stays at height 1.
  void fire() {
    object().setActive(false);
    transform().setPosition(somewhere(12, 1));
    transform().lookAlong(somewhere(1));
    object().setActive(true);
    steps = 0;
  }
  void onFixedStep() override {
    // A shot flies for 20 steps of length 1. The 21st call fires it again and already moves it
    // from the new place.
    if (++steps > 20) fire();
    object().find<Body>()->sweepTo(transform().position() + transform().forward());
  }
  void onContactEnter(Collider&) override { fire(); }

  int steps = 0;
};

Fighter& addFighter(SceneObject& room, int layer, AnimatorGraph& graph) {
  // A random place may lie inside a crate, so this takes the nearest walkable point within 5. It
  // needs the baked surface of the room and relies on finding a point.
  SceneObject& object = place(room, layer, *Navigation::nearestPoint(somewhere(15), 5, {}));
  object.add<Body>();
  object.add<CapsuleCollider>().setCenter(Vec3::up);
  object.add<NavAgent>();
  auto& animator = object.add<Animator>();
  animator.graph = &graph;
  animator.clipEvents = false;
  // Unfolds into ten calls of add, for OtherBehaviour<0> to OtherBehaviour<9>.
  [&]<int... Each>(std::integer_sequence<int, Each...>) {
    (object.add<OtherBehaviour<Each>>(), ...);
  }(std::make_integer_sequence<int, 10>());

  SceneObject& model = object.addChild("model");
  place(model, layer, {0, 1.7f, 0.2f}).add<SphereCollider>().setRadius(0.3f);
  place(model, layer, {0, 1, -0.4f}).add<BoxCollider>().setSize({0.8f, 1, 0.3f});
  return object.add<Fighter>();
}

void addShot(SceneObject& room, int layer) {
  SceneObject& object = place(room, layer, {});
  object.add<Body>();
  auto& ball = object.add<SphereCollider>();
  ball.setRadius(0.2f);
  ball.setTrigger(true);
  object.add<Shot>().fire();
}

// Four characters on the player's side walk around, all others follow one of them, and 60 projectiles fly.
void frameOfAFight(benchmark::State& state) {
  constexpr std::size_t heroes = 4;
  const Room room;
  auto& graph = Asset::create<CharacterGraph>("character");
  std::vector<Fighter*> fighters;
  while (std::ssize(fighters) < state.range())
    fighters.push_back(&addFighter(*room.root, fighters.size() < heroes ? Layers::Hero : Layers::Mob, graph));
  // The loop owns the graph. NOLINTNEXTLINE(clang-analyzer-cplusplus.NewDeleteLeaks)
  for (std::size_t i = 0; i < fighters.size(); ++i) {
    fighters[i]->isHero = i < heroes;
    // Hero 1 looks at fighter 5, and fighter 9 follows hero 1, as 9 % 4 is 1. The heroes use
    // indices up to 7, so there must be at least eight fighters. This needs a second loop, because
    // the heroes' targets are created after them.
    fighters[i]->target = &fighters[i < heroes ? heroes + i : i % heroes]->transform();
  }
  for (int i = 0; i < 60; ++i) addShot(*room.root, i % 2 ? Layers::ProjectilePlayer : Layers::ProjectileMob);
  for (auto _ : state) Loop::frame(frameSeconds);
}
BENCHMARK(frameOfAFight)->Arg(24)->Arg(48)->Iterations(3000)->Unit(benchmark::kMicrosecond);

void bakeARoom(benchmark::State& state) {
  const Room room;
  // Every iteration adds one more surface to the same room, and they stay until it ends.
  for (auto _ : state) room.root->add<NavSurface>();
}
BENCHMARK(bakeARoom)->Iterations(5)->Unit(benchmark::kMillisecond);

void bakeAgainAfterACrateBroke(benchmark::State& state) {
  const Room room;
  for (auto _ : state) {
    // Switches between broken and whole: the first iteration takes the crate's volume away, the
    // second brings it back. The mean time therefore covers both directions.
    room.lastCrate->setEnabled(!room.lastCrate->enabled());
    room.surface->update();
    Loop::frame(frameSeconds);
  }
}
BENCHMARK(bakeAgainAfterACrateBroke)->Unit(benchmark::kMillisecond);

}  // namespace engine::fightscene
