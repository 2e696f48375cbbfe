/*
 * Drives the display of an encounter's waves through UpdateWidget(), which takes the current wave,
 * the number of waves and the status. The status decides whether the panel shows, whether the
 * texts change and whether a banner announces the news. While the banner is up, the panel stays
 * active but is fully transparent, so a check for an active panel doesn't tell whether it can be
 * seen.
 */
#include "View/Mission/EncounterWavesWidget.h"

#include "Core/Sprites/SpritesContainer.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Picture.h"
#include "engine/canvas/Rectangle.h"
#include "support/WidgetTest.h"

namespace Tessarin {
namespace {

using enum EncounterStatus;

class EncounterWavesWidgetTest : public WidgetTest {
 protected:
  EncounterWavesWidgetTest() { waves.Initialize(&sprites, localization.get()); }

  float WidthOf(std::string_view part) const { return Part(waves, part).find<Rectangle>()->size().x; }
  float FillOf(std::string_view part) const { return Part(waves, part).find<Picture>()->fillAmount(); }

  SpritesContainer sprites;
  // With the widths that the class has by itself.
  EncounterWavesWidget& waves = Show<EncounterWavesWidget>(
      R"({"use": "ui/mission/widgets/Waves", "EncounterWavesWidget": {"_baseWidgetWidth": 200, "_minimumWidgetWidth": 252, "_addedWidthPerWave": 26}})");
};

TEST_F(EncounterWavesWidgetTest, GrowsWithTheNumberOfWavesUpToItsMaximum) {
  // The bar has 26 for each wave and the panel is 200 wider, but never narrower than 252: one wave
  // would give 226 and gets 252, three give 278. At 30 waves the widths reach 780 and 980 and grow
  // no further, while the pips still number 40 for 40 waves.
  for (const auto& [count, panel, bar] : {std::tuple{1, 252.f, 26.f},
                                          {2, 252.f, 52.f},
                                          {3, 278.f, 78.f},
                                          {30, 980.f, 780.f},
                                          {40, 980.f, 780.f}}) {
    waves.UpdateWidget({1, count, Started});
    EXPECT_EQ(WidthOf("Panel"), panel) << count;
    EXPECT_EQ(WidthOf("Progress"), bar) << count;
    EXPECT_EQ(Part(waves, "Pips").find<Picture>()->tiles(), count);
  }
}

TEST_F(EncounterWavesWidgetTest, ShowsTheWavesThatAreOverAndTheOneUnderWay) {
  EXPECT_FALSE(Part(waves, "Panel").active());
  // In wave 2 of 5 one wave is over, 1/5 = 0.2, and the current one reaches to 2/5 = 0.4.
  waves.UpdateWidget({2, 5, Started});
  EXPECT_EQ(TextOf(waves, "Count"), "Wave 2/5");
  EXPECT_FLOAT_EQ(FillOf("Over"), 0.2f);
  EXPECT_FLOAT_EQ(FillOf("Current"), 0.4f);
  // An encounter that is only Initialized must not overwrite the one being shown.
  waves.UpdateWidget({1, 3, Initialized});
  EXPECT_TRUE(Part(waves, "Panel").active()) << "another fight waits for him";
  EXPECT_EQ(TextOf(waves, "Count"), "Wave 2/5");
  // Completion hides the panel unless the caller asks to keep it, and then the bar for the waves
  // that are over is full.
  waves.UpdateWidget({5, 5, Completed});
  EXPECT_FALSE(Part(waves, "Panel").active());
  waves.UpdateWidget({5, 5, Completed}, /*shouldShowIfCompleted=*/true);
  EXPECT_TRUE(Part(waves, "Panel").active());
  EXPECT_FLOAT_EQ(FillOf("Over"), 1);
}

TEST_F(EncounterWavesWidgetTest, AnnouncesEachWaveAndTheEndForFourSeconds) {
  const auto news = [this] { return Part(waves, "News").active() ? TextOf(waves, "Text") : ""; };
  waves.UpdateWidget({1, 2, Initialized});
  EXPECT_EQ(news(), "") << "nobody has met it yet";
  waves.UpdateWidget({1, 2, Started});
  EXPECT_EQ(news(), "Wave 1");
  EXPECT_EQ(Part(waves, "Panel").find<CanvasGroup>()->alpha, 0) << "the banner lies in its place";
  Pass(3);
  waves.UpdateWidget({2, 2, Started});
  // By now 6.5 seconds have passed since the first announcement but only 3.5 since the second, so
  // the banner must still be there.
  Pass(3.5);
  EXPECT_EQ(news(), "Wave 2") << "the four seconds begin anew";
  Pass(1);
  EXPECT_EQ(news(), "");
  EXPECT_EQ(Part(waves, "Panel").find<CanvasGroup>()->alpha, 1);
  waves.UpdateWidget({2, 2, Completed});
  EXPECT_EQ(news(), "Group beaten!");
  // The next encounter begins while the last one's end is still being announced, and its banner
  // takes over at once.
  waves.UpdateWidget({1, 3, Started});
  EXPECT_EQ(news(), "Wave 1") << "of the next encounter";
}

}  // namespace
}  // namespace Tessarin
