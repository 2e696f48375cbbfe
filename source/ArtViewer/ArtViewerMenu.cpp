/*
 * Collects the buttons below the header's parent and switches them together. Each refresh ends
 * with the menu hidden.
 */
#include "ArtViewer/ArtViewerMenu.h"

#include "engine/reflection/Class.h"

template struct reflect::Class<Tessarin::ArtViewerSubMenu, engine::Component>;
template struct reflect::Class<Tessarin::CanvasElementPressed, engine::Component>;

template struct engine::Callable<&Tessarin::ArtViewerSubMenu::ToggleMenu>;

namespace Tessarin {

void ArtViewerSubMenu::RefreshSubMenuItems() {
  _buttons.clear();
  const SceneObject& group = object().parent() ? *object().parent() : object();
  for (Button* button : group.findAllBelow<Button>(Search::All)) _buttons.emplace_back(button);
  HideMenu();
}

void ArtViewerSubMenu::SetButtonsActive(bool isActive) {
  // The list may contain the header's own button, which has to stay visible so that the menu can
  // be opened again.
  for (const Ref<Button>& button : _buttons)
    if (button && &button->object() != &object()) button->object().setActive(isActive);
  _menuIsHidden = !isActive;
}

}  // namespace Tessarin
