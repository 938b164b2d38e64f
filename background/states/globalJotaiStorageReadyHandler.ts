/** Settles once per start: true when the stored values of the atoms are in, false when they could not be read. */
export function createStorageReadyHandler() {
  let resolveReady: (isReady: boolean) => void = () => undefined
  const ready = new Promise<boolean>((resolve) => {
    resolveReady = resolve
  })
  return { ready, resolveReady }
}

/** Screens wait for it. After `false` they offer to start the app again, since services met the failure, too. */
export const globalJotaiStorageReadyHandler = createStorageReadyHandler()
