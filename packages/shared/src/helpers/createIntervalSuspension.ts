/** Lets all repeating timers pause together. Ticks that fall due during a pause are left out. */
export function createIntervalSuspension({ timers }: { timers: { setInterval: typeof setInterval } }) {
  let isInstalled = false
  let isSuspended = false

  const pausable = (handler: unknown) =>
    typeof handler === 'function'
      ? (...args: unknown[]) => {
          if (!isSuspended) Reflect.apply(handler, undefined, args)
        }
      : handler

  return {
    /** Reaches timers that are started from now on. */
    install: () => {
      if (isInstalled) return
      isInstalled = true
      timers.setInterval = new Proxy(timers.setInterval, {
        apply: (start, _, [handler, ...rest]) =>
          Reflect.apply(start, globalThis, [pausable(handler), ...rest]),
      })
    },
    suspend: () => {
      isSuspended = true
    },
    resume: () => {
      isSuspended = false
    },
  }
}
