/*
 * Gathers feed messages from the event bus and applies them to the store once a frame.
 */
import { useEffect, useState } from 'react'
import { useAppEvent } from '@kit/hooks/useAppEvent'
import { useHyperliquidActions } from '@kit/states/jotai/contexts/perps'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { createFrameQueue } from './createFrameQueue'

/** Brings the exchange's messages into the store. */
export function useFeedUpdates(): void {
  const actions = useHyperliquidActions()
  // Made once, so that all renders share one queue.
  const [queue] = useState(() => createFrameQueue((updates) => actions.current.applyFeedUpdates(updates)))
  // Unmounting drops what still waits.
  useEffect(() => queue.clear, [queue])
  useAppEvent(EAppEventBusNames.HyperliquidDataUpdate, queue.add)
}
