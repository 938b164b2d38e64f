/*
 * Asks the device for Cardano base addresses on one network and returns each with the parameters
 * it was made from. The payment key comes from the given path, and the staking key is derived from
 * the same account.
 */
import { CardanoAddressType, CardanoDerivationType } from '../../../protocol/numbers'
import { AddressMethod } from '../frame/AddressMethod'
import type { Asked, PathItem } from '../frame/BundleMethod'
import { addressParametersFromProto, type AddressParameters } from './addressParameters'
import { cardanoRanges } from './cardanoRanges'

const MAINNET = 1

/** Addresses whose coins earn for their account, with what they are made of. */
export class CardanoGetAddress extends AddressMethod<
  PathItem,
  { address?: string; addressParameters: AddressParameters }
> {
  override deriveCardano = true
  /**
   * Five levels make sure that the three of the account are there for the staking path.
   */
  protected override readonly minPathLength = 5
  override getVersionRange = () => cardanoRanges

  protected async ask({ address_n, show_display }: Asked<PathItem>) {
    // Keeps the account's three levels and appends 2 and 0, so "m/1852'/1815'/0'/0/5" stakes with
    // "m/1852'/1815'/0'/2/0". Addresses of one account thus share a staking key.
    const address_parameters = {
      address_type: CardanoAddressType.BASE,
      address_n,
      address_n_staking: [...address_n.slice(0, 3), 2, 0],
    }
    const { message } = await this.typedCall('CardanoGetAddress', 'CardanoAddress', {
      address_parameters,
      network_id: MAINNET,
      derivation_type: CardanoDerivationType.ICARUS,
      show_display,
    })
    return { address: message.address, addressParameters: addressParametersFromProto(address_parameters) }
  }
}
