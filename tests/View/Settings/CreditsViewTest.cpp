/*
 * Runs the credits until a line of their text appears and checks along the way that the name of
 * the missing picture is never shown as text.
 */
#include "View/Settings/CreditsView.h"

#include "View/ScreenTest.h"

namespace Tessarin {
namespace {

using CreditsViewTest = ScreenTest;  // It has no sprites.

TEST_F(CreditsViewTest, APictureThatIsMissingLeavesNoMarkup) {
  load<CreditsView>();
  ui->ShowView<CreditsView>();
  const auto showsPart = [](std::string_view part) {
    return std::ranges::any_of(player::Screen::texts(),
                               [&](const std::string& text) { return text.find(part) != std::string::npos; });
  };
  // The limit of 400 rounds ends the test if the line never comes; the last check then fails.
  for (int i = 0; i < 400 && !showsPart("The makers of Tessarin"); ++i) {
    frames();
    EXPECT_FALSE(showsPart("Credits_Tessarin"));
  }
  EXPECT_TRUE(showsPart("The makers of Tessarin"));
}

}  // namespace
}  // namespace Tessarin
