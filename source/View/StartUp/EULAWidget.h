#pragma once
#include "engine/canvas/Label.h"
#include "engine/canvas/Pointers.h"
#include "framework/Names.h"

namespace engine {
class Button;
}

namespace Tessarin {

struct EULAWidgetFields {
  Ref<Label> _eulaText;
  Ref<Button> _eulaCloseButton;
  Ref<Button> _eulaBackgroundButton;
};

// Shows the licence agreement on top of its view. Activate its object to show it.
//
// A tap on a link opens the link's address. A link that is written like this turns dark while it is pressed:
//
//   <link="https://…"><color=#8588FE>our rules</color></link>
class EULAWidget final : public Component, public PressListener, EULAWidgetFields {
 public:
  // Only the first call has an effect. After a change of the language call UpdateText().
  void Initialize(const ILocalizationProvider& localizationProvider);
  void UpdateText(const ILocalizationProvider& localizationProvider);

  void Show();
  void Hide();
  Event<> OnHidden;
  bool IsShown() const { return activeAndEnabled(); }

 protected:
  void validate() override;

 private:
  void onPointerDown(const PointerEvent& pointer) override;
  void onPointerUp(const PointerEvent&) override { ReleaseLink(); }
  void onClick(const PointerEvent& pointer) override;

  std::optional<TextLink> FindLink(const PointerEvent& pointer) const;
  void ReleaseLink();
  void SetColorTag(std::size_t index, std::string_view tag);

  bool _initialized = false;
  std::optional<std::size_t> _linkStartIndex;  // The position of the pressed link's colour tag in the text.
};

}  // namespace Tessarin
