/*
 * Checks that angles and points survive a round trip within a small tolerance: Euler angles
 * through a quaternion, a point through an Affine and its inverse.
 */
#include <gtest/gtest.h>

#include "engine/math/Matrix.h"

TEST(Matrix, AnglesReadBackFromZeroTo360) {
    struct Case {
        Vec3 set, read;
    };
    // -20 reads back as 340, and 400 as 40.
    for (const Case& c : {Case{{0, 0, -20}, {0, 0, 340}}, Case{{0, 0, 400}, {0, 0, 40}}, Case{{0, 90, 0}, {0, 90, 0}},
                          Case{{10, 200, 30}, {10, 200, 30}}}) {
        Vec3 read = Quat::Euler(c.set).Euler();
        EXPECT_NEAR(read.x, c.read.x, 1e-3);
        EXPECT_NEAR(read.y, c.read.y, 1e-3);
        EXPECT_NEAR(read.z, c.read.z, 1e-3);
    }
}

TEST(Matrix, InverseBringsAPointBack) {
    // The scale is uneven and mirrors one axis.
    Affine place = Affine::Of({1, 2, 3}, Quat::Euler({20, 30, 40}), {2, -1, 0.5f});
    Vec3 back = place.Inverse().Point(place.Point({4, 5, 6}));
    EXPECT_NEAR(back.x, 4, 1e-4);
    EXPECT_NEAR(back.y, 5, 1e-4);
    EXPECT_NEAR(back.z, 6, 1e-4);
}
