find_package(PkgConfig REQUIRED)
find_package(Threads REQUIRED)
find_package(fmt REQUIRED)

# package(NAME ...): one imported target for each pkg-config name.
function(package)
  foreach(name ${ARGN})
    pkg_check_modules(${name} REQUIRED IMPORTED_TARGET ${name})
    list(APPEND found PkgConfig::${name})
  endforeach()
  set(PACKAGES ${found} PARENT_SCOPE)
endfunction()

package(sdl2 SDL2_image epoxy freetype2 harfbuzz icu-uc icu-i18n box2d bullet openal sndfile libcurl libwebsockets hiredis libcrypto)
set(ENGINE_LIBRARIES ${PACKAGES} Threads::Threads)
package(cpp-httplib hiredis libwebsockets libcrypto)
set(SERVER_LIBRARIES ${PACKAGES})
package(librsvg-2.0 fontconfig SDL2_image sndfile fluidsynth)
set(BAKE_LIBRARIES ${PACKAGES})
