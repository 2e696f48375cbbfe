/*
 * Gives the Canvas on the same object its camera, sorting layer and plane distance, which
 * TrackingArrow also reads to place its arrow on that plane.
 */
#include "Game/Presentation/Widgets/GameScreenCanvasController.h"

#include "engine/scene/SceneObject.h"

template struct reflect::Class<Tessarin::GameScreenCanvasController, engine::Component,
                               Tessarin::GameScreenCanvasControllerFields>;

namespace Tessarin {

void GameScreenCanvasController::SetupCanvas(Ref<Camera> camera) {
  const Ref canvas = object().find<Canvas>();
  canvas->setCamera(std::move(camera));
  canvas->setPlaneDistance(_planeDistance);
  canvas->setSortingLayer(_sortingLayer);
}

}  // namespace Tessarin
