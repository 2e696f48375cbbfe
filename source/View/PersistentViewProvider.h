#pragma once
#include "framework/UI/IViewProvider.h"

namespace Tessarin {

struct PersistentViewProviderFields {
  List<Ref<Aldoran::UI::View>> _views;  // For example "@ui/startup/BootView".
};

// Lists the views that exist as long as the program runs. Belongs on the object of their
// ViewControllerBehaviour.
class PersistentViewProvider final : public Component,
                                     public Aldoran::UI::IPersistentViewProvider,
                                     PersistentViewProviderFields {
 public:
  Aldoran::UI::ViewTemplates GetPersistentViews() const override { return {_views.begin(), _views.end()}; }
};

}  // namespace Tessarin
