set(CMAKE_CXX_STANDARD 20)
set(CMAKE_CXX_STANDARD_REQUIRED ON)
set(CMAKE_CXX_EXTENSIONS OFF)
set(CMAKE_EXPORT_COMPILE_COMMANDS ON)

# Players see the rounding of every formula, so floats are computed as written. Sums wrap, because maps from other
# players may hold any number. Rows of tables name only the members that differ from the default.
add_compile_options(-ffp-contract=off -fwrapv -Wall -Wextra -Wno-missing-field-initializers)
# From version 13 on, GCC suspects every reference to something that was found by a name written in place.
add_compile_options($<$<CXX_COMPILER_ID:GNU>:-Wno-dangling-reference>)

find_program(CCACHE ccache)
if(CCACHE)
    # With relative paths all work trees share one cache.
    set(CMAKE_CXX_COMPILER_LAUNCHER env CCACHE_BASEDIR=${CMAKE_SOURCE_DIR} CCACHE_NOHASHDIR=1 ${CCACHE})
endif()

find_program(MOLD mold)
if(MOLD)
    add_link_options(-fuse-ld=mold)
endif()
