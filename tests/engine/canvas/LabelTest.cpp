#include "engine/canvas/Label.h"

#include "engine/canvas/CanvasTest.h"

namespace engine {
namespace {

TEST(RichText, TagsAreNotSeenButWhatLooksLikeOneIs) {
  const std::pair<const char*, const char*> cases[] = {
      {"<b>bold</B> <color=#8588FE>blue</color>", "bold blue"},
      {"one<br>two", "one\ntwo"},
      {"1 < 2 <i>and</i> 3 > 2", "1 < 2 and 3 > 2"},
      {"<name> <> <b", "<name> <> <b"},
      {R"(<link="https://a.example/?q=1">Größe)", "Größe"},
  };
  for (const auto& [text, visible] : cases) EXPECT_EQ(RichText(text).visibleText(), visible);
}

TEST(RichText, BreaksAtSpacesAndInsideWordsThatAreTooLong) {
  const std::pair<const char*, const char*> cases[] = {
      {"", ""},
      {"abcde", "abcde|"},
      {"ab cd ef", "ab cd|ef|"},
      {"ab cde", "ab|cde|"},
      {"a bcdefghijklm", "a|bcdef|ghijk|lm|"},
      {"ab\n\nabcde\n", "ab||abcde||"},
      {"<b>ab</b> <u>cd</u>", "ab cd|"},
  };
  for (const auto& [text, expected] : cases) {
    const RichText rich(text);
    std::string lines;
    for (const auto [first, count] : rich.lines(5)) lines += rich.visibleText().substr(first, count) + '|';
    EXPECT_EQ(lines, expected) << text;
  }
  EXPECT_EQ(RichText("äöüß€").lines(5).size(), 1);
  EXPECT_EQ(RichText("abc").lines(0).size(), 3);
}

using LabelTest = CanvasTest;

TEST_F(LabelTest, FindsTheLinkUnderAPointAlsoAfterALineBreak) {
  // Ten characters of 10 × 24 to a line; the top left corner is at (910, 590).
  show(R"({"name": "Text", "components": [{"type": "Rectangle", "size": {"x": 100, "y": 100}},
           {"type": "Label", "fontSize": 20, "align": "TopLeft"}]})");
  auto& label = component<Label>("Text");
  const std::string text =
      R"(Lös <link="a?b=c"><color=#8588FE>the rules</color></link> or <link=z>not</link><link=empty></link>)";
  label.setText(text);
  const auto idAt = [&](Vec2 point) { return label.linkAt(point).value_or(TextLink{"none"}).id; };
  EXPECT_EQ(idAt({945, 580}), "none");
  EXPECT_EQ(idAt({955, 580}), "a?b=c");
  EXPECT_EQ(idAt({995, 580}), "none");  // behind the end of the line
  EXPECT_EQ(idAt({955, 555}), "a?b=c");
  EXPECT_EQ(idAt({975, 555}), "none");
  EXPECT_EQ(idAt({915, 530}), "z");

  ASSERT_EQ(label.links().size(), 2);
  const TextLink link = label.links().front();
  EXPECT_EQ(link.start, text.find("<color"));
  EXPECT_EQ(link.firstCharacter, text.find("the"));
  EXPECT_EQ(label.screenPointOf(link.firstCharacter), (Vec2{955, 578}));
  EXPECT_FLOAT_EQ(label.preferredHeight(100), 72);
  EXPECT_FLOAT_EQ(label.preferredHeight(1000), 24);
}

TEST_F(LabelTest, StandsInTheMiddleOfItsParentByItself) {
  show(R"({"name": "Text", "components": [{"type": "Label", "text": "abc"}]})");
  EXPECT_LT(distanceBetween(component<Label>("Text").screenPointOf(1), Vec2{960, 540}), 0.01f);
}

}  // namespace
}  // namespace engine
