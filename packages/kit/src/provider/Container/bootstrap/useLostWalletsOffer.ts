import { useEffect } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { whenAppUnlocked } from '../../lock/whenAppUnlocked'

async function findLostWallets(): Promise<void> {
  await whenAppUnlocked()
  const lost = await backgroundApiProxy.serviceDBBackup.findWalletsToAdd()
  if (!lost) return
  const { offerLostWallets } = await import('./offerLostWallets')
  offerLostWallets(lost)
}

/** The browser may have lost some of the wallets only, and go on with the others. */
export function useLostWalletsOffer(): void {
  useEffect(() => {
    // The next start tries again.
    findLostWallets().catch(() => undefined)
  }, [])
}
