import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import type { EModalFirmwareUpdateRoutes, ModalFirmwareUpdateParamList } from '@shared/routes'
import { FirmwareInstallingView } from '../install/FirmwareInstallingView'

/** For devices that take one firmware after the other. */
export default function PageFirmwareUpdateInstall() {
  const { result } = useAppRoute<ModalFirmwareUpdateParamList, EModalFirmwareUpdateRoutes.Install>().params
  return (
    <FirmwareInstallingView
      result={result}
      steps={result.totalPhase.map((part) => [part])}
      install={backgroundApiProxy.serviceFirmwareUpdate.startUpdateWorkflow}
    />
  )
}
