import type { ProviderEventMessage } from '@bridge/messages'
import { runAndLogFailure } from './runAndLogFailure'

/** A frame of the browser, with the bridge to whatever site it shows. */
type SitePage = {
  /** Of the site that spoke last, `undefined` before the first. */
  readonly origin: string | undefined
  /** Missing where it always is. */
  checkIsSeen?: () => boolean
  /** Reaches pages of this origin only, wherever the frame went meanwhile. */
  send: (event: { scope: string; origin: string; data: unknown }) => void
}

/** As target of an event: the pages of all sites. */
export const KELVRA_REQUEST_TO_ALL_CS = 'KELVRA_REQUEST_TO_ALL_CS'

/** The sites that are open now. */
export class SitePages {
  private readonly pages = new Set<SitePage>()

  /** Returns what takes the page out again. */
  add(page: SitePage): () => void {
    this.pages.add(page)
    return () => {
      this.pages.delete(page)
    }
  }

  /** Whether the user has the site in front, in any of its tabs: what one of them asks may be for all. */
  checkIsSeen(site: string): boolean {
    return [...this.pages].some(({ origin, checkIsSeen }) => origin === site && checkIsSeen?.() !== false)
  }

  /** `sendForProvider`: tells the pages of an origin what changed. Nobody answers. */
  send({
    scope,
    message,
    targetOrigin = KELVRA_REQUEST_TO_ALL_CS,
  }: {
    scope: string
    message: ProviderEventMessage
    targetOrigin?: string
  }): void {
    for (const page of this.pages) {
      const { origin } = page
      if (!origin || (targetOrigin !== KELVRA_REQUEST_TO_ALL_CS && targetOrigin !== origin)) continue
      void runAndLogFailure('An event could not be told to a site', async () => {
        const data = typeof message === 'function' ? await message({ origin }) : message
        page.send({ scope, origin, data })
      })
    }
  }
}
