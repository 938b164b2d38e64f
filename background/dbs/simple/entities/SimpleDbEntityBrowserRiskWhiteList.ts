import { simpleDbEntityNames } from '../entityNames'
import { SimpleDbEntityBase } from '../SimpleDbEntityBase'

/** Sites that the user opens although they were warned of. */
export class SimpleDbEntityBrowserRiskWhiteList extends SimpleDbEntityBase<Record<string, true>> {
  readonly entityName = simpleDbEntityNames.browserRiskWhiteList
}
