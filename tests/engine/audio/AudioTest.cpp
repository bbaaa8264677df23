#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>

#include "engine/Engine.h"
#include "engine/audio/AudioSource.h"
#include "engine/base/Time.h"
#include "engine/resources/Resources.h"

namespace {

AudioClip& Tone(const char* name, float seconds, int level) {
    std::vector<std::int16_t> samples(static_cast<std::size_t>(seconds * AudioClip::Rate) * 2,
                                      static_cast<std::int16_t>(level));
    return Resources::Add(name, AudioClip::FromSamples(std::move(samples)));
}

float LevelAt(const std::vector<float>& sound, double seconds) {
    return sound[static_cast<std::size_t>(seconds * AudioClip::Rate) * 2];
}

}  // namespace

TEST(Audio, MixesLoopsDelaysAndSingleCopies) {
    AudioSource& source = SceneObject::Create("source").Add<AudioSource>();
    source.Clip = Tone("low", 0.5f, 8192);
    source.Loop = true;
    source.SetVolume(0.5f);
    source.Play(0.2f);
    source.PlayOnce(Tone("high", 0.1f, 16384), 1);
    std::vector<float> sound = Audio::Render(2);
    EXPECT_NEAR(LevelAt(sound, 0.05), 0.5f, 0.01f) << "at its own volume, not the source's";
    EXPECT_NEAR(LevelAt(sound, 0.15), 0, 0.01f);
    EXPECT_NEAR(LevelAt(sound, 0.3), 0.125f, 0.01f);
    EXPECT_NEAR(LevelAt(sound, 1.9), 0.125f, 0.01f);
    EXPECT_TRUE(source.IsPlaying());
    source.Stop();
    EXPECT_FALSE(source.IsPlaying());
    EXPECT_EQ(Audio::VoiceCount(), 0);
}

TEST(Audio, RunsOnWhileTimeStandsStillAndStopsWithItsObject) {
    AudioSource& source = SceneObject::Create("source").Add<AudioSource>();
    source.Clip = Tone("tone", 0.1f, 8192);
    source.Play();
    Time::Scale = 0;
    for (int i = 0; i < 10; ++i) Engine::Frame(0.02, false);
    EXPECT_FALSE(source.IsPlaying());
    source.Loop = true;
    source.Play();
    source.Object().SetActive(false);
    EXPECT_EQ(Audio::VoiceCount(), 0);
}

TEST(Audio, PlaysThePackedMusic) {
    Ref<AudioClip> music = Resources::Load<AudioClip>("HomeTheme");
    ASSERT_TRUE(music);
    EXPECT_GT(music->Length(), 10);
    AudioSource& source = SceneObject::Create("source").Add<AudioSource>();
    source.Clip = music;
    source.Play();
    std::vector<float> sound = Audio::Render(5);
    EXPECT_GT(*std::max_element(sound.begin(), sound.end()), 0.1f);
}
