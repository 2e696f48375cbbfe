#include "framework/Args.h"

#include <gtest/gtest.h>

namespace Aldoran {
namespace {

struct Named {
  virtual ~Named() = default;
  std::string name = "Mira";
};
struct Character : Service {};
struct Hero : Character, Named {};

TEST(Args, ReadObjectsAsAnyOfTheirTypes) {
  auto hero = std::make_shared<Hero>();
  for (const Args& args : {Args(hero), Args(hero.get()), Args(Ref<Character>(hero.get())),
                           Args("", std::shared_ptr<Named>(hero))}) {
    const std::size_t index = args.size() - 1;
    EXPECT_EQ(args.Get<std::shared_ptr<Hero>>(index), hero);
    EXPECT_EQ(args.Get<std::shared_ptr<Named>>(index)->name, "Mira");
    EXPECT_EQ(args.Get<Ref<Character>>(index), hero.get());
    EXPECT_EQ(args.Get<Named*>(index), hero.get());
    EXPECT_FALSE(args.Get<std::shared_ptr<Text>>(index));
  }
}

TEST(Args, KeepWhatTheyShareAndForgetWhatTheyOnlyKnow) {
  auto hero = std::make_shared<Hero>();
  const Args known(hero.get());
  {
    const Args shared(std::exchange(hero, nullptr));
    EXPECT_TRUE(known.Get<Hero*>(0));
  }
  EXPECT_FALSE(known.Get<Hero*>(0));
}

TEST(Args, ReadTextsAndNumbersHoweverTheyWereGiven) {
  const std::string text = "chapter1";
  const Args texts("chapter1", text, std::string_view(text), Text(text));
  for (std::size_t i = 0; i < texts.size(); ++i) {
    EXPECT_EQ(texts.Get<Text>(i), "chapter1");
    EXPECT_EQ(texts.Get<std::string>(i), "chapter1");
  }
  const Args numbers(5, std::size_t{5}, 0.5, 0.5f);
  EXPECT_EQ(numbers.Get<int>(0), 5);
  EXPECT_EQ(numbers.Get<std::int64_t>(1), 5);
  EXPECT_EQ(numbers.Get<float>(2), 0.5f);
  EXPECT_EQ(numbers.Get<double>(3), 0.5);
}

TEST(Args, ReadAsNoneWhatIsMissingNoneOrSomethingElse) {
  const Args args(true, nullptr, Text());
  EXPECT_EQ(args.Get<int>(0), 0);
  EXPECT_FALSE(args.TryGet<Task<>>(0));
  EXPECT_FALSE(args.Get<std::shared_ptr<Hero>>(1));
  EXPECT_EQ(args.Get<Text>(2), nullptr);
  EXPECT_FALSE(args.Get<bool>(3));
  EXPECT_TRUE(args.Get<bool>(0));
}

}  // namespace
}  // namespace Aldoran
