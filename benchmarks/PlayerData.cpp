/*
 * Generates the definitions of a game and a matching answer with an account, both as JSON text.
 * Each iteration then takes the answer from plain text to a filled UserDataController and checks
 * the result. Booting, generating and reading the definitions happen once, before the timer
 * starts.
 */
#include <benchmark/benchmark.h>

#include "Data/Player/MessageDataController.h"
#include "Data/Player/UserDataController.h"
#include "GameData/GameDefinitions.h"
#include "engine/text/Unicode.h"
#include "engine/text/Utf8.h"
#include "framework/Boot/Booter.h"
#include "framework/DependencyResolution/Resolver.h"
#include "framework/Localization/ILocalizationProvider.h"
#include "framework/NetworkService/IJSONSerializer.h"

// Reads the complete data of a large account from the text of an answer: 100 characters, 1,000 mission
// histories, 500 messages and 200 offers, multiplied by the argument. With 1 it must fit into a frame of 33
// ms.
namespace Tessarin {
namespace {

// Returns so many copies of a JSON text, separated by commas, each with its number instead of "#".
std::string numbered(std::int64_t count, std::string_view text) {
  // Counts from 1, so that 2 copies of c# give c1,c2. It replaces every #, so a template can't use
  // the sign for anything else. A count of 0 gives an empty text, which still fits between
  // brackets.
  std::string all;
  for (std::int64_t number = 1; number <= count; ++number)
    all += (number > 1 ? "," : "") + replaceAll(text, "#", std::to_string(number));
  return all;
}

// Creates Creature1, Mission1 and so on, the ids to which the characters and histories in
// fullDataFor() refer. Change the names or counts in both functions together. All missions are in
// a single chapter.
std::shared_ptr<GameDefinitions> definitionsFor(std::int64_t times) {
  const std::string content = R"({"result": {"GameConstants": {"Default": {}}, "Characters": {)" +
                              numbered(100 * times, R"("Creature#": {"id": "Creature#"})") +
                              R"(}, "ChapterGroups": {"Story": {"chapters": [{"missions": [)" +
                              numbered(1000 * times, R"({"identifier": "Mission#"})") + "]}]}}}}";
  auto definitions = std::make_shared<GameDefinitions>();
  definitions->Read(
      [&](std::string_view name) { return name == "gameContent" ? std::optional(content) : std::nullopt; });
  return definitions;
}

// A # inside quotes becomes part of an id, while a bare one, as in received, becomes a JSON
// number. With 10 as the argument there are 1,000 characters, 10,000 histories, 5,000 messages and
// 2,000 offers.
std::string fullDataFor(std::int64_t times) {
  constexpr std::string_view character =
      R"({"userId": "u1", "stateName": "character", "objectId": "c#", "version": 12,
      "data": {"definitionId": "Creature#", "rank": 3, "level": 25, "equipments": [{"id": "Claws", "level": 4}, {"id": "Hide", "level": 2}]}})";
  constexpr std::string_view history =
      R"({"userId": "u1", "stateName": "missionHistory", "objectId": "Mission#", "version": 7,
      "data": {"missionHistories": {"0": {"repetitionCount": 3, "resetTime": 1700000000, "seenDialogs": ["Intro#", "Outro#"],
      "difficultyHistories": [{"difficultyId": "Easy#", "difficultyCompleted": true, "repetitionCount": 3, "levelGenerationSeed": #}]}}}})";
  // All messages have the flag NEW, so the check in applyFullData() can compare the count of new
  // messages with their full number.
  constexpr std::string_view message =
      R"({"received": #, "flag": "NEW", "recipientId": "u1", "expireAt": 1900000000,
      "message": {"title": "gift_title", "body": "gift_body", "claimable": {"data": [{"id": "SC", "type": "currency", "amount": 50}]}},
      "gameSpecificData": {"goToData": {"location": "Shop"}, "localizationParameters": ["name", #]}})";
  constexpr std::string_view offer = R"({"id": "Offer#",
      "offer": {"id": "Offer#", "tierIndex": 1, "purchaseLimitAmount": 2, "tiers": [{"startTimestamp": 1700000000}]}})";
  return R"({"response": {"updatedData": {"characters": [)" + numbered(100 * times, character) +
         R"(], "missionHistories": [)" + numbered(1000 * times, history) + R"(], "messages": [)" +
         numbered(500 * times, message) + R"(], "storeOffers": [)" + numbered(200 * times, offer) + "]}}}";
}

void applyFullData(benchmark::State& state) {
  Loop::reset();
  Aldoran::Boot::Booter::Run(Aldoran::BootStep::PreBoot);
  const auto session = Resolver::CreateContainer("Session");
  const auto serializer = session->GetInstance<Aldoran::Network::IJSONSerializer>();
  const auto localization = session->GetInstance<ILocalizationProvider>();
  const auto definitions = definitionsFor(state.range());
  const std::string answer = fullDataFor(state.range());

  for (auto _ : state) {
    // A new controller for each iteration, so that the data always meets an empty mirror and not
    // the same versions from the iteration before. The definitions are shared.
    const auto userData =
        std::make_shared<UserDataController>(*session, definitions, serializer, localization);
    // As in the game, the transport checks that the answer is JSON, and the converter reads it in two steps.
    benchmark::DoNotOptimize(Json::parse(mendedUtf8(answer)));
    const Map<Json> envelope = serializer->TryDeserialize<Map<Json>>(answer).value();
    userData->GetServerDataDispatcher().ProcessServerResponse(
        serializer->TryDeserialize<TessarinRequestResponse>(envelope.at("response")).value());
    // Makes sure that the time isn't that of a reading which lost records. With 1 as the argument
    // it expects 100 characters and 500 new messages. Easy1000 comes from the last history then,
    // and it also exists with 10. After an error the library ends the loop, but the rest of this
    // iteration still runs.
    if (std::ssize(userData->GetOwnedCharacters()) != 100 * state.range() ||
        !userData->IsDifficultyCompleted("Easy1000") ||
        userData->GetMessageDataController().GetNewMessageCount() != 500 * state.range())
      state.SkipWithError("the mirror doesn't hold the account");
    // Ends this controller before the next iteration creates another one with the same session;
    // the timer is still running.
    userData->Dispose();
  }
  Loop::reset();
}
BENCHMARK(applyFullData)->Arg(1)->Arg(10)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace Tessarin
