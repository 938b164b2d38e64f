/*
 * Shows the installing view for the update result from the route params, with all phases bundled
 * into a single step. The view gets the workflow function uncalled and decides when to run it.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { OpenedOnce } from '@kit/components/OpenedOnce/OpenedOnce'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import type { EModalFirmwareUpdateRoutes, ModalFirmwareUpdateParamList } from '@shared/routes'
import { FirmwareInstallingView } from '../install/FirmwareInstallingView'

/** For devices that take everything in one go. */
export default function PageFirmwareUpdateInstallV2() {
  const { params } = useAppRoute<ModalFirmwareUpdateParamList, EModalFirmwareUpdateRoutes.InstallV2>()
  const { result } = params
  // Two phases a and b become [[a, b]]: the outer list has one entry however many phases there
  // are.
  return (
    <OpenedOnce visit={params}>
      <FirmwareInstallingView
        result={result}
        steps={[result.totalPhase]}
        install={backgroundApiProxy.serviceFirmwareUpdate.startUpdateWorkflowV2}
      />
    </OpenedOnce>
  )
}
