/*
 * Measures GameDefinitions::Read on a large text. The text is built on the first call of
 * document() and then shared, so the runs read the same records.
 */
#include <benchmark/benchmark.h>

#include "GameData/GameContent.h"
#include "GameData/GameDefinitions.h"
#include "backend/Edition.h"
#include "engine/reflection/Json.h"

// Reads a document of 10 MB into definitions. It repeats the records of the sample content with new ids.
namespace Tessarin {
namespace {

const std::string& document() {
  static const auto text = [] {
    auto content = Json::parse(*backend::Edition::ofDocuments("assets/content").find("gameContent"));
    const auto sample = content["result"].object();
    // Taken from the sample's own length: a sample of 1 MB gets 10 copies, so Hero stands beside
    // Hero1 to Hero10.
    const auto copies = 10'000'000 / content.toText().size();
    for (std::size_t copy = 1; copy <= copies; ++copy)
      for (const auto& [name, table] : sample)
        if (table.isObject() && name != "PowerParameters")
          for (const auto& [id, record] : table.object())
            content.object()["result"].object()[name].object()[id + std::to_string(copy)] = record;
    return content.toText();
  }();
  return text;
}

void readGameContent(benchmark::State& state) {
  // This call also builds the text before the timer starts.
  state.SetBytesProcessed(static_cast<std::int64_t>(document().size()) * state.max_iterations);
  for (auto _ : state) {
    auto definitions = std::make_unique<GameDefinitions>();
    definitions->Read([](std::string_view name) {
      return name == "gameContent" ? std::optional(document()) : std::nullopt;
    });
    // Freeing the definitions is kept out of the measured time.
    state.PauseTiming();
    definitions.reset();
    state.ResumeTiming();
  }
}
BENCHMARK(readGameContent)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace Tessarin
