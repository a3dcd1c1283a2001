# Warnings, sanitizers, linker, compiler cache.
if(NOT CMAKE_CXX_COMPILER_ID STREQUAL Clang OR CMAKE_CXX_COMPILER_VERSION VERSION_LESS 19)
  message(FATAL_ERROR "This project builds with clang++-19 (others compile its awaiting methods wrongly), not with "
    "${CMAKE_CXX_COMPILER_ID} ${CMAKE_CXX_COMPILER_VERSION}: run ./play or cmake --preset dev.")
endif()
add_compile_options(-Wall -Wextra -Wno-missing-field-initializers -Wno-unused-parameter -ffile-prefix-map=${CMAKE_SOURCE_DIR}/=)
add_compile_options(-Wno-deprecated-declarations)  # inside the standard library itself
# Whole numbers from a server may be as large as they go: sums with them wrap around.
add_compile_options(-fwrapv)
# What the libraries ask for, given to all: the precompiled header must be built the same way.
add_compile_definitions(_FILE_OFFSET_BITS=64 _REENTRANT)
add_link_options(-fuse-ld=mold)
if(SANITIZE)
  add_compile_options(-fsanitize=address,undefined -fno-sanitize-recover=undefined -fno-omit-frame-pointer)
  add_link_options(-fsanitize=address,undefined)
endif()

# Libraries that only list their objects: copying them would take longer than compiling the one that changed.
set(CMAKE_CXX_ARCHIVE_CREATE "<CMAKE_AR> qcT <TARGET> <LINK_FLAGS> <OBJECTS>")
set(CMAKE_CXX_ARCHIVE_APPEND "<CMAKE_AR> qT <TARGET> <LINK_FLAGS> <OBJECTS>")
set(CMAKE_CXX_ARCHIVE_FINISH "")

# Several checkouts on one machine share one cache and, for what is not in it, the cores.
find_program(CCACHE ccache)
if(CCACHE)
  # The cache splits its prefix at blanks, which the project's folder may have in its name: the program is found by PATH.
  set(CMAKE_CXX_COMPILER_LAUNCHER env "PATH=${CMAKE_SOURCE_DIR}/tools/cmake:$ENV{PATH}" "CCACHE_BASEDIR=${CMAKE_SOURCE_DIR}"
    CCACHE_NOHASHDIR=1 CCACHE_PCH_EXTSUM=1 CCACHE_SLOPPINESS=pch_defines,time_macros,include_file_mtime,include_file_ctime
    CCACHE_PREFIX=when-a-core-is-free ${CCACHE})
endif()

# standard_headers(TARGET): the precompiled header, standard library only, so that no edit of ours rebuilds it.
# One target compiles it and the others reuse it. Its .sum lets the compiler cache tell equal ones in other checkouts.
# It is named by a path that the cache understands, where CMake hides it behind -Xclang.
set(CMAKE_CXX_COMPILE_OPTIONS_USE_PCH -include <PCH_HEADER>)
set(PCH "SHELL:-Xclang -fno-pch-timestamp")
function(standard_headers target)
  target_compile_options(${target} PRIVATE ${PCH})
  if(TARGET standard)
    target_precompile_headers(${target} REUSE_FROM standard)
  else()
    file(CONFIGURE OUTPUT ${CMAKE_BINARY_DIR}/standard.cpp CONTENT "")
    add_library(standard OBJECT ${CMAKE_BINARY_DIR}/standard.cpp)
    target_compile_options(standard PRIVATE ${PCH})
    target_precompile_headers(standard PRIVATE ${CMAKE_SOURCE_DIR}/tools/cmake/Standard.h)
    file(SHA256 ${CMAKE_SOURCE_DIR}/tools/cmake/Standard.h sum)
    file(CONFIGURE OUTPUT ${CMAKE_BINARY_DIR}/CMakeFiles/standard.dir/cmake_pch.hxx.pch.sum
      CONTENT "${sum} ${CMAKE_BUILD_TYPE} ${SANITIZE}")
    target_precompile_headers(${target} REUSE_FROM standard)
  endif()
endfunction()

# program(NAME SOURCES FILE ... LIBRARIES TARGET ...)
function(program name)
  cmake_parse_arguments(PARSE_ARGV 1 of "" "" "SOURCES;LIBRARIES")
  if(SANITIZE)
    list(APPEND of_SOURCES ${CMAKE_SOURCE_DIR}/tools/cmake/Sanitizers.cpp)
  endif()
  add_executable(${name} ${of_SOURCES})
  target_link_libraries(${name} PRIVATE ${of_LIBRARIES})
  standard_headers(${name})
  set_target_properties(${name} PROPERTIES ENABLE_EXPORTS ON)  # the log names the calls that led to an error
endfunction()
