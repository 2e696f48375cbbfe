#pragma once
#include "engine/device/DeviceFacts.h"
#include "framework/PropertyAttributes/SerializedFilter.h"
#include "framework/QualitySettings/QualityProperties.h"

namespace Aldoran::QualitySettings {

using namespace PropertyAttributes;

// The quality levels of certain devices, authored as
//
//   {"QualityPropertiesLevels": ["@application/quality/Low", "@application/quality/Medium"],
//    "SystemMemorySize": {"IsEnabled": true, "Comparator": "IsLowerThan", "Value": 3000}}
struct QualityDeviceFilter {
  Text DisplayName;
  std::int32_t _defaultQualityPropertyIdx = 0;
  List<Ref<QualityProperties>> QualityPropertiesLevels;  // The lowest level first.

  // Conditions on the device. All that are switched on must be met.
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
  SerializedIntFilter ProcessorFrequency;  // MHz.
  SerializedStringFilter ProcessorType;
  SerializedIntFilter SupportedRenderTargetCount;
  SerializedBoolFilter Supports2DArrayTextures;
  SerializedBoolFilter Supports3DTextures;
  SerializedBoolFilter SupportsComputeShaders;
  SerializedBoolFilter SupportsImageEffects;  // Not checked, because every device supports it.
  SerializedBoolFilter SupportsRawShadowDepthSampling;
  SerializedBoolFilter SupportsRenderToCubemap;  // Not checked either.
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
