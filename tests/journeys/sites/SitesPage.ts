import type { PlainBridgeError } from '@bridge/bridgeErrors'
import type { SitePages } from '@background/api/SitePages'

/** What a site asked, and what became of it. */
export type HeardRequest = { origin?: string; scope?: string; data: unknown; endedBy?: string }

/** Errors lose their codes on the way out of a page. */
export type SiteAnswer = { result?: unknown; error?: PlainBridgeError }

declare global {
  interface Window {
    /** Where a journey has a background: it answers instead of the page itself. */
    askBackground?: (index: number, request: object) => Promise<SiteAnswer>
    endRequest?: (index: number, reason: string) => void
    /** What journeys use of the page. */
    wallet: {
      /** Opens a site in a frame of its own. */
      open: (url: string) => number
      close: (frame: number) => void
      heard: HeardRequest[]
      /** Who asked by the method `wait` gets their place in the order. */
      answerWaiting: () => void
      tell: (event: Parameters<SitePages['send']>[0]) => void
    }
  }
}
