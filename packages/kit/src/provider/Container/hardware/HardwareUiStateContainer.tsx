import { useMemo } from 'react'
import { useHardwareUiStateAtom } from '@background/states/atoms'
import { Portal } from '@components/index'
import { isGlobalShowDeviceProgressDialogEnabled } from '../deviceProgressDialogSwitch'
import { ConfirmOnDeviceToast } from './ConfirmOnDeviceToast'
import { describePrompt } from './describePrompt'
import { HardwareSingletonDialogCmp } from './HardwareSingletonDialogCmp'
import { useAskingDevice } from './useAskingDevice'

/** Shows what hardware devices ask of the user, above all pages. */
export function HardwareUiStateContainer() {
  const [state] = useHardwareUiStateAtom()
  const device = useAskingDevice(state)
  const asked = useMemo(() => {
    const prompt = state && describePrompt(state)
    // A page may show by itself how far the device is.
    if (!prompt || (prompt.kind === 'checking' && !isGlobalShowDeviceProgressDialogEnabled()))
      return undefined
    return { prompt, state }
  }, [state])
  const isToast = asked?.prompt.kind === 'confirm'
  return (
    <Portal.Body container={Portal.Constant.HARDWARE_UI_STATE_DIALOG}>
      <HardwareSingletonDialogCmp device={device} asked={isToast ? undefined : asked} />
      {isToast && <ConfirmOnDeviceToast device={device} {...asked} />}
    </Portal.Body>
  )
}
