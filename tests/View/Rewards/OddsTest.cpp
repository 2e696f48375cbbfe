#include "Core/Sprites/SpritesContainer.h"
#include "Data/Rewards/RewardController.h"
#include "View/Rewards/RewardAndOddsDetailWidget.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Rectangle.h"
#include "support/LayoutFaults.h"
#include "support/Pictures.h"
#include "support/SampleSession.h"
#include "support/WidgetTest.h"

namespace Tessarin {
namespace {

class OddsTest : public WidgetTest {
 protected:
  OddsTest() {
    details.InitializeWidget(
        {localization.get(), session.sprites.get(), session.rewards.get(), session.tooltip});
  }

  // The texts that show below a part, from top to bottom: "Item 1 | 100.0% | …".
  std::vector<std::string> TextsOf(std::string_view part) const {
    std::vector<std::string> texts;
    for (const Label* label : Part(details, part).findAllBelow<Label>())
      if (label->shown() && !label->text().empty()) texts.push_back(label->visibleText());
    return texts;
  }
  static bool Contains(const std::vector<std::string>& texts, const char* text) {
    return std::ranges::count(texts, text) > 0;
  }
  void Press(std::string_view button) const { Ref(Part(details, button).find<Button>())->click(); }

  SampleSession session{localization};
  RewardAndOddsDetailWidget& details = Show<RewardAndOddsDetailWidget>(R"({"use": "ui/rewards/Odds"})");
  const List<Reward> offer{
      {{"SC", 100, "currency"}}, {{"Crate_Field", 1, "collection"}}, {{"Crate_Harbour", 1, "collection"}}};
};

TEST_F(OddsTest, EachCrateHasATabAndTheFirstCrateIsShownFirst) {
  details.FillRewards(offer);
  EXPECT_EQ(TextsOf("Tabs"), (std::vector<std::string>{"Crate 2", "Crate 1"}));
  const auto field = TextsOf("Contents");
  EXPECT_TRUE(Contains(field, "What may be inside"));

  Ref(Part(details, "Tabs").child(0).find<Toggle>())->setOn(true);
  EXPECT_NE(TextsOf("Contents"), field);
  Ref(Part(details, "Tabs").child(1).find<Toggle>())->setOn(true);
  EXPECT_EQ(TextsOf("Contents"), field);
}

TEST_F(OddsTest, TheTabsAreInPlaceFromTheFirstTimeOn) {
  const auto fill = [this] {
    details.FillRewards(offer);
    frames(5);
    return Rectangle::of(Part(details, "Tabs")).screenRect().min();
  };
  const Vec2 first = fill();
  EXPECT_EQ(fill(), first);
}

TEST_F(OddsTest, TheChancesOfACrateAreAnotherPage) {
  details.FillRewards({{{"Crate_Harbour", 1, "collection"}}});
  EXPECT_EQ(TextsOf("Tabs"), std::vector<std::string>{"Crate 1"});
  Press("Infos");
  frames();
  const auto odds = TextsOf("Chances");
  EXPECT_TRUE(Contains(odds, "Item 1") && Contains(odds, "Item 2") && Contains(odds, "100.0%"));
  EXPECT_EQ(TextsOf("Contents"), std::vector<std::string>());
  Press("Back");
  EXPECT_EQ(TextsOf("Chances"), std::vector<std::string>());
  EXPECT_TRUE(Contains(TextsOf("Contents"), "What may be inside"));
}

TEST_F(OddsTest, BothPagesHaveNoLayoutFaults) {
  details.FillRewards(offer);
  for (const char* page : {"Contents", "Chances"}) {
    frames(5);
    EXPECT_EQ(layoutFaults(details.object()), std::vector<std::string>());
    savePictureIfAsked(format("widgets/{0}", page));
    Press("Infos");
  }
}

TEST_F(OddsTest, WithoutCratesOrWithoutTabsAllIsShownTogether) {
  for (const auto& [rewards, withoutTabs] :
       {std::pair{List<Reward>{{{"SC", 100, "currency"}}}, false}, {offer, true}}) {
    details.FillRewards(rewards, withoutTabs);
    EXPECT_EQ(TextsOf("Tabs"), std::vector<std::string>());
    EXPECT_TRUE(Contains(TextsOf("Contents"), "Coins"));
    EXPECT_FALSE(Part(details, "Infos").activeSelf());
  }
}

}  // namespace
}  // namespace Tessarin
