#pragma once
// Included before every test file.
#include <gtest/gtest.h>

#include "engine/precompiled.h"
