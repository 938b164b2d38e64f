import type { EAddressEncodings } from '@shared/enums/addressEncodings'
import type { CoreChainApi } from '../../base/core/types'
import type { BtcForkNetwork } from '../sdk/btcForkNetworks'
import type { AddressesFromXpub } from '../sdk/getAddressFromXpub'

/** The key code of the Bitcoin family, with what wallets without keys in the app ask of it. */
export interface BtcCoreChainApi extends CoreChainApi {
  getAddressFromXpub(params: {
    network: BtcForkNetwork
    xpub: string
    relativePaths: string[]
    addressEncoding?: EAddressEncodings
  }): Promise<AddressesFromXpub>
  /** How hardware devices know the chain. */
  getCoinName(params: { network: BtcForkNetwork }): Promise<string>
}
