#pragma once
#include "engine/camera/Camera.h"
#include "engine/maths/Bounds.h"
#include "engine/maths/Plane.h"

// Converts between points of the screen and of the world. The default plane is the ground, at height 0.
namespace Tessarin::CameraUtils {

// Returns nullopt when the camera doesn't see the plane at that point.
std::optional<Vec3> ScreenSpaceToWorldSpace(const Camera& camera, Vec2 point, const Plane& plane = {});
std::optional<Vec3> ViewPortToWorldSpace(const Camera& camera, Vec2 point, const Plane& plane = {});

// Returns how far a finger that moves from p0 to p1 drags the plane.
std::optional<Vec3> WorldSpaceDeltaFromScreenSpacePoints(const Camera& camera, Vec2 p0, Vec2 p1,
                                                         const Plane& plane = {});
std::optional<Vec3> WorldSpaceDeltaFromViewPortPoints(const Camera& camera, Vec2 p0, Vec2 p1,
                                                      const Plane& plane = {});

// Returns the size of the area that a camera sees at a distance. The field of view is vertical, in degrees.
Vec2 FrustrumSize(float fieldOfView, float aspectRatio, float distance);
// Returns the field of view, in radians, with which a camera at this distance sees only the area.
float MaxFieldOfViewWithinArea(Vec2 area, float distance);
// Returns the bounds in which a camera that looks down can move without seeing past the edges of a horizontal
// plane. They are centred at the origin, and have no limit for the height.
Bounds XZBoundsForPlane(const Camera& camera, const Bounds& planeBounds, float planeHeight);

// Limits are fractions of the picture. Also returns true for some points behind the camera.
bool IsPositionWithinVisibleBounds(const Camera& camera, Vec3 position, float xMin, float xMax, float yMin,
                                   float yMax);
bool IsPositionWithinVisibleBoundsWithSoftZone(const Camera& camera, Vec3 position, float softZone);

// Returns the ground at the screen's border, in the direction of an angle from the middle of the screen: 0 is
// right, pi / 2 is up. The offset moves the point towards the middle, with 1 all the way; a negative one
// moves it out of the picture.
Vec3 GetWorldPositionOnScreenBorder(const Camera& camera, float angle, float innerOffset);

}  // namespace Tessarin::CameraUtils
