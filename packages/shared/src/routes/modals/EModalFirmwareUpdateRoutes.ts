import type { EFirmwareType } from '@shared/enums/firmwareType'
import type { FirmwareReleaseResult } from '@shared/types/firmwareUpdateInfo'

export enum EModalFirmwareUpdateRoutes {
  ChangeLog = 'ChangeLog',
  Install = 'Install',
  InstallV2 = 'InstallV2',
}

export type ModalFirmwareUpdateParamList = {
  /** Checks the device's releases itself. A firmware type is given to change to that one. */
  [EModalFirmwareUpdateRoutes.ChangeLog]: { connectId?: string; firmwareType?: EFirmwareType } | undefined
  [EModalFirmwareUpdateRoutes.Install]: { result: FirmwareReleaseResult }
  [EModalFirmwareUpdateRoutes.InstallV2]: { result: FirmwareReleaseResult }
}
