/*
 * Passes a screen's header settings on each time the screen's view starts to open. The header must
 * have arrived through SetWorldMapHeaderView by then, or that opening changes nothing.
 */
#include "View/WorldMap/WorldMapHeaderConfigurer.h"

#include "View/WorldMap/WorldMapHeaderView.h"

template struct reflect::Class<Tessarin::WorldMapHeaderConfigurer, engine::Component,
                               Tessarin::WorldMapHeaderConfigurerFields>;

namespace Tessarin {

void WorldMapHeaderConfigurer::onCreated() {
  auto* view = object().find<Aldoran::UI::View>();
  if (!view) throw NotFoundError('"' + object().name() + "\" has no view for its header's configuration");
  view->OnStateChanged.add(this, [this](Aldoran::UI::View&, Aldoran::UI::ViewStateChangedInfo change) {
    if (change.NewState == Aldoran::UI::ViewState::Opening) ApplyConfiguration();
  });
}

// A view of another class becomes null in the cast, which turns ApplyConfiguration into a no-op.
void WorldMapHeaderConfigurer::SetWorldMapHeaderView(Ref<Aldoran::UI::View> header) {
  _worldMapHeaderView = dynamic_cast<WorldMapHeaderView*>(header.get());
}

void WorldMapHeaderConfigurer::ApplyConfiguration() {
  if (!_worldMapHeaderView) return;
  _worldMapHeaderView->ApplyConfiguration(_worldMapHeaderConfiguration);
  // With the title disabled, the header keeps the text and icon it was last given.
  if (_worldMapHeaderConfiguration && _worldMapHeaderConfiguration->IsTitleEnabled)
    _worldMapHeaderView->SetTitle(_titleTextLocalizationKey, _titleIconSprite);
}

}  // namespace Tessarin
