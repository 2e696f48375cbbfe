/*
 * Renders roster screens and the arrival popup twice each, with and without the figure, and
 * demands that the pixels which differ touch no glyph, band or control. For each id, Check gives
 * the player that character and opens the roster screen, then CheckArrival shows the same
 * character in the popup. Both end in CheckOpen, which waits, compares, closes the view and clears
 * its preview. The views are loaded once per test and reused for the following ids, so a check has
 * to leave them closed and empty. The test runs once per Audience, because screen shape and
 * language decide where the texts lie.
 */
#include "Core/AssetLoader/AssetLoaderController.h"
#include "Data/Player/PlayerDataController.h"
#include "Data/Player/UnlockablesDataController.h"
#include "Data/Player/UserDataController.h"
#include "Data/Presentation/CharacterTemplate.h"
#include "Data/Presentation/ItemTemplates.h"
#include "Data/Templates/Databases.h"
#include "View/Roster/CharacterView.h"
#include "View/Roster/DinosaurView.h"
#include "View/Roster/PrefabPreviewWidget.h"
#include "View/Roster/UnlockDinoPopup.h"
#include "View/ScreenTest.h"
#include "View/WorldMap/WorldMapCharacterVisualsContainer.h"
#include "engine/canvas/Control.h"
#include "engine/canvas/Label.h"
#include "engine/canvas/Rectangle.h"
#include "engine/display/Display.h"
#include "framework/AddressableAssets/LoadingTest.h"
#include "support/Pictures.h"

namespace Tessarin {
namespace {

struct Audience {
  const char* name;
  int width, height;
  const char* culture;
};

// The screens of heroes and creatures with their real figures, which move.
class RosterFiguresTest : public SessionScreenTest, public testing::WithParamInterface<Audience> {
 protected:
  // Size and language are set before the test body loads its views. The base class has already
  // chosen en-US, which speak replaces here.
  RosterFiguresTest() {
    Device::facts().setScreenSize(GetParam().width, GetParam().height);
    speak(GetParam().culture);
    // Nobody awaits this initialization, so the frames after it give it time before a screen uses
    // the asset loader.
    forget(_addressables->InitializeAsync(&_downloads, &_scenes, {}));
    frames(5);
  }

  // Puts the character straight into the player's data. The object id is derived from the
  // definition, as in "ownDino_Raptor", so each character gets an object of its own.
  void Own(const char* id) const {
    CharacterSplinteredState state{.objectId = std::string("own") + id, .version = 1};
    state.data = {.rank = 1, .definitionId = id, .level = 7};
    session.userData->GetUnlockablesDataController().UpdateData(state);
  }

  template <class RosterScreen>
  void Check(RosterScreen& view, const char* id) {
    SCOPED_TRACE(id);
    Own(id);
    typename RosterScreen::Parameters parameters;
    parameters.Characters = _characters.get<CharacterDatabase>();
    parameters.CharacterVisuals = _visuals.get();
    parameters.CharacterIdToFocus = id;
    parameters.AssetLoader = _assetLoader;
    // Decided at compile time: the line below exists only for a screen whose parameters have
    // Equipments, which lets one template serve both roster views.
    if constexpr (requires { parameters.Equipments; })
      parameters.Equipments = _equipments.get<EquipmentDatabase>();
    view.Open(Args(parameters));
    CheckOpen(view, id);
  }
  void CheckArrival(UnlockDinoPopup& popup, const char* id) {
    SCOPED_TRACE(id);
    const auto data = std::make_shared<UnlockDinoPopupData>();
    const DataModels::Character& creature = session.GetContent().Characters.at(id);
    const Ref<const CharacterTemplate> look = _characters.get<CharacterDatabase>()->GetTemplateById(id);
    // LoadFigure awaits nothing, so its result can be taken at once. The entry points into the
    // session's content, which outlives the popup's use of it.
    data->UnlockableCharacters.push_back(
        {.Character = &creature,
         .CharacterTemplate = look,
         .CharacterPrefab = LoadFigure(look->PreviewPrefab.runtimeKey()).result()});
    data->SpritesContainer = sprites;
    data->Masteries = &session.userData->GetPlayerDataController().GetMasteries();
    data->ShowDinosaurButton = true;
    popup.Open(Args(data, Ref(_assetLoader.get())));
    // The prefix keeps the pictures apart: "NewDino_Raptor" for the popup, "Dino_Raptor" for the
    // roster screen.
    CheckOpen(popup, format("New{0}", id));
  }

 private:
  void CheckOpen(View& view, const Text& picture) const {
    frames(60);
    savePictureIfAsked(format("figures/{0}-{1}", picture, GetParam().name));
    ExpectNothingCovered(view.object());
    view.CloseImmediate();
    // The view is closed by now, hence Search::All, which the lookup in the open screen doesn't
    // need. Without clearing, the old figure could still be there when the next id is shown.
    Ref(view.object().findBelow<PrefabPreviewWidget>(Search::All))->ClearPreview();
    frames(2);
  }

  struct Part {
    std::string name;
    Rect area;  // On the screen.
  };
  // Collects one area per glyph instead of one per label, so a figure may reach into the empty
  // part of a label's rectangle. It has to run while the texts are visible, because hidden labels
  // are skipped.
  static std::vector<Part> FindTextsAndButtons(const SceneObject& screen) {
    std::vector<Part> found;
    for (const Label* label : screen.findAllBelow<Label>())
      if (label->shown())
        for (const TextLayout::Glyph& glyph : label->glyphs()) {
          const Rect& cell = glyph.cell;
          // Glyph cells are relative to their label, so two opposite corners are converted and
          // subtracted. Corners at (100, 40) and (112, 60) on the screen give a size of 12 by 20.
          const Vec2 low = label->rectangle().toScreen({cell.x, cell.y});
          const Vec2 size = label->rectangle().toScreen({cell.x + cell.width, cell.y + cell.height}) - low;
          found.push_back({std::string(label->visibleText()), {low.x, low.y, size.x, size.y}});
        }
    if (SceneObject* ribbon = screen.findChild("Band"))
      found.push_back({ribbon->name(), Rectangle::of(*ribbon).screenRect()});
    for (const Control* control : screen.findAllBelow<Control>())
      found.push_back({control->object().name(), Rectangle::of(control->object()).screenRect()});
    return found;
  }

  // Compares the screen with and without the figure, while its texts and buttons are hidden.
  static void ExpectNothingCovered(const SceneObject& screen) {
    SceneObject& front = *Ref(screen.findChild("Safe"));
    // Must come before the front is switched off, or no label would count as shown.
    const std::vector<Part> parts = FindTextsAndButtons(front);
    // Texts and buttons would hide the figure's pixels beneath them, and just those overlaps would
    // then go unnoticed.
    front.setActive(false);
    Display with, without;
    with.draw();
    const Ref turntable = Ref(screen.findBelow<PrefabPreviewWidget>())->object().findChild("Turntable");
    // The figure isn't switched on again, as CheckOpen closes the view and clears the preview
    // right after this comparison.
    turntable->child(1).setActive(false);  // Behind the pedestal.
    without.draw();
    front.setActive(true);

    const Display::Pixels pixels = with.pixels(), others = without.pixels();
    int seen = 0;
    // A set, because one part is usually hit by many pixels and should be named once in the
    // failure.
    std::set<std::string> covered;
    for (std::size_t i = 0; i < pixels.values.size(); ++i) {
      if (pixels.values[i] == others.values[i]) continue;
      ++seen;
      // Pixels are stored row by row, and their rows run against the screen's y axis. At 1280 by
      // 720, index 2570 is x = 10 in row 2, which becomes the point (10, 717).
      const int x = static_cast<int>(i) % pixels.width, y = static_cast<int>(i) / pixels.width;
      const Vec2 point{static_cast<float>(x), static_cast<float>(pixels.height - 1 - y)};
      for (const Part& part : parts)
        if (part.area.contains(point)) covered.insert(part.name);
    }
    EXPECT_EQ(covered, std::set<std::string>());
    // Without this bound a missing figure would pass: both renderings would be equal and nothing
    // could be covered.
    EXPECT_GT(seen, 10'000) << "the figure is there";
  }

  const AssetUse _characters = AssetUse::of("application/databases/Characters.json"),
                 _equipments = AssetUse::of("application/databases/Equipment.json");
  // Releasing does nothing here, because LoadFigure keeps the figures in use itself.
  const std::shared_ptr<WorldMapCharacterVisualsContainer> _visuals =
      std::make_shared<WorldMapCharacterVisualsContainer>(WorldMapCharacterVisualsContainer::Operations{
          .LoadVisualAsync =
              [](const auto& character) { return LoadFigure(character.PreviewPrefab.runtimeKey()); },
          .ReleaseVisual = [](const auto&) {},
          .LoadLockedMaterialAsync = [](const auto&) { return LoadNoMaterial(); },
          .ReleaseLockedMaterial = [](const auto&) {}});
  static Task<Ref<SceneObject>> LoadFigure(Text key) {
    // Static, so a figure stays in use after its first request and is shared by the roster
    // screens, the popup and both audiences.
    static std::map<Text, AssetUse> figures;
    co_return figures.try_emplace(key, AssetUse::of(key + ".json")).first->second.get<SceneObject>();
  }
  static Task<Ref<Material>> LoadNoMaterial() { co_return nullptr; }
  Aldoran::AddressableAssets::TestDownloadController _downloads;
  Aldoran::AddressableAssets::TestSceneController _scenes;
  const std::shared_ptr<AddressablesController> _addressables = std::make_shared<AddressablesController>();
  // Built from _addressables and therefore declared after it, since members are initialized in the
  // order of their declaration.
  const std::shared_ptr<AssetLoaderController> _assetLoader =
      std::make_shared<AssetLoaderController>(_addressables);
};

TEST_P(RosterFiguresTest, CoverNoTextAndNoButton) {
  auto& creatures = load<DinosaurView>();
  auto& arrival = load<UnlockDinoPopup>();
  for (const char* id : {"Dino_Raptor", "Dino_Ankylosaur", "Dino_Dimetrodon", "Dino_Parasaur",
                         "Dino_Pterosaur", "Dino_Triceratops"}) {
    Check(creatures, id);
    CheckArrival(arrival, id);
  }
  auto& heroes = load<CharacterView>();
  for (const char* id : {"Hero_Mara", "Hero_Teo", "Hero_Ilka"}) {
    Check(heroes, id);
    CheckArrival(arrival, id);
  }
}

// The names end up in the test names, where only letters, digits and underscores are allowed, and
// in the file names of the pictures.
INSTANTIATE_TEST_SUITE_P(, RosterFiguresTest,
                         testing::Values(Audience{"English16to9", 1280, 720, "en-US"},
                                         Audience{"German4to3", 1024, 768, "de-DE"}),
                         [](const auto& each) { return each.param.name; });

}  // namespace
}  // namespace Tessarin
