#include "View/Roster/FindPopup.h"

#include "Data/Popups/PlayerPopupData.h"
#include "Data/Rules/FindDefinitions.h"
#include "View/ScreenTest.h"
#include "support/Pictures.h"

namespace Tessarin {
namespace {

struct Place final : FindDefinition {
  explicit Place(std::string title) : FindDefinition({}, {"Shop", title.c_str()}), title(std::move(title)) {}

  std::string GetLocalizedTitle() const override { return title; }
  Subtitle GetLocalizedSubtitle() const override {
    ++timesAsked;
    return {"state " + std::to_string(timesAsked),
            timesAsked == 1 ? std::optional(Duration::fromSeconds(15)) : std::nullopt};
  }
  bool AreVisibilityRequirementsMet() const override { return isVisible; }
  bool AreUnlockRequirementsMet() const override { return isUnlocked; }
  bool AreGoToRequirementsMet() const override { return canGoThere; }

  std::string title;
  bool isVisible = true, isUnlocked = true, canGoThere = true;
  mutable int timesAsked = 0;
};

class FindPopupTest : public SessionScreenTest {
 protected:
  FindPopupTest() {
    load<FindPopup>();
    data->CurrencyId = "DNA_Raptor";
    data->Cost = {{"DNA_Raptor", 30, "currency"}};
    data->OnGoToRequested.add(this, [this](const GoToData& place) {
      heard.push_back("to " + place.focus + (popups->GetCurrentPopup()->IsOpen() ? ", still open" : ""));
    });
    popups->OnPopupClosed.add(this, [this](const auto&) { heard.push_back("closed"); });
  }
  std::shared_ptr<Place> Add(const char* title) const {
    auto place = std::make_shared<Place>(title);
    data->FindDefinitions.push_back(place);
    return place;
  }
  void Show() const {
    popups->ShowPopup<FindPopup>(data);
    frames(20);
    popups->GetCurrentPopup()->OnCloseRequested.add(this, [this] { popups->TryToCancelPopup(data); });
  }

  const std::shared_ptr<FindPopupData> data = std::make_shared<FindPopupData>();
};

TEST_F(FindPopupTest, ThePlayerIsLedToThePlaceThatHeChooses) {
  Add("Hidden")->isVisible = false;
  Add("Harbour");
  Show();
  EXPECT_TRUE(showsText("Harbour") && !showsText("Hidden"));
  EXPECT_TRUE(showsText("state 1"));
  frames(20 * 15);  // The text changes in 15 seconds.
  EXPECT_TRUE(showsText("state 2"));
  press("find_go");
  EXPECT_EQ(takeHeard(), (Words{"to Harbour, still open", "closed"}));
}

TEST_F(FindPopupTest, AClosedPlaceLeadsNowhere) {
  Add("Far away")->isUnlocked = false;
  const auto used = Add("Used up");
  used->canGoThere = false;
  Show();
  press("find_go");  // Of the second one; the first one has no button.
  EXPECT_EQ(takeHeard(), Words());
}

TEST_F(FindPopupTest, WithoutAPlaceItSaysSo) {
  Add("Hidden")->isVisible = false;
  Show();
  EXPECT_TRUE(showsText("0/30"));
  EXPECT_TRUE(shows("find_no_dna_title"));
  pressBack();
  EXPECT_EQ(takeHeard(), (Words{"closed"}));
}

TEST_F(FindPopupTest, AtTheHighestRankNothingMoreIsNeeded) {
  data->Cost.reset();
  Show();
  EXPECT_TRUE(showsText("0/" + texts->GetText("characterScreen_MaxRank")));
  savePictureIfAsked("FindAtTheHighestRank");
}

}  // namespace
}  // namespace Tessarin
