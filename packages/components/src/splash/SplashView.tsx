import { useEffect, useEffectEvent } from 'react'
import { platform } from '@platform/index'

platform.launchScreen.hold()

/** Takes the launch screen away when the app can be seen. */
export function SplashView({ ready, onExit }: { ready: Promise<void>; onExit: () => void }) {
  const exit = useEffectEvent(onExit)
  useEffect(() => {
    void ready.then(() => {
      platform.launchScreen.hide()
      exit()
    })
  }, [ready])
  return null
}
