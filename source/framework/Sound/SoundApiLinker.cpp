/*
 * Connects the operations of SoundApiProxy to the engine's Audio functions when the program
 * starts.
 */
#include "framework/Sound/SoundApiLinker.h"

#include "framework/Sound/SoundApiProxy.h"

namespace Aldoran::Sound {

namespace {

// Constructing this object is what registers the function; nothing else refers to it.
const LoopHook atStartUp(LoopPlace::StartUp, &SoundApiLinker::LinkSoundAPI);

template <class Operation, class Handler>
void Link(Operation& operation, Handler* handler) {  // in place of an earlier one
  // Removes earlier handlers, so that linking twice doesn't leave two of them on one operation.
  operation = {};
  operation.add(handler);
}

}  // namespace

// An operation added to SoundApiProxy needs a line here, or calls to it keep doing nothing.
void SoundApiLinker::LinkSoundAPI() {
  Link(SoundApiProxy::AddBasePath, &Audio::addBasePath);
  Link(SoundApiProxy::ClearBanks, &Audio::clearBanks);
  Link(SoundApiProxy::GetPlatformName, &Audio::platformName);
  Link(SoundApiProxy::LoadBank, &Audio::loadBank);
  Link(SoundApiProxy::LoadFilePackage, &Audio::loadFilePackage);
  Link(SoundApiProxy::LoadInitBank, &Audio::loadInitBank);
  Link(SoundApiProxy::PostEvent, &Audio::postEvent);
  Link(SoundApiProxy::StopAll, &Audio::stopAll);
  Link(SoundApiProxy::UnloadAllFilePackages, &Audio::unloadAllFilePackages);
  Link(SoundApiProxy::UnloadBank, &Audio::unloadBank);
  Link(SoundApiProxy::UnloadFilePackage, &Audio::unloadFilePackage);
}

}  // namespace Aldoran::Sound
