#pragma once
#include "View/BaseUISubsystem.h"

namespace Tessarin {

class PersistentViewProvider;

// The views that live as long as the program.
class TessarinPersistentUISubsystem final : public BaseUISubsystem {
 public:
  TessarinPersistentUISubsystem(const UISubsystemDependencies& dependencies,
                                Ref<PersistentViewProvider> persistentViewProvider);
  Steps Load();

 private:
  Ref<PersistentViewProvider> _persistentViewProvider;
};

}  // namespace Tessarin
