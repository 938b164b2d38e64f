import { useSyncExternalStore } from 'react'
import { usePerpsNetworkStatusAtom } from '@background/states/atoms'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'

/** The feeds tell something each second or so. */
const SILENCE_MS = getTimeDurationMs({ seconds: 15 })
const CHECK_MS = getTimeDurationMs({ seconds: 1 })

/** One long timer would go on where it stood when the phone fell asleep. */
const checkOften = (check: () => void) => {
  const timer = setInterval(check, CHECK_MS)
  return () => clearInterval(timer)
}

/** False while prices stand still: nobody may trade on them. */
export function useIsPriceLive(): boolean {
  const [{ connected: isConnected, lastMessageAt = 0 }] = usePerpsNetworkStatusAtom()
  const isRecent = useSyncExternalStore(
    checkOften,
    // A clock that was set back makes it a time to come.
    () => Math.abs(Date.now() - lastMessageAt) < SILENCE_MS,
  )
  return isConnected && isRecent
}
