import { getWallets } from '@mysten/wallet-standard'
import type { Wallet } from '@mysten/wallet-standard'
import { vi } from 'vitest'
import { registerWallet } from '../../packages/inpage/registerWallet'

/** The library keeps what it has found in one page for good. */
const page = new EventTarget()

/** A wallet as the wallet standard's library finds it on a page. */
export function findRegisteredWallet(wallet: Wallet): Wallet {
  vi.stubGlobal('window', page)
  try {
    registerWallet(wallet)
    const found = getWallets().get().at(-1)
    if (found !== wallet) throw new Error('The library did not find the wallet')
    return found
  } finally {
    vi.unstubAllGlobals()
  }
}
