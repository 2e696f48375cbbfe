/*
 * Tests the software renderer by drawing small scenes and looking at single pixels of the result.
 * Scenes are given as JSON templates, drawn by Display, and read back through colorAt or
 * countPixelsOtherThan, both of which draw anew, so a change made in between shows. Canvases are
 * tested first, then the world seen by a camera, then effects, scaled resolution, camera views and
 * output to files. Expected positions follow from the screen size and the camera set up in
 * DisplayTest; pixel rows count from the bottom.
 */
#include "engine/display/Display.h"

#include "engine/canvas/Button.h"
#include "engine/canvas/CanvasTest.h"
#include "engine/canvas/Label.h"
#include "engine/canvas/Picture.h"
#include "engine/maths/Vec2Int.h"
#include "engine/rendering/PostProcessVolume.h"
#include "engine/rendering/Renderer.h"
#include "engine/rendering/ScreenCapture.h"

namespace engine {

// Nearly as flat as a line, so that Cairo refuses to draw its gradient.
class FlattenedPicture : public Picture {
 public:
  std::vector<Vec2> corners() const override { return {{0, 0}, {0, 0.1f}, {900, 0.1f}, {900, 0}}; }
};

namespace {

// The screen has 192 × 108 pixels, so a pixel is ten canvas units.
class DisplayTest : public CanvasTest {
 protected:
  // The member display exists before this body runs, so it has to follow a screen size that is set
  // later.
  DisplayTest() {
    Device::facts().setScreenSize(192, 108);
    write("Theme.json",
          R"({"$red": "#FF0000", "$green": "#00FF00", "$blue": "#0000FF", "$black": "#000000"})");
  }

  // The camera looks down from ten metres, and a metre on the ground is 5.4 pixels.
  void showWorld(const std::string& members) {
    // Half of the 90 degrees is 45, so the 54 pixels above the middle show ten metres: 54 / 10 =
    // 5.4. The x axis points right and z up, and higher things appear larger. The members are JSON
    // without the outer braces.
    showTemplate(R"({"/Camera": {"position": [0, 10, 0], "rotation": [90, 0, 0],
                                 "Camera": {"main": true, "fieldOfView": 90, "background": "$black"}}, )" +
                 members + "}");
  }

  std::string colorAt(int x, int y) {
    display.draw();
    return display.pixel(x, y).hexDigits();
  }

  int countPixelsOtherThan(Color background) {
    display.draw();
    int count = 0;
    // The loops assume the fixture's screen of 192 × 108 pixels.
    for (int y = 0; y < 108; ++y)
      for (int x = 0; x < 192; ++x) count += display.pixel(x, y) != background;
    return count;
  }

  Display display;
};

TEST_F(DisplayTest, CanvasesAreDrawnByLayerAndOrderAndCutByViewports) {
  // The red canvas comes first in the text but is drawn last because of its sorting order. Window
  // cuts its oversized child to the 40 × 40 pixels at the top right, and Flat has a matrix that
  // can't be inverted.
  showShort(R"(
    "/Top": {"Canvas": {"sortingOrder": 1}, "Rectangle": {"align": "Left", "size": [200, 200]}, "Picture": {"color": "$red"}},
    "/Ground": {"Picture": {"color": "$black"}},
    "/Window": {"Rectangle": {"align": "TopRight", "size": [400, 400]}, "Viewport": {}, "CanvasGroup": {"alpha": 0.2},
      "/Large": {"Rectangle": {"size": [9000, 9000]}, "Picture": {"color": "$green"}}},
    "/Bar": {"Rectangle": {"align": "Bottom", "size": [1000, 100]}, "Picture": {"color": "$blue", "fillAmount": 0.5}},
    "/Flat": {"scale": [0, 0, 0], "Picture": {}, "Label": {"text": "An impossible matrix harms nobody else"}},
    "/Pill": {"Rectangle": {"size": [400, 400]}, "Picture": {"look": {"fill": "$green", "radius": 999}}})");
  EXPECT_EQ(colorAt(5, 54), "FF0000");
  // The group's alpha of 0.2 over black gives 0.2 × 255 = 51, which is 33 in hexadecimal.
  EXPECT_EQ(colorAt(170, 90), "003300");
  EXPECT_EQ(colorAt(150, 90), "000000");
  // The bar spans the pixels 46 to 146 and is half filled, so blue ends at 96.
  EXPECT_EQ(colorAt(90, 5), "0000FF");
  EXPECT_EQ(colorAt(100, 5), "000000");
  EXPECT_EQ(colorAt(96, 54), "00FF00");
  // The radius is limited to half the size, 20 pixels. This point is 18 pixels from the middle
  // both ways, about 25 in all, and so outside the circle.
  EXPECT_EQ(colorAt(78, 36), "000000") << "the corner of the pill";
}

TEST_F(DisplayTest, WhatShrinksToNothingLeavesTheRestInSight) {
  showShort(R"(
    "/Reward": {"Rectangle": {"size": [900, 900]},
      "/Plain": {"Picture": {"look": {"fill": "$red"}}},
      "/Down": {"Picture": {"look": {"fill": "$red", "fillTo": "$blue"}}},
      "/Outward": {"Picture": {"look": {"fill": "$red", "fillTo": "$blue", "gradient": "Outward"}}},
      "/Framed": {"Picture": {"look": {"fill": "$red", "radius": 50, "border": "$blue", "borderWidth": 20}}},
      "/Star": {"Picture": {"look": {"icon": "star"}}},
      "/Gauge": {"Picture": {"look": {"fill": "$red", "fillTo": "$blue"}, "fillMethod": "Radial360", "fillAmount": 0.7}},
      "/Name": {"Label": {"text": "Amber 🦖", "fontSize": 100}}},
    "/Button": {"Rectangle": {"align": "BottomLeft", "size": [100, 100]}, "Picture": {"color": "$green"}})");
  Transform& reward = object("Reward").transform();
  // Some 220 sizes down to a ten-millionth. The button is drawn after the reward and lies clear of
  // it, so it goes missing if a picture too small to draw spoils the Cairo context, which ignores
  // all drawing after an error.
  for (float scale = 1; scale > 1e-7f; scale *= 0.93f) {
    reward.setLocalScale({scale, scale, 1});
    ASSERT_EQ(colorAt(5, 5), "00FF00") << "at the scale " << scale;
  }
}

TEST_F(DisplayTest, AnErrorOfCairoLastsForOneFrame) {
  showShort(R"(
    "/Flat": {"FlattenedPicture": {"look": {"fill": "$red", "fillTo": "$blue"}}},
    "/Button": {"Picture": {"color": "$green"}})");
  log.expect("the picture");
  display.draw();
  // The next frame has to begin with a context free of the error, or the button would stay
  // invisible.
  object("Flat").setActive(false);
  EXPECT_EQ(colorAt(5, 5), "00FF00");
}

TEST_F(DisplayTest, PressedAndLockedControlsDarken) {
  showShort(R"("/Ok": {"Button": {}, "/Plate": {"Picture": {}}})");
  EXPECT_EQ(colorAt(9, 9), "FFFFFF");
  Input::touchDown(0, {50, 50});
  frames();
  // The button darkens the picture of its child. CC is 204, or 0.8 of 255.
  EXPECT_EQ(colorAt(9, 9), "CCCCCC");
  // The finger is still down, yet the look of a locked control wins, and without another frame.
  component<Button>("Ok").setInteractable(false);
  EXPECT_EQ(colorAt(9, 9), "8C8C8C");
}

TEST_F(DisplayTest, CachedTextsAndImagesFollowEveryChange) {
  showShort(
      R"("/Ground": {"Picture": {"color": "$black"}}, "/Text": {"Label": {"text": "I", "fontSize": 300}})");
  auto& label = component<Label>("Text");
  const int one = countPixelsOtherThan({});
  EXPECT_GT(one, 20);
  label.setText("I 🦖");
  const int withEmoji = countPixelsOtherThan({});
  // The same label is drawn again with another text, so an image cached for the old one would be
  // noticed.
  EXPECT_GT(withEmoji, one + 200);
  label.setFontSize(150);
  // Half the font size covers about a quarter of the area, so less than half is a generous limit.
  EXPECT_LT(countPixelsOtherThan({}), withEmoji / 2);

  auto& picture = component<Picture>("Ground");
  picture.setColor(Color::white);
  // Both textures have the same name and size, and the second may even get the address of the
  // first. A cache that goes by these alone would show the first red again.
  for (const std::uint8_t red : {0x10, 0x20}) {
    auto& texture = Asset::create<Texture>("Red", Image{1, 1, {red, 0, 0, 255}});
    picture.setSprite(&Asset::create<Sprite>("Red", texture));
    EXPECT_EQ(colorAt(9, 9), fmt::format("{:X}0000", red));
    texture.destroy();
    frames();
  }
}

TEST_F(DisplayTest, TheMainCameraShowsItsLayersFromBackToFront) {
  // The objects aren't listed by distance, so the drawing order must come from the camera. Behind
  // lies at a height of twelve metres, above the camera and thus at its back.
  showWorld(R"(
    "/High": {"layer": 3, "Renderer": {"solids": [{"at": [0, 4, 0], "color": "$red"}]}},
    "/Low": {"Renderer": {"solids": [{"at": [0, 1, 0], "radius": 1, "color": "$blue"}]}},
    "/Behind": {"Renderer": {"solids": [{"at": [0, 12, 0]}]}},
    "/Floor": {"Renderer": {"solids": [{"shape": "Tile", "size": [10, 0, 10], "color": "$green"}]}})");
  EXPECT_EQ(colorAt(96, 54), "FF0000");
  // The tile reaches five metres from the middle, which is 27 pixels, so it ends at 96 + 27 = 123.
  EXPECT_EQ(colorAt(120, 54), "00FF00");
  EXPECT_EQ(colorAt(126, 54), "000000");
  // The mask has one bit for each layer. 1 leaves layer 0 only, so High in layer 3 vanishes and
  // uncovers Low; 0 leaves nothing.
  Camera::main()->setLayerMask(1);
  EXPECT_EQ(colorAt(96, 54), "0000FF");
  Camera::main()->setLayerMask(0);
  EXPECT_EQ(countPixelsOtherThan({}), 0);
}

TEST_F(DisplayTest, BlocksHaveADarkOutlineAndTheirShadowsAddUp) {
  showWorld(R"(
    "/Floor": {"Renderer": {"solids": [{"shape": "Tile", "size": [99, 0, 99], "color": "$green"}]}},
    "/Wall": {"position": [-8, 0, 0], "Renderer": {"solids": [{"shape": "Block", "size": [2, 2, 9], "color": "$red"}]}},
    "/Blob": {"position": [-6, 0, 0], "Renderer": {"solids": [], "shadow": 1}})");
  // The top is two metres up and therefore drawn with 54 / 8 = 6.75 pixels a metre: it spans about
  // 35 to 49. The side of the wall below it reaches to 58.
  EXPECT_EQ(colorAt(45, 54), "FF0000") << "the top, in full light";
  EXPECT_EQ(colorAt(58, 54), "4C0000") << "the outline";
  EXPECT_NE(colorAt(67, 54), "00FF00") << "the blob alone";
  // Where the shadow of the wall and that of the blob overlap, the floor is no darker than under
  // the blob alone: shadows join into one area instead of being applied twice.
  EXPECT_EQ(colorAt(61, 54), colorAt(67, 54)) << "both shadows";
}

TEST_F(DisplayTest, WallsNeverHideTheirRoofWhoeverStandsAtTheHouse) {
  showTemplate(
      R"({"/Camera": {"position": [0, 14, -9], "rotation": [57, 0, 0], "Camera": {"main": true, "fieldOfView": 40}},
    "/House": {"Renderer": {"solids": [{"shape": "Block", "size": [2.6, 1.9, 2.6], "color": "$blue"},
                                       {"shape": "Block", "at": [0, 1.9], "size": [3, 0.8, 3], "taper": 0.7, "color": "$red"}]}},
    "/Guard": {"Renderer": {"solids": [{"at": [0, 0.3], "to": [0, 0.9], "radius": 0.3, "color": "$green"},
                                       {"at": [0, 1.6], "radius": 0.35, "color": "$green"}]}}})");
  // A point just below the top of the roof, which ends at 1.9 + 0.8 = 2.7 metres. The viewport
  // runs from 0 to 1, hence the factors.
  const Vec3 roof = Camera::main()->worldToViewport({0, 2.6f, 0});
  const int x = toInt(roof.x * 192), y = toInt(roof.y * 108);
  Transform& guard = component<Renderer>("Guard").transform();
  // The guard visits 25 × 25 places around and inside the house. Steps of a quarter are exact in
  // binary, so the last place is reached.
  for (float z = -3; z <= 3; z += 0.25f)
    for (float side = -3; side <= 3; side += 0.25f) {
      guard.setPosition({side, 0, z});
      display.draw();
      // Only the walls are blue. The roof or the guard may be seen here, but a wall would mean
      // that the guard has upset the drawing order.
      ASSERT_LT(display.pixel(x, y).b, 0.1f) << side << ' ' << z;
    }
}

TEST_F(DisplayTest, WhoMayNotBeLostIsSeenThroughTheSceneryBeforeHim) {
  // The tower takes up z from -0.5 to 0.5, and the camera looks from z = -9. The hero's body at
  // 1.5 is hidden behind it, while his sword at 1.5 - 3 = -1.5 is in front.
  showTemplate(
      R"({"/Camera": {"position": [0, 14, -9], "rotation": [57, 0, 0], "Camera": {"main": true, "fieldOfView": 40}},
    "/Tower": {"Renderer": {"solids": [{"shape": "Block", "size": [3, 4, 1], "color": "$red"}]}},
    "/Hero": {"position": [0, 0, 1.5], "SeenThrough": {"color": "$green"},
      "/Body": {"Renderer": {"shadow": 0.3, "solids": [{"at": [0, 0.5], "radius": 0.4, "color": "$blue"}]}},
      "/Sword": {"position": [1.4, 0.5, -3], "Renderer": {"solids": [{"radius": 0.1, "color": "$blue"}]}}},
    "/Guard": {"position": [9, 0, 0], "Renderer": {"shadow": 0.3, "solids": [{"radius": 0.4, "color": "$blue"}]}}})");
  const Vec3 place = Camera::main()->worldToViewport({0, 0.5f, 1.5f});
  const int x = toInt(place.x * 192), y = toInt(place.y * 108);
  // Green is the colour of SeenThrough, not of the body, which is blue.
  EXPECT_EQ(colorAt(x, y), "00FF00");
  EXPECT_NE(colorAt(x + 14, y), "00FF00") << "the tower beside him";
  // At 0.76 of the way from the camera to the body the guard is at about z = -1, before the tower
  // and exactly in the line of sight.
  component<Renderer>("Guard").transform().setPosition(
      lerp(Camera::main()->transform().position(), {0, 0.5f, 1.5f}, 0.76f));
  EXPECT_EQ(colorAt(x, y), "0000FF") << "who stands before the tower hides him";
  component<Renderer>("Body").transform().setPosition({0, 0.5f, -1.5f});
  // The sphere sits half a metre above its object, so with the object at 0.5 its middle is at 1.
  // Nothing covers it there, and it keeps its own blue.
  const Vec3 before = Camera::main()->worldToViewport({0, 1, -1.5f});
  EXPECT_EQ(colorAt(toInt(before.x * 192), toInt(before.y * 108)), "0000FF") << "before the tower";
}

TEST_F(DisplayTest, SeveralCoresDrawTheSamePicture) {
  Device::facts().setScreenSize(600, 500);
  std::string solids;
  // The remainders scatter the solids in the same way in each run. For i = 1 the first one starts
  // at [-2, 1, 3] and goes to [-4, 1, -5], without a glow.
  for (int i = 0; i < 60; ++i)
    solids += fmt::format(
        R"({{"at": [{}, {}, {}], "to": [{}, 1, {}], "radius": 0.7, "color": "$red", "glows": {}}},
           {{"shape": "Block", "at": [{}, 0, {}], "size": [1, 2, 0.7], "color": "$blue"}},)",
        i * 7 % 19 - 9, i % 3, i * 11 % 17 - 8, i * 5 % 19 - 9, i * 3 % 17 - 8, i % 4 == 0, i * 9 % 21 - 10,
        i * 13 % 19 - 9);
  showWorld(R"("/Things": {"rotation": [0, 17, 0], "Renderer": {"solids": [)" + solids + R"(
      {"shape": "Tile", "size": [30, 0, 30], "grid": 1.3, "color": "$green"}]}},
    "/Rain": {"Precipitation": {"count": 200}},
    "/Volume": {"PostProcessVolume": {}}, "/Hud": {"Canvas": {}, "/Name": {"Label": {"text": "Abc", "fontSize": 300}}})");
  component<PostProcessVolume>("Volume").runtimeProfile().colorGrading = {.saturation = {-50}};
  // The scene is drawn with one thread and with seven, and the pixels must be equal to the last
  // bit.
  Display alone(1), shared(7);
  for (const float scale : {1.0f, 0.3f}) {
    Device::facts().resolutionScale = scale;
    alone.draw();
    // Several rounds give a dependence on the order of the threads more chances to show.
    for (int i = 0; i < 5; ++i) {
      shared.draw();
      ASSERT_EQ(shared.image().pixels, alone.image().pixels);
    }
  }
}

TEST_F(DisplayTest, AMaterialColoursFlashesAndOpensATelegraph) {
  showWorld(R"("/Warning": {"Renderer": {"solids": [{"shape": "Disc", "radius": 8}]}})");
  Material& material = component<Renderer>("Warning").ownMaterial();
  material.setColor("_Color", {1, 0, 0, 0.2f});
  // The point is 30 pixels below the middle, about 5.6 metres, and inside the disc of eight. The
  // alpha of 0.2 over black gives 33.
  EXPECT_EQ(colorAt(96, 24), "330000");
  material.setColor("_EmissiveColor", {0, 1, 0});
  // The disc becomes a sector that opens upwards: the point below the middle is lost and the one
  // above it stays. There the green glow is added to the red, weakened by the same alpha.
  material.setNumber("_Angle", 0.25f);
  EXPECT_EQ(colorAt(96, 24), "000000");
  EXPECT_EQ(colorAt(96, 84), "333300");
  // Half of eight metres is four, or 21.6 pixels, so the point 30 pixels away is now outside.
  material.setNumber("_Size", 0.5f);
  EXPECT_EQ(colorAt(96, 84), "000000");
}

TEST_F(DisplayTest, LinesAndSparksShowAndOfLevelsOfDetailOnlyTheFirst) {
  // The points of the path are relative to its object at z = -8, which puts the line at 54 - 43 =
  // 11. Coarse is nearer to the camera than Fine and would hide it if both levels were drawn.
  showWorld(R"(
    "/Path": {"position": [0, 0, -8], "LineRenderer": {"points": [[-5, 0, 0], [5, 0, 0]], "worldSpace": false,
                                                       "width": 1, "startColor": "$green", "endColor": "$green"}},
    "/Tree": {"LodGroup": {"levels": [{"renderers": ["#Fine"]}, {"renderers": ["#Coarse"]}]},
      "/Fine": {"Renderer": {"solids": [{"radius": 1, "color": "$red"}]}},
      "/Coarse": {"Renderer": {"solids": [{"at": [0, 2, 0], "radius": 1, "color": "$blue"}]}}},
    "/Hit": {"position": [10, 0, 0], "ParticleEffect": {"duration": 0.5, "sparkRadius": 0.3}})");
  EXPECT_EQ(colorAt(110, 11), "00FF00");
  EXPECT_EQ(colorAt(96, 54), "FF0000");
  EXPECT_EQ(colorAt(150, 54), "FFFFFF");
  // After these frames the effect is over and its spark gone.
  frames(12);
  EXPECT_EQ(colorAt(150, 54), "000000");
}

TEST_F(DisplayTest, ColourGradingChangesTheWorldButNotTheCanvases) {
  showWorld(R"("/Floor": {"Renderer": {"solids": [{"shape": "Tile", "size": [99, 0, 99], "color": "$red"}]}},
    "/Volume": {"PostProcessVolume": {}},
    "/Hud": {"Canvas": {}, "/Mark": {"Rectangle": {"size": [99, 99]}, "Picture": {"color": "$red"}}})");
  component<PostProcessVolume>("Volume").runtimeProfile().colorGrading = {.saturation = {-100},
                                                                          .postExposure = {1}};
  // Without saturation red turns grey. 98 is 152, which agrees with red's usual luma weight of
  // 0.299 times 255, doubled by one step of exposure.
  EXPECT_EQ(colorAt(9, 9), "989898");
  EXPECT_EQ(colorAt(96, 54), "FF0000");
}

TEST_F(DisplayTest, AWorldOfFewerPixelsStaysInItsPlaceBelowSharpCanvases) {
  showWorld(R"(
    "/Floor": {"position": [-8, 0, 2], "Renderer": {"solids": [{"shape": "Tile", "size": [10, 0, 10], "color": "$red"}]}},
    "/Hud": {"Canvas": {}, "/Mark": {"Rectangle": {"size": [100, 100]}, "Picture": {"color": "$green"}}})");
  // The floor begins at 96 - 18 × ... pixels from the middle
  EXPECT_EQ(colorAt(26, 65), "FF0000");
  for (const float scale : {0.6f, 0.3f}) {
    Device::facts().resolutionScale = scale;
    EXPECT_NE(colorAt(26, 65), "FF0000") << "the edge, now blurred";
    // These points are about five pixels or more inside the edges of the floor, and those of the
    // second loop as far outside. That leaves room for the blur, as one pixel of the world covers
    // up to 3.3 of the screen, but not for a shifted picture.
    for (const auto [x, y] : {Vec2Int{31, 65}, {74, 65}, {53, 43}, {53, 86}})
      EXPECT_EQ(colorAt(x, y), "FF0000");
    for (const auto [x, y] : {Vec2Int{20, 65}, {85, 65}, {53, 32}, {53, 97}})
      EXPECT_EQ(colorAt(x, y), "000000");
    // The mark begins at pixel 91 at any scale: canvases are drawn in full resolution.
    EXPECT_EQ(colorAt(90, 54), "000000");
    EXPECT_EQ(colorAt(91, 54), "00FF00");
  }
}

TEST_F(DisplayTest, ACameraViewShowsItsOwnCameraInsideItsRectangle) {
  // The mask 16 is the bit of layer 4. The camera isn't the main one, so the world appears only
  // inside the preview.
  showTemplate(
      R"({"/Stage": {"layer": 4, "Renderer": {"solids": [{"at": [0, 0, 5], "radius": 9, "color": "$red"}]},
                              "/Camera": {"Camera": {"layerMask": 16}}},
    "/Screen": {"Canvas": {}, "Picture": {"color": "$black"},
      "/Preview": {"Rectangle": {"align": "Left", "size": [400, 400]}, "CameraView": {"camera": "#Camera"}}}})");
  EXPECT_EQ(colorAt(20, 54), "FF0000");
  // The view fills its 40 × 40 pixels and not one beyond them.
  EXPECT_EQ(countPixelsOtherThan({}), 40 * 40);
}

TEST_F(DisplayTest, AFileAndACaptureHoldThePicture) {
  showShort(
      R"("/Corner": {"Rectangle": {"align": "TopLeft", "size": [960, 540]}, "Picture": {"color": "$red"}})");
  // The red picture covers the top left quarter. An image starts with its top row, so the first
  // byte is the red of that quarter.
  EXPECT_EQ(ScreenCapture::take(2, 2).pixels[0], 255);
  const TemporaryFolder folder;
  display.writePng(folder / "new/frame.png");
  // PNG loses nothing, so the decoded file must equal the picture. The folder "new" is made on the
  // way.
  EXPECT_EQ(Image::decode(Files::read(folder / "new/frame.png"))->pixels, display.image().pixels);
}

}  // namespace
}  // namespace engine

// Makes the class known to the reflection, so that a template can create it by its name.
template struct reflect::Class<engine::FlattenedPicture, engine::Picture>;
