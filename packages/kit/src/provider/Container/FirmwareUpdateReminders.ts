import { firmwareUpdateWorkflowRunningAtom } from '@background/states/atoms'
import { useAppEvent } from '@kit/hooks/useAppEvent'
import { useFirmwareUpdateActions } from '@kit/hooks/useFirmwareUpdateActions'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { whenAppUnlocked } from '../lock/whenAppUnlocked'

/** Leads to the update of a device that does nothing else before. One that is being updated has its page already. */
export function FirmwareUpdateReminders() {
  const { showForceUpdate, showBootloaderMode } = useFirmwareUpdateActions()
  const remind = async (show: () => void) => {
    await whenAppUnlocked()
    if (!(await firmwareUpdateWorkflowRunningAtom.get())) show()
  }
  useAppEvent(EAppEventBusNames.ShowFirmwareUpdateForce, (device) => remind(() => showForceUpdate(device)))
  useAppEvent(EAppEventBusNames.ShowFirmwareUpdateFromBootloaderMode, (device) =>
    remind(() => showBootloaderMode(device)),
  )
  return null
}
