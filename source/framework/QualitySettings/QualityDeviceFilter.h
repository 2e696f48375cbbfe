#pragma once
#include "engine/device/DeviceFacts.h"
#include "framework/PropertyAttributes/SerializedFilter.h"
#include "framework/QualitySettings/QualityProperties.h"

namespace Aldoran::QualitySettings {

using namespace PropertyAttributes;

// Which quality levels there are on some devices, authored as
//
//   {"QualityPropertiesLevels": ["@application/quality/Low", "@application/quality/Medium"],
//    "SystemMemorySize": {"IsEnabled": true, "Comparator": "IsLowerThan", "Value": 3000}}
struct QualityDeviceFilter {
  Text DisplayName;
  std::int32_t _defaultQualityPropertyIdx = 0;
  List<Ref<QualityProperties>> QualityPropertiesLevels;  // The lowest first.

  // What the device has to be like. All conditions that are switched on must hold.
  SerializedStringFilter DeviceModel;
  SerializedIntFilter GraphicsDeviceID;
  SerializedStringFilter GraphicsDeviceName;
  SerializedStringFilter GraphicsDeviceVendor;
  SerializedIntFilter GraphicsDeviceVendorID;
  SerializedStringFilter GraphicsDeviceVersion;
  SerializedIntFilter GraphicsMemorySize;  // MB
  SerializedBoolFilter GraphicsMultiThreaded;
  SerializedIntFilter GraphicsShaderLevel;
  SerializedIntFilter MaxTextureSize;
  SerializedStringFilter OperatingSystem;
  SerializedIntFilter ProcessorCount;
  SerializedIntFilter ProcessorFrequency;  // MHz
  SerializedStringFilter ProcessorType;
  SerializedIntFilter SupportedRenderTargetCount;
  SerializedBoolFilter Supports2DArrayTextures;
  SerializedBoolFilter Supports3DTextures;
  SerializedBoolFilter SupportsComputeShaders;
  SerializedBoolFilter SupportsImageEffects;  // Every device does: it is not tested.
  SerializedBoolFilter SupportsRawShadowDepthSampling;
  SerializedBoolFilter SupportsRenderToCubemap;  // The same.
  SerializedBoolFilter SupportsShadows;
  SerializedBoolFilter SupportsSparseTextures;
  SerializedIntFilter SystemMemorySize;  // MB
  SerializedIntFilter CopyTextureSupport;
  SerializedFilter<engine::DeviceType> DeviceType;
  SerializedIntFilter GraphicTier;
  SerializedFilter<GraphicsApi> GraphicsDeviceType;
  SerializedFilter<NonPowerOfTwoTextures> NPOTSupport;
  SerializedFilter<engine::RuntimePlatform> RuntimePlatform;

  bool Match(const DeviceFacts& device) const;
};

}  // namespace Aldoran::QualitySettings
