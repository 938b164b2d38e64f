/*
 * Ties routes of the firmware update modal to functions that import their pages on demand, so no
 * page is a static import here.
 */
import { page, type PageTable } from '@kit/routes/pageTable'
import { EModalFirmwareUpdateRoutes, type ModalFirmwareUpdateParamList } from '@shared/routes'

/**
 * With satisfies the table is checked against the param list but keeps its own exact type.
 */
export const firmwareUpdatePages = {
  [EModalFirmwareUpdateRoutes.ChangeLog]: page(() => import('./PageFirmwareUpdateChangeLog')),
  [EModalFirmwareUpdateRoutes.Install]: page(() => import('./PageFirmwareUpdateInstall')),
  [EModalFirmwareUpdateRoutes.InstallV2]: page(() => import('./PageFirmwareUpdateInstallV2')),
} satisfies PageTable<ModalFirmwareUpdateParamList>
