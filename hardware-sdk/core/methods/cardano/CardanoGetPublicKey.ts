/*
 * Reads public keys from the device for one or more Cardano paths. Each item is checked and then
 * completed by the base class, after which run asks the device once per item, in order. The
 * results are checked together before they are handed back.
 */
import type { MessageOf } from '../../../protocol/messageTable'
import { CardanoDerivationType } from '../../../protocol/numbers'
import { BundleMethod, type Asked, type PathItem } from '../frame/BundleMethod'
import { validateParams } from '../frame/validateParams'
import { validateResults, type Complete } from '../frame/validateResult'
import { serializedPath } from '../helpers/paths'
import { cardanoRanges } from './cardanoRanges'

type Item = PathItem & { derivationType?: number }
type Told = { path: number[]; serializedPath: string } & MessageOf<'CardanoPublicKey'>

/** All addresses of an account follow from its key. */
export class CardanoGetPublicKey extends BundleMethod<Item, Complete<Told, 'xpub'>> {
  override deriveCardano = true
  protected override readonly showsByDefault = false
  override getVersionRange = () => cardanoRanges

  protected override readItem(item: Item): Asked<Item> {
    validateParams(item, [
      { name: 'path', required: true },
      { name: 'derivationType', type: 'number' },
      { name: 'showOnKelvra', type: 'boolean' },
    ])
    return super.readItem(item)
  }

  async run() {
    const results: Told[] = []
    for (const { address_n, show_display, derivationType } of this.params) {
      // The fallback to ICARUS is for a missing type only, so a derivationType of 0 is sent as 0.
      const { message } = await this.typedCall('CardanoGetPublicKey', 'CardanoPublicKey', {
        address_n,
        derivation_type: derivationType ?? CardanoDerivationType.ICARUS,
        show_display,
      })
      // The message is spread last, so its fields would win over path and serializedPath if they
      // shared a name.
      results.push({ path: address_n, serializedPath: serializedPath(address_n), ...message })
    }
    validateResults(results, ['xpub'], { expectedLength: this.params.length })
    return this.answer(results)
  }
}
