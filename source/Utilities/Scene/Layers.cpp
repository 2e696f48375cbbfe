#include "Utilities/Scene/Layers.h"

#include "engine/physics/Physics.h"

namespace Tessarin::ShiftedLayerIds {
namespace {

constexpr std::uint32_t PickUp = Of(LayerIds::ProjectileFriendly);

// The pairs of layers that make contacts. Attacks on the floor touch it, so their templates must ignore its
// layer.
const LayerRule contactRules[] = {
    {Characters, Characters | TriggerZone | Hideout},
    {ProjectilePlayer, Mob | Shield | Props},
    {ProjectileMob, PlayerCharacters | Shield | Props},
    {Projectile | ProjectileNeutral, Characters | Shield | Props},
    {PickUp, PlayerCharacters | Props},
};

}  // namespace
}  // namespace Tessarin::ShiftedLayerIds
