#include "Application/TessarinSessionBehaviour.h"

#include "Data/Configurations/ScreenConfigurations.h"
#include "State/Errors/ErrorHandler.h"
#include "Utilities/Pooling/GameObjectPoolerAsset.h"
#include "View/IBlurredScreenshotter.h"
#include "engine/camera/Camera.h"
#include "engine/reflection/Class.h"

template struct reflect::Class<Tessarin::TessarinSessionBehaviour, engine::Component,
                               Tessarin::TessarinSessionFields>;
