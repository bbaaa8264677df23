/*
 * Runs the game from its start to its exit code. Run takes the lock on the player's folder, opens
 * window and sound, and then loops: Pace says when a picture is due, Advance splits the elapsed
 * time into frames, and Frame moves everything on in a fixed order. Physics goes in steps of equal
 * length, and the time they haven't covered yet stays in physicsDebt, which Draw uses to place the
 * picture between two steps. Every way out of the loop leads through Quit before the scene is
 * cleared.
 */
#include "engine/Engine.h"

#include <algorithm>
#include <chrono>
#include <cmath>
#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <string_view>
#include <thread>

#include "engine/animation/Tween.h"
#include "engine/audio/Audio.h"
#include "engine/base/Log.h"
#include "engine/base/Pace.h"
#include "engine/base/Text.h"
#include "engine/base/Time.h"
#include "engine/input/Input.h"
#include "engine/physics/Physics.h"
#include "engine/render/Display.h"
#include "engine/render/Graphics.h"
#include "engine/resources/Resources.h"
#include "engine/scene/DelayedCalls.h"
#include "engine/scene/Routine.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Smoothing.h"
#include "engine/scene/Standstill.h"
#include "engine/storage/Files.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/UiEvents.h"

namespace {

constexpr double LongestRaceFrame = 1.0 / 50;
constexpr double LongestFrame = 0.1;  // after a hitch the game goes on from where it was
constexpr float ColliderDepth = 1;    // the plane in which the bike rides

double physicsDebt = 0;  // scaled time that no physics step has covered yet
bool showsColliders = false;
bool hasFocus = true;
bool keepsPace = false;
bool isQuitting = false;
// A signal handler may do very little, so it only sets this flag, and the loop in Run looks at it.
volatile std::sig_atomic_t wasAskedToEnd = 0;

// Pays off the scaled time in whole steps. If a step were 0.02 s, a frame of 0.05 s would run two
// and leave 0.01 for the next frame.
void PhysicsSteps() {
    if (Time::Scale <= 0) return;
    physicsDebt += Time::Delta;
    // The small tolerance lets a step run when rounding has left the debt a hair too short. The
    // debt can then drop just below zero, which the last line sets right.
    while (physicsDebt >= Time::FixedStep * 0.9999) {
        physicsDebt -= Time::FixedStep;
        Time::FixedNow += Time::FixedStep;
        Smoothing::BeforeStep();
        Scene::PhysicsStep();
        Physics::Step();
        Smoothing::AfterStep();
        if (Time::Scale <= 0) break;  // the step itself stopped the time
    }
    physicsDebt = std::max(physicsDebt, 0.0);
}

void Draw() {
    // The share of the next step that has already passed: 0.01 s of debt with a step of 0.02 gives
    // 0.5. The clamp is needed because a step that stops the time can leave more than one step of
    // debt.
    Smoothing::BeginDrawing(static_cast<float>(std::clamp(physicsDebt / Time::FixedStep, 0.0, 1.0)));
    Scene::BeforeDraw();
    if (showsColliders)
        Physics::ForEachLine([](vec2 from, vec2 to, Color color) {
            Graphics::AddDebugLine({from, ColliderDepth}, {to, ColliderDepth}, color);
        });
    Graphics::Draw();
    Ui::Draw();
    Smoothing::EndDrawing();
    if (Display::IsOpen()) Display::Drawn();
}

double SecondsSinceStart() {
    using Clock = std::chrono::steady_clock;
    // Set by the first call, so the count begins there. The steady clock doesn't jump when the
    // system's time is changed.
    static const Clock::time_point start = Clock::now();
    return std::chrono::duration<double>(Clock::now() - start).count();
}

void Sleep(double seconds) { std::this_thread::sleep_for(std::chrono::duration<double>(seconds)); }

}  // namespace

static void EndWithUsage(int code) {
    std::puts(
        "--frames N     end after so many frames\n"
        "--shot FILE    leave a picture of the last one\n"
        "--size WxH     of the window\n"
        "--scene NAME   begin with this scene\n"
        "--data FOLDER  keep the player's files there\n"
        "--colliders    show what things bump into");
    std::exit(code);
}

static bool ReadSize(const char* text, Engine::Options& options) {
    char rest;
    // The extra character catches trailing text: "1280x720" converts two values, "1280x720p" three
    // and "1280x" only one, and anything but two is refused.
    return std::sscanf(text, "%dx%d%c", &options.width, &options.height, &rest) == 2 && options.width > 0 &&
           options.height > 0;
}

Engine::Options Engine::Options::Parse(int argc, char** argv) {
    Options options;
    for (int i = 1; i < argc; ++i) {
        std::string_view name = argv[i];
        if (name == "--help") EndWithUsage(0);
        if (name == "--colliders") {
            options.showColliders = true;
            continue;
        }
        // All the remaining options take a value, so the next argument is used up here. A missing
        // value, an unknown name or a negative frame count ends in the last branch, which prints
        // the usage and exits.
        const char* value = ++i < argc ? argv[i] : nullptr;
        if (value && name == "--frames" && ParseInt(value) >= 0) {
            options.frames = *ParseInt(value);
        } else if (value && name == "--shot") {
            options.shot = value;
        } else if (value && name == "--scene") {
            options.scene = value;
        } else if (value && name == "--data") {
            options.dataFolder = value;
        } else if (!value || name != "--size" || !ReadSize(value, options)) {
            EndWithUsage(2);
        }
    }
    return options;
}

void Engine::Frame(double seconds, bool draws) {
    Files::Together save;
    seconds = std::min(seconds, LongestFrame);
    Time::UnscaledDelta = static_cast<float>(seconds);
    Time::Delta = static_cast<float>(seconds * Time::Scale);
    Time::RealNow += seconds;
    Time::Now += seconds * Time::Scale;
    ++Time::FrameCount;

    Input::Poll();
    Scene::StartPending();
    UiEvents::Step();
    // While the game stands still the debt doesn't grow either, so no burst of steps follows
    // afterwards.
    if (!Standstill::IsOn()) PhysicsSteps();
    Scene::Frame();
    Routines::Step();
    DelayedCalls::Step();
    Tweens::Step();
    // A second time, for what the steps since the first call may have added, so that it is started
    // before LateFrame.
    Scene::StartPending();
    Scene::LateFrame();
    Ui::Layout();
    Routines::EndOfFrame();
    Audio::Step(seconds);
    Resources::StepRequests();
    Scene::EndFrame();
    if (draws) Draw();
}

void Engine::Advance(double seconds, bool draws) {
    if (!hasFocus) {
        Input::Listen();  // for its return
        Ui::Layout();     // the window may have another size by now
        if (draws) Draw();
        return;
    }
    // A race frame of 0.05 s becomes ceil(2.5 - 0.01) = 3 parts of about 0.017 s, and only the
    // last is drawn. The 0.01 keeps a frame that is a trace over 0.02 s from being split in two.
    int parts = keepsPace ? static_cast<int>(std::ceil(seconds / LongestRaceFrame - 0.01)) : 1;
    for (int part = 1; part <= parts; ++part) Frame(seconds / parts, draws && part == parts);
}

int Engine::Run(const Options& options, const std::function<void()>& begin) {
    std::signal(SIGTERM, [](int) { wasAskedToEnd = 1; });
    std::signal(SIGINT, [](int) { wasAskedToEnd = 1; });
    if (!options.dataFolder.empty()) Files::SetFolder(options.dataFolder);
    // The folder has to be chosen before it is locked, and nothing may be finished or opened until
    // the lock is held.
    if (!Files::LockFolder()) {
        Log::Error("another game has the folder " + Files::Folder() + "; --data FOLDER takes another one");
        Display::Tell("Dirtwing", options.isOpenAlready);
        return 1;
    }
    Files::FinishSave();
    if (!Display::Open(options.width, options.height, "Dirtwing")) return 1;
    Audio::Open();
    showsColliders = options.showColliders;
    if (begin) begin();
    if (!options.scene.empty()) Scene::Load(options.scene);
    Scene::EndFrame();
    bool isFine = !Scene::Roots().empty();
    if (!isFine) {  // no text can be looked up then either
        Log::Error("nothing can be shown; the game's files lie in " + Resources::Folder());
        Display::Tell("Dirtwing", "Files of the game are missing or damaged. Please install it again.");
        // The loop below then doesn't run at all, and control goes straight to the closing steps
        // with exit code 1.
        Quit();
    }

    Display::FollowRefresh();
    Pace pace(SecondsSinceStart());
    while (!isQuitting && !wasAskedToEnd && (options.frames == 0 || Time::FrameCount < options.frames)) {
        if (!hasFocus && !Input::HasNews()) {  // the last picture still holds
            Sleep(1.0 / 60);
            continue;
        }
        double now = SecondsSinceStart();
        if (double wait = pace.Wait(now); wait > 0) {
            Sleep(wait);
            // Back to the loop's condition instead of straight on, so a request to end that came
            // during the sleep is noticed.
            continue;
        }
        Advance(std::min(pace.Begin(now, Display::Rate()), LongestFrame));
        // Not an equality, since Advance can count several frames in one round. The picture is
        // saved before Present, and a failure to save it becomes the exit code.
        if (Time::FrameCount >= options.frames && options.frames > 0 && !options.shot.empty())
            isFine = Display::SavePicture(options.shot);
        Display::Present();
    }
    Quit();
    Scene::Clear();
    Audio::Close();
    Display::Close();
    return isFine ? 0 : 1;
}

void Engine::SetFocus(bool focused) {
    // Being told the same state twice does nothing. Gaining the focus mirrors losing it: the pause
    // is lifted before the scene hears of the focus, and set after it hears of the loss.
    if (std::exchange(hasFocus, focused) == focused) return;
    Audio::Suspend(!focused);
    if (focused) Scene::SetPaused(false);
    Scene::SetFocus(focused);
    if (!focused) Scene::SetPaused(true);
}

void Engine::Quit() {
    if (isQuitting) return;
    // Set before anyone is told, so that a listener who calls Quit again returns at once and
    // IsQuitting is already true for it.
    isQuitting = true;
    SetFocus(false);
    Scene::Quit();
}

bool Engine::IsQuitting() { return isQuitting; }
void Engine::KeepPace(bool keeps) { keepsPace = keeps; }
void Engine::Suspend(bool suspended) { suspended ? Standstill::Begin() : Standstill::End(); }
