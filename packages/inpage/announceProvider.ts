import { walletRdns } from '@bridge/walletRdns'
import type { EthereumProvider } from './createEthereumProvider'
import { walletIcon as icon } from './walletIcon'

/** EIP-6963: sites find the wallet beside others, whichever of the two is there first. */
export function announceProvider({ provider, id }: { provider: EthereumProvider; id: string }): void {
  // The fourth kind of such ids is the random one.
  const uuid = id.replace(/^(.{8})(.{4}).(.{3}).(.{3})(.{12})$/, '$1-$2-4$3-a$4-$5')
  const info = Object.freeze({ uuid, name: 'Kelvra', icon, rdns: walletRdns })
  const detail = Object.freeze({ info, provider })
  const announce = () => window.dispatchEvent(new CustomEvent('eip6963:announceProvider', { detail }))
  window.addEventListener('eip6963:requestProvider', announce)
  announce()
}
