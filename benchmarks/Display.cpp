// The time to draw a frame, of which there are 30 per second: with 1280 × 720 pixels, and the fight also in a
// large window and on the lowest graphics level; on one core and on several. The scenes are in staged/. Each
// benchmark saves its picture in build/pictures/.
#include "engine/display/Display.h"

#include <benchmark/benchmark.h>
#include <fmt/format.h>

#include "Data/Quality/ExtendedQualitySettings.h"
#include "engine/assets/AssetFolder.h"
#include "engine/assets/AssetUse.h"
#include "engine/camera/Camera.h"
#include "engine/canvas/Label.h"
#include "engine/canvas/Picture.h"
#include "engine/canvas/Rectangle.h"
#include "engine/device/Device.h"
#include "engine/rendering/SeenThrough.h"
#include "engine/scene/Instantiate.h"

namespace engine {
namespace {

// An asset folder with the staged scenes and the game's theme, kit and models.
class Stage {
 public:
  // Builds the folder anew from links. Their targets are absolute, because a relative one would be
  // resolved from the folder of the link. The last part of a path becomes the name, so
  // benchmarks/staged is found as staged.
  Stage() {
    namespace fs = std::filesystem;
    Loop::reset();
    fs::remove_all(folder_);
    fs::create_directories(folder_);
    for (const char* each : {"assets/Theme.json", "assets/ui", "assets/characters", "assets/world",
                             "assets/application", "benchmarks/staged"})
      fs::create_symlink(fs::absolute(each), folder_ / fs::path(each).filename());
    AssetFolder::root = folder_;
  }
  Stage(const Stage&) = delete;
  // Sets the root to the fixed name, not to one saved by the constructor.
  ~Stage() {
    files_.clear();
    Loop::reset();
    AssetFolder::root = "assets";
  }

  // Takes a path without its extension, such as staged/Room. The AssetUse stays in files_ until
  // the stage ends. The reference from emplace_back is used at once, since a later call may move
  // the elements.
  SceneObject& add(const std::string& key, SceneObject* parent = nullptr) {
    return instantiate(*files_.emplace_back(AssetUse::of(key + ".json")).get<SceneObject>(), parent);
  }

 private:
  std::filesystem::path folder_ = "build/staged-assets";
  std::vector<AssetUse> files_;
};

// 24 characters with health bars, 60 projectiles, and the display of a fight.
class StagedFight {
 public:
  // The order matters: hover() needs a main camera and floating_ as the parent, and addFighter()
  // calls it for the health bars.
  StagedFight() {
    stage_.add("staged/Room");
    floating_ = stage_.add("staged/Hud").childAt("Floating");
    addFriends();
    addEnemies();
    addHerosShots();
    hover("staged/Number", target + Vec3::up * 3.9f).find<Label>()->setText("<color=#FFD54A>248!</color>");
    hover("staged/Number", {-8.4f, 3.7f, 0.8f}).find<Label>()->setText("64");
    hover("staged/Number", {-11, 3.7f, -1.6f}).find<Label>()->setText("57");
  }

 private:
  static constexpr Vec3 hero{-1, 0, -3}, target{5, 0, 2};
  static constexpr Color friendly{0.44f, 0.83f, 0.32f}, hostile{1, 0.42f, 0.37f};
  static std::string figure(const char* name) { return std::string("characters/") + name + "/Figure"; }

  void addFriends() {
    addFighter("staged/Hero", hero, target, 0.72f, friendly);
    addFighter(figure("Raptor"), {-4, 0, 0}, {-9, 0, 1}, 0.9f, friendly);
    addFighter(figure("Raptor"), {3.4f, 0, -2.6f}, {9, 0, -1}, 0.5f, friendly);
    addFighter(figure("Ankylosaur"), {-7.6f, 0, -4}, {-12, 0, -2}, 1, friendly);
  }

  void addEnemies() {
    addFighter("staged/Boss", {1.5f, 0, 5}, {-1, 0, 0}, 0.8f, hostile);
    addFighter(figure("Guard"), target, hero, 0.2f, hostile);
    // Places on the ground as x and z. These 18, the boss, the guard at target, the hero and the
    // three friends make 24 characters.
    const Vec2 posts[] = {{-11, 1},      {-9, 3.4f},    {-6, 3.6f},  {-4, 3.6f}, {-8.5f, 6.8f},
                          {-5, 7},       {-2.4f, 5.4f}, {5, 6.6f},   {8, 3.6f},  {10, 4.8f},
                          {8.7f, 0.6f},  {8.7f, -1.6f}, {11, 2},     {11.6f, 0}, {-11, -1.6f},
                          {-8.4f, 0.8f}, {6.2f, -0.2f}, {7.6f, 7.2f}};
    for (int i = 0; const Vec2 post : posts) {
      const Vec3 at{post.x, 0, post.y};
      // Counts from 1, so each third post has a drone. The health goes through 0.8, 0.6, 0.4 and
      // 1.
      ++i;
      addFighter(figure(i % 3 == 0 ? "Drone" : "Guard"), at, hero, 1 - static_cast<float>(i % 4) / 5,
                 hostile);
      // Two bolts for each post make 36, at 22% and 42% of the way to the hero.
      for (const float way : {0.22f, 0.42f}) stand("staged/Bolt", lerp(at, hero, way), hero);
    }
  }

  void addHerosShots() {
    for (const float degrees : {-14.0f, 0.0f, 14.0f}) {
      const Vec3 way = Quaternion::about(Vec3::up, degrees) * (target - hero).normalized();
      // Eight shots in a row, from 1.9 to 7.5 away from the hero. Three directions make 24, and
      // with the 36 bolts 60. The point at 99 lies far ahead, so that a shot looks along its
      // flight.
      for (int i = 0; i < 8; ++i)
        stand("staged/Shot", hero + way * (1.9f + 0.8f * static_cast<float>(i)), hero + way * 99);
    }
  }

  SceneObject& stand(const std::string& key, Vec3 at, Vec3 facing) {
    SceneObject& made = stage_.add(key);
    made.transform().setPosition(at);
    // Comes after the position, since the direction to a point depends on where the object stands.
    made.transform().lookAt(facing);
    return made;
  }

  // Projects a point of the world onto the screen and uses it as both anchors, so the object hangs
  // on a single point. This happens once, which is enough because the staged scene isn't moved
  // afterwards.
  SceneObject& hover(const std::string& key, Vec3 point) {
    SceneObject& made = stage_.add(key, floating_);
    const Vec3 seen = Camera::main()->worldToViewport(point);
    Rectangle::of(made).setAnchors({seen.x, seen.y}, {seen.x, seen.y});
    return made;
  }

  void addFighter(const std::string& key, Vec3 at, Vec3 facing, float health, Color color) {
    SceneObject& fighter = stand(key, at, facing);
    fighter.add<SeenThrough>();
    // The bar rises with the figure's scale: 2.9 above the ground for a scale of 1, and 3.9 for
    // 1.5.
    const float height = 0.9f + 2 * fighter.transform().scale().y;
    Picture& bar = *hover("staged/HealthBar", at + Vec3::up * height).childAt("Fill")->find<Picture>();
    bar.setFillAmount(health);
    bar.setColor(color);
  }

  Stage stage_;
  SceneObject* floating_ = nullptr;
};

// Runs the loop for one frame before the measurement and not within it, so the iterations draw the
// same state of the scene. The picture is written after the timer has stopped.
void measureDrawing(benchmark::State& state, const std::string& name, int cores = 1) {
  Loop::frame(1.0 / 30);
  Display display(cores);
  for (auto _ : state) display.draw();
  display.writePng("build/pictures/" + name + ".png");
}

void DrawFight(benchmark::State& state) {
  // The width follows from 16:9: 720 gives 1280, and 2160 gives 3840.
  const int height = static_cast<int>(state.range(0)), width = height * 16 / 9;
  const bool isLowest = state.range(2) != 0;
  // Must come before the fight is built, because hover() projects its points through the camera at
  // that time.
  Device::facts().setScreenSize(width, height);
  const StagedFight fight;
  const AssetUse lowest = AssetUse::of("application/quality/LowSettings.json");
  const float drawnWidth = lowest.get<Tessarin::ExtendedQualitySettings>()->PhoneMaxResolution.x;
  // The share of the window's width that is drawn. If the limit were 960, a width of 1280 would
  // give 0.75 and one of 3840 would give 0.25.
  Device::facts().resolutionScale = isLowest ? drawnWidth / static_cast<float>(width) : 1;
  measureDrawing(state, fmt::format("StagedFight{}{}", height, isLowest ? "Lowest" : ""),
                 static_cast<int>(state.range(1)));
  // The value is global and would otherwise affect the benchmarks that follow.
  Device::facts().resolutionScale = 1;
}
// If other programs are running, compare the processor time: it is what the frame would take on one core.
BENCHMARK(DrawFight)
    ->ArgNames({"height", "cores", "lowest"})
    ->ArgsProduct({{720, 2160}, {1, 8}, {0, 1}})
    ->Unit(benchmark::kMillisecond)
    ->MeasureProcessCPUTime()
    ->UseRealTime();

void DrawShop(benchmark::State& state) {
  Device::facts().setScreenSize(1280, 720);
  Stage stage;
  stage.add("staged/Shop");
  measureDrawing(state, "StagedShop");
}
BENCHMARK(DrawShop)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace engine
