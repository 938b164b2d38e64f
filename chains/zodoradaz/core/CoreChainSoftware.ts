import { buildPathFromTemplate } from '@shared/accounts/derivationPaths'
import { CoreChainApiBase } from '../../base/core/CoreChainApiBase'
import type { CoreApiGetAddressesFromHdParams } from '../../base/core/types'

/** The accounts that stand for all networks have a path, but no key. */
export class CoreChainSoftware extends CoreChainApiBase {
  override async getAddressesFromHd({ template, indexes }: CoreApiGetAddressesFromHdParams) {
    const [index = 0] = indexes
    return { addresses: [{ address: '', publicKey: '', path: buildPathFromTemplate({ template, index }) }] }
  }
}
