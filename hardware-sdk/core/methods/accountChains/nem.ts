/*
 * Asks the device for NEM addresses, one call for each item, with a network number that the item
 * may choose.
 */
import type { MessageOf } from '../../../protocol/messageTable'
import { AddressMethod } from '../frame/AddressMethod'
import type { Asked, PathItem } from '../frame/BundleMethod'
import type { ParamRule } from '../frame/validateParams'

const MAIN_NETWORK = 0x68

type Item = PathItem & { network?: number }

export class NemGetAddress extends AddressMethod<Item, MessageOf<'NEMAddress'>> {
  protected override readonly itemRules: readonly ParamRule[] = [{ name: 'network', type: 'number' }]

  protected async ask({ address_n, show_display, network }: Asked<Item>) {
    // With || a network of 0 counts as missing too, so both give 0x68, which is 104.
    const question = { address_n, network: network || MAIN_NETWORK, show_display }
    return (await this.typedCall('NEMGetAddress', 'NEMAddress', question)).message
  }
}
