import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import type { WebTab } from '@shared/types/webTab'

/** A page that loads changes its tab many times: one write has them all. */
const writeDelayMs = 100

let waiting: WebTab[] | undefined

/** What only a loaded page has isn't kept. */
const toRecord = ({ canGoBack: _back, canGoForward: _forward, loading: _loading, ...record }: WebTab) =>
  record

export async function storeTabs(tabs: WebTab[]): Promise<void> {
  waiting = undefined
  // Handed over as a function: what is stored already isn't written again.
  await backgroundApiProxy.simpleDb.browserTabs.setRawData(() => ({ tabs: tabs.map(toRecord) }))
}

export function storeTabsSoon(tabs: WebTab[]): void {
  if (!waiting) {
    setTimeout(() => {
      // What can't be written now comes with the next change.
      if (waiting) storeTabs(waiting).catch(() => undefined)
    }, writeDelayMs)
  }
  waiting = tabs
}
