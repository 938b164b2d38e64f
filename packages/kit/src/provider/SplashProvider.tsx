import type { ReactNode } from 'react'
import { Splash } from '@components/index'
import { useDisplaySplash } from './useDisplaySplash'
import { useFirstWallet } from './useFirstWallet'

/** Holds the app back, with the launch screen in its place, until it is known whether an update comes first. */
export function SplashProvider({ children }: { children: ReactNode }) {
  useFirstWallet()
  return useDisplaySplash() && <Splash>{children}</Splash>
}
