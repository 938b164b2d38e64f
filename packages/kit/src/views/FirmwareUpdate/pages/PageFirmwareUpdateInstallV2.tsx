import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import type { EModalFirmwareUpdateRoutes, ModalFirmwareUpdateParamList } from '@shared/routes'
import { FirmwareInstallingView } from '../install/FirmwareInstallingView'

/** For devices that take everything in one go. */
export default function PageFirmwareUpdateInstallV2() {
  const { result } = useAppRoute<ModalFirmwareUpdateParamList, EModalFirmwareUpdateRoutes.InstallV2>().params
  return (
    <FirmwareInstallingView
      result={result}
      steps={[result.totalPhase]}
      install={backgroundApiProxy.serviceFirmwareUpdate.startUpdateWorkflowV2}
    />
  )
}
