declare global {
  /** Milliseconds of the phone's own clock; a browser has none. */
  var nativePerformanceNow: (() => number) | undefined
  /** When the app was about to be drawn; the developer settings show it. */
  var $$kelvraAppWillMountFromPerformanceNow: number | undefined
}

export function markWillMount(): void {
  performance.mark('app-will-mount')
  if (typeof globalThis.nativePerformanceNow !== 'function') return
  globalThis.$$kelvraAppWillMountFromPerformanceNow = globalThis.nativePerformanceNow()
}
