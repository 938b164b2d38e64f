import type { ReactNode } from 'react'
import { Splash } from '@components/index'
import { useDisplaySplash } from './useDisplaySplash'
import { useFirstWallet } from './useFirstWallet'

/**
 * Holds the app back, with the launch screen in its place, until it is known whether an update or the previous
 * version's wallets come first.
 */
export function SplashProvider({ children }: { children: ReactNode }) {
  const isWalletKnown = useFirstWallet()
  return useDisplaySplash() && isWalletKnown && <Splash>{children}</Splash>
}
