/*
 * Asks the device for Kaspa addresses and transaction signatures, with a tweaked key or a plain
 * one. Plain keys need newer firmware than the rest, so both run methods check a second version
 * table before they send a request. Addresses then follow the frame's flow, which calls ask for an
 * item. A transaction has its inputs prepared in init and goes out whole in run, and the
 * signatures that come back are matched to the inputs by position.
 */
import { EDeviceType } from '@shared/enums/deviceType'
import type { MessageOf } from '../../../protocol/messageTable'
import { UI_REQUEST } from '../../definitions/events'
import type { VersionRanges } from '../../facts/capabilityRules'
import { AddressMethod } from '../frame/AddressMethod'
import { BaseMethod } from '../frame/BaseMethod'
import type { Asked, PathItem } from '../frame/BundleMethod'
import { validateParams } from '../frame/validateParams'
import { validateResults } from '../frame/validateResult'
import { validatePath } from '../helpers/paths'

const ranges: VersionRanges = { model_zelk: { min: '3.0.0' }, model_havra: { min: '4.3.0' } }
/** Without a tweak, the key is the one that other wallets have. */
const plainKeyRanges: VersionRanges = {
  model_tarnel1s: { min: '3.12.0' },
  [EDeviceType.Ulvo]: { min: '4.14.0' },
}

type KeyKind = { prefix?: string; scheme?: string; useTweak?: boolean }
type Item = PathItem & KeyKind

export class KaspaGetAddress extends AddressMethod<Item, MessageOf<'KaspaAddress'>> {
  protected override readonly itemRules = [
    { name: 'prefix', type: 'string' },
    { name: 'scheme', type: 'string' },
    { name: 'useTweak', type: 'boolean' },
  ] as const
  override getVersionRange = () => ranges

  override async run() {
    // Only an explicit false counts; an item without useTweak isn't held to the stricter table.
    // One plain item is enough to raise the demand for the whole list.
    const hasPlainKey = this.params.some(({ useTweak }) => useTweak === false)
    // Comes before super.run(), so a list of a usual and a plain item fails as a whole, and the
    // owner isn't asked for the first one in vain.
    this.checkFeatureVersionLimit(hasPlainKey, () => plainKeyRanges, { strictCheckDeviceSupport: true })
    return super.run()
  }

  protected async ask({ address_n, show_display, prefix, scheme, useTweak: use_tweak }: Asked<Item>) {
    const question = { address_n, show_display, prefix, scheme, use_tweak }
    return (await this.typedCall('KaspaGetAddress', 'KaspaAddress', question)).message
  }
}

/** Scripts and ids are hex, amounts whole numbers. */
type Output = { script: string; satoshis: string }
type Transaction = KeyKind & {
  version: number
  sigHashType: number
  lockTime: number
  inputs: {
    path: string | number[]
    prevTxId: string
    outputIndex: number
    sequenceNumber: number
    output: Output
  }[]
  outputs: Output[]
}

/**
 * Serves the outputs to be paid as well as the earlier outputs that the inputs spend; both reach
 * the device as script and amount.
 */
const describeOutput = ({ script, satoshis: amount }: Output) => ({ script, amount })

/** The device gets the whole transaction: a hash wouldn't tell it whom it pays. */
export class KaspaSignTransaction extends BaseMethod<Transaction, { index: number; signature: string }[]> {
  override allowDeviceMode = [UI_REQUEST.NOT_INITIALIZE]
  private inputs: MessageOf<'KaspaTxInput'>[] = []
  override getVersionRange = () => ranges

  init(): void {
    this.checkDeviceId = true
    validateParams(this.payload, [
      { name: 'inputs', type: 'array', required: true },
      { name: 'outputs', type: 'array', required: true },
    ])
    // Paths are parsed here, so a bad one throws in init, before run sends the transaction. Run
    // relies on this list, both for the request and for the number of signatures to expect.
    this.inputs = this.payload.inputs.map(({ path, prevTxId, outputIndex, sequenceNumber, output }) => ({
      address_n: validatePath(path, 3),
      prev_txid: prevTxId,
      prev_index: outputIndex,
      sequence_number: sequenceNumber,
      output: describeOutput(output),
    }))
  }

  async run() {
    // A missing useTweak becomes true and is sent as true, whereas an address request leaves it
    // undefined.
    const { prefix, scheme, useTweak = true, version, sigHashType, lockTime, outputs } = this.payload
    this.checkFeatureVersionLimit(!useTweak, () => plainKeyRanges, { strictCheckDeviceSupport: true })
    const { message } = await this.typedCall('KaspaSignTx', 'KaspaSignedTx', {
      prefix,
      scheme,
      use_tweak: useTweak,
      version,
      sig_hash_type: sigHashType,
      lock_time: lockTime,
      inputs: this.inputs,
      outputs: outputs.map(describeOutput),
    })
    // The device returns a bare list, so the position is the link to the input: ['aa', 'bb'] gives
    // index 0 to 'aa' and 1 to 'bb'. A missing list counts as empty, and the length check then
    // finds too few signatures for the inputs.
    const signatures = (message.signatures ?? []).map((signature, index) => ({ index, signature }))
    validateResults(signatures, ['signature'], { expectedLength: this.inputs.length })
    return signatures
  }
}
