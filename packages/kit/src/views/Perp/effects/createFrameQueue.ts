import type { HyperliquidDataUpdate } from '@shared/eventBus/HyperliquidDataUpdate'
import { ESubscriptionType } from '@shared/types/perpsFeed'

/** Hands on what came since the last frame, at once. Of most feeds only the last message counts. */
export function createFrameQueue(apply: (updates: HyperliquidDataUpdate[]) => void) {
  let updates: HyperliquidDataUpdate[] = []
  let frame: number | undefined

  const flush = () => {
    frame = undefined
    const due = updates
    updates = []
    apply(due)
  }
  return {
    add: (update: HyperliquidDataUpdate): void => {
      const isWhole = update.subType !== ESubscriptionType.USER_NON_FUNDING_LEDGER_UPDATES
      if (isWhole) updates = updates.filter(({ subType }) => subType !== update.subType)
      updates.push(update)
      frame ??= requestAnimationFrame(flush)
    },
    clear: (): void => {
      if (frame !== undefined) cancelAnimationFrame(frame)
      frame = undefined
      updates = []
    },
  }
}
