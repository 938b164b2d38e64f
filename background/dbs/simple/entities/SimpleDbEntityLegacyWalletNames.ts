import { simpleDbEntityNames } from '../entityNames'
import { SimpleDbEntityBase } from '../SimpleDbEntityBase'

/** By wallet id: names from the previous major version. */
export class SimpleDbEntityLegacyWalletNames extends SimpleDbEntityBase<Record<string, string>> {
  readonly entityName = simpleDbEntityNames.legacyWalletNames
}
