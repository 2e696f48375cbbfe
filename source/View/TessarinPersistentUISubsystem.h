#pragma once
#include "View/BaseUISubsystem.h"

namespace Tessarin {

class PersistentViewProvider;

// Manages the views that exist as long as the program runs.
class TessarinPersistentUISubsystem final : public BaseUISubsystem {
 public:
  TessarinPersistentUISubsystem(const UISubsystemDependencies& dependencies,
                                Ref<PersistentViewProvider> persistentViewProvider);
  Steps Load();

 private:
  Ref<PersistentViewProvider> _persistentViewProvider;
};

}  // namespace Tessarin
