#pragma once
#include "engine/camera/Camera.h"
#include "engine/maths/Bounds.h"
#include "engine/maths/Plane.h"

// Where points of the screen lie in the world, and the other way round. A plane that isn't given is the ground,
// at height 0.
namespace Tessarin::CameraUtils {

// None when the camera doesn't see the plane there.
std::optional<Vec3> ScreenSpaceToWorldSpace(const Camera& camera, Vec2 point, const Plane& plane = {});
std::optional<Vec3> ViewPortToWorldSpace(const Camera& camera, Vec2 point, const Plane& plane = {});

// How far a finger that moves from p0 to p1 drags the plane.
std::optional<Vec3> WorldSpaceDeltaFromScreenSpacePoints(const Camera& camera, Vec2 p0, Vec2 p1,
                                                         const Plane& plane = {});
std::optional<Vec3> WorldSpaceDeltaFromViewPortPoints(const Camera& camera, Vec2 p0, Vec2 p1,
                                                      const Plane& plane = {});

// What a camera sees at a distance; the field of view is the vertical one, in degrees.
Vec2 FrustrumSize(float fieldOfView, float aspectRatio, float distance);
// With which a camera at this distance sees nothing but the area, in radians.
float MaxFieldOfViewWithinArea(Vec2 area, float distance);
// Where a camera that looks down may move without seeing past the edges of a horizontal plane. Centred at the
// origin, without a limit to its height.
Bounds XZBoundsForPlane(const Camera& camera, const Bounds& planeBounds, float planeHeight);

// In fractions of the picture. A point behind the camera can pass.
bool IsPositionWithinVisibleBounds(const Camera& camera, Vec3 position, float xMin, float xMax, float yMin,
                                   float yMax);
bool IsPositionWithinVisibleBoundsWithSoftZone(const Camera& camera, Vec3 position, float softZone);

// The ground at the screen's border, seen from the middle in the direction of an angle in radians: 0 is right,
// pi / 2 is up. The offset moves it towards the middle, a negative one out of the picture; 1 is the whole way.
Vec3 GetWorldPositionOnScreenBorder(const Camera& camera, float angle, float innerOffset);

}  // namespace Tessarin::CameraUtils
