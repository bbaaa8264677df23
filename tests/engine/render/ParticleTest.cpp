/*
 * Checks how particles are born, move, age and die. Puffs makes a system that gives off nothing by
 * itself and whose particles stand still, so each test turns on only what it measures. Advance
 * moves a system on by the given seconds without an engine frame; the last test sets the two
 * against each other.
 */
#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "engine/base/Time.h"
#include "engine/render/ParticleSystem.h"

namespace {

ParticleSystem& Puffs() {
    ParticleSystem& system = SceneObject::Create("puffs").Add<ParticleSystem>();
    system.Rate = 0;
    system.StartSpeed = 0;
    return system;
}

}  // namespace

TEST(Particles, AreBornAndDie) {
    ParticleSystem& puffs = Puffs();
    puffs.Rate = 10;
    puffs.StartLifetime = 0.5f;
    puffs.Advance(2);
    // Ten a second that live for half a second make five at a time, give or take one at the edges.
    EXPECT_NEAR(puffs.Particles().size(), 5, 1);
    puffs.SetEmission(false);
    EXPECT_FALSE(puffs.IsEmitting());
    EXPECT_NEAR(puffs.Particles().size(), 5, 1) << "live ones live on";
    puffs.Advance(0.6f);
    EXPECT_TRUE(puffs.Particles().empty());
    EXPECT_TRUE(puffs.IsAlive()) << "it still plays";
    puffs.Stop();
    // Alive means that it plays or still has particles; now it does neither.
    EXPECT_FALSE(puffs.IsAlive());
}

TEST(Particles, BurstOncePerPlay) {
    ParticleSystem& puffs = Puffs();
    puffs.Loops = false;
    puffs.Bursts = {{0, 7}};
    puffs.StartLifetime = 10;
    for (int i = 0; i < 5; ++i) {
        // Play does nothing while the system is already playing, so five calls give one burst of 7
        // and not 35.
        puffs.Play();
        puffs.Advance(0.1f);
    }
    EXPECT_EQ(puffs.Particles().size(), 7u);
    puffs.Advance(2);
    EXPECT_FALSE(puffs.IsEmitting());
    // The run without a loop is over, so Play starts another. The first 7 live for 10 seconds and
    // are still there: 14.
    puffs.Play();
    puffs.Advance(0.1f);
    EXPECT_EQ(puffs.Particles().size(), 14u);
    puffs.MostParticles = 20;
    // Only 6 of the 100 find room below the limit of 20.
    puffs.Emit(100);
    EXPECT_EQ(puffs.Particles().size(), 20u);
    puffs.Clear();
    EXPECT_TRUE(puffs.Particles().empty());

    puffs.Play();
    puffs.Advance(0.1f);
    puffs.Object().SetActive(false);
    EXPECT_TRUE(puffs.Particles().empty());
    puffs.Object().SetActive(true);
    puffs.Advance(0.1f);
    EXPECT_EQ(puffs.Particles().size(), 7u) << "hidden in its midst, it bursts again when it is shown";
}

TEST(Particles, MoveInTheirSpace) {
    ParticleSystem& stays = Puffs();
    ParticleSystem& follows = Puffs();
    follows.InWorld = false;
    for (ParticleSystem* system : {&stays, &follows}) {
        system->Direction = {1, 0, 0};
        system->SpreadAngle = 0;
        system->StartSpeed = 2;
        system->StartLifetime = 10;
        system->Gravity = 1;
        system->Object().SetLocalScale(vec3(3));
        system->Emit(1);
        // Moved after the birth: in the world the particle stays behind, and in the system's own
        // space it doesn't notice.
        system->Object().SetPosition({100, 0, 0});
        system->Advance(1);
    }
    // In the world the scale of 3 counts: 2 * 3 = 6 along x, and a fall of 0.5 * 3 = 1.5. In its
    // own space the particle keeps the plain 2 and 0.5.
    EXPECT_NEAR(stays.Particles()[0].Position.x, 6, 0.01f);
    EXPECT_NEAR(stays.Particles()[0].Position.y, -1.5f, 0.1f);
    EXPECT_NEAR(follows.Particles()[0].Position.x, 2, 0.01f);
    EXPECT_NEAR(follows.Particles()[0].Position.y, -0.5f, 0.05f);
}

TEST(Particles, GoByTheFramesUnlessMovedByHand) {
    ParticleSystem& puffs = Puffs();
    puffs.StartLifetime = 1;
    puffs.Emit(1);
    Engine::Frame(0.02, false);
    EXPECT_NEAR(puffs.Particles()[0].Lifetime, 0.98f, 1e-4f);
    puffs.Advance(0.5f);
    // The frame after an advance by hand leaves the system alone, or that time would count twice:
    // 0.98 - 0.5 stays 0.48.
    Engine::Frame(0.02, false);
    EXPECT_NEAR(puffs.Particles()[0].Lifetime, 0.48f, 1e-4f);
    Time::Scale = 0;
    Engine::Frame(0.02, false);
    EXPECT_NEAR(puffs.Particles()[0].Lifetime, 0.48f, 1e-4f);
    // Goes by the real 0.02 seconds although the scale is still 0.
    puffs.IsUnscaled = true;
    Engine::Frame(0.02, false);
    EXPECT_NEAR(puffs.Particles()[0].Lifetime, 0.46f, 1e-4f);
}
