/*
 * Shows one kit button after another, each with a single thing changed, and compares the faults
 * that layoutFaults finds on the screen with the text expected for it. An empty expectation means
 * that the finder must stay silent, so the cases guard against false alarms as well as missed
 * faults.
 */
#include "support/LayoutFaults.h"

#include <fmt/ranges.h>

#include "engine/canvas/CanvasTest.h"

namespace engine {
namespace {

using LayoutFaultsTest = CanvasTest;

// The test over all screens is worth only as much as this finder.
TEST_F(LayoutFaultsTest, FindsEachKindOfFault) {
  copyKit();
  const std::pair<const char*, const char*> cases[] = {
      {R"("$text": "Fine")", ""},
      {R"("$text": "Far too many words for such a button, however much they shrink to fit into it")",
       "A/Text: its text doesn't fit"},
      {R"("$text": "btn_OK")", "A/Text: it shows a key or a placeholder"},
      {R"("$text": "some_name", "/Text": {"Label": {"fromOutside": true}})", ""},
      {R"("$text": "漢")", "A/Text: no font has one of its characters"},
      {R"("$text": "Tiny", "/Text": {"Label": {"fontSize": 12}})", "A/Text: its text is too small"},
      {R"("$text": "Away", "/Text": {"position": [0, 900]})", "A/Text: its text leaves the screen"},
      {R"("$text": "Twice", "/Again": {"use": "ui/kit/Caption"})",
       "A/Text: its text runs into another one; A/Again: its text runs into another one"},
      {R"("Rectangle": {"size": [400, 40]})", "Screen(Clone)/A: it is too small for a finger"},
      {R"("position": [900, 0])", "Screen(Clone)/A: it leaves the screen"},
      {R"("Picture": {"catchesTouches": false})", "Screen(Clone)/A: nothing of it catches a touch"},
      {R"("CanvasGroup": {"blocksTouches": false})", ""},
      {R"("layer": 0}, "/Cover": {"Picture": {})", "Screen(Clone)/A: something covers it"},
      {R"("layer": 0}, "/Cover": {"position": [190, 0], "Rectangle": {"size": [60, 60]}, "Picture": {})",
       "Screen(Clone)/A: something covers it"},
      {R"("$look": {"icon": "no-such-symbol"})", "Screen(Clone)/A: no font has its icon"},
  };
  // The members are spliced into the open object of "/A", and the closing brace is added after
  // them. A case that needs a sibling therefore closes "/A" itself and leaves the sibling open, as
  // those with "/Cover" do.
  for (const auto& [members, expected] : cases) {
    showShort(std::string(R"("/A": {"use": "ui/kit/Button", )") + members + "}");
    frames();
    EXPECT_EQ(fmt::format("{}", fmt::join(layoutFaults(*screen), "; ")), expected);
    // Each case shows a screen of its own, so the last one has to go first.
    screen->destroy();
  }
}

}  // namespace
}  // namespace engine
