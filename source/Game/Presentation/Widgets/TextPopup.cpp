/*
 * Sizes a text panel together with its background, and sets its rotation on each activation.
 */
#include "Game/Presentation/Widgets/TextPopup.h"

#include "engine/camera/Camera.h"
#include "engine/canvas/Rectangle.h"

template struct reflect::Class<Tessarin::TextPopup, engine::Component, Tessarin::TextPopupFields>;

namespace Tessarin {

void TextPopup::SetSize(float x, float y) {
  _size = {x, y};
  if (_background) _background->setLocalScale({x, y, 0});
  _textMesh->rectangle().setSize(_size);
}

void TextPopup::onEnabled() {
  SetSize(_size.x, _size.y);
  if (const Camera* camera = Camera::main()) transform().lookAt(camera->transform().position());
  // Only the turn about the y axis is replaced. If looking at the camera gives (20, 35, 0), the
  // panel gets (20, 180, 0).
  const Vec3 angles = transform().rotation().eulerAngles();
  transform().setRotation(Quaternion::fromEuler({angles.x, kLookAtYEulerAngle, angles.z}));
}

}  // namespace Tessarin
