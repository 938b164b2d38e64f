import { useEffect, useState } from 'react'
import { usePerpsNetworkStatusAtom } from '@background/states/atoms'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'

/** The feeds tell something each second or so. */
const SILENCE_MS = getTimeDurationMs({ seconds: 15 })

/** False while prices stand still: nobody may trade on them. */
export function useIsPriceLive(): boolean {
  const [{ connected: isConnected, lastMessageAt }] = usePerpsNetworkStatusAtom()
  const [isSilent, setIsSilent] = useState(false)
  useEffect(() => {
    const timer = setTimeout(() => setIsSilent(true), SILENCE_MS)
    return () => {
      clearTimeout(timer)
      setIsSilent(false)
    }
  }, [lastMessageAt])
  return isConnected && !isSilent
}
