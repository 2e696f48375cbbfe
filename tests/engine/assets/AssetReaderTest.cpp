#include "engine/assets/Asset.h"
#include "engine/assets/AssetReference.h"
#include "engine/assets/AssetTest.h"
#include "engine/assets/ResourceFolder.h"
#include "engine/reflection/Class.h"

namespace engine::test {

struct AnimalFields {
  Text food = "grass";
  float speed = 1;
  Ref<class Animal> friend_;
  List<Ref<Animal>> herd;
  AssetReference trick;
};

class Animal : public Asset, public AnimalFields {
 public:
  static inline std::vector<std::string> calls;

 protected:
  void validate() override {
    calls.push_back("validate " + name());
    speed = std::min(speed, 10.f);
  }
  void onEnabled() override {
    calls.push_back("enable " + name());
    if (food == "none") throw StateError("it starves");
  }
};

}  // namespace engine::test
template struct reflect::Class<engine::test::Animal, engine::Asset, engine::test::AnimalFields>;

namespace engine::test {
namespace {

class AssetReaderTest : public AssetTest {
 protected:
  AssetReaderTest() { Animal::calls.clear(); }
  void animal(std::string_view name, std::string_view fields) const {
    write("resources/" + std::string(name) + ".json", R"({"type": "Animal")" + std::string(fields) + "}");
  }
  static Ref<Animal> load(std::string_view name) { return ResourceFolder::load<Animal>(name); }
};

TEST_F(AssetReaderTest, FillsReferencesInCirclesBeforeAnythingIsCalled) {
  animal("Cow",
         R"(, "speed": 70, "friend": "@resources/Dog", "herd": ["@resources/Calf", "@resources/Cow"])");
  animal("Dog", R"(, "name": "Rex", "food": "meat", "trick": "tricks/Sit", "friend": "@resources/Cow")");
  animal("Calf", "");
  const Ref<Animal> cow = load("Cow");
  EXPECT_EQ(cow->food, "grass");
  EXPECT_EQ(cow->speed, 10);
  EXPECT_EQ(cow->friend_->food, "meat");
  EXPECT_EQ(cow->friend_->friend_, cow);
  EXPECT_EQ(cow->herd[1], cow);
  EXPECT_EQ(load("Dog"), cow->friend_);
  EXPECT_EQ(cow->friend_->trick.runtimeKey(), "tricks/Sit");
  EXPECT_FALSE(cow->trick.valid());
  const std::vector<std::string> calls{"validate Rex", "validate Calf", "validate Cow",
                                       "enable Rex",   "enable Calf",   "enable Cow"};
  EXPECT_EQ(Animal::calls, calls);
}

TEST_F(AssetReaderTest, IsUsableAfterAnErrorInOnEnabled) {
  log.expect("it starves");
  animal("Cow", R"(, "food": "none", "speed": 2)");
  EXPECT_EQ(load("Cow")->speed, 2);
}

TEST_F(AssetReaderTest, NamesFilePlaceAndLineOfMistakes) {
  animal("Dog", "");
  write("resources/Note.txt", "text");
  const std::pair<std::string_view, std::string_view> cases[] = {
      {"{\n\"type\": \"Animol\"}", "Wrong.json: no class is called 'Animol'"},
      {"{\n\"type\": \"Animol\"}", "(line 2)"},
      {"{\n\"type\": \"Hinge\"}", "no engine::Asset"},
      {"{\"type\": \"Animal\",\n\"sped\": 1}", "Wrong.json: /sped"},
      {"{\"type\": \"Animal\",\n\n\"speed\": \"fast\"}",
       "Wrong.json: /speed: expected a number, found a text (line 3)"},
      {"{\"type\": \"Animal\", \"herd\": [null, \"@resources/Cat\"]}",
       "/herd/1: there is no asset \"resources/Cat\""},
      {"{\"type\": \"Animal\", \"friend\": \"@../Cat\"}", "/friend: \"../Cat\" is no name"},
      {"{\"type\": \"Animal\", \"friend\": \"Dog\"}", "/friend: a reference begins with @ or #"},
      {"{\"type\": \"Animal\", \"friend\": \"@resources/Note\"}",
       "there is no engine::test::Animal at \"@resources/Note\""},
      {"{\"type\": \"Animal\", ", "Wrong.json: "},
      {"{\"name\": \"Door\", \"layer\": 32}", "there is no layer 32"},
      {"{\"children\": [{\"components\": [{\"type\": \"Hinge\",\n \"dor\": 1}]}]}",
       "Wrong.json: /0/Hinge/dor: "},
      {"{\"components\": [{\"type\": \"Hinge\", \"door\": \"#Roof\"}]}",
       "there is no engine::SceneObject at \"#Roof\""},
      {"[]", "Wrong.json: expected an object"},
  };
  for (const auto& [content, expected] : cases) {
    write("resources/Wrong.json", content);
    try {
      (void)load("Wrong");
      ADD_FAILURE() << "no error for " << content;
    } catch (const FormatError& error) {
      EXPECT_PRED2([](std::string_view text, std::string_view part) { return text.find(part) != text.npos; },
                   error.what(), expected);
    }
  }
  animal("Wrong", "");
  EXPECT_TRUE(load("Wrong")) << "a failed reading left something behind";
}

}  // namespace
}  // namespace engine::test
