#include "engine/Engine.h"

int main(int argc, char** argv) { return Engine::Run(Engine::Options::Parse(argc, argv)); }
