find_package(GTest REQUIRED)
include(GoogleTest)

# One test program a room; ctest runs every test in a process of its own.
function(tests name folder)
  file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/tests/${folder}/*.cpp)
  if(sources)
    program(${name} SOURCES ${sources} ${CMAKE_SOURCE_DIR}/tests/OwnFolders.cpp LIBRARIES ${ARGN} GTest::gtest GTest::gmock GTest::gtest_main)
    gtest_discover_tests(${name} WORKING_DIRECTORY ${CMAKE_SOURCE_DIR} DISCOVERY_MODE PRE_TEST PROPERTIES TIMEOUT 600 FIXTURES_REQUIRED pictures)
  endif()
endfunction()

tests(engine-tests engine engine ${SERVER_LIBRARIES})
tests(game-tests Scripts server)
tests(server-tests server server)

# Tests show screens: their pictures are baked first, where a recipe changed.
add_test(NAME Pictures WORKING_DIRECTORY ${CMAKE_SOURCE_DIR}
  COMMAND sh -c "{ [ -f build/release/build.ninja ] || cmake --preset release; } && cmake --build --preset release --target bake && build/release/bake build/assets")
set_tests_properties(Pictures PROPERTIES FIXTURES_SETUP pictures)
