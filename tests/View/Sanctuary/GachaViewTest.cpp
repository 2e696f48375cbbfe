/*
 * Opens crates in a view whose opening animation is replaced by a task under the test's control.
 * The handlers set up in open leave words in heard, and those for crates return the task of
 * opening, so the view stays busy until finishOpening completes it or a test lets it fail. The
 * order of the words tells which rewards went with which crate.
 */
#include "View/Sanctuary/GachaView.h"

#include "View/ScreenTest.h"
#include "engine/tasks/TaskSource.h"

namespace Tessarin {
namespace {

class GachaViewTest : public ScreenTest {
 protected:
  void open(List<Reward> gachas, std::initializer_list<std::pair<const char*, const char*>> rewards) {
    GachaViewData data{.Gachas = std::move(gachas), .GachaOrigin = "inbox"};
    // The second value of each pair becomes the groupUniqueId, by which the view finds the rewards
    // that came out of the same crate.
    for (const auto& [id, crate] : rewards)
      data.ReceivedRewards.push_back(
          {{.id = id, .amount = 1, .itemSpecificData = Map<Json>{{"groupUniqueId", crate}}}, {}});
    view = &load<GachaView>();
    // Makes a handler for either event; the prefix in heard tells which of the two was raised.
    const auto present = [this](const std::string& how) {
      return [this, how](const GachaView::ReceivedRewards& rewards, const Text&) {
        std::string presented = how;
        for (const ReceivedRewardRarity& reward : rewards) presented += " " + reward.ReceivedReward.id;
        heard.push_back(presented);
        return opening.task();
      };
    };
    view->OnOpenCrate.add(this, present("one:"));
    view->OnOpenAllCrates.add(this, present("all:"));
    view->OnRefreshGachaRequested.add(this, [this](const Reward& crate) { heard.push_back(crate.id); });
    view->OnQuitRequested.add(this, note("quits"));
    view->Open(Args(data));
    frames(2);
  }
  void finishOpening() {
    // A fresh source is in place before the old one completes, so an opening that starts during
    // the completion gets a new task rather than a finished one.
    std::exchange(opening, TaskSource<>()).complete();
    frames(3);
  }
  std::string buttons() const {
    std::string shown;
    for (const char* key : {"btn_OpenCrate", "btn_OpenAllCrates"})
      if (canPress(key)) shown += std::string(key) + ' ';
    return shown;
  }

  Ref<GachaView> view;
  TaskSource<> opening;
};

TEST_F(GachaViewTest, EachOpeningTakesOneCrateAndWhatCameOutOfIt) {
  // Two crates of Wood and one of Gold make three openings. Both rewards of A belong to the first,
  // although b1 lies between them.
  open({{{"Wood", 2, "collection"}}, {{"Gold", 1, "collection"}}},
       {{"loose", ""}, {"a1", "A"}, {"b1", "B"}, {"a2", "A"}, {"c1", "C"}});
  EXPECT_EQ(buttons(), "btn_OpenCrate btn_OpenAllCrates ");
  press("btn_OpenCrate");
  EXPECT_EQ(buttons(), "") << "while it opens";
  finishOpening();
  EXPECT_EQ(buttons(), "btn_OpenCrate btn_OpenAllCrates ");
  press("btn_OpenCrate");
  finishOpening();
  // With a single crate left, opening all is no longer offered.
  EXPECT_EQ(buttons(), "btn_OpenCrate ");
  press("btn_OpenCrate");
  finishOpening();
  EXPECT_EQ(buttons(), "");
  EXPECT_FALSE(view->IsRemainingGachas());
  // The bare names come from OnRefreshGachaRequested, which announces the next crate after an
  // opening. The reward "loose" is in no opening and is the one that remains.
  EXPECT_EQ(takeHeard(), (Words{"Wood", "Wood", "one: a1 a2", "Wood", "one: b1", "Gold", "one: c1"}));
  EXPECT_EQ(view->TakeRemainingRewards().size(), 1u);
  EXPECT_TRUE(view->IsOpen()) << "until the presentation asks it to quit";
}

TEST_F(GachaViewTest, AllAtOnceBringsEverythingAndAFailureDoesntKeepThePlayer) {
  open({{{"Wood", 2, "collection"}}}, {{"loose", ""}, {"a1", "A"}, {"b1", "B"}});
  press("btn_OpenAllCrates");
  log.allow("it broke");
  std::exchange(opening, TaskSource<>()).fail(std::make_exception_ptr(StateError("it broke")));
  frames(3);
  // Unlike single openings, this one also hands over "loose". The view asks to quit even though
  // the presentation failed.
  EXPECT_EQ(takeHeard(), (Words{"Wood", "Wood", "all: loose a1 b1", "quits"}));
  EXPECT_FALSE(view->IsOpen());
}

}  // namespace
}  // namespace Tessarin
