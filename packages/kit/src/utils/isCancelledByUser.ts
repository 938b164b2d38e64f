import { EKelvraErrorClassNames } from '@shared/errors/EKelvraErrorClassNames'
import { errorHelpers } from '@shared/errors/errorHelpers'
import { isCancelledOnDevice } from './isCancelledOnDevice'

const {
  PasswordPromptDialogCancel,
  SecureQRCodeDialogCancel,
  KelvraErrorScanQrCodeCancel,
  VudadLoginDialogCancelError,
  VudadTransferImportCancelledError,
} = EKelvraErrorClassNames
const className = [
  PasswordPromptDialogCancel,
  SecureQRCodeDialogCancel,
  KelvraErrorScanQrCodeCancel,
  VudadLoginDialogCancelError,
  VudadTransferImportCancelledError,
]

/** Who refuses to enter the password, to scan, to import or to confirm on a device knows that by themselves. */
export const isCancelledByUser = (error: unknown): boolean =>
  errorHelpers.isErrorByClassName({ error, className }) || isCancelledOnDevice(error)
