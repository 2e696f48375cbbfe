/*
 * Runs the viewer's scene: it fills the lists of models and lights, connects the sliders and
 * dropdowns, and turns touches into camera movement. Every change of model goes through LoadModel,
 * whose routine first clears what belonged to the old model, waits for the end of the frame, and
 * then shows the new one and rebuilds its animations, colours, shapes and equipment.
 * ShowSelectedModel sets _current3DModel, on which all those later steps depend. onUpdate handles
 * what runs in each frame: touches, the turntable and autoplay. The switches change one setting
 * each and then refresh their own label.
 */
#include "ArtViewer/ArtViewer.h"

#include "ArtViewer/ArtViewerCustomizationController.h"
#include "ArtViewer/ArtViewerEquipment.h"
#include "ArtViewer/ArtViewerEventReceiver.h"
#include "ArtViewer/ArtViewerMenu.h"
#include "ArtViewer/CharacterUtils.h"
#include "ArtViewer/LightingTemplate.h"
#include "engine/animation/Animator.h"
#include "engine/camera/Camera.h"
#include "engine/input/Input.h"
#include "engine/rendering/PostProcessLayer.h"
#include "engine/rendering/Renderer.h"
#include "engine/scene/Callable.h"

namespace Tessarin {

static const char* WordFor(bool value) { return value ? "True" : "False"; }

static void SetText(const Ref<Label>& label, const std::string& text) {
  if (label) label->setText(text);
}

// The listeners report later changes only, so the first model and the first lighting are loaded by
// direct calls.
void ArtViewer::onStart() {
  GenerateVisualButtons();
  if (VisualDropdown) VisualDropdown->onValueChanged.add(this, [this](int) { LoadModel(); });
  if (AnimationDropdown) AnimationDropdown->onValueChanged.add(this, [this](int) { LoadAnimation(); });
  LoadModel();

  GenerateLightingButtons();
  if (LightingDropdown) LightingDropdown->onValueChanged.add(this, [this](int) { LoadLighting(); });
  LoadLighting();
  UpdateEnvironmentModelUI();
  UpdateTurntableUI();

  if (CameraZoomSlider) CameraZoomSlider->onValueChanged.add(this, [this](float) { UpdateZoom(); });
  if (EngineSpeedSlider) {
    EngineSpeedSlider->onValueChanged.add(this, &ArtViewer::SetEngineSpeed);
    // ToggleEngineSpeedSlider reads its state from the slider's visibility, so the slider starts
    // hidden to agree with _engineSpeedEnabled, which starts as false.
    EngineSpeedSlider->object().setActive(false);
  }
  UpdateEngineSpeedUI();
  int& detail = Device::facts().shaderDetail;
  // Only caps the detail: 1000 would become 600, while 250 would stay 250.
  detail = std::min(detail, HighQualityMaxShaderLOD);
  UpdateShaderLODUI();
}

void ArtViewer::onUpdate() {
  GetInputs();
  UptateTurntable();
  UpdateAnimationDemo();
}

// ---- The model

void ArtViewer::GenerateVisualButtons() {
  // Option i of the dropdown and entry i of _visualList are the same model. ShowSelectedModel
  // relies on this when it uses the dropdown's value as an index.
  if (!Visuals || !VisualDropdown) return;
  _visualList.clear();
  List<Text> names;
  for (SceneObject* model : Visuals->children()) {
    _visualList.emplace_back(model);
    names.push_back(model->name());
  }
  VisualDropdown->setOptions(std::move(names));
}

// When it is called twice in a frame, only the last call places the model and its buttons.
void ArtViewer::LoadModel() {
  stopRoutine(_loading);
  _loading = startRoutine(LoadModelRoutine());
}

Steps ArtViewer::LoadModelRoutine() {
  _animationDemoActive = false;
  UpdateAutoPlayUI();
  ResetUIForNextModel();
  co_yield endOfFrame;

  // The old model is tidied up before ShowSelectedModel, which overwrites _current3DModel and the
  // saved graph. The receiver has to drop its accessories while it is still known.
  if (_currentAnimEventReceiver) _currentAnimEventReceiver->ClearAccessories();
  _currentAnimEventReceiver = nullptr;
  // Gives the old model the graph it had when it was shown, because LoadAnimation may have put a
  // clip into one of its slots.
  if (Animator* animator = _current3DModel ? _current3DModel->find<Animator>() : nullptr)
    animator->setGraph(_currentModelDefaultController);
  _currentModelDefaultController = nullptr;
  ShowSelectedModel();
  // The steps below use _current3DModel without a check of their own.
  if (!_current3DModel) co_return;

  SetChildrenRenderers(*_current3DModel);
  ShowShadows();
  // The size has to be known before UpdateZoom, which derives the distance from it. The default
  // equipment comes last and so has no part in the size.
  _current3DModelVolume = GetCurrentModelSize();
  UpdateZoom();
  GenerateAnimationButtons();
  GetModelShaderControllers();
  GetModelBlendShapes();
  GetModelEquipment();
  LoadDefaultEquipment();
}

// Switches on the chosen model and switches off the others. Without a dropdown the first entry is
// chosen; if the chosen entry is null or doesn't exist, _current3DModel stays null.
void ArtViewer::ShowSelectedModel() {
  _current3DModel = nullptr;
  _masterJointChar = nullptr;
  const int selected = VisualDropdown ? VisualDropdown->value() : 0;
  for (int i = 0; i < std::ssize(_visualList); ++i) {
    const Ref<SceneObject>& model = _visualList[i];
    if (!model) continue;
    model->setActive(i == selected);
    if (i != selected) continue;
    _current3DModel = model;
    if (const Animator* animator = model->find<Animator>()) {
      // Saved before any clip is chosen, so that the model's own graph can be restored later. A
      // model without an animator keeps no graph and no skeleton root.
      _currentModelDefaultController = animator->graph;
      _masterJointChar = CharacterUtils::GetCharacterJoint(model, CharacterUtils::_kJointChar);
    }
  }
}

void ArtViewer::ResetUIForNextModel() {
  ClearCustomization();
  if (BlendShapeDropdown) {
    BlendShapeDropdown->setOptions({});
    BlendShapeDropdown->object().setActive(false);
  }
  if (ControlSlider) {
    ControlSlider->object().setActive(false);
    // Drops all listeners at once, so that the slider no longer acts on the shapes of the model
    // that is leaving.
    ControlSlider->onValueChanged = {};
  }
  if (AnimationDropdown) AnimationDropdown->object().setActive(false);
  if (_engineSpeedEnabled) ToggleEngineSpeedSlider();
}

// Each list is emptied by the exchange before its objects are destroyed, so the members never hold
// destroyed controllers. _currentEquipmentBank must still be the old model's here;
// GetModelEquipment replaces it later.
void ArtViewer::ClearCustomization() {
  for (const auto& controller : std::exchange(_shaderControllers, {}))
    if (controller) controller->object().destroy();
  if (_currentEquipmentBank) {
    for (ArtViewerEquipment::EquipmentCategory& category : _currentEquipmentBank->Equipments)
      if (const auto instance = std::exchange(category.EquipmentInstance, nullptr)) instance->destroy();
  }
  for (const auto& controller : std::exchange(_equipmentControllers, {}))
    if (controller) controller->object().destroy();
}

// Runs for the whole model and again for each equipment part that is attached later, so that both
// get the same settings.
void ArtViewer::SetChildrenRenderers(const SceneObject& root) {
  for (Renderer* renderer : root.findAllBelow<Renderer>(Search::All)) {
    renderer->receivesShadows = false;
    if (auto* skinned = dynamic_cast<SkinnedRenderer*>(renderer)) skinned->updatesOffScreen = true;
  }
}

// The depth has the least weight, so that long figures don't push the camera away.
float ArtViewer::GetCurrentModelSize() const {
  // The largest single renderer counts, not the sum of them. One of 1 x 2 x 3 gives 1 + 2 + 3 / 3
  // = 4. Without renderers the result is 0.
  float largest = 0;
  for (const Renderer* renderer : _current3DModel->findAllBelow<Renderer>()) {
    const Vec3 size = renderer->bounds().size();
    largest = std::max(largest, size.x + size.y + size.z / 3);
  }
  return largest;
}

// ---- The camera

void ArtViewer::UpdateZoom() {
  if (!CameraZoomSlider || !MainCamera) return;
  // With a size of 4, the slider at 0 gives 9, at 0.5 gives 5 and at 1 gives 1. The added 1 keeps
  // the camera off the figure, even when the size is 0.
  const float distance = 2 * _current3DModelVolume * (1 - CameraZoomSlider->value()) + 1;
  MainCamera->transform().setLocalPosition({0, 1, distance});
}

void ArtViewer::GetInputs() {
  const std::span<const Touch> touches = Input::touches();
  // Lifting all fingers ends both gestures, so the next touch starts from its own position.
  if (touches.empty()) {
    _isRotatingCamera = false;
    _isPanningCamera = false;
    return;
  }
  if (!CameraOrbitArea || !CameraOrbitArea->IsPressed()) return;
  const Vec2 position = touches[0].position;
  if (touches.size() == 1) {
    // The first frame stores the position and gives a movement of zero. After that the exchange
    // yields the distance since the last frame: from x = 100 to x = 110 is 10, which turns the
    // camera by 5 degrees.
    if (!std::exchange(_isRotatingCamera, true)) _initialTouchPos = position;
    const Vec2 movement = position - std::exchange(_initialTouchPos, position);
    SetCameraHeight(movement.y);
    SetCameraOrientation(movement.x);
  } else if (touches.size() == 2) {
    // Panning follows the first finger too, but remembers its position separately. Three or more
    // fingers do nothing.
    if (!std::exchange(_isPanningCamera, true)) _initialSecondTouchPos = position;
    PanCamera(position - std::exchange(_initialSecondTouchPos, position));
  }
}

// Limits a single frame, in degrees for turning and in pixels for panning. A swipe of 40 pixels
// asks for 20 degrees and gets 15.
static float LimitGesture(float amount) { return std::clamp(amount, -15.0f, 15.0f); }

// The limits are looking slightly up and almost straight down.
void ArtViewer::SetCameraHeight(float delta) {
  if (!CamUpDown) return;
  Transform& pivot = CamUpDown->transform();
  pivot.turn({LimitGesture(delta * 0.5f), 0, 0});
  // Angles below zero are read as values just under 360, so the allowed range is 0 to 12 and 280
  // to 360. A pitch of 20 goes back to 12, and one of 270 goes to 280. Between 150 and 200 the
  // first branch wins.
  const float pitch = pivot.localRotation().eulerAngles().x;
  if (pitch > 12 && pitch < 200)
    pivot.setLocalRotation(Quaternion::fromEuler({12, 0, 0}));
  else if (pitch > 150 && pitch < 280)
    pivot.setLocalRotation(Quaternion::fromEuler({280, 0, 0}));
}

void ArtViewer::SetCameraOrientation(float delta) {
  if (CamOrientation) CamOrientation->transform().turn({0, LimitGesture(delta * 0.5f), 0});
}

void ArtViewer::PanCamera(Vec2 delta) {
  if (!CamOrientation || !MainCamera) return;
  constexpr float metresPerPixel = 0.001f;
  const Transform& camera = MainCamera->transform();
  // Undoing the camera's rotation turns its right vector back into the plain x axis, so the
  // sideways shift is passed on as an x offset.
  const Vec3 right = camera.rotation().inverse() * camera.right();
  CamOrientation->transform().move(right * (LimitGesture(delta.x) * metresPerPixel));
  // The minus sign moves the rig against the finger. The limit allows at most 0.015 in each
  // direction for one frame.
  CamOrientation->transform().move(camera.up() * (-LimitGesture(delta.y) * metresPerPixel));
}

// Also turns the models back, which undoes what the turntable has done. The turntable's state is
// not changed, so a running one goes on from here.
void ArtViewer::ResetCamera() {
  const Quaternion halfTurn = Quaternion::fromEuler({0, 180, 0});
  if (CamOrientation) {
    CamOrientation->transform().setLocalPosition({});
    CamOrientation->transform().setLocalRotation(halfTurn);
  }
  if (CamUpDown) {
    CamUpDown->transform().setLocalPosition({});
    CamUpDown->transform().setLocalRotation({});
  }
  // Halfway is a distance of the model's size plus 1 in UpdateZoom.
  if (CameraZoomSlider) CameraZoomSlider->setValue(0.5f);
  if (Visuals) Visuals->transform().setLocalRotation(halfTurn);
}

// ---- The switches

void ArtViewer::ToggleTurntable() {
  // State and speed must change together, because UptateTurntable checks the one and turns by the
  // other. The speed is a step for each frame, not scaled by time: a full turn takes 720 frames
  // when slow and 240 when fast.
  if (!Visuals) return;
  switch (_turntableState) {
    case TurntableStates::Disabled:
      _turntableState = TurntableStates::Slow;
      _turnTableSpeed = 0.5f;
      break;
    case TurntableStates::Slow:
      _turntableState = TurntableStates::Fast;
      _turnTableSpeed = 1.5f;
      break;
    case TurntableStates::Fast:
      _turntableState = TurntableStates::Disabled;
      _turnTableSpeed = 0;
      break;
  }
  UpdateTurntableUI();
}

void ArtViewer::UptateTurntable() const {
  if (Visuals && _turntableState != TurntableStates::Disabled)
    Visuals->transform().turn({0, _turnTableSpeed, 0});
}

void ArtViewer::UpdateTurntableUI() const {
  // Indexed by the value of TurntableStates, so a new state needs its name at the same position.
  static constexpr const char* kNames[] = {"disabled", "slow", "fast"};
  if (Visuals)
    SetText(TurntableButtonText, std::string("TURNTABLE : ") + kNames[static_cast<int>(_turntableState)]);
}

void ArtViewer::ToggleEngineSpeedSlider() {
  if (!EngineSpeedSlider) return;
  // The slider's visibility decides, not the flag. The flag is kept so that ToggleUI knows whether
  // to bring the slider back.
  _engineSpeedEnabled = !EngineSpeedSlider->object().active();
  EngineSpeedSlider->object().setActive(_engineSpeedEnabled);
  EngineSpeedSlider->setValue(1);
  UpdateEngineSpeedUI();
}

void ArtViewer::SetEngineSpeed(float speed) {
  // This scale is global and not limited to the model.
  Loop::timeScale = speed;
  UpdateEngineSpeedUI();
}

void ArtViewer::UpdateEngineSpeedUI() const {
  if (!EngineSpeedSlider) return;
  SetText(EngineSpeedText, std::string("ENGINE SPEED : ") + WordFor(EngineSpeedSlider->object().active()));
  SetText(EngineSpeedSliderText, format(invariantCulture, "SPEED X {0:0.00}", EngineSpeedSlider->value()));
}

// Goes from 600 to 200, then to 300 and back to 600. Any other value, such as 450, leads to 600.
void ArtViewer::ChangeShaderLODLevel() {
  int& detail = Device::facts().shaderDetail;
  if (detail == HighQualityMaxShaderLOD)
    detail = LowQualityMaxShaderLOD;
  else if (detail == LowQualityMaxShaderLOD)
    detail = MedQualityMaxShaderLOD;
  else
    detail = HighQualityMaxShaderLOD;
  UpdateShaderLODUI();
}

void ArtViewer::UpdateShaderLODUI() const {
  SetText(ShaderLODText, "SHADER LOD : " + std::to_string(Device::facts().shaderDetail));
}

void ArtViewer::TogglePostProcessing() {
  // Looked up at the first press and then kept. While no layer is found, each press tries again.
  if (!_postProcessLayer && Camera::main())
    _postProcessLayer = Camera::main()->object().find<PostProcessLayer>();
  if (!_postProcessLayer) return;
  _postProcessLayer->setEnabled(!_postProcessLayer->enabled());
  UpdatePostProcessingUI();
}

void ArtViewer::UpdatePostProcessingUI() const {
  // Needs a layer; TogglePostProcessing calls this after its null check.
  SetText(PostProcessText, std::string("POST PROCESS : ") + WordFor(_postProcessLayer->enabled()));
}

void ArtViewer::ToggleUI() {
  if (!TopMenuPanel) return;
  // The top panel's visibility stands for the whole interface, and the other parts follow it.
  const bool isShown = !TopMenuPanel->active();
  TopMenuPanel->setActive(isShown);
  if (CameraZoomSlider) CameraZoomSlider->object().setActive(isShown);
  // The slider for shapes returns only if the model has shapes to choose from, and the one for
  // speed only if it was switched on.
  if (ControlSlider && BlendShapeDropdown && !BlendShapeDropdown->options().empty())
    ControlSlider->object().setActive(isShown);
  if (EngineSpeedSlider && _engineSpeedEnabled) EngineSpeedSlider->object().setActive(isShown);
  if (CustomizationControllerParent && CustomizationControllerParent->parent())
    CustomizationControllerParent->parent()->setActive(isShown);
  SetText(ShowUIText, isShown ? "-" : "+");
}

void ArtViewer::ToggleSubMenuVisibility(const Ref<SceneObject>& header) {
  if (auto* menu = header ? header->find<ArtViewerSubMenu>() : nullptr) menu->ToggleMenu();
}

}  // namespace Tessarin

// An explicit instantiation has to stand in a namespace that encloses its template, so these come
// after Tessarin is closed.
template struct reflect::Class<Tessarin::ArtViewer, engine::Component, Tessarin::ArtViewerFields>;
template struct engine::Callable<&Tessarin::ArtViewer::LoadModel>;
template struct engine::Callable<&Tessarin::ArtViewer::ResetCamera>;
template struct engine::Callable<&Tessarin::ArtViewer::ToggleTurntable>;
template struct engine::Callable<&Tessarin::ArtViewer::ToggleEngineSpeedSlider>;
template struct engine::Callable<&Tessarin::ArtViewer::TogglePostProcessing>;
template struct engine::Callable<&Tessarin::ArtViewer::ChangeShaderLODLevel>;
template struct engine::Callable<&Tessarin::ArtViewer::ToggleUI>;
// Defined in ArtViewerAnimations.cpp; the declaration is enough to name it here.
template struct engine::Callable<&Tessarin::ArtViewer::ToggleAutoPlay>;
template struct engine::Callable<&Tessarin::ArtViewer::ResetMorphers>;
template struct engine::Callable<&Tessarin::ArtViewer::ToggleShadows>;
template struct engine::Callable<&Tessarin::ArtViewer::ToggleEnvironmentModel>;
template struct engine::Callable<&Tessarin::ArtViewer::SwitchSkybox>;
