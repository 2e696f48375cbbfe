/*
 * Instantiates the reflection classes of the settings assets for screens, flying objects and the
 * world map. These structs are plain data without methods to define, so the instantiations are all
 * that they need here. Each one pairs an asset with its base and with the separate struct that
 * holds its fields. A new settings asset in these headers follows the same pattern.
 */
#include "Data/Configurations/ScreenConfigurations.h"
#include "Data/Configurations/TweenerConfigurations.h"
#include "Data/Configurations/WorldMapConfigurations.h"
#include "engine/reflection/Class.h"

// An explicit instantiation must stand in a namespace that encloses the template, so these lines
// are outside namespace Tessarin and spell out the full names. The same instantiation may be
// defined only once in a program.
template struct reflect::Class<Tessarin::CameraBlurConfiguration, engine::Asset,
                               Tessarin::CameraBlurConfigurationFields>;
template struct reflect::Class<Tessarin::ToastConfiguration, engine::Asset,
                               Tessarin::ToastConfigurationFields>;
template struct reflect::Class<Tessarin::ProgressBarData, engine::Asset, Tessarin::ProgressBarDataFields>;
template struct reflect::Class<Tessarin::GoBackConfiguration, engine::Asset,
                               Tessarin::GoBackConfigurationFields>;
template struct reflect::Class<Tessarin::ButtonWithStatesData, engine::Asset,
                               Tessarin::ButtonWithStatesDataFields>;
template struct reflect::Class<Tessarin::ShopPurchaseButtonData, engine::Asset,
                               Tessarin::ShopPurchaseButtonDataFields>;
template struct reflect::Class<Tessarin::TransformTweenerConfiguration, engine::Asset,
                               Tessarin::TransformTweenerConfigurationFields>;
template struct reflect::Class<Tessarin::FloatingTextConfiguration, engine::Asset,
                               Tessarin::FloatingTextConfigurationFields>;
// The base is Template instead of Asset, as in the declaration of the struct: this is an entry of
// a database.
template struct reflect::Class<Tessarin::PositionTweenerConfiguration, Tessarin::Template,
                               Tessarin::PositionTweenerConfigurationFields>;
// The struct derives from Database<PositionTweenerConfiguration> and adds no fields. The field
// struct named here must have the same entry type as that database.
template struct reflect::Class<Tessarin::DooberDatabase, engine::Asset,
                               Tessarin::DatabaseFields<Tessarin::PositionTweenerConfiguration>>;
template struct reflect::Class<Tessarin::PathBetweenNodesConfiguration, engine::Asset,
                               Tessarin::PathBetweenNodesConfigurationFields>;
template struct reflect::Class<Tessarin::NodeConfiguration, engine::Asset, Tessarin::NodeConfigurationFields>;
template struct reflect::Class<Tessarin::WorldMapHeaderConfiguration, engine::Asset,
                               Tessarin::WorldMapHeaderConfigurationFields>;
template struct reflect::Class<Tessarin::WorldMapMissionUnlockSequenceConfiguration, engine::Asset,
                               Tessarin::WorldMapMissionUnlockSequenceConfigurationFields>;
template struct reflect::Class<Tessarin::WorldMapCameraConfiguration, engine::Asset,
                               Tessarin::WorldMapCameraConfigurationFields>;
