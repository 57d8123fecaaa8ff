// Stands in for a busy machine: now and then a thread of the software renderer is held up just before it lets go of a lock.
// Says at the end how often a lock was thrown away meanwhile, whose memory the thread then writes to.
#define _GNU_SOURCE
#include <dlfcn.h>
#include <pthread.h>
#include <stdio.h>
#include <stdlib.h>
#include <string.h>
#include <sys/prctl.h>
#include <unistd.h>

enum { ONE_IN = 12, MICROSECONDS = 6000, RENDERER = 1, OTHER };

static int lost, held_up;
static __thread int kind, has_called;
static __thread unsigned dice;

__attribute__((destructor)) static void report(void) {
    if (held_up) fprintf(stderr, "%d locks lost, %d threads held up\n", lost, held_up);
}

int pthread_cond_broadcast(pthread_cond_t *sign) {
    static int (*call)(pthread_cond_t *);
    if (!call) call = dlvsym(RTLD_NEXT, "pthread_cond_broadcast", "GLIBC_2.3.2");
    has_called = 1;
    return call(sign);
}

int pthread_mutex_unlock(pthread_mutex_t *lock) {
    static int (*unlock)(pthread_mutex_t *);
    if (!unlock) unlock = dlsym(RTLD_NEXT, "pthread_mutex_unlock");
    if (has_called && !kind) {
        char name[16] = "";
        prctl(PR_GET_NAME, name);
        kind = strncmp(name, "llvmpipe-", 9) ? OTHER : RENDERER;
        dice = name[9];
    }
    if (has_called && kind == RENDERER && rand_r(&dice) % ONE_IN == 0) {
        __sync_add_and_fetch(&held_up, 1);
        usleep(MICROSECONDS);
    }
    has_called = 0;
    return unlock(lock);
}

int pthread_mutex_destroy(pthread_mutex_t *lock) {
    static int (*destroy)(pthread_mutex_t *);
    if (!destroy) destroy = dlsym(RTLD_NEXT, "pthread_mutex_destroy");
    if (lock->__data.__lock) __sync_add_and_fetch(&lost, 1);
    return destroy(lock);
}
