/*
 * Tells the subscription service when to run and what to ask for. One effect resumes or pauses it
 * as use begins and ends, another writes the order book's options for the coin, and the last asks
 * for the subscriptions to be updated. That one waits until the options atom has caught up with
 * the coin.
 */
import { useEffect } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import {
  usePerpsAccountLoadingInfoAtom,
  usePerpsActiveAccountAtom,
  usePerpsActiveAssetAtom,
  usePerpsActiveOrderBookOptionsAtom,
} from '@background/states/atoms'
import { useOrderBookTickOptionsAtom } from '@kit/states/jotai/contexts/perps'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'

const { serviceHyperliquidSubscription: service } = backgroundApiProxy

/** Who comes back before finds everything as it was. */
const PAUSE_DELAY_MS = getTimeDurationMs({ minute: 5, seconds: 30 })

const ignore = () => undefined

/** Asks the exchange for what the screens show, while somebody looks. */
export function useSubscriptions({ isInUse, isOnWeb }: { isInUse: boolean; isOnWeb: boolean }): void {
  useEffect(() => {
    if (isInUse) {
      void service.enableSubscriptionsHandler().catch(ignore)
      void service.resumeSubscriptions().catch(ignore)
      return undefined
    }
    // The handler is disabled at once, but the pause waits 5.5 minutes, or no time if the web
    // version is shown. Coming back sooner clears the timer, so nothing was paused.
    void service.disableSubscriptionsHandler().catch(ignore)
    const pause = () => void service.pauseSubscriptions().catch(ignore)
    const timer = setTimeout(pause, isOnWeb ? 0 : PAUSE_DELAY_MS)
    return () => clearTimeout(timer)
  }, [isInUse, isOnWeb])

  // Unmounting clears the timer above too, so the pause it was waiting for has to be made here.
  useEffect(() => () => void service.pauseSubscriptions().catch(ignore), [])

  const [{ coin, assetId }] = usePerpsActiveAssetAtom()
  const [tickOptions] = useOrderBookTickOptionsAtom()
  // Both are null while no grouping is stored for the coin.
  const { nSigFigs = null, mantissa = null } = tickOptions[coin] ?? {}
  const [options, setOptions] = usePerpsActiveOrderBookOptionsAtom()
  useEffect(() => {
    if (isInUse) void setOptions({ coin, assetId, nSigFigs, mantissa })
  }, [isInUse, coin, assetId, nSigFigs, mantissa, setOptions])

  const [{ accountAddress }] = usePerpsActiveAccountAtom()
  const [{ selectAccountLoading: isChangingAccount }] = usePerpsAccountLoadingInfoAtom()
  // The service refuses a grouping that was chosen for another coin.
  const isReady = isInUse && !isChangingAccount && coin !== '' && options?.coin === coin
  useEffect(() => {
    if (isReady) service.updateSubscriptions().catch(ignore)
  }, [isReady, accountAddress, coin, options?.nSigFigs, options?.mantissa])
}
