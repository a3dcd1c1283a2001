// What every program built with sanitizers carries, however it is started.
extern "C" {

const char* __ubsan_default_options() { return "print_stacktrace=1"; }
// The thread-local memory of libraries that are loaded late is measured wrongly, and the search for leaks then crashes.
const char* __asan_default_options() { return "intercept_tls_get_addr=0:external_symbolizer_path=/usr/lib/llvm-19/bin/llvm-symbolizer"; }
const char* __lsan_default_options() { return "print_suppressions=0"; }

// Drivers keep some memory to the end. One line a library; our own leaks are mended, not listed.
const char* __lsan_default_suppressions() {
    return "leak:swrast_dri.so\n"
           "leak:libEGL_mesa.so\n"
           "leak:libGLX_mesa.so\n"
           "leak:libLLVM\n"
           "leak:libdbus-1.so\n"
           "leak:libvorbis.so\n";  // of a file that breaks off in its header
}

// Drivers stay loaded to the end: the leak of an unloaded one has no name, and could not be told from ours.
int dlclose(void*) { return 0; }
}
