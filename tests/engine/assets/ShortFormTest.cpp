#include "engine/assets/AssetReader.h"
#include "engine/assets/AssetTest.h"
#include "engine/assets/Sprite.h"
#include "engine/canvas/Label.h"
#include "engine/canvas/Rectangle.h"

namespace engine::test {

struct SignpostFields {
  Ref<SceneObject> place;
  Ref<Component> component;
};
class Signpost : public Component, public SignpostFields {};

}  // namespace engine::test
template struct reflect::Class<engine::test::Signpost, engine::Component, engine::test::SignpostFields>;

namespace engine::test {
namespace {

class ShortFormTest : public AssetTest {
 protected:
  ShortFormTest() {
    write("Theme.json", R"({"$red": "#FF000080", "$big": 60, "$alarm": {"fill": "$red"}, "$text": null})");
    write("kit/Text.json", R"({"name": "Original", "$size": 20,
                               "Label": {"text": "$text", "fontSize": "$size", "bold": true}})");
    write("kit/Button.json", R"({"Rectangle": {"size": [400, 100], "pivot": [0, 0]}, "Button": {},
                                 "/Icon": {}, "/Text": {"use": "kit/Text"}})");
  }

  const SceneObject& load(const std::string& document) {
    file_ = {};
    write("Screen.json", document);
    file_ = AssetReader().read("Screen.json");
    return *file_.get<SceneObject>();
  }

  static std::string namesBelow(const SceneObject& object) {
    std::string names;
    for (const SceneObject* child : object.children()) names += child->name() + ' ';
    return names;
  }

 private:
  AssetUse file_;
};

TEST_F(ShortFormTest, ACopyIsJoinedByNameAndAFieldIsReplacedWhole) {
  const SceneObject& top = load(R"({"use": "kit/Button", "position": [3, 4], "Rectangle": {"size": {"x": 7}},
    "Button": null, "/New": {"active": false}, "/Icon": null, "/Text": {"Label": {"fontSize": "$big"}}})");
  EXPECT_EQ(top.name(), "Screen");
  EXPECT_EQ(namesBelow(top), "Text New ");
  EXPECT_EQ(top.findAll<Component>().size(), 1);
  EXPECT_EQ(top.transform().localPosition(), (Vec3{3, 4, 0}));
  EXPECT_EQ(top.find<Rectangle>()->sizeDelta(), (Vec2{7, 0}));
  EXPECT_EQ(top.find<Rectangle>()->pivot(), (Vec2{0, 0}));
  EXPECT_EQ(top.child(0).find<Label>()->fontSize(), 60);
  EXPECT_TRUE(top.child(0).find<Label>()->bold());
  EXPECT_EQ(namesBelow(load(R"({"use": "kit/Button", "/New": {}, "/Icon": {"last": true}})")),
            "Text New Icon ");
}

TEST_F(ShortFormTest, ANameIsTheNearestParameterOrElseInTheTheme) {
  const SceneObject& top = load(R"({"$text": "outer", "$big": 50,
    "/Inherits": {"use": "kit/Text", "Label": {"color": "$red"}},
    "/Own": {"use": "kit/Text", "$text": "$other", "$size": "$big", "$other": "$$USD"},
    "/HandsOn": {"use": "kit/Text", "$text": "$text"},
    "/Without": {"$text": null, "Label": {"text": "$text"}}})");
  const auto labelOf = [&](const char* name) { return top.childAt(name)->find<Label>(); };
  EXPECT_EQ(labelOf("Inherits")->text(), "outer");
  EXPECT_EQ(labelOf("Inherits")->color(), (Color{1, 0, 0, 128.0f / 255}));
  EXPECT_EQ(labelOf("Own")->text(), "$USD");
  EXPECT_EQ(labelOf("Own")->fontSize(), 50);
  EXPECT_EQ(labelOf("HandsOn")->text(), "outer");
  EXPECT_EQ(labelOf("Without"), nullptr) << "a component whose fields all stand for null is left out";
}

TEST_F(ShortFormTest, AReferenceBeginsAtTheNearestObjectOfItsName) {
  const SceneObject& top =
      load(R"({"Canvas": {}, "Signpost": {"place": "#Cancel/Text", "component": "#:Canvas"},
    "/Row": {"/Ok": {"use": "kit/Button", "Signpost": {"place": "#Text"}},
             "/Cancel": {"use": "kit/Button", "Signpost": {"place": "#"},
                         "/Icon": {"Signpost": {"place": "#../..", "component": "#:Canvas"}}}}})");
  const auto signAt = [&](const char* path) { return top.childAt(path)->find<Signpost>(); };
  EXPECT_EQ(top.find<Signpost>()->place, top.childAt("Row/Cancel/Text"));
  EXPECT_EQ(signAt("Row/Ok")->place, top.childAt("Row/Ok/Text"));
  EXPECT_EQ(signAt("Row/Cancel")->place, top.childAt("Row/Cancel"));
  EXPECT_EQ(signAt("Row/Cancel/Icon")->place, top.childAt("Row"));
  EXPECT_EQ(signAt("Row/Cancel/Icon")->component, top.findAll<Component>().front());
}

TEST_F(ShortFormTest, ScenesTakeItAndAssetsKnowTheTheme) {
  write("Room.json",
        R"({"$text": "Exit", "/Door": {"use": "kit/Button"}, "/Sign": {"Signpost": {"place": "#Text"}}})");
  const AssetUse scene = AssetReader().readScene("Room.json");
  const SceneContent& roots = scene.file().objects;
  ASSERT_EQ(roots.size(), 2);
  EXPECT_EQ(roots[1]->find<Signpost>()->place->find<Label>()->text(), "Exit");

  write("Warning.json", R"({"type": "Sprite", "look": "$alarm"})");
  EXPECT_EQ(AssetReader().read("Warning.json").get<Sprite>()->look().fill.r, 1);
}

TEST_F(ShortFormTest, AnErrorNamesTheFileTheObjectAndTheTemplate) {
  write("kit/Loop.json", R"({"/Inner": {"use": "kit/Back"}})");
  write("kit/Back.json", "{\n\"use\": \"kit/Loop\"}");
  write("kit/Broken.json", "{\n\n\"Label\": ");
  write("kit/Odd.json", "{\n\"Lable\": {}}");
  const std::pair<const char*, const char*> cases[] = {
      {R"({"/Row": {"/Ok": {"use": "kit/Text", "$size": "large"}}})",
       "Screen.json: /Row/Ok/Label/fontSize: expected a number, found a text (line 2) in kit/Text.json; "
       "the object uses kit/Text.json"},
      {R"({"/Ok": {"use": "kit/Button", "Rectangle": {"size": [1, 2, 3]}}})",
       "/Ok/Rectangle/size/2: there are too many values (line 1); the object uses kit/Button.json"},
      {R"({"/A": {"use": "kit/Odd"}})", "/A: no class is called 'Lable'"},
      {R"({"/A": {"use": "kit/Odd"}})", "(line 2) in kit/Odd.json"},
      {R"({"/A": {"use": "kit/Loop"}})",
       "/A/Inner/use: the template kit/Loop.json uses itself (line 2) in kit/Back.json"},
      {R"({"use": "Screen"})", "the template Screen.json uses itself"},
      {R"({"/A": {"use": "kit/Buton"}})", "/A/use: there is no template \"kit/Buton\" (line 1)"},
      {R"({"/A": {"use": "kit/Broken"}})", "/A/use: \"kit/Broken\" can't be read: "},
      {R"({"/A": {"Label": {"color": "$rde"}}})",
       "/A/Label/color: $rde is neither a parameter nor in Theme.json (line 1)"},
      {R"({"$a": "$b", "$b": "$a", "layer": "$a"})", "stands for itself"},
      {R"({"/A": {"postion": [1, 2]}})", "/A/postion: there is no such member"},
      {R"({"use": "kit/Button", "/Ikon": null})", "/Ikon: there is no such child to remove"},
      {R"({"/A/B": {}})", "a child needs one name"},
      {R"({"Signpost": {"place": "#Text"}, "/A": {"use": "kit/Button"}, "/B": {"use": "kit/Button"}})",
       "/Signpost/place: several objects are called \"Text\""},
  };
  for (const auto& [document, expected] : cases) {
    try {
      load(document);
      ADD_FAILURE() << "no error for " << document;
    } catch (const FormatError& error) {
      EXPECT_TRUE(std::string_view(error.what()).find(expected) != std::string_view::npos) << error.what();
    }
  }
}

}  // namespace
}  // namespace engine::test
