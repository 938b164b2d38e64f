/*
 * Sends each item of the bundle to the device as a CipherKeyValue request of its own and returns
 * the replies, each with its path as text. The rules and the minimum path length are only declared
 * here, for the base class to apply.
 */
import type { MessageOf } from '../../../protocol/messageTable'
import { BundleMethod, type Asked, type PathItem } from '../frame/BundleMethod'
import type { ParamRule } from '../frame/validateParams'
import { serializedPath } from '../helpers/paths'

type Item = PathItem & {
  key?: string
  /** Hex. */
  value?: string
  encrypt?: boolean
  askOnEncrypt?: boolean
  askOnDecrypt?: boolean
  iv?: string
}

/** Encrypts or decrypts short data by a key that never leaves the device. */
export class CipherKeyValue extends BundleMethod<Item, { path: string } & MessageOf<'CipheredKeyValue'>> {
  /**
   * Sets no minimum.
   */
  protected override readonly minPathLength = 0
  /**
   * None is marked as required. A field left out goes into the request as undefined.
   */
  protected override readonly itemRules: readonly ParamRule[] = [
    { name: 'key', type: 'string' },
    { name: 'value', type: 'hexString' },
    { name: 'encrypt', type: 'boolean' },
    { name: 'askOnEncrypt', type: 'boolean' },
    { name: 'askOnDecrypt', type: 'boolean' },
    { name: 'iv', type: 'hexString' },
  ]

  async run() {
    const results: ({ path: string } & MessageOf<'CipheredKeyValue'>)[] = []
    // One at a time, so that answers keep the order of the items. If one fails, the whole run
    // rejects and the earlier results are lost.
    for (const item of this.params) results.push(await this.cipher(item))
    return this.answer(results)
  }

  private async cipher({ address_n, key, value, encrypt, askOnEncrypt, askOnDecrypt, iv }: Asked<Item>) {
    const { message } = await this.typedCall('CipherKeyValue', 'CipheredKeyValue', {
      address_n,
      key,
      value,
      encrypt,
      ask_on_encrypt: askOnEncrypt,
      ask_on_decrypt: askOnDecrypt,
      iv,
    })
    return { path: serializedPath(address_n), ...message }
  }
}
