/*
 * Asks the device for Nervos addresses and transaction signatures. An address item may name its
 * network; a transaction must, and must bring its witness data as well. Signing sends all of it in
 * one call and returns the signature with the path in text form.
 */
import { hexHelpers } from '@shared/helpers/hexHelpers'
import type { MessageOf } from '../../../protocol/messageTable'
import type { VersionRanges } from '../../facts/capabilityRules'
import { AddressMethod } from '../frame/AddressMethod'
import type { Asked, PathItem } from '../frame/BundleMethod'
import { RawTxMethod, rawTxRule } from '../frame/RawTxMethod'
import type { ParamRule } from '../frame/validateParams'
import { serializedPath } from '../helpers/paths'

const ranges: VersionRanges = { model_zelk: { min: '3.7.0' }, model_havra: { min: '4.9.0' } }

type Item = PathItem & { network?: string }

export class NervosGetAddress extends AddressMethod<Item, MessageOf<'NervosAddress'>> {
  protected override readonly itemRules: readonly ParamRule[] = [{ name: 'network', type: 'string' }]
  override getVersionRange = () => ranges

  protected async ask({ address_n, show_display, network }: Asked<Item>) {
    const question = { address_n, show_display, network }
    return (await this.typedCall('NervosGetAddress', 'NervosAddress', question)).message
  }
}

/** What the signature covers beside the transaction comes apart from it. */
export class NervosSignTransaction extends RawTxMethod<
  { path: string; signature: string },
  { witnessHex: string; network: string }
> {
  protected override readonly rules: readonly ParamRule[] = [
    rawTxRule,
    { name: 'witnessHex', type: 'hexString', required: true },
    { name: 'network', type: 'string', required: true },
  ]
  override allowDeviceMode = []
  override getVersionRange = () => ranges

  async run() {
    const { rawTx, witnessHex, network } = this.payload
    // The prefix has to go before the length is taken, or it would count as a byte: '0xabcd'
    // becomes 'abcd', and 4 digits make 2 bytes.
    const data = hexHelpers.stripHexPrefix(rawTx)
    // The first piece is the whole transaction, so data_length is exactly the size of
    // data_initial_chunk. A single answer type is accepted, the signed transaction.
    const { message } = await this.typedCall('NervosSignTx', 'NervosSignedTx', {
      address_n: this.address_n,
      data_initial_chunk: data,
      data_length: data.length / 2,
      witness_buffer: witnessHex,
      network,
    })
    const { signature } = message
    // An empty signature is refused like a missing one.
    if (!signature) throw new Error('No signature returned')
    return { path: serializedPath(this.address_n), signature }
  }
}
