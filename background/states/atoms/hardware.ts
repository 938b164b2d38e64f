import type { EHardwareTransportType } from '@shared/enums/hardwareTransportType'
import { EAtomNames } from '../EAtomNames'
import { globalAtom } from '../globalAtom'

export const { target: desktopBluetoothAtom, use: useDesktopBluetoothAtom } = globalAtom({
  name: EAtomNames.desktopBluetoothAtom,
  initialValue: { isRequestedPermission: false },
  persist: true,
})

/** One operation's own way to the device, whatever the settings say. */
export const { target: hardwareForceTransportAtom, use: useHardwareForceTransportAtom } = globalAtom<{
  forceTransportType: EHardwareTransportType | undefined
  operationId: string | undefined
}>({
  name: EAtomNames.hardwareForceTransportAtom,
  initialValue: { forceTransportType: undefined, operationId: undefined },
})

/** By wallet id: whether the device still has to be asked for the wallet's fingerprint. */
export const { target: hardwareWalletXfpStatusAtom, use: useHardwareWalletXfpStatusAtom } = globalAtom<
  Record<string, { xfpMissing: boolean }>
>({ name: EAtomNames.hardwareWalletXfpStatusAtom, initialValue: {} })

/** The app doesn't lock meanwhile. */
export const { target: firmwareUpdateWorkflowRunningAtom, use: useFirmwareUpdateWorkflowRunningAtom } =
  globalAtom({ name: EAtomNames.firmwareUpdateWorkflowRunningAtom, initialValue: false })
