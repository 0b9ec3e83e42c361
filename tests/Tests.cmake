# What ctest runs: each suite of tests and each story, in a process of its own. It reads this file whenever it starts.
set(environment SDL_VIDEODRIVER=dummy SDL_AUDIODRIVER=dummy
  # Memory that was freed is kept for the next use: fresh pages cost more than the work in them.
  GLIBC_TUNABLES=glibc.malloc.mmap_threshold=33554432:glibc.malloc.trim_threshold=1073741824:glibc.malloc.hugetlb=1
  ASAN_OPTIONS=quarantine_size_mb=64:malloc_context_size=12:allocator_release_to_os_interval_ms=-1)

set(patience 900)
if(NOT "$ENV{LARKFIELD_STORY}" STREQUAL "")
  set(patience 3600)  # a sweep plays each story many times over
endif()

function(test name program)
  add_test("${name}" @CMAKE_BINARY_DIR@/${program} ${ARGN})
  set_tests_properties("${name}" PROPERTIES
    WORKING_DIRECTORY @CMAKE_SOURCE_DIR@ ENVIRONMENT "${environment}" TIMEOUT ${patience})
endfunction()

foreach(program engine_tests foundation_tests game_tests)
  execute_process(COMMAND @CMAKE_BINARY_DIR@/${program} --gtest_list_tests OUTPUT_VARIABLE list ERROR_QUIET)
  string(REGEX MATCHALL "[^ \n]+\\.[ \n]" suites "${list}")
  foreach(suite ${suites})
    string(REGEX REPLACE "\\.[ \n]" "" suite ${suite})
    test(${suite} ${program} --gtest_brief=1 --gtest_filter=${suite}.*)
  endforeach()
endforeach()

# Stories that say so are played once more, with other options. LARKFIELD_STORY has options for all of them.
separate_arguments(more UNIX_COMMAND "$ENV{LARKFIELD_STORY}")
file(GLOB stories RELATIVE @CMAKE_SOURCE_DIR@ @CMAKE_SOURCE_DIR@/tests/scripts/*.txt)
foreach(story ${stories})
  get_filename_component(name ${story} NAME_WE)
  test("story/${name}" larkfield-story ${story} ${more})
  file(STRINGS @CMAKE_SOURCE_DIR@/${story} others REGEX "^# also: ")
  foreach(other ${others})
    string(REPLACE "# also: " "" other "${other}")
    separate_arguments(options UNIX_COMMAND "${other}")
    test("story/${name} ${other}" larkfield-story ${story} ${options} ${more})
  endforeach()
endforeach()
