/*
 * Turns the paths that `init` has read into one request for public keys and pairs each key with
 * its path by position, so the order of `params` has to stay as it was sent.
 */
import { batchGetPublickeys } from '../helpers/batchGetPublickeys'
import { serializedPath } from '../helpers/paths'
import { BundleMethod, type PathItem } from './BundleMethod'
import { validateResults } from './validateResult'

type PathPublicKey = { path: string; pub: string; publicKey: string }

/** Reads all keys in one go. Nothing is shown on the device. */
export abstract class PublicKeyMethod<Item extends PathItem = PathItem> extends BundleMethod<
  Item,
  PathPublicKey
> {
  protected abstract readonly curve: string
  protected abstract readonly coinType: number

  async run() {
    const { public_keys } = await batchGetPublickeys(this.device, this.params, this.curve, this.coinType)
    const results = this.params.map(({ address_n }, index) => {
      // batchGetPublickeys throws when the counts differ, so each index finds its key here.
      const key = public_keys[index] ?? ''
      return { path: serializedPath(address_n), pub: key, publicKey: key }
    })
    validateResults(results, ['pub'], { expectedLength: this.params.length })
    return this.answer(results)
  }
}
