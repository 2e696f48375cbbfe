#include "support/WidgetTest.h"

#include <filesystem>

#include "engine/assets/AssetReader.h"
#include "engine/canvas/Label.h"
#include "engine/scene/Instantiate.h"
#include "framework/Boot/Booter.h"
#include "framework/DependencyResolution/Resolver.h"

namespace Tessarin {

WidgetTest::WidgetTest() {
  std::filesystem::create_directory(AssetFolder::root + "/resources");  // Tests may write into this one too.
  for (const std::filesystem::path folder : {"", "resources"})
    for (const auto& each : std::filesystem::directory_iterator(std::filesystem::absolute("assets" / folder)))
      if (const auto link = AssetFolder::root / folder / each.path().filename();
          !std::filesystem::exists(link))
        std::filesystem::create_symlink(each.path(), link);
  Aldoran::Boot::Booter::Run(Aldoran::BootStep::PreBoot);

  const auto addressables = std::make_shared<AddressablesController>();
  assetLoader = std::make_shared<AssetLoaderController>(addressables);
  forget(addressables->InitializeAsync(&downloads, &scenes, {}));
  localization = Resolver::GetInstance<ILocalizationProvider>();
  forget(localization->LoadCulture(Culture("en-US"), TextSet::Complete));
  frames(5);
}

AssetUse WidgetTest::Read(const std::string& keyOrJson) {
  const bool isJson = keyOrJson.starts_with('{');
  const std::string file = (isJson ? "Written" + std::to_string(_files.size()) : keyOrJson) + ".json";
  if (isJson) write(file, keyOrJson);
  return _files.emplace_back(AssetReader().read(file));
}

SceneObject& WidgetTest::Place(const std::string& json, SceneObject* parent) {
  return instantiate(*Load<SceneObject>(json), parent);
}

SceneObject& WidgetTest::Show(const std::string& json) {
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
