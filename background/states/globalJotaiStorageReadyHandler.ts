/** Settles once per start: true when the stored values of the atoms are in, false when they could not be read. */
function createStorageReadyHandler() {
  let isReady: boolean | undefined
  let settle: (isReady: boolean) => void = () => undefined
  const ready = new Promise<boolean>((resolve) => {
    settle = resolve
  })
  return {
    ready,
    /** What `ready` gives, as soon as that is known: a screen then needn't begin without it. */
    getIsReady: () => isReady,
    resolveReady: (value: boolean) => {
      isReady ??= value
      settle(value)
    },
  }
}

/** Screens wait for it. After `false` they offer to start the app again, since services met the failure, too. */
export const globalJotaiStorageReadyHandler = createStorageReadyHandler()
