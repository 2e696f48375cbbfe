#include "engine/canvas/Label.h"

#include "engine/canvas/CanvasTest.h"

namespace engine {
namespace {

std::vector<RichText::Line> linesOfEqualLetters(const RichText& text, float letters) {
  return text.lines(letters, std::vector(text.characters().size(), 1.0f));
}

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
      {"ab-cde a-b-cd", "ab-|cde|a-b-|cd|"},
      {"ab 1-345 -67", "ab|1-345|-67|"},
  };
  for (const auto& [text, expected] : cases) {
    const RichText rich(text);
    std::string lines;
    for (const auto [first, count] : linesOfEqualLetters(rich, 5))
      lines += rich.visibleText().substr(first, count) + '|';
    EXPECT_EQ(lines, expected) << text;
  }
  EXPECT_EQ(linesOfEqualLetters(RichText("äöüß€"), 5).size(), 1);
  EXPECT_EQ(linesOfEqualLetters(RichText("abc"), 0).size(), 3);
}

TEST(RichText, ColoursAndSizesNest) {
  const RichText rich(
      "a<color=#F00><size=50%>b<color=blue><size=+4>c</size></color>d<color=?>e</color></color>"
      "</size></size>f<size=40>g<size=nan>h");
  std::string styles;
  for (const RichText::Character& character : rich.characters())
    styles += fmt::format("{}:{} ", character.style.color ? character.style.color->hexDigits() : "own",
                          character.style.size.of(20));
  EXPECT_EQ(styles, "own:20 FF0000:10 0000FF:24 FF0000:10 FF0000:10 own:20 own:40 own:40 ");
}

class LabelTest : public CanvasTest {
 protected:
  Label& showLabel(Vec2 size, const std::string& text) {
    showShort(R"("/Text": {"Rectangle": {}, "Label": {"fontSize": 20, "align": "TopLeft"}})");
    auto& label = component<Label>("Text");
    label.rectangle().setSize(size);
    label.setText(text);
    return label;
  }
};

TEST_F(LabelTest, FindsTheLinkUnderAPointAlsoAfterALineBreak) {
  const std::string text =
      R"(Lös <link="a?b=c"><color=#8588FE>the rules</color></link> or <link=z>not</link><link=empty></link>)";
  const Label& label = showLabel({85, 100}, text);
  const auto idAt = [&](Vec2 point) { return label.linkAt(point).value_or(TextLink{"none"}).id; };
  const auto pointOf = [&](const char* part) { return label.screenPointOf(text.find(part)); };
  EXPECT_EQ(idAt(pointOf("Lös")), "none");
  EXPECT_EQ(idAt(pointOf("the")), "a?b=c");
  EXPECT_EQ(idAt({1000, pointOf("the").y}), "none");  // Behind the end of the line.
  EXPECT_EQ(idAt(pointOf("rules")), "a?b=c");
  EXPECT_FLOAT_EQ(pointOf("the").y - pointOf("rules").y, 24);
  EXPECT_EQ(idAt(pointOf("or ")), "none");
  EXPECT_EQ(idAt(pointOf("not")), "z");

  ASSERT_EQ(label.links().size(), 2);
  EXPECT_EQ(label.links().front().start, text.find("<color"));
  EXPECT_EQ(label.links().front().firstCharacter, text.find("the"));
  EXPECT_FLOAT_EQ(label.preferredHeight(85), 72);
  EXPECT_FLOAT_EQ(label.preferredHeight(1000), 24);
}

TEST_F(LabelTest, MeasuresWithTheRealFontAndItsTags) {
  const auto widthOf = [&](const char* text) { return showLabel({500, 100}, text).preferredWidth(); };
  EXPECT_GT(widthOf("WWW"), 2 * widthOf("iii"));
  EXPECT_GT(widthOf("<b>Start</b>"), widthOf("Start"));
  EXPECT_FLOAT_EQ(widthOf("<size=200%>Start</size>"), 2 * widthOf("Start"));
  EXPECT_FLOAT_EQ(showLabel({500, 100}, "a<size=50>b</size>\nc").preferredHeight(500), 60 + 24);
  for (const TextLayout::Glyph& glyph : showLabel({500, 100}, "Größe Ж ✔️ 🦖").glyphs())
    EXPECT_NE(glyph.id, 0U);
}

TEST_F(LabelTest, ALongTextShrinksAndThenEndsInDots) {
  const std::string text = "Harbour Supply Crate";
  const float width = showLabel({900, 60}, text).preferredWidth() / 20;
  const auto showPart = [&](float fontSize, float part) -> const Label& {
    Label& label = showLabel({width * fontSize * part, fontSize * 1.2f}, text);
    label.setFontSize(fontSize);
    return label;
  };
  EXPECT_EQ(showPart(50, 1.01f).shownSize(), 50);
  EXPECT_EQ(showPart(50, 0.85f).shownSize(), 40);
  EXPECT_TRUE(showPart(50, 0.85f).fits());
  EXPECT_EQ(showPart(50, 0.5f).shownSize(), 35);
  EXPECT_EQ(showPart(30, 0.95f).shownSize(), 28);
  EXPECT_EQ(showPart(30, 0.5f).shownSize(), 28) << "nobody could read it on a phone";
  EXPECT_EQ(showPart(20, 0.5f).shownSize(), 20);

  const Label& cut = showPart(50, 0.5f);
  EXPECT_FALSE(cut.fits());
  EXPECT_LE(cut.glyphs().back().cell.max().x, cut.rectangle().rect().max().x);
  EXPECT_EQ(cut.glyphs().back().id, showLabel({500, 24}, "…").glyphs().back().id);
}

TEST_F(LabelTest, StandsInTheMiddleOfItsParentByItself) {
  show(R"({"name": "Text", "components": [{"type": "Label", "text": "a"}]})");
  EXPECT_LT(distanceBetween(component<Label>("Text").screenPointOf(0), Vec2{960, 540}), 0.01f);
}

TEST_F(LabelTest, CrossFadesOverGameTime) {
  Label& label = showLabel({500, 100}, "Text");
  label.setAlpha(0);
  EXPECT_FALSE(label.shown());
  label.crossFadeAlpha(1, 0.2f);
  frames();
  Loop::timeScale = 0;
  frames(9);
  EXPECT_NEAR(label.alpha(), 0.25f, 1e-4f);
  Loop::timeScale = 1;
  frames(4);
  EXPECT_EQ(label.alpha(), 1);
}

}  // namespace
}  // namespace engine
