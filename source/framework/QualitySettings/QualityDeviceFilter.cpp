/*
 * Decides whether a device meets the conditions of one filter. QualitySettingsManager asks the
 * filters in their authored order and stops at the first match, so narrow filters belong before
 * broad ones.
 */
#include "framework/QualitySettings/QualityDeviceFilter.h"

namespace Aldoran::QualitySettings {

bool QualityDeviceFilter::Match(const DeviceFacts& device) const {
  // The second argument is the answer of a condition that is switched off. As it is true, such a
  // condition never excludes a device, and a filter without any enabled condition matches every
  // device.
  const auto passes = [](const auto& filter, const auto& value) { return filter.Validate(value, true); };
  // One failed condition decides the result: with SystemMemorySize below 3000, a device with 2048
  // can still match, one with 4096 cannot. A condition added to the struct has no effect until it
  // is also listed here.
  return passes(DeviceModel, device.model) && passes(GraphicsDeviceID, device.graphicsDeviceId) &&
         passes(GraphicsDeviceName, device.graphicsDevice) &&
         passes(GraphicsDeviceVendor, device.graphicsVendor) &&
         passes(GraphicsDeviceVendorID, device.graphicsVendorId) &&
         passes(GraphicsDeviceVersion, device.graphicsVersion) &&
         passes(GraphicsMemorySize, device.graphicsMemory) &&
         passes(GraphicsMultiThreaded, device.graphicsMultiThreaded) &&
         passes(GraphicsShaderLevel, device.shaderLevel) &&
         passes(MaxTextureSize, device.maximumTextureSize) &&
         passes(OperatingSystem, device.operatingSystem) && passes(ProcessorCount, device.processorCount) &&
         passes(ProcessorFrequency, device.processorFrequency) && passes(ProcessorType, device.processor) &&
         passes(SupportedRenderTargetCount, device.renderTargetCount) &&
         passes(Supports2DArrayTextures, device.hasTextureArrays) &&
         passes(Supports3DTextures, device.has3DTextures) &&
         passes(SupportsComputeShaders, device.hasComputeShaders) &&
         passes(SupportsRawShadowDepthSampling, device.hasRawShadowDepth) &&
         passes(SupportsShadows, device.hasShadows) &&
         passes(SupportsSparseTextures, device.hasSparseTextures) &&
         passes(SystemMemorySize, device.systemMemory) &&
         passes(CopyTextureSupport, device.copyTextureSupport) && passes(DeviceType, device.type) &&
         passes(GraphicTier, device.graphicsTier) && passes(GraphicsDeviceType, device.graphicsApi) &&
         passes(NPOTSupport, device.nonPowerOfTwoTextures) && passes(RuntimePlatform, device.platform);
}

}  // namespace Aldoran::QualitySettings
