#pragma once
#include "Data/Configurations/WorldMapConfigurations.h"
#include "View/IWorldMapHeaderConfigurer.h"
#include "engine/assets/Sprite.h"

namespace Tessarin {

class WorldMapHeaderView;

struct WorldMapHeaderConfigurerFields {
  Ref<WorldMapHeaderConfiguration> _worldMapHeaderConfiguration;
  Text _titleTextLocalizationKey;
  Ref<Sprite> _titleIconSprite;
};

// Adapts the world map's header to a screen whenever that opens. Belongs on the object of the screen's view.
class WorldMapHeaderConfigurer final : public Component,
                                       public IWorldMapHeaderConfigurer,
                                       WorldMapHeaderConfigurerFields {
 public:
  void SetWorldMapHeaderView(Ref<Aldoran::UI::View> header) override;
  void ApplyConfiguration();

 protected:
  void onCreated() override;

 private:
  Ref<WorldMapHeaderView> _worldMapHeaderView;
};

}  // namespace Tessarin
