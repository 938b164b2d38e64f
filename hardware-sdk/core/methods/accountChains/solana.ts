/*
 * Gets Solana addresses and has a device sign transactions and two kinds of messages. Transactions
 * come as a bundle and are signed one by one, and their content decides which firmware is needed.
 * Both message classes send the request of their base, one of them with header fields added, and
 * read the same kind of reply through readSignature.
 */
import { EDeviceType } from '@shared/enums/deviceType'
import type { MessageOf } from '../../../protocol/messageTable'
import type { VersionRanges } from '../../facts/capabilityRules'
import { BundleMethod, type PathItem } from '../frame/BundleMethod'
import { HexMessageMethod } from '../frame/HexMessageMethod'
import { PathAddressMethod } from '../frame/PathAddressMethod'
import { rawTxRule } from '../frame/RawTxMethod'
import type { ParamRule } from '../frame/validateParams'
import { validateResult } from '../frame/validateResult'
import { serializedPath } from '../helpers/paths'

export class SolGetAddress extends PathAddressMethod {
  protected readonly chain = 'Solana'
}

const legacyRanges: VersionRanges = {
  [EDeviceType.Tarnel]: { min: '2.1.9' },
  [EDeviceType.Zelk]: { min: '2.1.9' },
}
const versionedRanges: VersionRanges = { model_zelk: { min: '3.1.0' }, model_havra: { min: '4.3.0' } }

/** Such a transaction begins with its version, and the highest bit tells so. */
const isVersionedTx = (rawTx: string): boolean => /^(0x)?[89a-f][\da-f]/i.test(rawTx)

type Item = PathItem & { rawTx: string }

export class SolSignTransaction extends BundleMethod<Item, { path: string; signature: string }> {
  protected override readonly itemRules: readonly ParamRule[] = [rawTxRule]
  /**
   * One versioned transaction raises the demand for the whole bundle. A rawTx starting with '80'
   * or '0x80' counts as versioned, one starting with '01' doesn't, and an empty list falls to the
   * legacy ranges. It reads this.params, so it has to be called after they are filled.
   */
  override getVersionRange = () =>
    this.params.some(({ rawTx }) => isVersionedTx(rawTx)) ? versionedRanges : legacyRanges

  async run() {
    const results: { path: string; signature: string }[] = []
    // Signatures are gathered in the order of the params. If one transaction fails, the error
    // leaves run and the signatures already made aren't returned.
    for (const { address_n, rawTx: raw_tx } of this.params) {
      const { message } = await this.typedCall('SolanaSignTx', 'SolanaSignedTx', { address_n, raw_tx })
      validateResult(message, ['signature'])
      results.push({ path: serializedPath(address_n), signature: message.signature })
    }
    return this.answer(results)
  }
}

type Signed = { signature: string; pub: string }

/**
 * Both message calls are answered by SolanaMessageSignature, so the check and the renaming of
 * public_key to pub stand here once.
 */
function readSignature(message: MessageOf<'SolanaMessageSignature'>): Signed {
  validateResult(message, ['signature', 'public_key'])
  return { signature: message.signature, pub: message.public_key }
}

export class SolSignMessage extends HexMessageMethod<Signed> {
  override getVersionRange = (): VersionRanges => ({
    [EDeviceType.Ulvo]: { min: '4.12.0' },
    [EDeviceType.Havra]: { min: '4.10.0' },
    model_tarnel1s: { min: '3.11.0' },
    model_zelk: { min: '3.10.0' },
  })

  async run() {
    const answer = await this.typedCall('SolanaSignUnsafeMessage', 'SolanaMessageSignature', this.request)
    return readSignature(answer.message)
  }
}

type Header = { messageVersion?: number; messageFormat?: number; applicationDomainHex?: string }

export class SolSignOffchainMessage extends HexMessageMethod<Signed, Header> {
  /**
   * This list takes the place of the base's rules, so messageHex has to be named again beside the
   * three optional header fields.
   */
  protected override readonly rules: readonly ParamRule[] = [
    { name: 'messageHex', type: 'hexString', required: true },
    { name: 'messageVersion', type: 'number' },
    { name: 'messageFormat', type: 'number' },
    { name: 'applicationDomainHex', type: 'hexString' },
  ]
  override getVersionRange = (): VersionRanges => ({
    [EDeviceType.Ulvo]: { min: '4.12.0' },
    model_tarnel1s: { min: '3.11.0' },
  })

  async run() {
    const { messageVersion, messageFormat, applicationDomainHex } = this.payload
    // Header fields that the caller left out are passed on as undefined; no defaults are filled in
    // here.
    const answer = await this.typedCall('SolanaSignOffChainMessage', 'SolanaMessageSignature', {
      ...this.request,
      message_version: messageVersion,
      message_format: messageFormat,
      application_domain: applicationDomainHex,
    })
    return readSignature(answer.message)
  }
}
