const windowMs = 10_000
const callsPerName = 100
const startUpReads = 'appStorage.getItem__g_states_v5:'

type Warning = { title: string; message: string }

export type StorageAccessMonitor = ReturnType<typeof createStorageAccessMonitor>

/** Tells a developer which part of the app reads or writes a store again and again. */
export function createStorageAccessMonitor({
  checkEnabled,
  toastWarningEnabled,
  showWarning,
}: {
  checkEnabled: () => boolean
  toastWarningEnabled: boolean
  showWarning: (warning: Warning) => void
}) {
  let isEnabled = checkEnabled()
  let isStartUpExcused = false
  let windowStart: number | undefined
  let timer: ReturnType<typeof setTimeout> | undefined
  let calls: [time: number, name: string][] = []
  const counts = new Map<string, number>()

  const reset = () => {
    clearTimeout(timer)
    windowStart = undefined
    calls = []
    counts.clear()
  }

  /** Keeps one timer that empties the counters when the window, open since the first call, ends. */
  const logResult = ({ autoReset = false }: { autoReset?: boolean } = {}) => {
    clearTimeout(timer)
    if (!isEnabled || !toastWarningEnabled || !autoReset) return
    const now = performance.now()
    windowStart ??= now
    const left = windowMs - (now - windowStart)
    if (left < 0) reset()
    else timer = setTimeout(reset, left)
  }

  /** All saved states are read at start-up, which is no fault: the first warning about that is left out. */
  const isStartUp = (name: string) =>
    !isStartUpExcused &&
    name === 'KelvraStorage-simpleDB_readonly' &&
    calls.filter(([, called]) => called.startsWith(startUpReads)).length >= 30

  const toastWarningAndReset = (name: string) => {
    if (!isEnabled || !toastWarningEnabled) return
    if (isStartUp(name)) {
      isStartUpExcused = true
    } else {
      isEnabled = checkEnabled()
      const mostCalledFirst = [...counts].toSorted(([, a], [, b]) => b - a)
      showWarning({
        title: 'IndexedDB is being accessed too frequently',
        message: JSON.stringify(Object.fromEntries(mostCalledFirst)),
      })
    }
    reset()
  }

  const logAppStorageCall = (method: 'getItem' | 'setItem', key: string) => {
    if (!isEnabled) return
    logResult({ autoReset: true })
    const name = `appStorage.${method}__${key}`
    const count = (counts.get(name) ?? 0) + 1
    counts.set(name, count)
    calls.push([Date.now(), name])
    if (count > callsPerName) toastWarningAndReset(name)
  }

  return { logAppStorageCall, logResult, toastWarningAndReset }
}
