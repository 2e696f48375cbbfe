/*
 * Works the art viewer scene through simulated touches and reads the results back from labels,
 * transforms, renderers and materials. The fixture loads the scene and finds objects by name, and
 * its helpers turn a tap on a switch or a dropdown option into one call. Touches and loading take
 * effect as frames run, so the tests let frames pass between an action and a check that depends on
 * them. The last two tests need no scene: they call the skeleton and palette helpers directly on
 * objects that they build.
 */
#include "ArtViewer/ArtViewer.h"

#include "ArtViewer/CharacterUtils.h"
#include "ArtViewer/ColorPalette.h"
#include "engine/animation/Animator.h"
#include "engine/assets/AssetSystem.h"
#include "engine/rendering/Lighting.h"
#include "engine/rendering/Renderer.h"
#include "support/LoopTest.h"
#include "support/Pictures.h"
#include "support/Touches.h"

namespace Tessarin {

// The real scene, worked by touches.
class ArtViewerTest : public LoopTest {
 protected:
  ArtViewerTest() {
    // The operation is kept in a member and frames are run until it reports done, since the load
    // advances with the loop. Two more frames follow before a test touches anything.
    scene_ = AssetSystem::loadScene("application/artviewer/Scene", LoadMode::Single);
    while (!scene_.done()) frames();
    frames(2);
  }
  // Looks at the roots in order, a root's own name before what lies below it, so the first match
  // wins if a name occurs twice. It throws instead of returning null, which lets callers use the
  // result without a check.
  static SceneObject& Find(std::string_view name) {
    for (SceneObject* root : Scenes::active().roots()) {
      if (root->name() == name) return *root;
      if (SceneObject* found = root->findChild(name)) return *found;
    }
    throw NotFoundError("there is no \"" + std::string(name) + '"');
  }
  static std::string Press(std::string_view button) {  // Answers its text afterwards.
    tap(Find(button));
    return Find(button).findBelow<Label>()->text();
  }
  void Choose(std::string_view dropdown, std::string_view option) {
    frames(16);  // Else this counts as the second tap of a double tap.
    // The option buttons are searched after this tap, below the dropdown's own object, and
    // compared by their label text. A button without a label is skipped.
    tap(Find(dropdown));
    for (const Button* button : Find(dropdown).findAllBelow<Button>()) {
      const Label* label = button->object().findBelow<Label>();
      if (label && label->text() == option) return tap(button->object());
    }
    // FAIL leaves this helper but not the test that called it, so the checks after a missing
    // option still run and may fail as well.
    FAIL() << "there is no " << option;
  }
  // Asks the viewer anew on each call, because choosing another model changes the answer. Don't
  // hold the reference across such a choice.
  static SceneObject& Model() { return *Find("Viewer").find<ArtViewer>()->GetCurrentModel(); }

 private:
  Operation<Ref<Scene>> scene_;
};

TEST_F(ArtViewerTest, ShowsEveryFigureWithItsAnimations) {
  const List<Text> models = Find("Models").find<Dropdown>()->options();
  ASSERT_GT(models.size(), 20U);
  for (const Text& model : models) {
    Choose("Models", model);
    frames(2);
    EXPECT_EQ(Model().name(), model);
    const List<Text> clips = Find("Animations").find<Dropdown>()->options();
    ASSERT_GT(clips.size(), 6U) << model.view();
    EXPECT_EQ(Model().find<Animator>()->overrides()[0].replacement->name(), clips[0]) << "it plays at once";
    // The first clip already plays, so choosing it first would prove nothing. Going to the second
    // and back makes both choices a real change.
    for (const Text& clip : {clips[1], clips[0]}) {
      Choose("Animations", clip);
      EXPECT_EQ(Model().find<Animator>()->overrides()[0].replacement->name(), clip);
      frames(6);
    }
    savePicture("ArtViewer" + model);
  }
}

TEST_F(ArtViewerTest, SwitchesTellTheirState) {
  tap(Find("Show").child(0));  // The groups of switches begin closed.
  tap(Find("Picture").child(0));
  EXPECT_EQ(Press("Turntable"), "TURNTABLE : slow");
  // Slow means half a degree a frame: ten frames turn the visuals by 5 degrees, counted positive
  // about the up axis.
  const Vec3 facing = Find("Visuals").transform().forward();
  frames(10);
  EXPECT_NEAR(signedAngle(facing, Find("Visuals").transform().forward(), Vec3::up), 5, 0.01f);
  EXPECT_EQ(Press("Turntable"), "TURNTABLE : fast");
  EXPECT_EQ(Press("Turntable"), "TURNTABLE : disabled");
  EXPECT_EQ(Press("Shadows"), "SHADOWS : Soft");  // The studio's light begins with hard ones.
  // Soft shadows leave the renderer casting; None is what turns casting off for the figure.
  EXPECT_TRUE(Model().findChild("Figure")->find<Renderer>()->castsShadows);
  EXPECT_EQ(Press("Shadows"), "SHADOWS : None");
  EXPECT_FALSE(Model().findChild("Figure")->find<Renderer>()->castsShadows);
  EXPECT_EQ(Press("Shaders"), "SHADER LOD : 200");
  EXPECT_EQ(Press("Floor"), "ENV MODEL : False");
  EXPECT_EQ(Press("PostProcess"), "POST PROCESS : False");
  EXPECT_EQ(Press("Sky"), "SKY : None");
  EXPECT_EQ(Press("Sky"), "SKYBOX : StudioSky");
  // This press brings up the slider, whose value goes straight into Loop::timeScale. The second
  // press hides it and must restore 1, or the 0.5 would slow whatever runs afterwards.
  Press("Speed");
  Find("SpeedSlider").find<Slider>()->setValue(0.5f);
  EXPECT_EQ(Loop::timeScale, 0.5f);
  Press("Speed");
  EXPECT_EQ(Loop::timeScale, 1) << "hiding the slider gives the normal speed back";

  // Choosing another light set changes the global fog and also switches the studio's object off.
  Choose("Lights", "Storm");
  EXPECT_TRUE(Lighting::current().fog.enabled);
  EXPECT_FALSE(Find("Studio").active());
  savePicture("ArtViewerSwitches");
}

TEST_F(ArtViewerTest, FingersMoveTheCamera) {
  const Transform& turn = Find("Turn").transform();
  const Vec2 middle{960, 600};
  // Puts the fingers down, moves them and lifts them with a frame after each phase, so that the
  // viewer sees a start, a movement and an end. All fingers share one start and one distance, so
  // the gap between them stays zero.
  const auto moveBy = [&](std::initializer_list<int> fingers, Vec2 distance) {
    for (const int finger : fingers) Input::touchDown(finger, middle);
    touchFrame();
    for (const int finger : fingers) Input::touchMove(finger, middle + distance);
    touchFrame();
    for (const int finger : fingers) Input::touchUp(finger);
    touchFrame();
  };
  const Vec3 before = turn.forward();
  moveBy({0}, {100, 0});
  EXPECT_NEAR(signedAngle(before, turn.forward(), Vec3::up), 15, 0.01f)
      << "a fast finger turns no faster than this";
  moveBy({0}, {0, 300});
  // An upward drag of 300 tips the camera by 12 degrees on its own object, apart from the sideways
  // turn on "Turn".
  EXPECT_NEAR(Find("Tip").transform().localRotation().eulerAngles().x, 12, 0.01f);

  Input::multiTouch = true;
  moveBy({0, 1}, {100, 0});
  // Two fingers shift the camera instead of turning it. The length is measured from the local
  // origin, so it covers whatever offset the drags before have left.
  EXPECT_NEAR(turn.localPosition().length(), 0.015f, 1e-4f);
}

TEST_F(ArtViewerTest, AFigureWearsOneHatAtATime) {
  Choose("Models", "Mara");
  frames(2);
  // Gives one initial for each hat found on the model, so two hats at once would read "HC" and no
  // hat gives an empty text.
  const auto hats = [] {
    std::string names;
    for (const char* hat : {"Helmet(Clone)", "Crown(Clone)"})
      if (Model().findChild(hat)) names += hat[0];
    return names;
  };
  const SceneObject& steps = *Find("Equipment").findChild("EquipmentSteps(Clone)");
  std::string seen;
  for (int i = 0; i < 4; ++i) {
    tap(*steps.findChild("Next"));
    seen += hats() + ' ';
  }
  tap(*steps.findChild("Previous"));
  // Four steps forward give helmet, crown, nothing and helmet again; the double space is the bare
  // head. One step back from the helmet is bare once more, which adds nothing to the text, and the
  // next one wraps round to the crown.
  EXPECT_EQ(seen + hats(), "H C  H ");
  tap(*steps.findChild("Previous"));
  EXPECT_EQ(hats(), "C");
  savePicture("ArtViewerCrown");

  // The palette's texture reaches the material of the body.
  const auto palette = [] {
    return Model().findChild("Body")->find<Renderer>()->sharedMaterial()->texture("_EmissiveMap");
  };
  const auto color = [] { return Model().findChild("Body")->find<Renderer>()->solids[0].color; };
  const SceneObject& next = *Find("Colours").findChild("ColourSteps(Clone)")->findChild("Next");
  tap(next);
  const Ref<Texture> first = palette();
  ASSERT_TRUE(first);
  const Color before = color();
  tap(next);
  EXPECT_TRUE(palette());
  // The reference taken before the second tap turns false when its texture is destroyed, so this
  // shows that stepping through colours doesn't pile up textures.
  EXPECT_FALSE(first) << "a replaced map is released";
  EXPECT_NE(color(), before);

  Find("Weight").find<Slider>()->setValue(0.5f);
  frames(2);
  EXPECT_EQ(Model().findChild("Smile")->find<Renderer>()->sharedMaterial()->number("_Alpha"), 0.5f);
  savePicture("ArtViewerSmile");
}

using CharacterUtilsTest = LoopTest;

TEST_F(CharacterUtilsTest, AHatFollowsTheHeadThatItHangsOn) {
  SceneObject& skeleton = SceneObject::create(CharacterUtils::_kJointChar);
  SceneObject& head = skeleton.addChild("Head");
  SceneObject& hat = head.addChild("Hat");
  auto& skin = hat.add<SkinnedRenderer>();
  // The hat brings its own copy of the skeleton and its skin is bound to the head in that copy.
  // Sharing must move the binding to the real head before the copy goes, or the bone would point
  // at a removed object.
  skin.bones.push_back(&hat.addChild(CharacterUtils::_kJointChar).addChild("Head").transform());
  CharacterUtils::ShareSkeleton(skeleton, hat, "");
  frames();
  EXPECT_EQ(skin.bones[0].get(), &head.transform());
  EXPECT_EQ(hat.childCount(), 0) << "its own skeleton is removed";
}

TEST(ColorPaletteTest, ColoursFormBands) {
  Loop::reset();
  struct Case {
    int colors;
    std::vector<std::pair<int, int>> bands;  // The first column of a band and its colour.
  };
  // The expected bands are 128 / colours columns wide, rounded down but at least 1, and the last
  // colour fills the rest. With 13 colours a band has 9 columns: column 107 is in band 11, 108
  // starts band 12, and 127 stays in 12. With 200 colours just the first 128 fit.
  for (const Case& each :
       {Case{4, {{0, 0}, {31, 0}, {32, 1}, {96, 3}, {127, 3}}},
        Case{3, {{41, 0}, {42, 1}, {84, 2}, {127, 2}}}, Case{13, {{107, 11}, {108, 12}, {127, 12}}},
        Case{200, {{0, 0}, {1, 1}, {127, 127}}}}) {
    auto& palette = Asset::create<ColorPalette>("Palette");
    // The colour's index is its red value, so the first byte of a pixel tells directly which
    // colour a column got.
    for (int i = 0; i < each.colors; ++i) palette.Add({"", Color{static_cast<float>(i) / 255, 0, 0}});
    const Image& map = ColorPaletteUtils::GetSimpleGradientMap(&palette, 128).image();
    for (const auto& [column, color] : each.bands)
      EXPECT_EQ(map.pixels[static_cast<std::size_t>(column) * 4], color)
          << each.colors << " colours, column " << column;
  }
  Loop::reset();
}

}  // namespace Tessarin
