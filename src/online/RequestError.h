#pragma once

#include <string>

// What went wrong with a request, in a sentence for the player.
namespace RequestError {

std::string Offline();
std::string BadServer();
std::string TooSlow();
std::string Of(const std::string& error);  // of a web request
std::string Of(int code);  // that the server answered with; 0: it wasn't reached, 408: it took too long

void Keep(const std::string& sentence);  // for when the loading popup runs out of time
void Show(const std::string& sentence);

}  // namespace RequestError
