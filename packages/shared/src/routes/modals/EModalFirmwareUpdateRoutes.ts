import type { FirmwareReleaseCheckResult } from '@shared/types/firmwareReleaseCheckResult'

export enum EModalFirmwareUpdateRoutes {
  ChangeLog = 'ChangeLog',
  Install = 'Install',
  InstallV2 = 'InstallV2',
}

export type ModalFirmwareUpdateParamList = {
  /** Checks the device's releases itself. A firmware type is given to change to that one. */
  [EModalFirmwareUpdateRoutes.ChangeLog]: { connectId?: string; firmwareType?: string } | undefined
  [EModalFirmwareUpdateRoutes.Install]: { result: FirmwareReleaseCheckResult }
  [EModalFirmwareUpdateRoutes.InstallV2]: { result: FirmwareReleaseCheckResult }
}
