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

// Stands beside a view, and brings the header of the world map into the form that this screen wants whenever the view
// opens.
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
