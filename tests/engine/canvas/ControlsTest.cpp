#include "engine/canvas/CanvasTest.h"
#include "engine/canvas/Dropdown.h"
#include "engine/canvas/Slider.h"
#include "engine/canvas/TextInput.h"
#include "engine/canvas/Toggle.h"
#include "engine/device/Device.h"
#include "engine/input/EditKey.h"

namespace engine {
namespace {

// The controls as the kit has them.
class ControlsTest : public CanvasTest {
 protected:
  ControlsTest() { copyKit(); }

  template <class Value>
  void listenTo(Event<Value>& event, const std::string& name) {
    event.add(screen.get(), [this, name](Value value) { heard += fmt::format("{}={} ", name, value); });
  }

  std::string heard;
};

TEST_F(ControlsTest, OfAGroupOfTogglesExactlyOneStaysOn) {
  showShort(R"("/Tabs": {"use": "ui/kit/Row", "ToggleGroup": {},
    "/A": {"use": "ui/kit/Toggle", "Toggle": {"group": "#Tabs", "on": true}},
    "/B": {"use": "ui/kit/Toggle", "Toggle": {"group": "#Tabs"}}})");
  for (const char* name : {"A", "B"}) listenTo(component<Toggle>(name).onValueChanged, name);
  tap(object("B"));
  tap(object("B"));
  component<Toggle>("B").setOn(true);
  EXPECT_EQ(heard, "A=false B=true ");
  EXPECT_TRUE(object("B").childAt("On")->active() && !object("A").childAt("On")->active());

  component<Toggle>("A").setOnSilently(true);
  EXPECT_EQ(heard, "A=false B=true ");
  EXPECT_EQ(component<ToggleGroup>("Tabs").activeToggle(), &component<Toggle>("A"));
  EXPECT_FALSE(component<Toggle>("B").isOn());
}

TEST_F(ControlsTest, ASlidersKnobStandsUnderTheFinger) {
  showShort(
      R"("/Volume": {"use": "ui/kit/Slider", "Rectangle": {"size": [472, 88]}, "Slider": {"maximum": 8}})");
  auto& slider = component<Slider>("Volume");
  listenTo(slider.onValueChanged, "value");
  tapAt({1060, 540});
  EXPECT_EQ(placeOf("Fill"), "760 526 300 28");
  EXPECT_EQ(middleOf(object("Knob")), (Vec2{1060, 540}));
  slider.setValueSilently(7);
  slider.setRange(0, 5);
  EXPECT_EQ(heard, "value=6 value=5 ");
}

TEST_F(ControlsTest, ADropDownOpensAboveWhatFollowsItAndClosesWithAChoiceOrBesideIt) {
  showShort(R"("/Language": {"use": "ui/kit/Dropdown", "Dropdown": {"options": ["English", "Deutsch"]}},
               "/Below": {"use": "ui/kit/Button", "position": [0, -180]})");
  auto& dropdown = component<Dropdown>("Language");
  listenTo(dropdown.onValueChanged, "value");
  tap(dropdown.object());
  tapAt({10, 10});
  EXPECT_FALSE(dropdown.isOpen());

  tap(dropdown.object());
  ASSERT_EQ(object("Options").findAllBelow<Button>().size(), 2);
  tap(object("Options").findAllBelow<Button>().back()->object());
  EXPECT_FALSE(dropdown.isOpen());
  EXPECT_EQ(dropdown.object().findBelow<Label>()->text(), "Deutsch");
  dropdown.setValue(9);
  dropdown.setValueSilently(0);
  EXPECT_EQ(heard, "value=1 ");
}

TEST_F(ControlsTest, ATextInputTakesTypingOnlyBetweenATapAndItsEnd) {
  showShort(R"("/Name": {"use": "ui/kit/TextInput", "TextInput": {"characterLimit": 5}})");
  auto& input = component<TextInput>("Name");
  listenTo(input.onEndEdit, "end");
  const auto type = [](std::u32string_view characters) {
    Input::type(characters);
    frames();
  };
  type(U"no");
  tap(input.object());
  type(U"\bä🦖\b<b>cde\nf");
  EXPECT_EQ(component<Label>("Text").visibleText(), "ä<b>c");
  tap(input.object());
  type(U"\b");
  tapAt({10, 10});
  type(U"no");
  EXPECT_EQ(heard, "end=ä<b>c end=ä<b> ");
}

TEST_F(ControlsTest, InATextInputTheCaretMovesAndTextIsSelectedCutCopiedAndPasted) {
  showShort(R"("/Name": {"use": "ui/kit/TextInput", "TextInput": {"characterLimit": 9}})");
  auto& input = component<TextInput>("Name");
  input.focus();
  const auto key = [](EditKey edit, bool selecting = false) {
    return std::u32string(1, typedAs(edit, selecting));
  };
  using enum EditKey;
  struct Step {
    std::u32string typed;
    std::string text, clipboard;
  };
  const Step steps[] = {
      {U"ein Ei", "ein Ei", ""},
      {key(Left) + key(Left) + U"b\b" + key(Delete), "ein i", ""},
      {key(End) + U"s" + key(WordLeft, true) + key(Copy), "ein is", "is"},
      {key(Home) + key(Paste), "isein is", "is"},
      {key(Paste) + key(Paste), "isiein is", "is"},  // There is room for one character.
      {key(SelectAll) + key(Cut), "", "isiein is"},
      {key(Paste) + key(Right, true) + key(Home, true) + U"a\u0308b" + key(Left) + U"\b", "b", "isiein is"},
      {key(Copy), "b", "isiein is"},  // Nothing is selected.
  };
  for (const Step& step : steps) {
    Input::type(step.typed);
    frames();
    EXPECT_EQ(input.text(), step.text);
    EXPECT_EQ(Device::clipboard, step.clipboard) << step.text;
  }
  Device::clipboard = "1\n2";
  Input::type(key(Paste));
  frames();
  EXPECT_EQ(input.text(), "1 2b") << "It has one line.";
}

TEST_F(ControlsTest, TheCaretOfATextInputStandsWhereItIsTappedAndADragSelects) {
  showShort(R"("/Name": {"use": "ui/kit/TextInput"})");
  auto& input = component<TextInput>("Name");
  input.setText("ab<b>c ");
  const Label& label = *input.label();
  const auto leftOf = [&](std::size_t character) {
    const Rect cell = label.glyphs().at(character).cell;
    return label.rectangle().toScreen({cell.x + 1, cell.center().y});
  };
  const auto areaOf = [&](const char* mark) { return Rectangle::of(object(mark)).screenRect(); };
  tapAt(leftOf(2));
  frames();
  EXPECT_NEAR(areaOf("Caret").center().x, leftOf(2).x, 2);
  Input::type(U"-");
  frames();
  EXPECT_EQ(input.text(), "ab-<b>c ");
  drag(leftOf(1), leftOf(6));
  frames();
  EXPECT_NEAR(areaOf("Selection").x, leftOf(1).x, 2);
  EXPECT_NEAR(areaOf("Selection").max().x, leftOf(6).x, 2);
  Input::type(U"\b");
  frames();
  EXPECT_EQ(input.text(), "ac ");
  EXPECT_FALSE(object("Selection").active());
  Input::type(std::u32string(1, typedAs(EditKey::End)));
  frames();
  EXPECT_GT(areaOf("Caret").x, leftOf(2).x + 4) << "It stands behind the space.";
  input.endEdit();
  EXPECT_FALSE(object("Caret").active());
  EXPECT_EQ(label.visibleText(), "ac ");
}

TEST_F(ControlsTest, ASecondTapOnTheSamePlaceOfATextInputSelectsTheWord) {
  showShort(R"("/Name": {"use": "ui/kit/TextInput"})");
  auto& input = component<TextInput>("Name");
  input.setText("one two, 3");
  const Label& label = *input.label();
  const auto textAfterTyping = [&] {
    Input::type(U"X");
    frames();
    return input.text();
  };
  const Vec2 inTwo = label.screenPointOf(5);
  tapAt(inTwo);
  tapAt(inTwo);
  EXPECT_EQ(textAfterTyping(), "one X, 3");
  const Vec2 beforeN = label.screenPointOf(1) - Vec2{5, 0};
  tapAt(beforeN);
  frames(20);
  tapAt(beforeN);
  EXPECT_EQ(textAfterTyping(), "oXne X, 3") << "The second tap came late.";
}

TEST_F(ControlsTest, ATextInputShowsThePartOfALongTextAroundTheCaret) {
  showShort(R"("/Name": {"use": "ui/kit/TextInput", "Rectangle": {"size": [300, 96]}})");
  auto& input = component<TextInput>("Name");
  const std::string text = "The first words and the <b>last</b> 🦖🦖";
  input.setText(text);
  const Label& label = *input.label();
  const auto press = [](EditKey key) {
    Input::type(std::u32string(1, typedAs(key)));
    frames();
  };
  const auto showsCaret = [&] {
    const Rect caret = Rectangle::of(object("Caret")).screenRect(), field = label.rectangle().screenRect();
    return caret.x >= field.x - 2 && caret.max().x <= field.max().x + 2;
  };
  EXPECT_TRUE(label.visibleText().starts_with("The first")) << label.visibleText();
  EXPECT_TRUE(label.fits());
  input.focus();
  press(EditKey::End);
  EXPECT_TRUE(label.visibleText().ends_with("</b> 🦖🦖")) << label.visibleText();
  EXPECT_TRUE(label.fits());
  EXPECT_EQ(label.shownSize(), label.fontSize());
  EXPECT_TRUE(showsCaret());
  for (int i = 0; i < 20; ++i) {
    press(EditKey::Left);
    EXPECT_TRUE(showsCaret()) << i;
  }
  press(EditKey::Home);
  EXPECT_TRUE(label.visibleText().starts_with("The first")) << label.visibleText();

  // A finger beside the field selects more and more of the text.
  const Rect field = label.rectangle().screenRect();
  Input::touchDown(0, field.center());
  frames();
  Input::touchMove(0, {field.max().x + 100, field.center().y});
  frames(40);
  Input::touchUp(0);
  frames();
  EXPECT_TRUE(label.visibleText().ends_with("🦖")) << label.visibleText();
  input.endEdit();
  EXPECT_TRUE(label.visibleText().starts_with("The first")) << label.visibleText();
  EXPECT_EQ(input.text(), text);

  input.setText("a\r\n\tb");
  EXPECT_EQ(label.layout().height(1000), label.fontSize() * TextLayout::lineHeight) << "It has one line.";
}

TEST_F(ControlsTest, AListenerMayCorrectATextInputFromWithinItsEvent) {
  showShort(R"("/Name": {"use": "ui/kit/TextInput"})");
  auto& input = component<TextInput>("Name");
  listenTo(input.onValueChanged, "text");
  input.onValueChanged.add(&input, [&](const std::string& text) { input.setText(text.substr(0, 2)); });
  input.setText("abc");
  EXPECT_EQ(heard, "text=abc text=ab ");
  EXPECT_EQ(input.text(), "ab");
  EXPECT_FALSE(object("Placeholder").active());
}

class HoverRecorder : public Component, public HoverListener {
 public:
  std::string heard;

 private:
  void onPointerEnter(const PointerEvent&) override { heard += "enter "; }
  void onPointerLeave(const PointerEvent&) override { heard += "leave "; }
};

TEST_F(ControlsTest, AFingerEntersAndLeavesBySlidingAndByLifting) {
  showShort(R"("/Ok": {"use": "ui/kit/Button"})");
  const auto& recorder = object("Ok").add<HoverRecorder>();
  drag({100, 540}, {1820, 540});
  tap(object("Ok"));
  EXPECT_EQ(recorder.heard, "enter leave enter leave ");
}

}  // namespace
}  // namespace engine
