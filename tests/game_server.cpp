// A game server to play against.

#include <iostream>

#include "support/GameServerDouble.h"

int main() try {
    GameServerDouble server(8150);
    server.Time = 0;  // the real one
    std::cout << "Play against it:  DIRTWING_SERVER=" << server.Address() << " ./play\n"
              << "It ends when you press Enter." << std::endl;
    std::cin.get();
} catch (const std::exception& error) {
    std::cerr << error.what() << std::endl;
    return 1;
}
