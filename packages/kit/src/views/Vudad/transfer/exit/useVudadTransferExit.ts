import { useMemo } from 'react'
import { vudadTransferAtom } from '@background/states/atoms'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { closeOnboardingPages } from '@kit/utils/closeOnboardingPages'
import { wait } from '@shared/helpers/timingHelpers'

const setExitPrevention = (shouldPreventExit: boolean) =>
  vudadTransferAtom.set((current) => ({ ...current, shouldPreventExit }))

/** Ends the way of wallets from one device to another, and says whether the user is asked before leaving it. */
export function useVudadTransferExit() {
  const navigation = useAppNavigation()
  return useMemo(() => {
    const close = async (delayMs: number) => {
      await setExitPrevention(false)
      await wait(delayMs)
      navigation.popStack()
      await wait(150)
      await closeOnboardingPages()
    }
    return {
      exitTransferFlow: (delayMs = 600): void => void close(delayMs),
      disableExitPrevention: () => setExitPrevention(false),
      enableExitPrevention: () => setExitPrevention(true),
    }
  }, [navigation])
}
