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

// The licence agreement, on a panel above the rest of its view. It is shown by switching its object on.
//
// A tap on a link opens its address. A link turns dark under the finger when it is written like this:
//
//   <link="https://…"><color=#8588FE>our rules</color></link>
class EULAWidget final : public Component, public PressListener, EULAWidgetFields {
 public:
  // Only the first call counts, so the text stays in that language until somebody updates it.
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
  std::optional<std::size_t> _linkStartIndex;  // Where the colour tag of the pressed link begins in the text.
};

}  // namespace Tessarin
