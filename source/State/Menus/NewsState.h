#pragma once
#include "State/StateRoles.h"
#include "State/TessarinStateBase.h"

namespace Tessarin {

class NewsView;

// The news screen. Code that leads here must first tell the screen whether it opens by itself.
class NewsState final : public TessarinStateBase, public IBackableState {
 public:
  StateContext GetBackStateData() const override { return {ContextType::News, {}}; }

 protected:
  void OnEnter() override;
  void OnExit() override;

 private:
  Ref<NewsView> _newsView;
};

}  // namespace Tessarin
