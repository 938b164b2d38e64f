/*
 * Lists the browser wallets that announce themselves by EIP-6963, each with the connection info by
 * which it can be connected later.
 */
import { walletRdns } from '@bridge/walletRdns'
import type { ExternalWalletConnectionInfo } from '@shared/types/externalWalletConnectionInfo'

export type ListedWallet = { name: string; icon: string; connectionInfo: ExternalWalletConnectionInfo }

/** Those that announce themselves to this page, each once, and without the app's own. */
export async function listPageWallets(): Promise<ListedWallet[]> {
  const { createStore } = await import('mipd')
  const announced = createStore()
  const wallets = new Map<string, ListedWallet>()
  // The store asks as it is created and is read at once, so a wallet that announces itself later
  // isn't listed.
  for (const { info } of announced.getProviders()) {
    const { uuid, name, icon, rdns } = info
    if (rdns === walletRdns || wallets.has(rdns)) continue
    wallets.set(rdns, { name, icon, connectionInfo: { evmEIP6963: { info: { uuid, name, icon, rdns } } } })
  }
  announced.destroy()
  return [...wallets.values()]
}
