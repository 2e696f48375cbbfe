#include <filesystem>

#include "Data/Tutorial/FTUEDatabase.h"
#include "engine/assets/AssetReader.h"
#include "framework/UserExperience/BaseCondition.h"
#include "framework/UserExperience/BaseStatement.h"
#include "framework/UserExperience/Ids.h"
#include "framework/UserExperience/Settings.h"
#include "framework/UserExperience/UI/UXInterfaceElement.h"
#include "support/LoopTest.h"

namespace Aldoran::UserExperience {
namespace {

// Looks up what the game's guided sequences name.
class SequencesTest : public LoopTest {
 protected:
  SequencesTest() {
    const Ref<ISettings> settings = SettingsProvider().Get();
    Add<EventId>(settings->GetSupportedEventIds());
    Add<ElementTag>(settings->GetSupportedTags());
    reflect::visitFields(*database, [&](const reflect::Type& type, const void* value) {
      if (type.kind == reflect::Kind::Text)
        _known[&reflect::typeOf<EventId>()].insert(*static_cast<const Text*>(value));
    });
    for (const auto& [id, sequence] : database->GetSequences())
      _known[&reflect::typeOf<SequenceId>()].insert(id);
    for (const auto& each : std::filesystem::recursive_directory_iterator("assets/ui"))
      AddElementsOf(each.path());
  }

  template <class T>
  void CheckFields(T& object) {
    reflect::visitFields(object, [&](const reflect::Type& type, void* value) {
      if (&type == &reflect::typeOf<Condition>())
        if (const auto& condition = *static_cast<Condition*>(value))
          CheckFields(const_cast<BaseCondition&>(*condition));
      if (const auto known = _known.find(&type); known != _known.end()) {
        const auto& id = *static_cast<Text*>(value);
        EXPECT_TRUE(id.empty() ||
                    std::ranges::any_of(known->second, [&](const Text& each) { return Fits(id, each); }))
            << "nothing is called \"" << id.view() << '"';
      }
    });
  }

  const AssetUse file = AssetReader().read("application/databases/Tutorial.json");
  const Ref<Tessarin::FTUEDatabase> database = file.get<Tessarin::FTUEDatabase>();

 private:
  template <class Id>
  void Add(const List<Text>& ids) {
    _known[&reflect::typeOf<Id>()].insert(ids.begin(), ids.end());
  }
  void AddElementsOf(const std::filesystem::path& path) {
    if (path.extension() != ".json") return;
    const AssetUse file = AssetReader().read(path.lexically_relative("assets"));
    if (const auto view = file.find<SceneObject>())
      for (const auto* element : view->findAllBelow<UXInterfaceElement>(Search::All))
        _known[&reflect::typeOf<ElementId>()].insert(element->GetId());
  }

  // Entries of lists have ids with a place for what they show: "Creature_{0}".
  static bool Fits(std::string_view id, std::string_view known) {
    const std::size_t place = known.find("{0}");
    if (place == std::string_view::npos) return id == known;
    return id.starts_with(known.substr(0, place)) && id.ends_with(known.substr(place + 3));
  }
  std::map<const reflect::Type*, std::set<Text>> _known;
};

TEST_F(SequencesTest, EverythingTheyNameExists) {
  for (const auto& each : database->GetAllTemplates()) {
    SCOPED_TRACE(each->name());
    CheckFields(*each);
    for (const auto& statement : each->Sequence->GetAllStatements()) CheckFields(*statement);
  }
}

}  // namespace
}  // namespace Aldoran::UserExperience
