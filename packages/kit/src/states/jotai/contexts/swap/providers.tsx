import { memo, type ReactNode } from 'react'
import { EJotaiContextStoreNames } from '@background/states/atoms'
import type { SwapStoreParams } from '@shared/routes/modals/EModalSwapRoutes'
import { createContextStoreProviders } from '../../createContextStoreProviders'
import { ProviderJotaiContextSwap as Provider } from './atoms'

const ofTab = createContextStoreProviders({ storeName: EJotaiContextStoreNames.swap, Provider })
const ofModal = createContextStoreProviders({ storeName: EJotaiContextStoreNames.swapModal, Provider })

/** The form of the tab and the one opened above other pages never share anything. */
export const SwapRootProvider = ofTab.RootProvider
export const SwapModalRootProvider = ofModal.RootProvider

/** Attaches a page or a dialog to the form that it was opened from. */
export const SwapProviderMirror = memo(
  ({ storeName, children }: SwapStoreParams & { children?: ReactNode }) => {
    const Mirror = storeName === 'swapModal' ? ofModal.ProviderMirror : ofTab.ProviderMirror
    return <Mirror>{children}</Mirror>
  },
)
SwapProviderMirror.displayName = 'SwapProviderMirror'
