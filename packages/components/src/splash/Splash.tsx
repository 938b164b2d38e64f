import type { ReactNode } from 'react'
import { useDeferredPromise } from '../hooks/useDeferredPromise'
import { Stack } from '../primitives/stacks'
import { SplashView } from './SplashView'

declare global {
  /** For the developer tools' figures of the start. */
  var $$kelvraUIVisibleAt: number | undefined
  var $$kelvraUIVisibleFromPerformanceNow: number | undefined
}

function noteVisible() {
  globalThis.$$kelvraUIVisibleAt = Date.now()
  const clock = Reflect.get(globalThis, 'nativePerformanceNow')
  if (typeof clock === 'function') globalThis.$$kelvraUIVisibleFromPerformanceNow = clock()
}

/** Stands around the app. The launch screen stays until it has been laid out. */
export function Splash({ children }: { children: ReactNode }) {
  const ready = useDeferredPromise()
  return (
    <Stack
      flex={1}
      onLayout={({ nativeEvent }) => {
        if (nativeEvent.layout.height !== 0) setTimeout(ready.resolve)
      }}
    >
      {children}
      <SplashView ready={ready.promise} onExit={noteVisible} />
    </Stack>
  )
}
