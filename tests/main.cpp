#define DOCTEST_CONFIG_IMPLEMENT
#include <doctest/doctest.h>

#include "ScratchFolder.h"

int main(int argc, char** argv) {
    const ScratchFolder folder;
    return doctest::Context(argc, argv).run();
}
