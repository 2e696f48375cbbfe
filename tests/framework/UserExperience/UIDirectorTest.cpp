#include "engine/canvas/Button.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Picture.h"
#include "framework/UserExperience/UI/UIDirector.h"
#include "support/LoopTest.h"

namespace Aldoran::UserExperience {
namespace {

class UIDirectorTest : public LoopTest {
 protected:
  UIDirectorTest() { *UXInterfaceElement::sUIDirector = ui.get(); }

  static UXInterfaceElement& Add(const char* id, const List<Text>& tags = {}) {
    auto& element = SceneObject::create("Element").add<UXInterfaceElement>();
    element.SetId(id);
    element.AddTags(tags);
    return element;
  }
  static bool IsShown(const UXInterfaceElement& element) { return element.object().activeSelf(); }

  const std::shared_ptr<UIDirector> ui = std::make_shared<UIDirector>();
};

TEST_F(UIDirectorTest, TheFirstSourceDecidesUntilItIsAlone) {
  const auto& element = Add("X");
  ui->SetActivityOverrideById("A", "X", false);
  ui->SetActivityOverrideById("B", "X", true);  // Refused.
  EXPECT_FALSE(IsShown(element));
  ui->ClearActivityOverrideById("A", "X");
  EXPECT_TRUE(IsShown(element));

  ui->SetActivityOverrideById("A", "X", false);
  ui->SetActivityOverrideById("B", "X", false);  // It joins.
  ui->SetActivityOverrideById("A", "X", true);   // It isn't alone.
  EXPECT_FALSE(IsShown(element));
  ui->ClearAllOverrides("A");
  EXPECT_FALSE(IsShown(element));
  ui->SetActivityOverrideById("B", "X", true);  // Now it is.
  EXPECT_TRUE(IsShown(element));
}

TEST_F(UIDirectorTest, AnIdGoesBeforeTheFirstTag) {
  auto& element = Add("X", {"First", "Second"});
  ui->SetActivityOverrideByTag("A", "Second", false);
  ui->SetActivityOverrideByTag("A", "First", true);
  ui->RefreshElement(element);
  EXPECT_TRUE(IsShown(element));
  ui->SetActivityOverrideById("A", "X", false);
  ui->RefreshElement(element);
  EXPECT_FALSE(IsShown(element));
  element.SetId("");
  EXPECT_TRUE(IsShown(element));
  element.RemoveTag("First");
  EXPECT_FALSE(IsShown(element));
  ui->ClearActivityOverrides("A", true);
  EXPECT_TRUE(IsShown(element));
}

TEST_F(UIDirectorTest, OverridesWaitForElementsAndOutliveThem) {
  ui->SetActivityOverrideById("A", "X", false);
  auto& first = Add("X");
  EXPECT_FALSE(IsShown(first));
  first.SetInitialActivity(true);
  EXPECT_FALSE(IsShown(first));
  first.object().destroy();
  frames();
  const auto& second = Add("X");
  EXPECT_FALSE(IsShown(second));
  ui->TransferOverrides("A", "B");
  ui->ClearAllOverrides("A");
  EXPECT_FALSE(IsShown(second));
  ui->ClearAllOverrides("B");
  EXPECT_TRUE(IsShown(second));
}

// Rows of lists are reused, and hand their ids on.
TEST_F(UIDirectorTest, AnIdBelongsToTheLastThatTookIt) {
  auto& former = Add("X");
  const auto& latest = Add("X");
  former.SetId("Y");
  EXPECT_EQ(ui->GetById("X"), &latest);
  EXPECT_EQ(ui->GetById("Y"), &former);
  former.object().destroy();
  frames();
  EXPECT_EQ(ui->GetById("Y"), nullptr);
  EXPECT_EQ(ui->GetAll().size(), 1u);
}

TEST_F(UIDirectorTest, AnElementChangesWhatItsObjectHas) {
  auto& grouped = SceneObject::create("Group");
  auto& group = grouped.add<CanvasGroup>();
  group.alpha = 0.8f;
  grouped.add<UXInterfaceElement>().SetId("Group");
  auto& plain = SceneObject::create("Button");
  auto& picture = plain.add<Picture>();
  const auto& button = plain.add<Button>();
  plain.add<UXInterfaceElement>().SetId("Button");

  for (const char* id : {"Group", "Button"}) {
    ui->SetVisibilityOverrideById("A", id, 0);
    ui->SetInteractabilityOverrideById("A", id, false);
  }
  EXPECT_EQ(group.alpha, 0);
  EXPECT_FALSE(group.interactable);
  EXPECT_FALSE(picture.enabled());
  EXPECT_TRUE(button.locked());
  ui->SetVisibilityOverrideById("A", "Button", 0.5f);
  EXPECT_TRUE(picture.enabled());
  ui->ClearAllOverrides("A");
  EXPECT_EQ(group.alpha, 0.8f);
  EXPECT_TRUE(group.interactable);
  EXPECT_FALSE(button.locked());
}

}  // namespace
}  // namespace Aldoran::UserExperience
