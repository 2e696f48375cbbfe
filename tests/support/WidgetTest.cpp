/*
 * Prepares the game's assets, an asset loader and the English texts, and creates widgets from JSON
 * for tests. Place() and Show() both load through Read(), which accepts either an asset key or
 * JSON text and keeps each asset in `_files`.
 */
#include "support/WidgetTest.h"

#include "engine/assets/AssetReader.h"
#include "engine/canvas/Label.h"
#include "engine/scene/Instantiate.h"
#include "framework/Boot/Booter.h"
#include "framework/DependencyResolution/Resolver.h"
#include "support/GameAssets.h"

namespace Tessarin {

WidgetTest::WidgetTest() {
  std::filesystem::create_directory(AssetFolder::root + "/resources");  // Tests may write into this one too.
  linkGameAssets(AssetFolder::root);
  linkGameAssets(AssetFolder::root, "resources");
  Aldoran::Boot::Booter::Run(Aldoran::BootStep::PreBoot);

  const auto addressables = std::make_shared<AddressablesController>();
  assetLoader = std::make_shared<AssetLoaderController>(addressables);
  forget(addressables->InitializeAsync(&downloads, &scenes, {}));
  localization = Resolver::GetInstance<ILocalizationProvider>();
  forget(localization->LoadCulture(Culture("en-US"), TextSet::Complete));
  // The two asynchronous calls above are not awaited, so these frames give them time to proceed
  // before the test starts.
  frames(5);
}

AssetUse WidgetTest::Read(const std::string& keyOrJson) {
  // Only a "{" as the very first character marks JSON; text with leading whitespace would be taken
  // for a key.
  const bool isJson = keyOrJson.starts_with('{');
  const std::string file = (isJson ? "Written" + std::to_string(_files.size()) : keyOrJson) + ".json";
  if (isJson) write(file, keyOrJson);
  return _files.emplace_back(AssetReader().read(file));
}

SceneObject& WidgetTest::Place(const std::string& json, SceneObject* parent) {
  return instantiate(*Load<SceneObject>(json), parent);
}

SceneObject& WidgetTest::Show(const std::string& json) {
  // The canvas is created by the first call and shared by later ones.
  if (!_screen) _screen = &Place(R"({"Canvas": {}})");
  return Place(json, _screen.get());
}

SceneObject& WidgetTest::Part(const Component& widget, std::string_view name) {
  return *Ref(widget.object().findChild(name));
}

std::string WidgetTest::TextOf(const Component& widget, std::string_view name) {
  const Ref label = Part(widget, name).find<Label>();
  return label->activeAndEnabled() ? label->visibleText() : "";
}

}  // namespace Tessarin
