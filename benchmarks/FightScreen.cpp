// A frame of a fight's screen, without the fight and without drawing: once with constant values, and once
// with values that change as in a fight.
#include <benchmark/benchmark.h>

#include "Core/Sprites/SpritesContainer.h"
#include "Data/Presentation/CharacterTemplate.h"
#include "View/Mission/EnduranceBar.h"
#include "View/Mission/GameView.h"
#include "View/Mission/GameplayHeaderView.h"
#include "View/Mission/SummonButton.h"
#include "engine/assets/AssetFolder.h"
#include "engine/assets/AssetUse.h"
#include "engine/canvas/Layout.h"
#include "engine/scene/Instantiate.h"
#include "framework/Boot/Booter.h"
#include "framework/DependencyResolution/Resolver.h"
#include "framework/Localization/ILocalizationProvider.h"

namespace Tessarin {
namespace {

// Boots the framework, loads the texts and opens the header and the game view with filled summon
// buttons. The constructor does all this, so that the measured loop has only PassFrame() to call.
class ShownFightScreen {
 public:
  ShownFightScreen() {
    Aldoran::Boot::Booter::Run(Aldoran::BootStep::PreBoot);
    _texts = Resolver::GetInstance<ILocalizationProvider>();
    // The result isn't awaited. The frames that follow give the loading time to finish before the
    // views open.
    forget(_texts->LoadCulture(Culture("en-US"), TextSet::Complete));
    for (int i = 0; i < 5; ++i) Loop::frame(kFrame);

    Open<GameplayHeaderView>("GameplayHeaderView");
    _view = &Open<GameView>("GameView");
    // The reference stays valid through the loop below, because nothing more is added to _files.
    const AssetUse& raptor = _files.emplace_back(AssetUse::of("characters/Raptor/Raptor.json"));
    for (const Ref<SummonButton>& button : _view->GetSummonButtons())
      button->SetCompanion(9, *raptor.get<CompanionTemplate>());
  }
  // Runs before the members are destroyed, so _sprites, which views may use, still exists during
  // the reset.
  ~ShownFightScreen() {
    _files.clear();
    Loop::reset();
  }

  void PassFrame(bool isFighting) {
    if (isFighting) {
      // Rises from 0 to about 10 in some 500 frames, or 17 seconds, and then starts again. The
      // value differs from frame to frame, so the views can't skip the work for an unchanged one.
      _points = _points < 10 ? _points + 0.02f : 0;
      _view->SetAmount(_points, 10);
      for (const Ref<SummonButton>& button : _view->GetSummonButtons()) button->HandleAPChanged(_points);
      _view->GetEnduranceBar()->UpdateEndurance(_points, 10);
    }
    Loop::frame(kFrame);
  }

 private:
  static constexpr double kFrame = 1 / 30.0;

  template <class T>
  T& Open(const std::string& name) {
    const AssetUse& file = _files.emplace_back(AssetUse::of("ui/mission/" + name + ".json"));
    T& view = *instantiate(*file.get<SceneObject>()).find<T>();
    view.SetLocalizationProvider(_texts.get());
    // Decided at compile time, since a view without this base need not have the setter. It comes
    // before Open(), like the texts.
    if constexpr (std::derived_from<T, ISessionSpriteView>) view.SetSessionSpritesContainer(&_sprites);
    view.Open();
    return view;
  }

  SpritesContainer _sprites;
  std::vector<AssetUse> _files;
  std::shared_ptr<ILocalizationProvider> _texts;
  Ref<GameView> _view;
  float _points = 0;
};

}  // namespace

void frameOfTheFightScreen(benchmark::State& state) {
  ShownFightScreen screen;
  for (auto _ : state) screen.PassFrame(state.range() != 0);
}
BENCHMARK(frameOfTheFightScreen)->ArgName("fighting")->Arg(0)->Arg(1)->Unit(benchmark::kMicrosecond);

}  // namespace Tessarin
