import { simpleDbEntityNames } from '../entityNames'
import { SimpleDbEntityBase } from '../SimpleDbEntityBase'

/** Tabs that can be opened again. */
export class SimpleDbEntityBrowserClosedTabs extends SimpleDbEntityBase<{ tabs: Record<string, unknown>[] }> {
  readonly entityName = simpleDbEntityNames.browserClosedTabs
}
