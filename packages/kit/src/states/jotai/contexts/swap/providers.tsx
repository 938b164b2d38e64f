import { memo, type ReactNode } from 'react'
import { EJotaiContextStoreNames } from '@background/states/atoms'
import { useAppEvent } from '@kit/hooks/useAppEvent'
import { useWhenLeft } from '@kit/hooks/useWhenLeft'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import type { SwapStoreParams } from '@shared/routes/modals/EModalSwapRoutes'
import { createContextStoreProviders } from '../../createContextStoreProviders'
import { ProviderJotaiContextSwap as Provider, useSwapToAnotherAccountAddressAtom } from './atoms'

/** Else whoever had the phone before could receive what its owner swaps days later. */
const ForgetRecipient = () => {
  const [, setRecipient] = useSwapToAnotherAccountAddressAtom()
  const forget = () => setRecipient({})
  useAppEvent(EAppEventBusNames.UnlockApp, forget)
  useWhenLeft(forget)
  return null
}

const { swap, swapModal } = EJotaiContextStoreNames
const ofTab = createContextStoreProviders({ storeName: swap, Provider, Effects: ForgetRecipient })
const ofModal = createContextStoreProviders({ storeName: swapModal, Provider, Effects: ForgetRecipient })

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
