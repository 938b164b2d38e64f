import { isHardwareErrorByCode } from '@chains/base/hardware/isHardwareErrorByCode'
import { isHardwareInterruptErrorByCode } from '@chains/base/hardware/isHardwareInterruptErrorByCode'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { EKelvraErrorClassNames } from '@shared/errors'
import { errorHelpers } from '@shared/errors/errorHelpers'
import { HardwareErrorCode } from '@shared/errors/HardwareErrorCode'
import type { BatchFlow } from './BatchFlow'

/** The device is gone, or the user said no on it. */
const endingCodes = [
  HardwareErrorCode.DeviceNotFound,
  HardwareErrorCode.PinCancelled,
  HardwareErrorCode.ActionCancelled,
  HardwareErrorCode.CallQueueActionCancelled,
  HardwareErrorCode.DeviceInterruptedFromOutside,
  HardwareErrorCode.DeviceInterruptedFromUser,
]

/** The user closed what was asked. */
const endingClassNames = [
  EKelvraErrorClassNames.PasswordPromptDialogCancel,
  EKelvraErrorClassNames.SecureQRCodeDialogCancel,
  EKelvraErrorClassNames.KelvraErrorScanQrCodeCancel,
]

/** Throws the error again, unless the flow can do without the accounts that failed and the next ones may work. */
export function forceExitFlowWhenErrorMatched({
  flow,
  walletId,
  error,
  saveToDb,
  autoHandleExitError,
}: {
  flow: BatchFlow
  walletId: string
  error: unknown
  saveToDb?: boolean
  autoHandleExitError?: boolean
}): void {
  const isEndedByDevice =
    accountHelpers.isHwWallet({ walletId }) &&
    (isHardwareInterruptErrorByCode({ error }) || isHardwareErrorByCode({ error, code: endingCodes }))
  const isEndedByUser =
    flow.isCreateFlowCancelled || errorHelpers.isErrorByClassName({ error, className: endingClassNames })
  if (!autoHandleExitError || !saveToDb || isEndedByDevice || isEndedByUser) throw error
}
