import { simpleDbEntityNames } from '../entityNames'
import { SimpleDbEntityBase } from '../SimpleDbEntityBase'

/** A tab of the in-app browser, as the browser keeps it. */
type BrowserTab = { id: string; url: string; title?: string } & Record<string, unknown>

export class SimpleDbEntityBrowserTabs extends SimpleDbEntityBase<{ tabs: BrowserTab[] }> {
  readonly entityName = simpleDbEntityNames.browserTabs
  override readonly enableCache = true
}
