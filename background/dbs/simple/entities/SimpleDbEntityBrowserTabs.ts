/*
 * Stores the browser's tabs with caching on, and takes its methods from the base class.
 */
import { simpleDbEntityNames } from '../entityNames'
import { SimpleDbTabsEntity } from '../SimpleDbTabsEntity'

export class SimpleDbEntityBrowserTabs extends SimpleDbTabsEntity {
  readonly entityName = simpleDbEntityNames.browserTabs
  override readonly enableCache = true
}
