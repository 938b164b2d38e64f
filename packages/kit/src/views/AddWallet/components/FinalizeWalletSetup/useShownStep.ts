import { useRef, useState } from 'react'
import { Animated, Easing } from 'react-native'
import { wantsLessMotion } from '@components/index'
import { useAppEvent } from '@kit/hooks/useAppEvent'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { EFinalizeWalletSetupSteps } from '@shared/eventBus/EFinalizeWalletSetupSteps'
import { wait } from '@shared/helpers/timingHelpers'

const pauseMs = 150
const getStepMs = () => (wantsLessMotion() ? 0 : 2000)

/** Shows the steps of a set-up one after the other, each long enough to be read, however fast they arrive. */
export function useShownStep({ onReady }: { onReady: () => void }) {
  const [step, setStep] = useState<EFinalizeWalletSetupSteps>()
  /** Of the shown step, from 0 to 1. */
  const [progress] = useState(() => new Animated.Value(0))
  const last = useRef(Promise.resolve())

  const fillProgress = () =>
    new Promise<void>((resolve) => {
      progress.setValue(0)
      const filling = { toValue: 1, duration: getStepMs(), easing: Easing.linear, useNativeDriver: false }
      // A failure takes the bar away and so ends this early; the steps after it still have to come.
      Animated.timing(progress, filling).start(() => resolve())
    })
  const show = async (next: EFinalizeWalletSetupSteps) => {
    if (next !== EFinalizeWalletSetupSteps.Ready) setStep(next)
    await wait(pauseMs)
    if (next === EFinalizeWalletSetupSteps.Ready) onReady()
    else await fillProgress()
  }
  useAppEvent(EAppEventBusNames.FinalizeWalletSetupStep, (event) => {
    last.current = last.current.then(() => show(event.step))
  })
  return { step, progress }
}
