import type { FirmwareUpdatesDetectStatus } from '@shared/types/firmwareUpdateInfo'
import type {
  FirmwareUpdateResultVerify,
  FirmwareUpdateRetry,
  FirmwareUpdateStepInfo,
} from '@shared/types/firmwareUpdateProgress'
import type { HardwareUiState } from '@shared/types/hardwareUiState'
import { EAtomNames } from '../EAtomNames'
import { globalAtom } from '../globalAtom'

/** What the dialogs of hardware devices show. Services change it through `serviceHardwareUI` only. */
export const { target: hardwareUiStateAtom, use: useHardwareUiStateAtom } = globalAtom<
  HardwareUiState | undefined
>({ name: EAtomNames.hardwareUiStateAtom, initialValue: undefined })

/** The request that was shown last, also when it is over. */
export const { target: hardwareUiStateCompletedAtom, use: useHardwareUiStateCompletedAtom } = globalAtom<
  HardwareUiState | undefined
>({ name: EAtomNames.hardwareUiStateCompletedAtom, initialValue: undefined })

/** By wallet id: whether the device still has to be asked for the wallet's fingerprint. */
export const { target: hardwareWalletXfpStatusAtom, use: useHardwareWalletXfpStatusAtom } = globalAtom<
  Record<string, { xfpMissing: boolean }>
>({ name: EAtomNames.hardwareWalletXfpStatusAtom, initialValue: {} })

/** The app doesn't lock meanwhile. */
export const { target: firmwareUpdateWorkflowRunningAtom, use: useFirmwareUpdateWorkflowRunningAtom } =
  globalAtom({ name: EAtomNames.firmwareUpdateWorkflowRunningAtom, initialValue: false })

/** Nothing before the first update. */
export const { target: firmwareUpdateStepInfoAtom, use: useFirmwareUpdateStepInfoAtom } = globalAtom<
  FirmwareUpdateStepInfo | undefined
>({ name: EAtomNames.firmwareUpdateStepInfoAtom, initialValue: undefined })

/** Nothing while nothing has failed. */
export const { target: firmwareUpdateRetryAtom, use: useFirmwareUpdateRetryAtom } = globalAtom<
  FirmwareUpdateRetry | undefined
>({ name: EAtomNames.firmwareUpdateRetryAtom, initialValue: undefined })

/** Nothing before the device has reported. */
export const { target: firmwareUpdateResultVerifyAtom, use: useFirmwareUpdateResultVerifyAtom } = globalAtom<
  FirmwareUpdateResultVerify | undefined
>({ name: EAtomNames.firmwareUpdateResultVerifyAtom, initialValue: undefined })

/** What was found out about devices' firmware; nothing when a developer has cleared it. */
export const {
  target: firmwareUpdatesDetectStatusPersistAtom,
  use: useFirmwareUpdatesDetectStatusPersistAtom,
} = globalAtom<FirmwareUpdatesDetectStatus | undefined>({
  name: EAtomNames.firmwareUpdatesDetectStatusPersistAtom,
  initialValue: undefined,
  persist: true,
})
