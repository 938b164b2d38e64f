/*
 * Asks the device for Bitcoin-like addresses, one message for each path. `readItem` first settles
 * the coin's name from the path and the optional `coin`, and `ask` then sends the item with the
 * script type that fits it.
 */
import { getScriptType, type InputScriptType } from '@shared/accounts/scriptTypes'
import type { MessageOf } from '../../../protocol/messageTable'
import { AddressMethod } from '../frame/AddressMethod'
import type { Asked, PathItem } from '../frame/BundleMethod'
import type { ParamRule } from '../frame/validateParams'
import { getCoinInfo } from '../helpers/coins'

type Item = PathItem & { coin?: string; multisig?: MessageOf<'Multisig'>; scriptType?: InputScriptType }

export class BtcGetAddress extends AddressMethod<Item, MessageOf<'Address'>> {
  protected override readonly minPathLength = 1
  protected override readonly itemRules: readonly ParamRule[] = [
    { name: 'coin', type: 'string' },
    { name: 'multisig', type: 'object' },
    { name: 'scriptType', type: 'string' },
  ]

  protected override readItem(item: Item): Asked<Item> {
    const asked = super.readItem(item)
    return { ...asked, coin: getCoinInfo(asked.address_n, asked.coin).name }
  }

  protected async ask({ address_n, show_display, coin: coin_name, multisig, scriptType }: Asked<Item>) {
    const usual = getScriptType(address_n)
    // A caller's `scriptType` wins over the path's. "m/48'/0'/0'/2'/0/0" alone suggests
    // SPENDMULTISIG, but without `multisig` data it is sent as SPENDADDRESS.
    const { message } = await this.typedCall('GetAddress', 'Address', {
      address_n,
      show_display,
      coin_name,
      multisig,
      script_type: scriptType || (usual === 'SPENDMULTISIG' && !multisig ? 'SPENDADDRESS' : usual),
    })
    return message
  }
}
