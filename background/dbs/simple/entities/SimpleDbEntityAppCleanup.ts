import { simpleDbEntityNames } from '../entityNames'
import { SimpleDbEntityBase } from '../SimpleDbEntityBase'

/** What the clean-up service remembers of its runs. */
export class SimpleDbEntityAppCleanup extends SimpleDbEntityBase<Record<string, unknown>> {
  readonly entityName = simpleDbEntityNames.appCleanup
  override readonly enableCache = true
}
