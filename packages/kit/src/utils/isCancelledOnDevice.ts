import { HardwareErrorCode } from '@shared/errors/HardwareErrorCode'
import { readErrorFields } from '@shared/errors/readErrorFields'

const { ActionCancelled, DeviceInterruptedFromOutside, PinCancelled } = HardwareErrorCode
const codes: readonly unknown[] = [ActionCancelled, DeviceInterruptedFromOutside, PinCancelled]

/** The user rejected there, or closed the dialog in which the device asked, and needn't be told. */
export const isCancelledOnDevice = (error: unknown): boolean => codes.includes(readErrorFields(error).code)
