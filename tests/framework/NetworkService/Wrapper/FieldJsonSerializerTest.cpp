/*
 * Checks how values turn into JSON text and back, through a serializer that converts leniently
 * and, for contrast, through a plain one that doesn't. The small records at the top supply the
 * members worth testing: absent ones, enumerators, free JSON, dates, maps and a base record.
 * Writing mostly goes through Write, which folds each outcome into one string, while reading calls
 * TryDeserialize and inspects the optional it returns.
 */
#include "framework/NetworkService/Wrapper/FieldJsonSerializer.h"

#include <gtest/gtest.h>

#include "engine/reflection/Dates.h"
#include "engine/reflection/SortedMap.h"
#include "framework/NetworkService/Wrapper/PlainJsonSerializer.h"

namespace Aldoran::Network::Wrapper {

// The order counts: Common is 0 and Rare is 1, and one test reads the number 1 as Rare.
enum class Rarity { Common, Rare };
struct Stone {
  Text name;
  float weight = 0;
  std::optional<double> price;
  Rarity rarity = Rarity::Common;
  Json data;
};
struct Diary {
  DateTime opened;
  SortedMap<std::int32_t, Text> pages;
};
struct Gem : Stone {
  std::int32_t facets = 0;
  using Fields = reflect::Derived<Stone, &Gem::facets>;
};
struct Find {
  Shared<Stone> stone;
  std::optional<Rarity> rarity, next;
};

namespace {

// Tells apart a serializer that fails (empty optional) from one that succeeds with a null text,
// which is how an absent value comes out.
template <class T>
std::string Write(const T& value) {
  const auto text = FieldJsonSerializer().TrySerialize(value);
  if (!text) return "failed";
  return *text ? std::string(*text) : "absent";
}

TEST(FieldJsonSerializer, WritesValuesAlonePlainly) {
  EXPECT_EQ(Write(Text("a \"b\"")), "a \"b\"");
  EXPECT_EQ(Write(Text()), "absent");
  EXPECT_EQ(Write(5), "5");
  EXPECT_EQ(Write(true), "true");
  // Alone, 3.0 loses its fraction, but as a member of a record it is written as 3.0.
  EXPECT_EQ(Write(3.0), "3");
  EXPECT_EQ(Write(0.1f), "0.1");
  EXPECT_EQ(Write(std::optional(2.5)), "2.5");
  EXPECT_EQ(Write(std::optional<int>()), "absent");
  EXPECT_EQ(Write(Json("text")), "text");
  EXPECT_EQ(Write(Json(3.0)), "3");
  EXPECT_EQ(Write(Rarity::Rare), "\"Rare\"");
  EXPECT_EQ(Write(List<Text>{"a"}), R"(["a"])");
}

TEST(FieldJsonSerializer, WritesRecordsWithShortFractionsAndWithoutAbsentMembers) {
  const Stone stone{
      .weight = 3, .price = 1.234567, .rarity = Rarity::Rare, .data = List<Json>{nullptr, 0.25}};
  // The null name is left out, yet a null inside the list stays, since dropping it would shift the
  // elements after it.
  EXPECT_EQ(Write(stone), R"({"weight":3.0,"price":1.23457,"rarity":"Rare","data":[null,0.25]})");
  // A price of NaN is present but has no JSON number, so it becomes null instead of vanishing like
  // an empty optional.
  EXPECT_EQ(Write(Stone{.price = NAN}), R"({"weight":0.0,"price":null,"rarity":"Common"})");
}

TEST(FieldJsonSerializer, ReadsWhatFitsWithoutLoss) {
  // Member names match regardless of case, the number 5 becomes a text, "2.5" becomes a number,
  // and the unknown member is skipped.
  const auto stone = FieldJsonSerializer().TryDeserialize<Stone>(
      R"({"Name": 5, "weight": "2.5", "price": null, "rarity": "Legendary", "unknown": [1],
          "data": {"day": "2020-01-01T00:00:00Z", "parts": [1, 2.5, "x"]}})");
  ASSERT_TRUE(stone);
  EXPECT_EQ(stone->name, "5");
  EXPECT_EQ(stone->weight, 2.5f);
  EXPECT_FALSE(stone->price);
  EXPECT_EQ(stone->rarity, Rarity::Common);
  EXPECT_EQ(stone->data.toText(), R"({"day":"2020-01-01T00:00:00Z","parts":[1,2.5,"x"]})");
}

TEST(FieldJsonSerializer, ANameThatNobodyKnowsEmptiesOnlyItsOwnMember) {
  // An unknown enumerator leaves an optional empty and spares its neighbours, even inside the
  // nested stone.
  const auto find = FieldJsonSerializer().TryDeserialize<Find>(
      R"({"rarity": "Legendary", "stone": {"name": "ruby", "rarity": "Legendary"}, "next": 1})");
  ASSERT_TRUE(find && find->stone);
  EXPECT_EQ(find->stone->name, "ruby");
  EXPECT_FALSE(find->rarity);
  EXPECT_EQ(find->next, Rarity::Rare);
}

TEST(FieldJsonSerializer, RefusesWhatDoesNotFit) {
  const FieldJsonSerializer serializer;
  for (const char* text : {"", "null", "5", "[]", "{", "{\"name\": []}", "{} {}"})
    EXPECT_FALSE(serializer.TryDeserialize<Stone>(text)) << text;
  EXPECT_FALSE(serializer.TryDeserialize<Json>("null"));
  // Nesting this deep must end in a refusal; a parser that recursed for each bracket could exhaust
  // the stack.
  EXPECT_FALSE(serializer.TryDeserialize<Json>(std::string(100'000, '[')));
  EXPECT_EQ(serializer.TryDeserialize<Text>("null"), Text("null"));
}

TEST(FieldJsonSerializer, ReadsAPartAsItsText) {
  const FieldJsonSerializer serializer;
  const Json json = Json::parse(R"({"exact": 1.23456789, "text": "ruby", "stone": "{\"name\": \"ruby\"}"})");
  EXPECT_EQ(serializer.TryDeserialize<double>(json["exact"]), 1.23456789);
  EXPECT_EQ(serializer.TryDeserialize<Text>(json["exact"]), Text("1.23456789"));
  EXPECT_EQ(serializer.TryDeserialize<Text>(json["text"]), Text("ruby"));
  // The part's text is ruby without quotes, which isn't valid JSON, whereas the stone's text holds
  // a whole object and can be parsed.
  EXPECT_FALSE(serializer.TryDeserialize<Json>(json["text"]));
  EXPECT_EQ(serializer.TryDeserialize<Stone>(json["stone"]).value().name, "ruby");
  EXPECT_FALSE(serializer.TryDeserialize<Text>(json["missing"]));
}

TEST(FieldJsonSerializer, WritesAndReadsDatesAndSortedMaps) {
  // 86400.5 seconds are one day and a half second after the epoch. The pages are given out of
  // order to show that they are written by key.
  const Diary diary{DateTime::fromUnixSeconds(86400.5), {{2, "b"}, {1, "a"}}};
  const std::string text = Write(diary);
  EXPECT_EQ(
      text,
      R"({"opened":"1970-01-02T00:00:00.5000000Z","pages":[{"Key":1,"Value":"a"},{"Key":2,"Value":"b"}]})");
  const Diary read = FieldJsonSerializer().TryDeserialize<Diary>(text).value();
  EXPECT_EQ(read.opened, diary.opened);
  EXPECT_TRUE(read.pages == diary.pages);
  // In turn: a text that is no date, an object where a list of pairs is needed, and the same key
  // twice.
  for (const char* wrong :
       {R"({"opened": "soon"})", R"({"pages": {"1": "a"}})", R"({"pages": [{"Key": 1}, {"Key": 1}]})"})
    EXPECT_FALSE(FieldJsonSerializer().TryDeserialize<Diary>(wrong)) << wrong;
}

TEST(FieldJsonSerializer, WritesADerivedRecordsOwnMembersFirstAndCanIndent) {
  EXPECT_EQ(FieldJsonSerializer().TrySerialize(Gem(), true),
            "{\n    \"facets\": 0,\n    \"weight\": 0.0,\n    \"rarity\": \"Common\"\n}");
}

TEST(PlainJsonSerializer, NeitherRoundsNorConverts) {
  const PlainJsonSerializer serializer;
  EXPECT_EQ(serializer.TrySerialize(List<double>{1.234567}), "[1.234567]");
  EXPECT_EQ(serializer.TryDeserialize<Stone>(R"({"weight": 2})").value().weight, 2);
  // Here an unknown enumerator fails the whole read, where the lenient serializer would fall back
  // to Common.
  EXPECT_FALSE(serializer.TryDeserialize<Stone>(R"({"rarity": "Mythic"})"));
}

}  // namespace
}  // namespace Aldoran::Network::Wrapper
