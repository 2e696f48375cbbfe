#pragma once
#include "framework/UI/View.h"

namespace Tessarin {

// A component on a view's object that has to know the world map's header, mostly to adapt it to that screen.
class IWorldMapHeaderConfigurer {
 public:
  virtual ~IWorldMapHeaderConfigurer() = default;
  virtual void SetWorldMapHeaderView(Ref<Aldoran::UI::View> header) = 0;
};

}  // namespace Tessarin
