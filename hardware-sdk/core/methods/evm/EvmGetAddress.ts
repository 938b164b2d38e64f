/*
 * Asks the device for the Ethereum address at the path of one item. The suffix for the firmware
 * goes on both the request and the answer name, as the two must belong together, and an answer
 * without an address becomes an error.
 */
import { AddressMethod } from '../frame/AddressMethod'
import type { Asked, PathItem } from '../frame/BundleMethod'
import type { ParamRule } from '../frame/validateParams'
import { getMessageSuffix } from './getMessageSuffix'

type Item = PathItem & { chainId?: number }

export class EvmGetAddress extends AddressMethod<Item, { address: string }> {
  protected override readonly itemRules: readonly ParamRule[] = [{ name: 'chainId', type: 'number' }]

  protected async ask({ address_n, show_display, chainId: chain_id }: Asked<Item>) {
    const suffix = getMessageSuffix(this.device)
    const {
      message: { address },
    } = await this.typedCall(`EthereumGetAddress${suffix}`, `EthereumAddress${suffix}`, {
      address_n,
      show_display,
      chain_id,
    })
    if (address === undefined) throw new Error('EthereumGetAddressKelvra: address is undefined')
    return { address }
  }
}
