/*
 * Builds a list from two small JSON templates and scrolls it by one row per frame, with 20 and
 * with 10,000 rows. The rows show just their number, which leaves the work to the pool, the layout
 * and the scrolling. The templates exist on disk only while readList() runs.
 */
#include <benchmark/benchmark.h>
#include <unistd.h>

#include <filesystem>

#include "View/Widgets/Lists/PoolingScrollHandler.h"
#include "engine/assets/AssetFolder.h"
#include "engine/assets/AssetReader.h"
#include "engine/canvas/Label.h"
#include "engine/device/Files.h"
#include "engine/scene/Instantiate.h"

// A frame in which a pooling list scrolls. The time must not depend on the length of the list.
namespace Tessarin {

struct NumberedRows : PoolingScrollHandler<Label> {
  void UpdateShownItem(Label& item, int index) override { item.setText(std::to_string(index)); }
  void UpdateHiddenItem(Label&, int) override {}
};

}  // namespace Tessarin

// Makes the class known to reflection, as the template below refers to it by name. An explicit
// instantiation can't stand inside an unrelated namespace, so Tessarin is closed around it.
template struct reflect::Class<Tessarin::NumberedRows, Tessarin::UniformPoolingScroll>;

namespace Tessarin {
namespace {

// A key with a slash is a child object, # refers to such a child, and @Row means the file
// Row.json.
constexpr const char* listTemplate = R"({"Canvas": {}, "ScrollView": {"content": "#Items"},
  "NumberedRows": {"_itemParentTransform": "#Items", "_spacerRectTransform": "#Spacer", "_itemPool": "#Pool",
                   "_poolableItemTemplate": "@Row"},
  "/Pool": {"GameObjectPoolerComponent": {"_objectToPool": "@Row"}},
  "/Items": {"Rectangle": {"align": "Top", "stretch": "Width"}, "/Spacer": {"Rectangle": {}},
             "LinearLayout": {"axis": "Vertical", "align": "Top", "spacing": 10}}})";

AssetUse readList() {
  // The process id keeps programs that run at the same time out of each other's folder.
  const std::string folder = std::filesystem::temp_directory_path() / ("lists-" + std::to_string(getpid()));
  // Switches the root and remembers the old one in a single step. The return value is complete
  // before this restores the root and deletes the folder, and an exception leads here too.
  const OnExit restore{[&, root = std::exchange(AssetFolder::root, folder)] {
    AssetFolder::root = root;
    std::filesystem::remove_all(folder);
  }};
  Files::write(folder + "/Row.json", R"({"Rectangle": {"size": [800, 100]}, "Label": {}, "Poolable": {}})");
  Files::write(folder + "/List.json", listTemplate);
  return AssetReader().read("List.json");
}

void scrollPoolingList(benchmark::State& state) {
  Loop::reset();
  {
    const AssetUse file = readList();
    auto& list = *instantiate(*file.get<SceneObject>()).find<NumberedRows>();
    const auto count = static_cast<int>(state.range(0));
    list.SetCount(count);
    // To and fro over the last twenty rows, one in each frame.
    int step = 0;
    for (auto _ : state) {
      // Step 0 gives count - 10, step 10 gives count - 20, and step 19 gives count - 11. With 20
      // rows the lowest index is 0, so a shorter list would get negative ones.
      list.ScrollTo(count - 20 + std::abs(step++ % 20 - 10), false);
      Loop::frame(1.0 / 30);
    }
  }
  Loop::reset();
}
BENCHMARK(scrollPoolingList)->Arg(20)->Arg(10'000)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace Tessarin
