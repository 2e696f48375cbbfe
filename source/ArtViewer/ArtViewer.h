#pragma once
#include "engine/canvas/Dropdown.h"
#include "engine/canvas/Slider.h"
#include "engine/maths/Vec2.h"
#include "engine/rendering/Material.h"
#include "engine/tasks/Steps.h"

namespace engine {
class AnimationClip;
class AnimatorGraph;
class Canvas;
class PostProcessLayer;
class SkinnedRenderer;
}  // namespace engine

namespace Tessarin {

class ArtViewer_EquipmentController;
class ArtViewerAnimationList;
class ArtViewerCustomizationController;
class ArtViewerEquipment;
class ArtViewerEventReceiver;
class ArtViewerPalette;
class CanvasElementPressed;
class LightingTemplate;

// The parts of the scene. A function that needs a missing part does nothing.
struct ArtViewerFields {
  // The camera's rig. The first object turns around the figure and can be moved. The second one, below it,
  // tilts and has the camera.
  Ref<SceneObject> CamOrientation, CamUpDown;
  Ref<Camera> MainCamera;
  Ref<SceneObject> Visuals;    // Each of its children is a model.
  Ref<SceneObject> Lightings;  // Each of its children is a lighting template.
  Text lastAnimation;          // The slot of the models' graphs in which a chosen clip is played.

  Ref<SceneObject> TopMenuPanel;
  Ref<CanvasElementPressed> CameraOrbitArea;  // Touches that begin here move the camera.
  Ref<Dropdown> VisualDropdown, AnimationDropdown, LightingDropdown, BlendShapeDropdown;
  Ref<Label> TurntableButtonText, ShadowsButtonText, SkyboxText, FloorButtonText, AutoPlayText, ShowUIText,
      EngineSpeedText, PostProcessText, ShaderLODText;
  Ref<Slider> CameraZoomSlider;  // A larger value brings the camera nearer.
  Ref<Slider> EngineSpeedSlider;
  Ref<Label> EngineSpeedSliderText;
  Ref<Slider> ControlSlider;  // The weight of the chosen blend shape, from 0 to 1.
  Ref<SceneObject> CustomizationControllerParent, EquipmentControllerParent;
  Ref<ArtViewerCustomizationController> CustoControllerTemplate;
  Ref<ArtViewer_EquipmentController> EquipmentControllerTemplate;
};

// A scene in which artists look at the game's figures one by one: on a turntable, from all sides, with their
// animations, colours and equipment, in different lights. The game itself never opens it. The buttons of the
// scene call the public functions.
class ArtViewer final : public Component, ArtViewerFields {
 public:
  enum class TurntableStates { Disabled, Slow, Fast };
  static constexpr int HighQualityMaxShaderLOD = 600;
  static constexpr int MedQualityMaxShaderLOD = 300;
  static constexpr int LowQualityMaxShaderLOD = 200;

  // ---- The model that is shown.
  void GenerateVisualButtons();
  void LoadModel();  // Loads the model that is chosen in the list. It is there at the end of the frame.
  const Ref<SceneObject>& GetCurrentModel() const { return _current3DModel; }

  // ---- The camera and the switches.
  void ResetCamera();
  void UpdateZoom();
  void ToggleTurntable();
  void ToggleEngineSpeedSlider();
  void TogglePostProcessing();
  void ChangeShaderLODLevel();
  void ToggleUI();
  void ToggleSubMenuVisibility(const Ref<SceneObject>& header);

  // ---- Animations (ArtViewerAnimations.cpp).
  void GenerateAnimationButtons();
  void LoadAnimation();
  void ToggleAutoPlay();

  // ---- Colours and shapes (ArtViewerLooks.cpp). A step changes this customisation on every part of the
  // model.
  void GetModelShaderControllers();
  void ApplyNextPaletteOnShader(int rampIndex);
  void ApplyPreviousPaletteOnShader(int rampIndex);
  void GetModelBlendShapes();
  void ResetMorphers();

  // ---- Equipment (ArtViewerEquipmentPart.cpp).
  void GetModelEquipment();
  void LoadDefaultEquipment();
  void SetNextEquipment(int equipmentIndex);
  void SetPreviousEquipment(int equipmentIndex);

  // ---- Light (ArtViewerLighting.cpp).
  void GenerateLightingButtons();
  void LoadLighting();
  void ToggleShadows();
  void ToggleEnvironmentModel();
  void SwitchSkybox();

 protected:
  void onStart() override;
  void onUpdate() override;

 private:
  Steps LoadModelRoutine();
  void ShowSelectedModel();
  void ResetUIForNextModel();
  void ClearCustomization();
  static void SetChildrenRenderers(const SceneObject& root);
  void ShowShadows() const;
  float GetCurrentModelSize() const;

  void GetInputs();
  void SetCameraHeight(float delta);
  void SetCameraOrientation(float delta);
  void PanCamera(Vec2 delta);
  void UptateTurntable() const;
  void SetEngineSpeed(float speed);
  void UpdateTurntableUI() const;
  void UpdateEngineSpeedUI() const;
  void UpdateShaderLODUI() const;
  void UpdatePostProcessingUI() const;

  void UpdateAnimationDemo();
  void UpdateAutoPlayUI() const;
  void KeepEffectEvents(AnimationClip& clip) const;

  void SetBlendShapeUI();
  void SetCurrentBlendShape();
  void UpdateBlendShape();

  SceneObject& GetEquipmentParent(const Text& parentBone) const;
  void InstantiateEquipmentPart(int equipmentIndex);
  void InstantiateSpecificEquipmentPart(int equipmentIndex, int itemIndex);
  SceneObject* PlaceEquipment(int equipmentIndex, int itemIndex) const;

  void UpdateSkyboxText() const;
  void UpdateEnvironmentModelUI() const;

  TurntableStates _turntableState = TurntableStates::Disabled;
  float _turnTableSpeed = 0;  // Degrees in each frame.
  std::vector<Ref<SceneObject>> _visualList;
  std::shared_ptr<Routine> _loading;
  std::vector<Ref<LightingTemplate>> _lightingList;
  Ref<SceneObject> _current3DModel;
  Ref<SceneObject> _masterJointChar;  // The root of the model's skeleton.
  float _current3DModelVolume = 0;    // Determines the distance of the camera.
  Ref<AnimatorGraph> _currentModelDefaultController;
  Ref<ArtViewerAnimationList> _currentAnimationList;
  std::vector<Ref<AnimationClip>> _listedClips;  // In the order of the list of animations.
  Ref<ArtViewerEventReceiver> _currentAnimEventReceiver;
  std::vector<Ref<ArtViewerPalette>> _currentPalettes;
  std::vector<Ref<ArtViewerCustomizationController>> _shaderControllers;
  std::vector<Ref<ArtViewer_EquipmentController>> _equipmentControllers;
  Ref<ArtViewerEquipment> _currentEquipmentBank;
  Ref<LightingTemplate> _currentLightingTemplate;
  Ref<PostProcessLayer> _postProcessLayer;
  Ref<SkinnedRenderer> _currentSkinnedMesh;
  int _currentBlendShapeIndex = 0;

  Vec2 _initialTouchPos, _initialSecondTouchPos;
  bool _isRotatingCamera = false;
  bool _isPanningCamera = false;
  bool _engineSpeedEnabled = false;
  bool _animationDemoActive = false;
  float _animationDemoTimer = 0;  // Seconds until the next animation.
};

}  // namespace Tessarin
