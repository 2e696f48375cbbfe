/*
 * Reads and writes plain structs as JSON and checks the rules for absent, repeated, unknown and
 * inherited members. A struct without a base needs no description, while a derived one lists its
 * base and its own members in Fields. Reading starts from the defaults of the struct, so what the
 * text leaves out keeps them. Options loosen or tighten the reading, and a custom type takes over
 * reading, writing and copying of its own values. Most tests go from text to struct and back,
 * which makes the order of the written members part of what is checked.
 */
#include "engine/reflection/Records.h"

#include <gtest/gtest.h>

#include <array>
#include <thread>

#include "engine/reflection/Custom.h"

namespace engine {
namespace {

// The gap before 5 leaves numbers without a name. Such a value is written as a number, as the 7 in
// the first test shows.
enum class Rarity { Common, Rare, Epic = 5 };

struct MetaData {
  Text groupId;
  std::int32_t weight = 1;
};
struct Cost {
  Text id;
  std::int32_t amount = 1;
  // The key in JSON is "operator", without the underscore that C++ needs because the word is
  // reserved.
  Text operator_;
};
struct Reward : Cost {
  Shared<MetaData> itemSpecificData;
  List<Text> tags;
  Map<float> odds;
  Rarity rarity = Rarity::Rare;
  std::optional<std::int64_t> expiry;
  Json custom;
  using Fields = reflect::Derived<Cost, &Reward::itemSpecificData, &Reward::tags, &Reward::odds,
                                  &Reward::rarity, &Reward::expiry, &Reward::custom>;
};

template <class T>
std::string errorOf(std::string_view text, const reflect::Reading& options = {}) {
  try {
    reflect::fromJson<T>(text, options);
    return "";
  } catch (const FormatError& error) { return error.what(); }
}

TEST(Records, ComeBackAsTheyWereWritten) {
  // Members that can be absent are left out when they are, but a number or enumeration is written
  // even at its default. 9007199254740993 is 2^53 + 1 and would change on its way through a
  // double.
  const std::string cases[] = {
      R"({"rarity":"Rare","amount":1})",
      R"({"rarity":"Epic","expiry":9007199254740993,"id":"","amount":-5,"operator":"AND"})",
      R"({"itemSpecificData":{"weight":1},"tags":[],"odds":{},"rarity":"Common","custom":false,"amount":1})",
      R"({"tags":["\"\\\n\u0001ä",null],"odds":{"b":0.1,"a":3.0},"rarity":7,"amount":1})",
      R"({"rarity":"Rare","custom":{"z":[1,2.5,1.2e-06,1e+300,[],{}],"a":{"":"b"}},"amount":1})",
  };
  for (auto& text : cases) {
    EXPECT_EQ(reflect::toJson(reflect::fromJson<Reward>(text)), text);
    // A record can be read straight from text or from a parsed value, and both ways must agree.
    EXPECT_EQ(reflect::toJson(reflect::fromJson<Reward>(Json::parse(text))), text);
  }
}

TEST(Records, ErrorsNameThePlace) {
  // 2147483648 is one more than a 32-bit integer holds, and 1e39 lies beyond the largest float.
  const std::pair<const char*, const char*> cases[] = {
      {"{\"itemSpecificData\": {\n\"groupId\": 7}}",
       "/itemSpecificData/groupId: expected a text, found a number (line 2)"},
      {R"({"tags":["a",{}]})", "/tags/1: expected a text, found an object (line 1)"},
      {R"({"odds":{"a":"1"}})", "/odds/a: expected a number, found a text (line 1)"},
      {R"({"amount":1.5})", "/amount: expected a whole number (line 1)"},
      {R"({"amount":2147483648})", "/amount: a number out of range (line 1)"},
      {R"({"odds":{"a":1e39}})", "/odds/a: a number out of range (line 1)"},
      {R"({"rarity":"Legendary"})", "/rarity: there is no value named 'Legendary' (line 1)"},
      {"null", "expected an object, found null (line 1)"},
  };
  for (auto& [text, error] : cases) {
    EXPECT_EQ(errorOf<Reward>(text), error);
    EXPECT_THROW(reflect::fromJson<Reward>(Json::parse(text)), FormatError) << text;
  }
}

TEST(Records, KeysMayDifferInCaseAndBeUnknownUnlessReadingIsStrict) {
  // The unknown "price" is skipped together with the list and object inside it.
  EXPECT_EQ(reflect::fromJson<Cost>(R"({"ID":"a","price":[{}],"Amount":5})").id, "a");
  // Strict reading also refuses a known name in another case.
  EXPECT_EQ(errorOf<Cost>("{\"id\":\"a\",\n\"Amount\":5}", {.strict = true}),
            "/Amount: there is no such member (line 2)");
}

TEST(Records, ValuesAreConvertedWhenNothingIsLost) {
  const reflect::Reading options{.convert = true};
  auto reward =
      reflect::fromJson<Reward>(R"({"id":1.50,"amount":"7","odds":{"a":"0.25"},"tags":[true]})", options);
  // The number keeps its spelling as a text, including the final zero.
  EXPECT_EQ(reward.id, "1.50");
  EXPECT_EQ(reward.amount, 7);
  EXPECT_EQ(reward.odds["a"], 0.25f);
  EXPECT_EQ(reward.tags[0], "true");
  // A number in a text must fill it completely, so a trailing space or a hexadecimal prefix is
  // refused. An object has no form as a text.
  for (auto* text : {R"({"amount":"7.5"})", R"({"amount":""})", R"({"amount":"7 "})", R"({"amount":"0x7"})",
                     R"({"amount":"seven"})", R"({"id":{}})"})
    EXPECT_NE(errorOf<Reward>(text, options), "") << text;
}

TEST(Records, UnknownNamesAreReadAsZeroOrAbsentOnRequest) {
  struct Box {
    Rarity rarity = Rarity::Rare;
    std::optional<Rarity> next = Rarity::Rare;
    Shared<Reward> reward;
  };
  // An unknown name gives the value zero, here Common, and not the default Rare. An optional one
  // becomes empty instead, and the option reaches into nested records.
  auto box = reflect::fromJson<Box>(R"({"rarity":"Legendary","next":"Legendary","reward":{"rarity":"?"}})",
                                    {.unknownNames = true});
  EXPECT_EQ(box.rarity, Rarity::Common);
  EXPECT_EQ(box.next, std::nullopt);
  EXPECT_EQ(box.reward->rarity, Rarity::Common);
}

struct Stock {
  MetaData first{.groupId = "a"};
  Map<MetaData> all;
  List<std::int32_t> counts{1, 2};
};
TEST(Records, OfTwoValuesWithOneKeyTheLastCounts) {
  // The second "first" begins again from the defaults of Stock, so its groupId is "a" and not the
  // "b" read before. Likewise "x" loses its groupId, though it keeps its place before "y".
  EXPECT_EQ(reflect::toJson(reflect::fromJson<Stock>(
                R"({"first":{"groupId":"b"},"first":{"weight":5},"counts":[3],"counts":[4],
                    "all":{"x":{"groupId":"b"},"y":{},"x":{"weight":5}}})")),
            R"({"first":{"groupId":"a","weight":5},"all":{"x":{"weight":5},"y":{"weight":1}},"counts":[4]})");
}

TEST(Records, FillingAnExistingOneIsAllOrNothing) {
  Stock stock;
  // Filling keeps what the text does not mention, here the groupId, and a null leaves the list as
  // it was.
  reflect::fill(stock, R"({"first":{"weight":2},"counts":null})");
  const auto before = reflect::toJson(stock);
  EXPECT_EQ(before, R"({"first":{"groupId":"a","weight":2},"counts":[1,2]})");
  // The error stands in the last member, after two valid ones whose changes must not remain.
  EXPECT_THROW(reflect::fill(stock, R"({"first":{"weight":3},"counts":[5],"all":1})"), FormatError);
  EXPECT_EQ(reflect::toJson(stock), before);
}

struct Node {
  MetaData data;
  Shared<Node> next;
};
TEST(Records, NestingHasALimit) {
  // A depth of 3 gives {"next":{"next":{}}}, with as many objects as the depth says.
  auto nested = [](int depth) {
    std::string text;
    for (int i = 1; i < depth; ++i) text += R"({"next":)";
    return text + "{" + std::string(static_cast<std::size_t>(depth), '}');
  };
  EXPECT_NO_THROW(reflect::fromJson<Node>(nested(200)));
  EXPECT_THROW(reflect::fromJson<Node>(nested(100'000)), FormatError);
}

struct Query {
  Required<Text> token;
  Required<std::int32_t> page;
  Text next;
  // Pairs the name of a member with the key that stands for it in JSON.
  static constexpr reflect::Renamed renamed[] = {{"next", "next-page"}};
};
TEST(Records, RequiredAndRenamedMembers) {
  const auto query = reflect::fromJson<Query>(R"({"token":"t","page":3,"next-page":"x"})");
  EXPECT_EQ(query.token, "t");
  EXPECT_EQ(*query.page, 3);
  EXPECT_EQ(query.next, "x");
  // For a required member, null is as good as missing.
  EXPECT_EQ(errorOf<Query>(R"({"token":"t","page":null})"), "the member 'page' is missing (line 1)");
  EXPECT_EQ(reflect::toJson(Query{.token = "t", .page = 4}), R"({"token":"t","page":4})");
}

struct Base {
  std::int32_t level = 1, rank = 2;
};
#pragma clang diagnostic ignored "-Wshadow-field"
struct Hiding : Base {
  Text level;
  using Fields = reflect::Derived<Base, &Hiding::level>;
};
TEST(Records, DerivedMembersHideThoseOfTheBase) {
  const auto hiding = reflect::fromJson<Hiding>(R"({"level":"high","rank":5})");
  EXPECT_EQ(hiding.level, "high");
  // The hidden member of the base is not touched by the key and keeps its default.
  EXPECT_EQ(hiding.Base::level, 1);
  EXPECT_EQ(reflect::toJson(hiding), R"({"level":"high","rank":5})");
}

TEST(Records, NumbersWithALimitOfDecimals) {
  // Zeros left at the end by rounding are dropped down to one decimal, so 0.999996 becomes 1.0.
  // Infinity has no form in JSON and is written as null.
  const List<double> numbers{3,         0.25,     1.234567, 0.015625,  0.999996,
                             -9.999996, 0.000001, 1e20,     0.1 + 0.2, INFINITY};
  EXPECT_EQ(reflect::toJson(numbers, {.decimals = 5}),
            "[3.0,0.25,1.23457,0.01563,1.0,-10.0,0.0,100000000000000000000.0,0.3,null]");
  // A float is written with the digits a float needs. Widened to a double first, 0.1f would show
  // as 0.10000000149.
  EXPECT_EQ(reflect::toJson(List<float>{0.1f, 16777216}), "[0.1,16777216.0]");
}

TEST(Records, Indented) {
  // The absent itemSpecificData is left out, while noItems makes a map that is present but empty
  // and stays on one line.
  EXPECT_EQ(reflect::toJson(Reward{{.id = "a"}, {}, {"x", "y"}, noItems}, {.indent = 2}),
            "{\n  \"tags\": [\n    \"x\",\n    \"y\"\n  ],\n  \"odds\": {},\n"
            "  \"rarity\": \"Rare\",\n  \"id\": \"a\",\n  \"amount\": 1\n}");
}

TEST(Records, AreReadByManyThreadsAtOnce) {
  // Being local, this type is used by no other test, so the threads may meet at the very first use
  // of its description.
  struct Fresh : Cost {
    Rarity rarity = Rarity::Common;
    using Fields = reflect::Derived<Cost, &Fresh::rarity>;
  };
  // A jthread joins when it is destroyed, so the test does not end before its threads do.
  std::array<std::jthread, 8> threads;
  for (std::jthread& thread : threads)
    thread = std::jthread(
        [] { EXPECT_EQ(reflect::fromJson<Fresh>(R"({"rarity":"Epic"})").rarity, Rarity::Epic); });
}

// A type of its own kind: files spell a link "@name", and a copy leads to what was copied with it.
struct Link {
  std::string target;
};
// Handed to reflect::copy and passed on to the custom type. It maps old targets to those that
// replace them in the copy.
struct Targets : reflect::Context {
  std::map<std::string, std::string> copies;
};
struct LinkType : reflect::CustomType {
  void read(void* value, const Json& from, reflect::Context*) const override {
    // Thrown without a place. The reader turns it into a FormatError with path and line, as the
    // test below expects.
    if (!from.text().view().starts_with('@')) throw NotFoundError("a link begins with '@'");
    static_cast<Link*>(value)->target = from.text().view().substr(1);
  }
  Json write(const void* value, reflect::Context*) const override {
    auto& target = static_cast<const Link*>(value)->target;
    // An empty link becomes null, and so a record leaves it out.
    return target.empty() ? Json() : Json("@" + target);
  }
  void copy(void* to, const void* from, reflect::Context* context) const override {
    auto& target = static_cast<Link*>(to)->target;
    target = static_cast<const Link*>(from)->target;
    // The context may be null or of another kind. The cast then gives null, and the target is
    // copied unchanged.
    auto* targets = dynamic_cast<Targets*>(context);
    if (targets && targets->copies.contains(target)) target = targets->copies[target];
  }
};
constexpr LinkType linkType;
constexpr reflect::Type describe(reflect::Tag<Link>) { return reflect::customType<Link>(linkType); }

struct Room {
  Link exit, entry;
  List<Link> doors;
  std::optional<Link> window;
  Shared<MetaData> data;
};

TEST(Records, CustomTypesReadWriteAndCopyThemselves) {
  const std::string text = R"({"exit":"@a","doors":["@b","@c"],"window":"@a"})";
  auto room = reflect::fromJson<Room>(text);
  EXPECT_EQ(reflect::toJson(room), text);
  EXPECT_EQ(errorOf<Room>("{\"doors\":[\"@a\",\n\"b\"]}"), "/doors/1: a link begins with '@' (line 2)");
  EXPECT_EQ(errorOf<Room>("{\"exit\":5}"), "/exit: expected a text, found a number (line 1)");

  Targets targets;
  // "b" has no entry, so its link keeps the old target in the copy.
  targets.copies = {{"a", "a2"}, {"c", "c2"}};
  room.data = MetaData{"x"};
  Room copy;
  reflect::copy(reflect::typeOf<Room>(), &copy, &room, &targets);
  // Changing the copy must not reach the room, which shows that the shared record was copied and
  // not merely held twice.
  copy.data->groupId = "y";
  EXPECT_EQ(reflect::toJson(copy),
            R"({"exit":"@a2","doors":["@b","@c2"],"window":"@a2","data":{"groupId":"y","weight":1}})");
  EXPECT_EQ(room.data->groupId, "x");

  std::string visited;
  reflect::visit(reflect::typeOf<Room>(), &copy, [&](const reflect::Type& type, void* value) {
    if (type.custom == &linkType) visited += static_cast<Link*>(value)->target + " ";
  });
  // The second space comes from entry, whose target is empty. The visit also reaches into the list
  // and the optional.
  EXPECT_EQ(visited, "a2  b c2 a2 ");
}

}  // namespace
}  // namespace engine
