/*
 * Builds one large answer from records, turns it into text and keeps that text for four
 * benchmarks. They convert it to records, back to text, to a general Json value, and to
 * RapidJSON's document. All of them go through measure(), which handles the memory settings and
 * the timer. The records contain no conversion code, as reflection finds their fields.
 */
#include <benchmark/benchmark.h>
#include <malloc.h>
#include <rapidjson/document.h>

#include "engine/reflection/Records.h"

// Converts a backend's answer of about 23 MB to records and back. For comparison, RapidJSON parses the same
// text.
namespace engine {
namespace {

struct MetaData {
  Text groupId, groupUniqueId, rewardUniqueId;
};
struct Cost {
  Text id;
  std::int32_t amount = 0;
  Text type;
};
// Fields names the base and the two members added here, so that id, amount and type are converted
// as well. A new member has to be added to this list.
struct Reward : Cost {
  Shared<MetaData> itemSpecificData;
  List<Text> tags;
  using Fields = reflect::Derived<Cost, &Reward::itemSpecificData, &Reward::tags>;
};
struct Offer {
  Text id, name, description;
  std::int64_t startDate = 0, endDate = 0;
  std::optional<std::int32_t> limit;
  bool isActive = false;
  float discount = 0;
  List<Cost> costs;
  List<Reward> rewards;
};
struct Account {
  std::int32_t balance = 0;
  Text currency, currencyGroup;
  std::optional<std::int64_t> lastRefillTimestamp;
  std::optional<std::int32_t> tier;
};
struct Player {
  Text userId, playerName;
  double rating = 0;
  Map<Account> accounts;
  List<Offer> offers;
};
struct Answer {
  List<Player> players;
};

// Spreads the numbers so that ids don't ascend: 1 gives 7919, and 13 gives 2947. As 7919 shares no
// factor with 100,000, numbers below 100,000 give different names. The product fits into an int up
// to 271,181; the largest number used here is 27,001.
std::string name(const char* kind, int number) { return kind + std::to_string(number * 7919 % 100'000); }

Offer makeOffer(int number) {
  // The quotes and the line break need escapes in JSON, and one letter lies beyond ASCII, so the
  // converters can't just copy plain text.
  Offer offer{name("offer_", number), "Captain's chest",
              "Two \"legendary\" shards,\nand a little \u00e4ther"};
  offer.startDate = 1'700'000'000'000 + number;
  offer.endDate = offer.startDate + 86'400'000;
  // Two of three offers have no limit, so the empty optional occurs too.
  if (number % 3 == 0) offer.limit = number % 10;
  offer.isActive = number % 2 == 0;
  offer.discount = static_cast<float>(number % 100) / 100;
  offer.costs.push_back({name("gems_", number), number % 5000, "currency"});
  for (int i = 0; i < 3; ++i) {
    Reward reward{{name("item_", number + i), i + 1, "inventory"}};
    reward.itemSpecificData = MetaData{name("group_", i), name("instance_", number), name("reward_", number)};
    reward.tags = {"rare", "weekly"};
    offer.rewards.push_back(reward);
  }
  return offer;
}

const std::string& document() {
  static const auto text = [] {
    Answer answer;
    for (int i = 0; i < 3000; ++i) {
      Player player{name("user_", i), name("Player ", i), i * 1.2345};
      for (auto* currency : {"gems", "gold", "energy", "tickets"})
        player.accounts[currency] = {i * 10, currency, "basic", 1'700'000'000'000 + i};
      // The numbers run from 0 to 26,999 without gaps, so no two offers share an id.
      for (int j = 0; j < 9; ++j) player.offers.push_back(makeOffer(i * 9 + j));
      answer.players.push_back(std::move(player));
    }
    return reflect::toJson(answer);
  }();
  return text;
}

// Doesn't include the time to free the result. The program keeps memory that it has used once, like a game
// that has been running for a while.
template <class Action>
void measure(benchmark::State& state, Action action) {
  // Asks malloc to serve large blocks from its heap and to keep freed memory. Fetching pages from
  // the system again would otherwise add to the time of the iterations. These settings hold for
  // the whole process.
  mallopt(M_MMAP_THRESHOLD, 1 << 30);
  mallopt(M_TRIM_THRESHOLD, 1 << 30);
  state.SetBytesProcessed(static_cast<std::int64_t>(document().size()) * state.max_iterations);
  for (auto _ : state) {
    // The optional allows the result to be freed while the timer is paused. A plain value would be
    // freed at the end of the iteration, with the timer running.
    std::optional result = action();
    benchmark::DoNotOptimize(result);
    state.PauseTiming();
    result.reset();
    state.ResumeTiming();
  }
}

void readRecords(benchmark::State& state) {
  measure(state, [] { return reflect::fromJson<Answer>(document()); });
}
void writeRecords(benchmark::State& state) {
  // Read once outside measure(), so that only the way back to text is timed.
  auto answer = reflect::fromJson<Answer>(document());
  measure(state, [&] { return reflect::toJson(answer); });
}
void readJson(benchmark::State& state) {
  measure(state, [] { return Json::parse(document()); });
}
void parseWithRapidJson(benchmark::State& state) {
  measure(state, [] {
    rapidjson::Document parsed;
    parsed.Parse(document().data(), document().size());
    return parsed;
  });
}
BENCHMARK(readRecords)->Unit(benchmark::kMillisecond);
BENCHMARK(writeRecords)->Unit(benchmark::kMillisecond);
BENCHMARK(readJson)->Unit(benchmark::kMillisecond);
BENCHMARK(parseWithRapidJson)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace engine
