/*
 * Gets Nostr public keys from a device and has it sign events and hashes, and encrypt and decrypt
 * messages. Each request goes out through typedCall with the one reply type it accepts,
 * validateResult then checks the needed fields, and the result is put together beside the path in
 * its serialized form. The key method works through a list of paths; the others take one path and
 * share their minimum path length and firmware ranges through NostrMethod. An event crosses to the
 * device and back as the hex of its JSON text.
 */
import { HardwareErrorCode } from '@shared/errors/HardwareErrorCode'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { isNostrEvent } from '@shared/helpers/isNostrEvent'
import { HardwareError } from '../../definitions/HardwareError'
import type { VersionRanges } from '../../facts/capabilityRules'
import { BundleMethod, type PathItem } from '../frame/BundleMethod'
import { SignMethod } from '../frame/SignMethod'
import type { ParamRule } from '../frame/validateParams'
import { validateResult } from '../frame/validateResult'
import { serializedPath } from '../helpers/paths'

const ranges: VersionRanges = { model_zelk: { min: '3.6.0' }, model_havra: { min: '4.7.0' } }

type Path = { path: string | number[] }
type PublicKey = { path: string; npub: string; pub: string; publickey: string }

export class NostrGetPublicKey extends BundleMethod<PathItem, PublicKey> {
  protected override readonly minPathLength = 1
  override getVersionRange = () => ranges

  async run() {
    const results: PublicKey[] = []
    // The paths are asked one after the other, so the results keep the order of the params. A call
    // that throws ends the loop, and no partial list is returned.
    for (const { address_n, show_display } of this.params) {
      const question = { address_n, show_display }
      const { message } = await this.typedCall('NostrGetPublicKey', 'NostrPublicKey', question)
      validateResult(message, ['npub', 'publickey'])
      const { npub, publickey } = message
      // The same key goes out under two names, so callers may read either pub or publickey.
      results.push({ path: serializedPath(address_n), npub, pub: publickey, publickey })
    }
    return this.answer(results)
  }
}

abstract class NostrMethod<Params extends object, Result> extends SignMethod<Path & Params, Result> {
  protected override readonly minPathLength = 5
  override getVersionRange = () => ranges
}

const { bytesToText, hexToBytes, textToHex } = bytesHelpers

/**
 * Undoes the encoding used by run: hex to bytes, bytes to text, text to JSON. '7b7d' becomes '{}'
 * and then an empty object. A failure in one of the three steps ends as the same CallMethodError.
 */
function readEvent(hex: string): unknown {
  try {
    return JSON.parse(bytesToText(hexToBytes(hex)))
  } catch (error) {
    // A cause has to be an Error; another thrown value is dropped, and the message alone remains.
    const cause = error instanceof Error ? error : undefined
    throw new HardwareError(HardwareErrorCode.CallMethodError, 'Failed to parse signed event', cause)
  }
}

export class NostrSignEvent extends NostrMethod<
  { event: object },
  { path: string; rawTx: string; event: unknown }
> {
  /**
   * The event is checked before super.init(), so a malformed one is refused before the shared
   * set-up begins.
   */
  override init(): void {
    if (!isNostrEvent(this.payload.event)) {
      const text = "Can't serialize event with wrong or missing properties"
      throw new HardwareError(HardwareErrorCode.CallMethodInvalidParameter, text)
    }
    super.init()
  }

  async run() {
    const { message } = await this.typedCall('NostrSignEvent', 'NostrSignedEvent', {
      address_n: this.address_n,
      event: textToHex(JSON.stringify(this.payload.event)),
    })
    validateResult(message, ['event'])
    // rawTx keeps the hex just as the device sent it, and event is parsed from that same hex, so
    // the two can't disagree.
    return { path: serializedPath(this.address_n), rawTx: message.event, event: readEvent(message.event) }
  }
}

type Conversation = { pubkey: string; showOnKelvra?: boolean }

/**
 * The argument is the name of the payload field that holds the text, not the text itself.
 * Encrypting and decrypting differ in that one name.
 */
const listRules = (text: string): ParamRule[] => [
  { name: 'pubkey', type: 'string', required: true },
  { name: text, type: 'string', required: true },
  { name: 'showOnKelvra', type: 'boolean' },
]

export class NostrEncryptMessage extends NostrMethod<
  Conversation & { plaintext: string },
  { path: string; pubkey: string; plaintext: string; encryptedMessage: string }
> {
  protected override readonly rules = listRules('plaintext')

  async run() {
    // The default applies only when showOnKelvra is left out; an explicit false reaches the device
    // as show_display false.
    const { pubkey, plaintext, showOnKelvra = true } = this.payload
    const question = { address_n: this.address_n, pubkey, msg: plaintext, show_display: showOnKelvra }
    const { message } = await this.typedCall('NostrEncryptMessage', 'NostrEncryptedMessage', question)
    validateResult(message, ['msg'])
    return { path: serializedPath(this.address_n), pubkey, plaintext, encryptedMessage: message.msg }
  }
}

export class NostrDecryptMessage extends NostrMethod<
  Conversation & { ciphertext: string },
  { path: string; pubkey: string; ciphertext: string; decryptedMessage: string }
> {
  protected override readonly rules = listRules('ciphertext')

  async run() {
    // The ciphertext travels in the same msg field that carries the plaintext when encrypting; the
    // names of the call and of its reply tell the two apart.
    const { pubkey, ciphertext, showOnKelvra = true } = this.payload
    const question = { address_n: this.address_n, pubkey, msg: ciphertext, show_display: showOnKelvra }
    const { message } = await this.typedCall('NostrDecryptMessage', 'NostrDecryptedMessage', question)
    validateResult(message, ['msg'])
    return { path: serializedPath(this.address_n), pubkey, ciphertext, decryptedMessage: message.msg }
  }
}

export class NostrSignSchnorr extends NostrMethod<
  { hash: string },
  { path: string; rawHash: string; signature: string }
> {
  protected override readonly rules: readonly ParamRule[] = [{ name: 'hash', type: 'string', required: true }]

  async run() {
    const { hash } = this.payload
    const question = { address_n: this.address_n, hash }
    const { message } = await this.typedCall('NostrSignSchnorr', 'NostrSignedSchnorr', question)
    validateResult(message, ['signature'])
    // rawHash is the caller's own string given back, while the signature comes from the device.
    return { path: serializedPath(this.address_n), rawHash: hash, signature: message.signature }
  }
}
