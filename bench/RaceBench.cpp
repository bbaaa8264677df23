/*
 * Times the frames of a running race, once for the simulation and once with drawing and
 * presenting. BeginRace brings the game into the level, and each benchmark then calls
 * Engine::Frame with the same step of 0.02 seconds, however long the frame really took.
 */
#include <benchmark/benchmark.h>

#include <chrono>

#include "bike/BikeControl.h"
#include "engine/Engine.h"
#include "engine/input/Input.h"
#include "engine/render/Display.h"
#include "race/GameManager.h"
#include "support/Journey.h"

namespace {

constexpr double Step = 0.02;
constexpr double LongestFrame = 0.016;

double SecondsOf(const std::function<void()>& work) {
    auto start = std::chrono::steady_clock::now();
    work();
    return std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
}

// From the first screen into a race, with the throttle open.
void BeginRace(const std::string& level) {
    static Journey game("bench");
    static bool isStarted = false;
    // exchange gives back the old value, so the game starts at the first call alone. Later calls
    // just open the level again in the same game.
    if (!std::exchange(isStarted, true)) game.Start();
    game.OpenLevel(level);
    GameManager::playerControl->Unfreeze();
    GameManager::ExecuteCommand(GameCommand::PauseOff);
    // The key isn't released here, so the throttle stays open through the timed frames.
    Input::Simulate(Key::Up, true);
    game.Wait(2);
}

void SimulateRace(benchmark::State& state) {
    BeginRace("8");
    double seconds = 0;
    for (auto _ : state) seconds += SecondsOf([] { Engine::Frame(Step, false); });
    // 1000 passes ride 20 seconds of the race; if they take half a second, the counter says 40.
    state.counters["times as fast as ridden"] = Step * static_cast<double>(state.iterations()) / seconds;
}
BENCHMARK(SimulateRace)->Unit(benchmark::kMicrosecond)->Iterations(1000);

// With everything that the display shows. In software it needs all cores for itself.
void ShowRace(benchmark::State& state) {
    BeginRace("8");
    double seconds = 0;
    for (auto _ : state) {
        seconds += SecondsOf([] {
            Engine::Frame(Step);
            Display::Present();
        });
    }
    // The mean time of a frame against the 16 ms it may take: 4 ms gives 0.25.
    state.counters["share of a frame"] = seconds / static_cast<double>(state.iterations()) / LongestFrame;
}
BENCHMARK(ShowRace)->Unit(benchmark::kMillisecond)->Iterations(200)->MeasureProcessCPUTime();

}  // namespace
