#include "View/Settings/EditNamePopup.h"

#include "State/Notice.h"
#include "View/Popups/InformationPopup.h"
#include "View/ScreenTest.h"
#include "engine/canvas/TextInput.h"
#include "engine/input/Input.h"

namespace Tessarin {
namespace {

using enum EditNamePopupData::State;

class EditNamePopupTest : public ScreenTest {
 protected:
  void Show(bool isFTUE = false) {
    data = std::make_shared<EditNamePopupData>();
    data->TitleKey = "EditName_Title";
    data->DescriptionKey = "EditName_Desc";
    data->VantorId = "user-1a2b";
    data->ForbiddenCharacters = "#<é";
    data->IsFTUE = isFTUE;
    data->OnEditNameRequested.add(this, [this](const std::string& name) { heard.push_back(name); });
    popups->ShowPopup<EditNamePopup>(data);
    finishAnimations();
  }
  void Type(const std::string& name) const { field.setText(name); }

  EditNamePopup& popup = load<EditNamePopup>();
  TextInput& field = *popup.object().findBelow<TextInput>(Search::All);
  std::shared_ptr<EditNamePopupData> data;
};

TEST_F(EditNamePopupTest, OnlyNamesOfFourToTwelveCharactersCanBeConfirmed) {
  Show();
  const std::pair<const char*, bool> names[] = {{"Pli", false},           {"Plim", true},
                                                {" Plim ", true},         {"Bäume im Tal", true},
                                                {"Bäume im Tal!", false}, {"", false}};
  for (const auto& [name, isAllowed] : names) {
    Type(name);
    EXPECT_EQ(shows("error_NameLength_desc"), !isAllowed) << name;
    press("btn_Confirm");
    EXPECT_EQ(takeHeard(), isAllowed ? Words{std::string(name) + "#1a2b"} : Words{});
  }
}

TEST_F(EditNamePopupTest, ItOpensEmptyAndReadyToType) {
  for (int time = 0; time < 2; ++time) {
    Show();
    EXPECT_TRUE(field.focused() && field.text().empty());
    press("btn_Confirm");
    EXPECT_EQ(heard, Words{});
    Type("Plim");
    pressBack();
  }
}

TEST_F(EditNamePopupTest, TheKeyboardIsHeardAlsoAfterATouchBesideTheField) {
  Show(/*isFTUE=*/true);
  field.endEdit();
  engine::Input::type(U"Plim");
  frames();
  EXPECT_EQ(field.text(), "Plim");
}

TEST_F(EditNamePopupTest, EnterConfirmsANameThatIsLongEnough) {
  Show();
  for (const auto& [typed, confirmed] : {std::pair{U"Pli\n", Words{}}, {U"m\n", Words{"Plim#1a2b"}}}) {
    engine::Input::type(typed);
    frames();
    EXPECT_EQ(takeHeard(), confirmed);
  }
  data->SetCurrentState(Failure);
  frames();
  field.focus();
  field.endEdit();
  EXPECT_EQ(takeHeard(), Words{}) << "a touch beside the field";
}

TEST_F(EditNamePopupTest, CharactersThatAreForbiddenOrNotInTheFontVanish) {
  Show();
  const std::pair<const char*, const char*> names[] = {
      {"P#l<ié#m", "Plim"}, {"Plim🦖", "Plim"}, {"龍Plim龍", "Plim"}, {"Pl#", "Pl"}};
  for (const auto& [typed, cleaned] : names) {
    Type(typed);
    EXPECT_EQ(field.text(), cleaned);
    EXPECT_TRUE(shows("error_CharacterUnavailable_desc")) << typed;
  }
  press("btn_Confirm");
  EXPECT_EQ(heard, Words{});
  Type("Plim");
  EXPECT_FALSE(shows("error_CharacterUnavailable_desc"));
}

TEST_F(EditNamePopupTest, ARefusedNameMayBeTriedAgainWithAnotherSuffix) {
  Show();
  Type("Plim");
  press("btn_Confirm");
  press("btn_Confirm");
  EXPECT_EQ(heard.size(), 1) << "there is no second press before the answer";
  data->SetCurrentState(Failure);
  EXPECT_TRUE(shows("error_NameUnavailable_desc"));
  press("btn_Confirm");
  ASSERT_EQ(heard.size(), 2);
  EXPECT_TRUE(heard[1].starts_with("Plim#") && heard[1].size() == heard[0].size());
  EXPECT_NE(heard[0], heard[1]);

  data->SetCurrentState(Success);
  EXPECT_FALSE(popups->GetCurrentPopup());
}

TEST_F(EditNamePopupTest, OnlySuccessEndsTheFirstTimeVariant) {
  Show();
  pressBack();
  EXPECT_FALSE(popups->GetCurrentPopup());
  Show();
  press("btn_Cancel");
  EXPECT_FALSE(popups->GetCurrentPopup());

  Show(/*isFTUE=*/true);
  pressBack();
  EXPECT_FALSE(canPress("btn_Cancel"));
  EXPECT_TRUE(popup.IsOpen());

  // The answer comes while something more urgent is in the way.
  load<InformationPopup>();
  const auto urgent = MakeNotice("timeout_title", "timeout_desc");
  urgent->Priority = 99;
  popups->ShowPopup<InformationPopup>(urgent);
  data->SetCurrentState(Success);
  press("btn_OK");
  EXPECT_FALSE(popups->GetCurrentPopup());
}

}  // namespace
}  // namespace Tessarin
