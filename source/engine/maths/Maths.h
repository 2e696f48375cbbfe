#pragma once
// All of the maths, in one include.
#include "engine/maths/Matrix4.h"
#include "engine/maths/Quaternion.h"
#include "engine/maths/Vec2.h"
#include "engine/maths/Vec3.h"
