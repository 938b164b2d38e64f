import { simpleDbEntityNames } from '../entityNames'
import { SimpleDbEntityBase } from '../SimpleDbEntityBase'

/** What the clean-up service remembers of its runs; the time in milliseconds. */
export class SimpleDbEntityAppCleanup extends SimpleDbEntityBase<{ lastCleanupTime?: number }> {
  readonly entityName = simpleDbEntityNames.appCleanup
  override readonly enableCache = true
}
