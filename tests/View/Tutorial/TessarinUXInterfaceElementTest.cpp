/*
 * Checks that a director finds a button by an id which the row around it completes. The button's
 * id has a gap, "{0}", and the row reports what belongs there through its update and clear calls.
 */
#include "View/Tutorial/TessarinUXInterfaceElement.h"

#include "Utilities/Widgets/UXIdSubstringProvider.h"
#include "engine/reflection/Class.h"
#include "framework/UserExperience/UI/UIDirector.h"
#include "support/WidgetTest.h"

namespace Tessarin {

// An entry of a list that shows a creature, or nothing.
struct CreatureRow final : UXIdSubstringProvider {
  std::optional<Text> creature;
  std::optional<Text> TryGetUXIdSubstring() const override { return creature; }
};

}  // namespace Tessarin

template struct reflect::Class<Tessarin::CreatureRow, engine::Component>;

namespace Tessarin {
namespace {

using TessarinUXInterfaceElementTest = WidgetTest;

TEST_F(TessarinUXInterfaceElementTest, AnEntryOfAListIsFoundByWhatItShows) {
  const auto ui = std::make_shared<Aldoran::UserExperience::UIDirector>();
  *Aldoran::UserExperience::UXInterfaceElement::sUIDirector = ui.get();
  auto& row =
      Show<CreatureRow>(R"({"CreatureRow": {}, "/Level": {"use": "ui/kit/Button", "$ux": "LevelUp_{0}"}})");
  frames();
  // The button is already known while the row shows nothing, but its unfilled pattern is not an id
  // to find it by.
  EXPECT_EQ(ui->GetAll().size(), 1u);
  EXPECT_FALSE(ui->GetById("LevelUp_{0}"));
  row.OnUXIdSubstringUpdated("Raptor");
  EXPECT_TRUE(ui->GetById("LevelUp_Raptor"));
  // A new creature replaces the old id; the button must not answer to both.
  row.OnUXIdSubstringUpdated("Rex");
  EXPECT_TRUE(ui->GetById("LevelUp_Rex") && !ui->GetById("LevelUp_Raptor"));
  row.OnUXIdSubstringCleared();
  EXPECT_FALSE(ui->GetById("LevelUp_Rex"));
}

}  // namespace
}  // namespace Tessarin
