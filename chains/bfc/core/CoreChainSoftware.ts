/*
 * Sui's software core with Benfen's dialect in place of its own.
 */
import { CoreChainSoftware as CoreChainSoftwareSui } from '../../sui/core/CoreChainSoftware'
import { bfcDialect } from '../bfcDialect'

export class CoreChainSoftware extends CoreChainSoftwareSui {
  protected override readonly dialect = bfcDialect
}
