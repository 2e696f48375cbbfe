/*
 * Tries out small widgets that show a number, a text or a picture, each built from a few lines of
 * JSON or from a kit. Many of the tests use a widget twice in a row, because what an earlier use
 * leaves behind, such as a text, a running animation or a late picture, must not show in the next.
 * Pictures come from two sources that the fixture sets up: single sprites loaded by name, and an
 * atlas in a container.
 */
#include "Core/Sprites/MultiSourceSpriteController.h"
#include "Core/Sprites/SpritesContainer.h"
#include "Data/Presentation/ClassTemplate.h"
#include "View/Widgets/EnemyTypesWidget.h"
#include "View/Widgets/FloatingTextWidget.h"
#include "View/Widgets/IntValueWidget.h"
#include "View/Widgets/LerpableIntText.h"
#include "View/Widgets/LoadableImageWidget.h"
#include "View/Widgets/NumberChangeEffect.h"
#include "View/Widgets/SmoothDampToTargetTransform.h"
#include "support/WidgetTest.h"

namespace Tessarin {
namespace {

class ValueWidgetsTest : public WidgetTest {
 protected:
  ValueWidgetsTest() {
    // Cat and Dog are pictures to ask for, Unknown is the one to fall back on.
    for (const std::string name : {"Cat", "Dog", "Unknown"})
      write(name + ".json", R"({"type": "Sprite", "look": {"icon": "paw"}})");
    container->AddAtlas(
        *Load<Atlas>(R"({"type": "Atlas", "tag": "UI", "sprites": {"Fang": {}, "SharpFang": {}}})"));
  }
  ~ValueWidgetsTest() override { sprites->Dispose(); }

  // Asks for activeSelf, so the answer also holds while the widget as a whole is inactive. The
  // spinner counts first, whatever the image below it is.
  static std::string Pictured(const LoadableImageWidget& widget) {
    if (Part(widget, "Spinner").activeSelf()) return "spinner";
    const SceneObject& image = Part(widget, "Image");
    return image.activeSelf() ? image.find<Picture>()->sprite()->name() : "nothing";
  }

  std::shared_ptr<SpritesContainer> container = std::make_shared<SpritesContainer>();
  std::shared_ptr<MultiSourceSpriteController> sprites =
      std::make_shared<MultiSourceSpriteController>(assetLoader);
};

TEST_F(ValueWidgetsTest, ANumberIsGroupedAsTheLanguageHasIt) {
  auto& number =
      Show<IntValueWidget>(R"({"IntValueWidget": {"_valueText": "#Text"}, "/Text": {"Label": {}}})");
  // The grouping comes from the localization, so it has to be handed over before the value is set.
  number.Initialize(localization.get());
  number.SetValue(12500);
  EXPECT_EQ(TextOf(number, "Text"), "12,500");
}

TEST_F(ValueWidgetsTest, EveryChangeOfANumberTakesTheSameTimeAlsoAfterOneOfNothing) {
  auto& effect = Show<NumberChangeEffect>(
      R"({"NumberChangeEffect": {"_valueText": "#Text", "_animationSpeed": 5}, "/Text": {"Label": {}}})");
  // At a speed of 5 a change takes 0.2 seconds whatever its size, so after 0.1 half of it is done,
  // upwards or downwards. A change from 7 to 7 shows no text, also none from the run before.
  for (const auto& [from, to, halfway] :
       {std::tuple{0.0f, 50.0f, "25"}, {7.0f, 7.0f, ""}, {5000.0f, 0.0f, "2,500"}}) {
    effect.Initialize(localization.get(), from, to);
    // Needed in every round, since the effect switches its object off when it ends.
    effect.object().setActive(true);
    Pass(0.1);
    EXPECT_EQ(TextOf(effect, "Text"), halfway);
    Pass(0.2);
    EXPECT_FALSE(effect.object().active());
  }
}

TEST_F(ValueWidgetsTest, ACountingTextShowsItsStartAndThenFollowsItsCurveFromZero) {
  auto& score = Show<LerpableIntText>(
      R"({"/Text": {"Label": {}}, "LerpableIntText": {"_text": "#Text", "_startValueRatio": 0.5,
    "_normalizedAnimationCurve": {"keys": [[0, 0, 0.5, 0.5], [2, 1, 0.5, 0.5]]}}})");
  score.Initialize(1000, localization.get());
  score.StartAnimation();
  // The start shows the ratio of 0.5, half of 1000, before the curve has any say.
  EXPECT_EQ(TextOf(score, "Text"), "500");
  frames(1, 0.25);
  // A second start during the count must not bring back the 500: the text has the 250 that the
  // curve has reached.
  score.StartAnimation();
  EXPECT_EQ(TextOf(score, "Text"), "250");
  // The last key of the curve is at 2, but the count is complete after five frames of 0.25
  // seconds, so the times of the keys aren't seconds.
  frames(4, 0.25);
  EXPECT_EQ(TextOf(score, "Text"), "1,000");
}

TEST_F(ValueWidgetsTest, AGlideEndsOnTheFollowedAxesAndAtZeroOnTheOthers) {
  auto& glider = Place<SmoothDampToTargetTransform>(
      R"({"position": [1, 2, 3], "SmoothDampToTargetTransform": {"_motionDuration": 0.1}})");
  Transform& target = Place(R"({"position": [10, 20, 30]})").transform();
  // Follows x and z but not y. The y axis doesn't stay at 2 either: it ends at 0.
  glider.SetTarget(&target, true, false, true);
  Pass(8);
  EXPECT_EQ(glider.transform().position(), (Vec3{10, 0, 30}));
  // The glide is over by now, so a target that moves on is no longer followed.
  target.setPosition({});
  Pass(1);
  EXPECT_EQ(glider.transform().position().x, 10);
}

TEST_F(ValueWidgetsTest, ANoticeRisesAndFadesAndBeginsAnewWhenItIsShownAgain) {
  auto& notice = Show<FloatingTextWidget>(R"({"use": "ui/kit/FloatingNotice", "position": [100, 0]})");
  const Label& label = *Part(notice, "Text").find<Label>();
  // The second text comes while the first is still fully visible. Place and transparency must
  // start over, or the notice would go on from where the first one was.
  for (const char* text : {"First", "Second"}) {
    notice.ShowText(text);
    EXPECT_EQ(label.transform().position(), (Vec3{1060, 540, 0}));
    EXPECT_EQ(label.alpha(), 0);
    Pass(0.6);
    EXPECT_EQ(label.alpha(), 1);
    EXPECT_GT(label.transform().position().y, 580);
  }
  // 0.9 seconds after the start the notice is fading, and after 1.2 it has switched its label off.
  Pass(0.3);
  EXPECT_EQ(TextOf(notice, "Text"), "Second");
  EXPECT_LT(label.alpha(), 1);
  Pass(0.3);
  EXPECT_FALSE(label.object().active());

  auto& error = Show<ErrorFloatingTextWidget>("ui/kit/ErrorNotice");
  error.ShowText("No");
  EXPECT_EQ(TextOf(error, "Text"), "No");
  // Empties the text at once, without a fade to wait for.
  error.HideText();
  EXPECT_EQ(TextOf(error, "Text"), "");
}

TEST_F(ValueWidgetsTest, AnImageLoadsWhenItIsFirstShownAndFallsBack) {
  auto& image = Show<LoadableImageWidget>(R"({"use": "ui/kit/LoadableImage", "active": false,
    "LoadableImageWidget": {"_fallbackSpriteReference": "Unknown"}})");
  log.allow("Nowhere");
  // The widget is inactive, so half a second passes without any loading, not even a spinner.
  image.Initialize("Cat", true, sprites.get());
  Pass(0.5);
  EXPECT_EQ(Pictured(image), "nothing");
  // Hiding it right after the start of the load must not leave it without spinner or picture.
  for (const bool isActive : {true, false, true}) image.object().setActive(isActive);
  EXPECT_EQ(Pictured(image), "spinner");
  Pass(0.5);
  // A picture that is there survives hiding and showing, with no new spinner.
  for (const bool isActive : {false, true}) image.object().setActive(isActive);
  EXPECT_EQ(Pictured(image), "Cat");
  image.Initialize("Nowhere", true, sprites.get());
  Pass(1);
  EXPECT_EQ(Pictured(image), "Unknown");
}

TEST_F(ValueWidgetsTest, ARecycledImageNeverShowsThePictureOfItsEarlierRow) {
  auto& image = Show<LoadableImageWidget>("ui/kit/LoadableImage");
  TaskSource<> slowAtlas, brokenAtlas;
  image.InitializeFromSpritesContainer("Fang", container.get(), slowAtlas.task());
  image.Initialize("Dog", true, sprites.get());
  Pass(0.5);
  // The atlas for Fang arrives only after the image has been given Dog. The late answer belongs to
  // the earlier request and must be dropped.
  slowAtlas.complete();
  Pass(0.5);
  EXPECT_EQ(Pictured(image), "Dog");

  // This task is complete already, so the sprite is there at once, without a frame in between.
  image.InitializeFromSpritesContainer("Fang", container.get(), slowAtlas.task());
  EXPECT_TRUE(Pictured(image).starts_with("Fang"));
  // The image still has Fang from the line before. When the new atlas fails, neither that picture
  // nor the spinner may remain.
  image.InitializeFromSpritesContainer("Fang", container.get(), brokenAtlas.task());
  log.expect("no atlas");
  brokenAtlas.fail(std::make_exception_ptr(IoError("no atlas")));
  Pass(0.2);
  EXPECT_EQ(Pictured(image), "nothing");
}

TEST_F(ValueWidgetsTest, EnemyTypesShowTheIconsThatExistWithTheirSynergy) {
  write(
      "Fangs.json",
      R"({"type": "ClassTemplate", "Id": "Fangs", "MissionSetupIconSpriteName": "Fang", "MissionSetupSynergyIconSpriteName": "SharpFang"})");
  const auto classes = Load<ClassDatabase>(R"({"type": "ClassDatabase", "_templates": ["@Fangs"]})");
  auto& row = Show<EnemyTypesWidget>("ui/kit/EnemyTypes");
  // Writes an icon as the first four letters of its sprite, then "+" for a synergy and "-" for
  // none. Four letters are enough to tell Fang from SharpFang.
  const auto shown = [&] {
    std::string icons;
    for (const auto* icon : row.object().findAllBelow<EnemyTypeIconWidget>())
      icons += Part(*icon, "Icon").find<Picture>()->sprite()->name().substr(0, 4) +
               (Part(*icon, "Synergy").active() ? "+" : "") + (Part(*icon, "NoSynergy").active() ? "-" : "");
    return icons;
  };
  // Ghosts has no template in the database and is left out. Plain names carry no synergy, so
  // neither mark appears.
  row.Setup(std::array<Text, 2>{"Ghosts", "Fangs"}, *container, *classes);
  EXPECT_EQ(shown(), "Fang");
  row.Teardown();
  // With a synergy given, true or false, the icon is the one from the synergy field, hence "Shar"
  // twice. Nothing of the first row may be left.
  row.Setup(std::array{EnemyTypeSynergy{"Fangs", true}, EnemyTypeSynergy{"Fangs", false}}, *container,
            *classes);
  EXPECT_EQ(shown(), "Shar+Shar-");
}

}  // namespace
}  // namespace Tessarin
