#pragma once
// Compiled once, and included before every source file. Beside the engine's everyday headers these are the ones that
// most files need and that cost most time to read. They are here for speed only: a file still includes what it uses.
#include "engine/precompiled.h"

#include "engine/assets/AssetReference.h"
#include "engine/assets/AssetUse.h"
#include "engine/core/Guid.h"
#include "engine/device/Device.h"
#include "engine/maths/Rect.h"
#include "engine/scene/Scene.h"
#include "engine/text/Format.h"
#include "engine/text/Unicode.h"
#include "framework/AddressableAssets/ILoadingContext.h"
#include "framework/Args.h"
#include "framework/DependencyResolution/Container.h"
#include "framework/DependencyResolution/Resolver.h"
#include "framework/HSM/StateMachine.h"
#include "framework/Lifecycle/ILifecycleDispatcher.h"
#include "framework/Logger/IAldoranLogger.h"
#include "framework/Names.h"
#include "framework/Vantor/Core/VantorCore.h"
#include "framework/Vantor/Time/VantorTime.h"
