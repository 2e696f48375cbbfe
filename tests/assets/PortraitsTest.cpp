#include "engine/animation/ClipPlayer.h"
#include "engine/assets/AssetFolder.h"
#include "engine/assets/AssetUse.h"
#include "engine/camera/Camera.h"
#include "engine/display/Brush.h"
#include "engine/rendering/Renderer.h"
#include "engine/scene/Instantiate.h"
#include "support/LoopTest.h"
#include "support/Pictures.h"

namespace Tessarin {
namespace {

using Pixel = std::array<int, 4>;  // As Cairo wants it: blue first, multiplied with the opacity.

struct Drawing {
  int width, height;
  std::vector<Pixel> pixels;

  Drawing(int width, int height)
      : width(width), height(height), pixels(static_cast<std::size_t>(width * height)) {}
  Pixel& at(int x, int y) {
    const int index = y * width + x;
    return pixels[static_cast<std::size_t>(index)];
  }

  // A dark rim, so that it stands out on any plate.
  void outline(int rimWidth) {
    Drawing inner = *this;
    for (int y = 0; y < height; ++y)
      for (int x = 0; x < width; ++x) {
        int cover = 0;
        for (int row = std::max(y - rimWidth, 0); row <= std::min(y + rimWidth, height - 1); ++row)
          for (int column = std::max(x - rimWidth, 0); column <= std::min(x + rimWidth, width - 1); ++column)
            if (Vec2(row - y, column - x).length() <= rimWidth)
              cover = std::max(cover, inner.at(column, row)[3]);
        constexpr Pixel night{40, 20, 13, 255};
        const int rim = cover * (255 - at(x, y)[3]) / 255;
        for (std::size_t i = 0; i < night.size(); ++i) at(x, y)[i] += night[i] * rim / 255;
      }
  }

  void write(const std::string& name) const {
    const Surface surface = makeSurface(CAIRO_FORMAT_ARGB32, width, height);
    std::uint8_t* to = cairo_image_surface_get_data(surface.get());
    for (const Pixel& pixel : pixels)
      for (const int value : pixel) *to++ = static_cast<std::uint8_t>(std::min(value, pixel[3]));
    cairo_surface_mark_dirty(surface.get());
    std::filesystem::create_directories("build/pictures/portraits");
    cairo_surface_write_to_png(surface.get(), ("build/pictures/portraits/" + name + ".png").c_str());
  }
};

// Each fighter's face for cards, buttons and dialogues is an icon such as "characters/Mara/Portrait"; ui/art has groups
// for whole screens, crates and currencies. In a run of scripts/screens they are drawn anew from the figures, into
// build/pictures/portraits/. Copy them from there when a figure has changed.
class PortraitsTest : public LoopTest {
 protected:
  PortraitsTest() : _camera(SceneObject::create("Eye").add<Camera>()) {
    _camera.setMain(true);
    _camera.setFieldOfView(fieldOfView);
  }

  static SceneObject& Place(const std::string& name, Vec3 position, float yaw) {
    const std::string folder = "characters/" + name;
    const bool hasPreview = AssetFolder::find(folder + "/Preview").has_value();
    const AssetUse file = AssetUse::of(folder + (hasPreview ? "/Preview.json" : "/Figure.json"));
    const SceneObject& model = *file.get<SceneObject>();
    SceneObject& figure = instantiate(hasPreview ? *model.findChild("Figure") : model);
    figure.transform().setPosition(position);
    figure.transform().setRotation(Quaternion::fromEuler({0, yaw, 0}));
    for (Renderer* each : figure.findAllBelow<Renderer>()) each->shadow = 0, each->castsShadows = false;
    return figure;
  }

  void LookAt(Vec3 centre, float height, float tilt) const {
    const float distance = height / 2 / std::tan(toRadians(fieldOfView / 2));
    _camera.transform().setPosition(centre + Vec3{0, tilt, -1} * distance);
    _camera.transform().lookAt(centre);
  }

  // What differs between a black and a white background is transparent.
  Drawing Draw(int width, int height) const {
    constexpr int fineness = 3;
    Device::facts().setScreenSize(width * fineness, height * fineness);
    frames();
    const Image onBlack = Photograph({0, 0, 0}), onWhite = Photograph(Color::white);
    Drawing drawing(width, height);
    for (int y = 0; y < height * fineness; ++y)
      for (int x = 0; x < width * fineness; ++x) {
        const int index = 4 * (y * onBlack.width + x);
        const std::uint8_t* const black = &onBlack.pixels[static_cast<std::size_t>(index)];
        const std::uint8_t* const white = &onWhite.pixels[static_cast<std::size_t>(index)];
        Pixel& sum = drawing.at(x / fineness, y / fineness);
        for (const std::size_t channel : {0U, 1U, 2U}) sum[2 - channel] += black[channel];
        sum[3] += 255 - (white[1] - black[1]);
      }
    for (Pixel& sum : drawing.pixels)
      for (int& value : sum) value /= fineness * fineness;
    return drawing;
  }

  // Around the head, or around the whole figure.
  static Bounds FindSubject(const SceneObject& figure, bool showsAll) {
    const SceneObject* head = showsAll ? nullptr : figure.findChild("Head");
    Vec3 low = Vec3{1, 1, 1} * 1e9f, high = -low;
    for (const Renderer* each : (head ? *head : figure).findAllBelow<Renderer>()) {
      if (each->solids.empty()) continue;
      const Bounds own = each->bounds();
      for (const float x : {own.min().x, own.max().x})
        for (const float y : {own.min().y, own.max().y})
          for (const float z : {own.min().z, own.max().z}) {
            const Vec3 corner = each->transform().toWorld({x, y, z});
            low = {std::min(low.x, corner.x), std::min(low.y, corner.y), std::min(low.z, corner.z)};
            high = {std::max(high.x, corner.x), std::max(high.y, corner.y), std::max(high.z, corner.z)};
          }
    }
    return {(low + high) / 2, (high - low) / 2};
  }

  void DrawFace(const std::string& name) const {
    struct Framing {
      bool showsAll = false;
      float size = 1;
      float foldedWings = 0;  // Degrees.
    };
    static const std::map<std::string, Framing> special{
        {"Ankylosaur", {true, 0.52f}},     {"Calf", {true, 0.52f}}, {"Dimetrodon", {true, 0.6f}},
        {"Dredger", {true, 0.68f}},        {"Drone", {true, 0.8f}}, {"Mara", {false, 0.8f}},
        {"Pterosaur", {false, 0.74f, 70}}, {"Teo", {false, 0.94f}}, {"Wasp", {true, 0.72f}}};
    const Framing framing = special.contains(name) ? special.at(name) : Framing{};
    SceneObject& figure = Place(name, {}, 155);
    if (SceneObject* weapon = figure.findChild("Weapon")) weapon->setActive(false);
    if (framing.foldedWings > 0) {
      Ref(figure.find<ClipPlayer>())->setEnabled(false);  // It flaps.
      for (const auto& [wing, side] : {std::pair{"LeftWing", 1.0f}, {"RightWing", -1.0f}})
        figure.findChild(wing)->transform().setRotation(
            Quaternion::fromEuler({0, 0, side * framing.foldedWings}));
    }
    const Bounds face = FindSubject(figure, framing.showsAll);
    const Vec3 size = face.size();
    const float side = std::max({size.x, size.y, size.z}) * 1.25f * framing.size;
    LookAt(face.center - Vec3::up * (side * 0.08f), side, 0.18f);
    Drawing portrait = Draw(256, 256);
    portrait.outline(5);
    portrait.write(name);
    figure.setActive(false);
  }

  // As it stands in the scene where it is opened.
  void DrawCrate(const std::string& name) const {
    const AssetUse model = AssetUse::of("world/crates/Crate.json");
    const AssetUse paint = AssetUse::of("world/crates/" + name + "Paint.json");
    SceneObject& crate = instantiate(*model.get<SceneObject>());
    crate.transform().setRotation(Quaternion::fromEuler({0, 28, 0}));
    for (SkinnedRenderer* each : crate.findAllBelow<SkinnedRenderer>())
      each->setSharedMaterial(paint.get<Material>());
    LookAt({0, 0.72f, 0}, 2.9f, 0.34f);
    DrawThing("Crate_" + name, crate);
  }

  void DrawCurrency(const std::string& name) const {
    const AssetUse model = AssetUse::of("world/currencies/" + name + ".json");
    LookAt({0, 0.5f, 0}, 1.5f, 0.5f);
    DrawThing(name, instantiate(*model.get<SceneObject>()));
  }

  void DrawThing(const std::string& name, SceneObject& thing) const {
    for (Renderer* each : thing.findAllBelow<Renderer>()) each->castsShadows = false;
    Drawing portrait = Draw(256, 256);
    portrait.outline(5);
    portrait.write(name);
    thing.setActive(false);
  }

  struct Guest {
    const char* name;
    Vec3 position;
    float yaw;
  };
  void DrawGroup(const std::string& name, float height, std::initializer_list<Guest> guests) const {
    std::vector<SceneObject*> figures;
    for (const Guest& guest : guests) figures.push_back(&Place(guest.name, guest.position, guest.yaw));
    LookAt({0, height / 2 - 0.3f, 0}, height, 0.12f);
    Drawing group = Draw(1200, 480);
    group.outline(4);
    group.write(name);
    for (SceneObject* each : figures) each->setActive(false);
  }

 private:
  static constexpr float fieldOfView = 12;

  Image Photograph(Color background) const {
    _camera.setBackground(background);
    Display display;
    display.draw();
    return display.image();
  }

  Camera& _camera;
};

TEST_F(PortraitsTest, EveryFighterHasOne) {
  for (const auto& folder : std::filesystem::directory_iterator(AssetFolder::root + "/characters")) {
    const std::string name = folder.path().filename();
    if (!exists(folder.path() / "Figure.json")) continue;
    EXPECT_TRUE(exists(folder.path() / "Portrait.png")) << name;
    if (arePicturesWanted()) DrawFace(name);
  }
  if (!arePicturesWanted()) return;
  for (const char* crate : {"Harbour", "Field"}) DrawCrate(crate);
  for (const char* currency : {"Amber", "Coins"}) DrawCurrency(currency);
  DrawGroup("Friends", 4.2f,
            {{"Mara", {0, 0, -1}, 172},
             {"Raptor", {-1.35f, 0, -0.8f}, 158},
             {"Teo", {-2.3f, 0, 0.8f}, 165},
             {"Ilka", {1.15f, 0, 0.6f}, 190},
             {"Ankylosaur", {2.6f, 0, -0.6f}, 215},
             {"Triceratops", {-3.9f, 0, 0.6f}, 150},
             {"Parasaur", {4, 0, 1.4f}, 200},
             {"Pterosaur", {-0.5f, 1.3f, 2.5f}, 176}});
  DrawGroup("Foes", 4.7f,
            {{"Overseer", {0, 0, 1}, 176},
             {"Captain", {-1.6f, 0, 0}, 168},
             {"Brute", {1.8f, 0, 0}, 192},
             {"Guard", {-2.7f, 0, -0.5f}, 162},
             {"Flanker", {3.1f, 0, -0.4f}, 200},
             {"Dredger", {-3.9f, 0, 3}, 150},
             {"Lurker", {4.3f, 0, 0.6f}, 205},
             {"Drone", {3.2f, 2.5f, 1}, 190}});
}

}  // namespace
}  // namespace Tessarin
