/*
 * Registers a small family of classes by explicit template instantiation, then finds, creates,
 * fills and copies them through the registry. Thing and Door keep their fields in separate
 * structs, which the registrations name next to the class and its base. Objects are made as
 * Usable, and the text from use() shows which fields were reached. The registrations hold for the
 * whole program, so the tests share them, as well as the counter in Door.
 */
#include "engine/reflection/Class.h"

#include <gtest/gtest.h>

namespace reflectiontest {

struct Usable {
  virtual ~Usable() = default;
  virtual std::string use() = 0;
};
struct Order {
  float order;
};
struct Hook {
  int step, order;
};

struct ThingFields {
  std::int32_t _weight = 1;
  engine::Text _name;
};
class Thing : ThingFields {
 public:
  virtual ~Thing() = default;

 protected:
  std::string describe() const { return _name + " " + std::to_string(_weight); }
};

struct DoorFields {
  float _speed = 2;
  engine::Text _name;  // hides the one of Thing
};
class Door : public Thing, public Usable, DoorFields {
 public:
  std::string use() override {
    return DoorFields::_name + " " + std::to_string(static_cast<int>(_speed)) + describe();
  }

 private:
  // Private, yet it can be registered below, because access is not checked for the arguments of an
  // explicit instantiation.
  static void onBoot() { booted++; }

 public:
  static inline int booted = 0;
};
class Gate : public Door {};
class Twice {};

}  // namespace reflectiontest

template struct reflect::Class<reflectiontest::Thing, reflect::None, reflectiontest::ThingFields>;
template struct reflect::Class<reflectiontest::Door, reflectiontest::Thing, reflectiontest::DoorFields,
                               reflectiontest::Order{2.5f}>;
template struct reflect::Class<reflectiontest::Gate, reflectiontest::Door>;
template struct reflect::Function<&reflectiontest::Door::onBoot, reflectiontest::Hook{1, -10}>;

template struct reflect::Class<reflectiontest::Twice>;
// The differing marker makes this a second instantiation, as the language forbids repeating the
// same one. The name is thus registered twice, which shows when it is looked up.
template struct reflect::Class<reflectiontest::Twice, reflect::None, reflect::None, reflectiontest::Order{1}>;

namespace reflectiontest {
namespace {

using engine::Json;

TEST(Class, IsFoundByNameBaseInterfaceAndMarker) {
  auto& door = reflect::classNamed("reflectiontest::Door");
  EXPECT_EQ(reflect::findClass("Door"), &door);
  EXPECT_EQ(door.base, reflect::findClass("Thing"));
  EXPECT_TRUE(door.isA<Usable>());
  EXPECT_FALSE(door.isA<Gate>());
  ASSERT_EQ(reflect::classesOf<Usable>().size(), 2u);
  EXPECT_EQ(reflect::classesOf<Usable>()[1]->name, "reflectiontest::Gate");

  auto marked = reflect::functionsWith<Hook>();
  ASSERT_EQ(marked.size(), 1u);
  EXPECT_EQ(marked[0].function.name, "reflectiontest::Door::onBoot");
  EXPECT_EQ(marked[0].marker.order, -10);
  // Expecting exactly 1 afterwards also proves that registering alone did not run the function.
  marked[0].function.call();
  EXPECT_EQ(Door::booted, 1);
}

TEST(Class, FillsFieldsOfAllBasesAndTheDerivedOneHidesTheBases) {
  auto gate = reflect::create<Usable>(reflect::classNamed("Gate"));
  // Both names are still absent and add nothing, which leaves " 2" from the door and " 1" from
  // describe().
  EXPECT_EQ(gate->use(), " 2 1");
  reflect::fillFields(*gate, Json::parse(R"({"_speed": 5, "_weight": 7, "_name": "north"})"));
  // The name went to the field of Door alone. Had the one of Thing been filled too, the text would
  // be "north 5north 7".
  EXPECT_EQ(gate->use(), "north 5 7");

  auto copy = reflect::create<Usable>(reflect::classOf(*gate));
  reflect::copyFields(*copy, *gate);
  EXPECT_EQ(copy->use(), "north 5 7");
}

TEST(Class, WrongFieldsChangeNothingAndAreReportedWithTheirLine) {
  auto door = reflect::create<Usable>(reflect::classNamed("Door"));
  // The valid weight stands before the misspelt member, so writing fields while checking them
  // would leave a 7 behind.
  auto wrong = Json::parse("{\"_weight\": 7,\n \"_spede\": 5}");
  try {
    reflect::fillFields(*door, wrong);
    FAIL();
  } catch (const engine::FormatError& error) {
    EXPECT_STREQ(error.what(), "/_spede: there is no such member (line 2)");
  }
  EXPECT_EQ(door->use(), " 2 1");
}

TEST(Class, UnknownNamesAndDoubleRegistrationsAreReported) {
  EXPECT_EQ(reflect::findClass("Dor"), nullptr);
  EXPECT_THROW(reflect::classNamed("Dor"), engine::NotFoundError);
  EXPECT_THROW(reflect::classNamed("Twice"), engine::StateError);
}

}  // namespace
}  // namespace reflectiontest
