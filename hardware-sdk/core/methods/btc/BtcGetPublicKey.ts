/*
 * Reads the extended public keys of a bundle of accounts with a single batch call. `readItem`
 * settles each coin's name beforehand; `run` then turns each returned node into an `xpub` by coin
 * and script type. A coin that has no such key for the script type makes the call fail after the
 * device has answered.
 */
import { getScriptType } from '@shared/accounts/scriptTypes'
import { buildTaprootDescriptor } from '@shared/accounts/extendedKeyVersions'
import type { MessageOf } from '../../../protocol/messageTable'
import { nodesFrom } from '../../facts/capabilityRules'
import { BundleMethod, type Asked, type PathItem } from '../frame/BundleMethod'
import type { ParamRule } from '../frame/validateParams'
import { batchGetPublickeys } from '../helpers/batchGetPublickeys'
import { generateExtendedPublicKey, getCoinInfo } from '../helpers/coins'
import { serializedPath } from '../helpers/paths'

type Item = PathItem & { coin?: string }

type BtcPublicKey = {
  path: string
  xpub: string
  /** How the servers are asked for the account. */
  xpubSegwit: string
  node: MessageOf<'HDNode'>
  root_fingerprint: number
}

/** The keys of whole accounts, all at once. */
export class BtcGetPublicKey extends BundleMethod<Item, BtcPublicKey> {
  protected override readonly showsByDefault = false
  protected override readonly itemRules: readonly ParamRule[] = [{ name: 'coin', type: 'string' }]
  override getVersionRange = () => nodesFrom

  protected override readItem(item: Item): Asked<Item> {
    const asked = super.readItem(item)
    return { ...asked, coin: getCoinInfo(asked.address_n, asked.coin).name }
  }

  async run() {
    const { hd_nodes, root_fingerprint = 0 } = await batchGetPublickeys(
      this.device,
      this.params,
      'secp256k1',
      0,
      { includeNode: true },
    )
    // Writes the number as eight hex digits, so 0x1a2b3c becomes "001a2b3c". Without the padding,
    // leading zeros would be lost from the descriptor.
    const fingerprint = root_fingerprint.toString(16).padStart(8, '0')
    const keys = this.params.map(({ address_n, coin: coinName = '' }, at): BtcPublicKey => {
      // Nodes are matched to items by position, so the batch has to keep the order of `params`.
      const node = hd_nodes[at] ?? {}
      const path = serializedPath(address_n)
      const scriptType = getScriptType(address_n)
      const xpub = generateExtendedPublicKey({ coinName, scriptType, node })
      // Taproot accounts get a descriptor that holds the key and its origin; for the others this
      // equals `xpub`.
      const xpubSegwit =
        scriptType === 'SPENDTAPROOT' ? buildTaprootDescriptor({ xpub, origin: { fingerprint, path } }) : xpub
      return { path, xpub, xpubSegwit, node, root_fingerprint }
    })
    return this.answer(keys)
  }
}
