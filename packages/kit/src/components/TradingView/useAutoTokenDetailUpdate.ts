/*
 * Watches the token detail in the app's state and posts it to the chart's page with the time in
 * whole seconds. A detail of another token is held back, as is any while the chart is disabled or
 * not there yet.
 */
import { useEffect, useRef } from 'react'
import { useTokenDetailAtom } from '@kit/states/jotai/contexts/marketV2'
import type { ChartUpdate } from './page/chartMessages'
import { isDetailOf, type LiveChart } from './showLiveCandles'

/** Hands what is known of the token to the chart, once a second at most. */
export function useAutoTokenDetailUpdate({
  tokenAddress,
  networkId,
  webRef,
  enabled = true,
}: LiveChart): void {
  const [tokenDetail] = useTokenDetailAtom()
  const lastPost = useRef(0)
  useEffect(() => {
    if (!enabled || !networkId || !webRef.current || !tokenDetail) return
    if (!isDetailOf({ tokenAddress, networkId }, tokenDetail)) return
    const timestamp = Math.floor(Date.now() / 1000)
    // A second change within the same second is skipped, not queued; the next one after it brings
    // the newer values.
    if (timestamp === lastPost.current) return
    lastPost.current = timestamp
    const update: ChartUpdate = {
      type: 'tokenDetailUpdate',
      payload: { tokenDetail, timestamp, tokenAddress, networkId },
    }
    webRef.current.sendMessageViaInjectedScript(update)
  }, [tokenDetail, tokenAddress, networkId, enabled, webRef])
}
