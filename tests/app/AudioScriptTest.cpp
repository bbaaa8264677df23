/*
 * Drives the sound code frame by frame and checks which clips play, how loud they are and how far
 * they have got. A test asks AudioController for themes or effects, lets some frames of 0.02 s
 * pass, then reads Audio::Playing() or the sources on the fixture's object. Loading and fading
 * take frames, so the number of frames between two requests decides in which state the second one
 * finds the first.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "app/Startup.h"
#include "engine/Engine.h"
#include "engine/resources/Resources.h"
#include "ui/AudioScript.h"
#include "ui/UIManager.h"

using testing::ElementsAre;
using testing::IsEmpty;
using testing::UnorderedElementsAre;

namespace {

using Sound = AudioController::Sound;

class AudioScriptTest : public testing::Test {
protected:
    AudioScriptTest() {
        // The member initialisers run before this body, so Object already exists when the
        // components are added to it.
        Startup::MB = Object.Add<AsyncProcessor>();
        Object.Add<AudioScript>();
        for (const char* name : {"Desert", "City", "Snow", "Nitro", "Coin", "Bang"})
            Resources::Add(name, AudioClip::FromSamples(std::vector<std::int16_t>(AudioClip::Rate, 1000)));
    }

    // The tests expect 0.75 as a theme's full volume and 0.25 as its volume while toned down.
    static Sound Theme(const char* name) {
        return std::make_shared<SoundModel>(SoundModel{name, name, 0.75f, true, false, 0.25f, 0.125f});
    }
    static Sound Effect(const char* name, bool overrides = false, bool multiple = false) {
        return std::make_shared<SoundModel>(SoundModel{name, name, 1, false, overrides, 1, 1, multiple});
    }
    static void Play(const Sound& sound) {
        AudioController::OnUISoundPlay(sound, SoundBehaviourType::Clip_A, 0.0f);
    }
    static void Want(const Sound& theme) {
        AudioController::OnThemePlay(theme, SoundBehaviourType::Ambience_A, 0.0f);
    }
    static void Frames(int count) {
        for (int i = 0; i < count; ++i) Engine::Frame(0.02, false);
    }
    // Of the theme that plays alone.
    float Volume() {
        // Adds up all playing sources, so during a fade it gives the sum of both themes and says
        // nothing about either one.
        float volume = 0;
        for (const Ref<AudioSource>& source : Object.GetAll<AudioSource>())
            if (source->IsPlaying()) volume += source->Volume();
        return volume;
    }

    SceneObject& Object = SceneObject::Create("Sounds");
    Sound Desert = Theme("Desert"), City = Theme("City"), Snow = Theme("Snow");
};

}  // namespace

TEST_F(AudioScriptTest, EndsWithTheLastThemeHoweverFastTheyAreAskedFor) {
    Want(Desert);
    Frames(10);
    EXPECT_THAT(Audio::Playing(), ElementsAre("Desert"));
    EXPECT_FLOAT_EQ(Volume(), 0.75f);
    Want(City);
    Frames(4);
    EXPECT_THAT(Audio::Playing(), UnorderedElementsAre("Desert", "City")) << "one fades into the other";
    Want(Snow);
    Frames(2);
    // No frame passes between these two requests, so the second replaces the first at once, while
    // the fade to Snow is still fresh.
    Want(Desert);
    Want(City);  // before the other has even loaded
    Frames(20);
    EXPECT_THAT(Audio::Playing(), ElementsAre("City"));
    EXPECT_FLOAT_EQ(Volume(), 0.75f);
}

TEST_F(AudioScriptTest, TonesMusicDownAndUpAlsoWhileItFades) {
    Want(Desert);
    Want(City);
    Frames(3);
    // Toned down three frames into the fade from Desert to City; the lower volume must hold for
    // the theme that remains.
    AudioController::OnTuneDownThemeSound();
    Frames(20);
    EXPECT_FLOAT_EQ(Volume(), 0.25f);
    AudioController::OnTuneUpThemeSound();
    // Four frames of 1/240 s make 1/60 s, in which the volume gets halfway from 0.25 to 0.75. A
    // step counted per frame instead of per second would give another value.
    for (int i = 0; i < 4; ++i) Engine::Frame(1.0 / 240, false);
    EXPECT_FLOAT_EQ(Volume(), 0.5f) << "a fast display doesn't hurry it";
    Want(Snow);
    Frames(3);
    AudioController::OnTuneDownThemeSound();
    Frames(30);
    EXPECT_THAT(Audio::Playing(), ElementsAre("Snow"));
    EXPECT_FLOAT_EQ(Volume(), 0.25f);
    AudioController::OnStopThemeSound();
    Frames(2);
    EXPECT_THAT(Audio::Playing(), IsEmpty());
}

TEST_F(AudioScriptTest, RepeatsEffectsAsTheirKindWants) {
    // With neither flag a playing effect is left to run on, with overrides it starts again, and
    // with multiple each request adds another source, hence three Coins.
    Sound once = Effect("Nitro"), again = Effect("Bang", true), many = Effect("Coin", false, true);
    for (int i = 0; i < 3; ++i) {
        for (const Sound& sound : {once, again, many}) Play(sound);
        Frames(4);
    }
    EXPECT_THAT(Audio::Playing(), UnorderedElementsAre("Nitro", "Bang", "Coin", "Coin", "Coin"));
    // The three Coin sources share one key and overwrite each other, so only Nitro and Bang are
    // looked up. Twelve frames last 0.24 s, which Nitro nearly reaches, while Bang was last
    // restarted four frames, or 0.08 s, before the end.
    std::map<std::string, float> times;
    for (const Ref<AudioSource>& source : Object.GetAll<AudioSource>())
        if (source->Clip()) times[source->Clip()->Path()] = source->Time();
    EXPECT_GT(times["Nitro"], 0.19f) << "not begun anew";
    EXPECT_LT(times["Bang"], 0.1f) << "begun anew each time";
}

TEST_F(AudioScriptTest, StopsASoundThatStillLoads) {
    Sound nitro = Effect("Nitro");
    Play(nitro);
    AudioController::OnUISoundStop(nitro);
    Frames(5);
    EXPECT_THAT(Audio::Playing(), IsEmpty());
    Play(nitro);
    Frames(3);
    EXPECT_THAT(Audio::Playing(), ElementsAre("Nitro"));
    // This stop acts at once: no frame passes before the check.
    AudioController::OnStopRegular();
    EXPECT_THAT(Audio::Playing(), IsEmpty());
}

TEST_F(AudioScriptTest, PlaysTheScreensMusicAgainAfterAPauseAndWhenItIsSwitchedOn) {
    AudioController::PlaySound("Checkpoint", 0);
    AudioController::Init();
    Frames(3);
    EXPECT_THAT(Audio::Playing(), IsEmpty()) << "asked for before there were tables";

    UIManager::currentScreenType = GameScreenType::Game;
    AudioController::SwitchThemeBasedOnScreen();
    AudioController::PlaySound("Checkpoint", 0);
    Frames(5);
    EXPECT_THAT(Audio::Playing(), UnorderedElementsAre("RaceDesert", "Checkpoint"));
    AudioController::PauseSoundState(true);
    Frames(50);
    EXPECT_THAT(Audio::Playing(), IsEmpty());
    UIManager::currentScreenType = GameScreenType::PostGame;  // where a video doubles the coins
    // The race theme returns although the screen changed during the pause, but the Checkpoint
    // effect that was cut off does not.
    AudioController::PauseSoundState(false);
    Frames(5);
    EXPECT_THAT(Audio::Playing(), ElementsAre("RaceDesert"));

    AudioController::ChangeMusicState(false);
    AudioController::ChangeSoundState(false);
    AudioController::PlaySound("Checkpoint", 0);
    AudioController::SwitchThemeBasedOnScreen();
    Frames(5);
    EXPECT_THAT(Audio::Playing(), IsEmpty());
    // Only music is switched on again, so the effect asked for while sound was off stays silent,
    // and the theme has to be requested anew.
    AudioController::ChangeMusicState(true);
    AudioController::SwitchThemeBasedOnScreen();
    Frames(60);
    EXPECT_THAT(Audio::Playing(), ElementsAre("RaceDesert"));
}
