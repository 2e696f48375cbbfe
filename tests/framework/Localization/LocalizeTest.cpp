/*
 * Follows a label through the life of the component that fills it: the first text, a change of
 * culture while active, and one that it misses while inactive.
 */
#include "framework/Localization/Localize.h"

#include "engine/canvas/Label.h"
#include "engine/reflection/Class.h"
#include "engine/scene/SceneObject.h"
#include "framework/Localization/LocalizationTest.h"

namespace Aldoran::Localization {
namespace {

using LocalizeTest = LocalizationTest;

TEST_F(LocalizeTest, ShowsItsTextInThePlayersLanguage) {
  const auto provider = MakeProvider();
  SceneObject& object = SceneObject::create("Title");
  // Inactive until the fields are filled, so that the component does not start without its key.
  object.setActive(false);
  const Label& label = object.add<Label>();
  reflect::fillFields(object.add<Localize>(),
                      Json::parse(R"({"_key": "title", "_textModification": "AllUpperCases"})"));
  object.setActive(true);
  // Activation alone writes nothing; the text comes with the frame. No culture is loaded yet, so
  // the key is shown, in upper case like a real text.
  EXPECT_EQ(label.text(), nullptr);
  frames();
  EXPECT_EQ(label.text(), "TITLE") << "the key";

  EXPECT_TRUE(Finish(provider->LoadCulture(Culture("fr-FR"), TextSet::Complete)));
  EXPECT_EQ(label.text(), "TITRE");

  object.setActive(false);
  EXPECT_TRUE(Finish(provider->LoadCulture(Culture("en-US"), TextSet::Initial)));
  EXPECT_EQ(label.text(), "TITRE");
  object.setActive(true);
  EXPECT_EQ(label.text(), "FIRST TITLE") << "what it has missed";
}

}  // namespace
}  // namespace Aldoran::Localization
