/*
 * Turns an address into the hex of its locking script; the network id selects the chain's address
 * format first, because the forks use different prefixes.
 */
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { networkHelpers } from '@shared/networks/networkHelpers'
import { addressToScriptPk } from '../sdk/addresses'
import { getBtcForkNetwork } from '../sdk/btcForkNetworks'

/** The script that pays an address, as hex. */
export function describeScript({ address, networkId }: { address: string; networkId: string }): string {
  const network = getBtcForkNetwork(networkHelpers.getNetworkImpl({ networkId }))
  return bytesHelpers.bytesToHex(addressToScriptPk({ address, network }))
}
