#pragma once
#include "engine/assets/Sprite.h"
#include "engine/canvas/ButtonColors.h"
#include "engine/rendering/Material.h"

// Settings of screens. Durations are seconds.
namespace Tessarin {

// The blurred picture of the screen behind a popup.
struct CameraBlurConfigurationFields {
  Ref<Shader> BlurShader;
  float BlurAmount = 2;
  float TextureDownScaleRatio = 0.75f;
  std::int32_t BlurIteration = 1;
  float BlurTransitionDuration = 0.6f;
  Color BlurInColor = {0, 0, 0, 0};
  Color BlurOutColor = {0, 0, 0, 0};
};
struct CameraBlurConfiguration : Asset, CameraBlurConfigurationFields {};

struct ToastConfigurationFields {
  float DisplayTimeInSeconds = 3;
  float ProgressBarAnimationSpeed = 0.25f;
};
struct ToastConfiguration : Asset, ToastConfigurationFields {};

struct ProgressBarDataFields {
  float FillSpeed = 0;
};
struct ProgressBarData : Asset, ProgressBarDataFields {};

struct GoBackConfigurationFields {
  std::int32_t BackStackCapacity = 3;  // The number of earlier screens to which the player can return.
};
struct GoBackConfiguration : Asset, GoBackConfigurationFields {};

// A button with a different look for each state.
struct ButtonState {
  Ref<Sprite> StateSprite;
  Text StateLocKey;
  bool IsInteractable = true;
  ButtonColors StateColourBlock;
};
struct ButtonWithStatesDataFields {
  Text ButtonTitleLocKey;
  bool UpdateColours = false;  // When true, every state must have colours of its own.
  List<ButtonState> ButtonStates;
};
struct ButtonWithStatesData : Asset, ButtonWithStatesDataFields {};

// The look of a button that buys something.
struct ShopPurchaseButtonDataFields {
  Color BackgroundColor = Color::white;
  Color TextColor = Color::white;
  Ref<Sprite> BackgroundSprite;
};
struct ShopPurchaseButtonData : Asset, ShopPurchaseButtonDataFields {};

}  // namespace Tessarin
