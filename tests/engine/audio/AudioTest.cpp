/*
 * Checks the mixer by the samples it delivers and by what counts as playing. Most tests play tones
 * of one constant level, so the value expected at a moment is simply level times volume: 8192 of
 * 32768 is 0.25, and at half volume 0.125. Audio::Render moves the sound on and returns it with
 * left and right in turn; one test uses engine frames instead, to set sound against halted game
 * time.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>

#include "engine/Engine.h"
#include "engine/audio/AudioSource.h"
#include "engine/base/Time.h"
#include "engine/resources/Resources.h"

namespace {

// Makes whole pairs of samples: the number is cut to an integer before it is doubled for the two
// channels. The level must fit into 16 bits with a sign.
AudioClip& Tone(const char* name, float seconds, int level) {
    std::vector<std::int16_t> samples(static_cast<std::size_t>(seconds * AudioClip::Rate) * 2,
                                      static_cast<std::int16_t>(level));
    return Resources::Add(name, AudioClip::FromSamples(std::move(samples)));
}

// Doubles after cutting, so it always lands on the left sample of a pair. The moment must lie
// within the rendered sound.
float LevelAt(const std::vector<float>& sound, double seconds) {
    return sound[static_cast<std::size_t>(seconds * AudioClip::Rate) * 2];
}

}  // namespace

TEST(Audio, MixesLoopsDelaysAndSingleCopies) {
    AudioSource& source = SceneObject::Create("source").Add<AudioSource>();
    source.SetClip(Tone("low", 0.5f, 8192));
    source.Loop = true;
    source.SetVolume(0.5f);
    source.Play(0.2f);
    source.PlayOnce(Tone("high", 0.1f, 16384), 1);
    // The delayed tone starts at 0.2 seconds and the single copy ends at 0.1, so the check at 0.15
    // falls into the silence between.
    std::vector<float> sound = Audio::Render(2);
    EXPECT_NEAR(LevelAt(sound, 0.05), 0.5f, 0.01f) << "at its own volume, not the source's";
    EXPECT_NEAR(LevelAt(sound, 0.15), 0, 0.01f);
    EXPECT_NEAR(LevelAt(sound, 0.3), 0.125f, 0.01f);
    // Without the loop, the tone of half a second would have ended at 0.7.
    EXPECT_NEAR(LevelAt(sound, 1.9), 0.125f, 0.01f);
    EXPECT_TRUE(source.IsPlaying());
    source.Stop();
    EXPECT_FALSE(source.IsPlaying());
    EXPECT_TRUE(Audio::Playing().empty());
}

// Each pass ends where a piece of the mix does, too.
TEST(Audio, LoopsForEverAndGoesOnWithAnotherClipWithoutAGap) {
    AudioSource& source = SceneObject::Create("source").Add<AudioSource>();
    source.SetClip(Tone("start", 0.1f, 8192));
    source.Loop = true;
    source.Play();
    source.GoOnWith(Tone("loop", 0.2f, 16384));
    std::vector<float> sound;
    for (int i = 0; i < 30; ++i) {
        std::vector<float> part = Audio::Render(0.1);
        sound.insert(sound.end(), part.begin(), part.end());
    }
    // 0.3 lies between the two levels, 0.25 and 0.5, so this finds the first sample of the second
    // clip. It must come after exactly 0.1 seconds, times two for the channels.
    auto change = std::find_if(sound.begin(), sound.end(), [](float value) { return value > 0.3f; });
    EXPECT_EQ(change - sound.begin(), 2 * AudioClip::Rate / 10);
    // A gap of even one sample would pull the minimum down to 0.
    EXPECT_FLOAT_EQ(*std::min_element(sound.begin(), change), 0.25f);
    EXPECT_FLOAT_EQ(*std::min_element(change, sound.end()), 0.5f);
}

TEST(Audio, NeverJumpsWhenItIsStoppedOrChanged) {
    AudioSource& source = SceneObject::Create("source").Add<AudioSource>();
    source.SetClip(Tone("low", 1, 16384));
    source.Play();
    std::vector<float> sound = Audio::Render(0.1);
    // Joins the pieces into one sound, so that jumps at their borders are found as well.
    auto hear = [&](double seconds) {
        std::vector<float> part = Audio::Render(seconds);
        sound.insert(sound.end(), part.begin(), part.end());
    };
    source.SetVolume(0.3f);
    hear(0.1);
    source.FadeTo(1, 0.05f);
    hear(0.02);
    // Comes while the fade is still running. The new clip is silent and doesn't play, so what is
    // heard afterwards is the old one dying away.
    source.SetClip(Tone("other", 1, 0));
    EXPECT_FALSE(source.IsPlaying()) << "the new clip waits to be played";
    hear(0.1);
    float jump = 0;
    // Compares with the sample two places back, the previous one of the same channel. Going from
    // full volume to 0.3 at once would be a jump of 0.35.
    for (std::size_t i = 2; i < sound.size(); ++i) jump = std::max(jump, std::abs(sound[i] - sound[i - 2]));
    EXPECT_LT(jump, 0.01f);
    EXPECT_EQ(sound.back(), 0);
}

TEST(Audio, RunsOnWhileTimeStandsStillAndStopsWithItsObject) {
    AudioSource& source = SceneObject::Create("source").Add<AudioSource>();
    source.SetClip(Tone("tone", 0.1f, 8192));
    source.Play();
    Time::Scale = 0;
    // 0.2 seconds of frames outlast the tone of 0.1, although scaled time doesn't move.
    for (int i = 0; i < 10; ++i) Engine::Frame(0.02, false);
    EXPECT_FALSE(source.IsPlaying());
    // Looped, so it can't have ended by itself when the object is switched off.
    source.Loop = true;
    source.Play();
    source.Object().SetActive(false);
    EXPECT_TRUE(Audio::Playing().empty());
}

TEST(Audio, PlaysThePackedMusic) {
    Ref<AudioClip> music = Resources::Load<AudioClip>("HomeTheme");
    ASSERT_TRUE(music);
    EXPECT_GT(music->Length(), 10);
    AudioSource& source = SceneObject::Create("source").Add<AudioSource>();
    source.SetClip(music);
    source.Play();
    std::vector<float> sound = Audio::Render(5);
    EXPECT_GT(*std::max_element(sound.begin(), sound.end()), 0.1f);
}
