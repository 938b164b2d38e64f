/*
 * Shows the installing view for the update result that came with the route params, with one step
 * for each phase. The view is handed the workflow function itself, not a call of it, so drawing
 * this page starts nothing by itself.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { OpenedOnce } from '@kit/components/OpenedOnce/OpenedOnce'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import type { EModalFirmwareUpdateRoutes, ModalFirmwareUpdateParamList } from '@shared/routes'
import { FirmwareInstallingView } from '../install/FirmwareInstallingView'

/** For devices that take one firmware after the other. */
export default function PageFirmwareUpdateInstall() {
  const { params } = useAppRoute<ModalFirmwareUpdateParamList, EModalFirmwareUpdateRoutes.Install>()
  const { result } = params
  // Two phases a and b become the steps [[a], [b]], in the order of totalPhase.
  return (
    <OpenedOnce visit={params}>
      <FirmwareInstallingView
        result={result}
        steps={result.totalPhase.map((part) => [part])}
        install={backgroundApiProxy.serviceFirmwareUpdate.startUpdateWorkflow}
      />
    </OpenedOnce>
  )
}
