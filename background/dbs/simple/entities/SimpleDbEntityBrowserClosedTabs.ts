import { simpleDbEntityNames } from '../entityNames'
import { SimpleDbTabsEntity } from '../SimpleDbTabsEntity'

/** Tabs that can be opened again. */
export class SimpleDbEntityBrowserClosedTabs extends SimpleDbTabsEntity {
  readonly entityName = simpleDbEntityNames.browserClosedTabs
}
