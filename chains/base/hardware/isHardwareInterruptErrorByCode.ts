import { HardwareErrorCode } from '@shared/errors/HardwareErrorCode'
import { isHardwareErrorByCode } from './isHardwareErrorByCode'

const interruptCodes = [
  HardwareErrorCode.NewFirmwareForceUpdate,
  HardwareErrorCode.BridgeNotInstalled,
  HardwareErrorCode.BridgeTimeoutError,
  HardwareErrorCode.NotAllowInBootloaderMode,
  HardwareErrorCode.DeviceUnexpectedMode,
  HardwareErrorCode.BridgeDeviceDisconnected,
  HardwareErrorCode.WebDeviceNotFoundOrNeedsPermission,
]

/** Whether a failure must end a flow of several calls: the next ones would fail, too. */
export const isHardwareInterruptErrorByCode = ({ error }: { error: unknown }): boolean =>
  isHardwareErrorByCode({ error, code: interruptCodes })
