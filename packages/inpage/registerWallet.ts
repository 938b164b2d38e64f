import type { Wallet } from '@mysten/wallet-standard'

type RegisterWallets = { register: (wallet: Wallet) => unknown }

const readApi = (event: Event) => ('detail' in event ? (event.detail as RegisterWallets) : undefined)

/** By the wallet standard, sites find the wallet beside others, whichever of the two is there first. */
export function registerWallet(wallet: Wallet): void {
  const detail = ({ register }: RegisterWallets) => register(wallet)
  window.dispatchEvent(new CustomEvent('wallet-standard:register-wallet', { detail }))
  window.addEventListener('wallet-standard:app-ready', (event: Event) => readApi(event)?.register(wallet))
}
