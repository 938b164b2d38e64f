import type { ReactNode } from 'react'
import { Splash } from '@components/index'
import { useDisplaySplash } from './useDisplaySplash'

/** Holds the app back, with the launch screen in its place, until it is known whether an update comes first. */
export const SplashProvider = ({ children }: { children: ReactNode }) =>
  useDisplaySplash() && <Splash>{children}</Splash>
