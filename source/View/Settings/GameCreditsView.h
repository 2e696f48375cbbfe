#pragma once
#include "View/TessarinView.h"
#include "View/ViewNeeds.h"

namespace engine {
class Button;
}

namespace Tessarin {

class CreditsTextPoolingScrollHandler;

struct GameCreditsViewFields {
  Ref<Button> _backButton;
  Ref<CreditsTextPoolingScrollHandler> _poolingScrollHandler;
};

// Base of the screens with one long text. In the text, "|" ends an entry, and an entry "<img>KEY</img>" is a
// sprite.
class GameCreditsView : public TessarinView,
                        public ILocalizedView,
                        public ISessionSpriteView,
                        GameCreditsViewFields {
 protected:
  virtual const char* GetTextKey() const = 0;

  void OnStartOpening() override;
  void OnStartClosing() override;

 private:
  void HandleItemShown(SceneObject& item, int index);
  void HandleItemHidden(SceneObject& item, int index);

  std::vector<std::string> _text;  // The entries.
};

class LegalView final : public GameCreditsView {
 protected:
  const char* GetTextKey() const override { return "Legal_desc"; }
};

}  // namespace Tessarin
