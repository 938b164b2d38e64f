/*
 * One page for the whole update, whose content follows the state of the run. `useUpdateRun` starts
 * the update when the page mounts and tells how it stands, and `useInstallStep` tells which of the
 * steps is under way. A running update shows its progress and parts, a failed or refused one the
 * problem with a retry, and a finished one what the device reports.
 */
import { useIntl } from 'react-intl'
import { Alert, Page } from '@components/index'
import { CommonDeviceLoading } from '@kit/components/Hardware/CommonDeviceLoading'
import { ETranslations } from '@shared/locale/ETranslations'
import type { FirmwareReleaseResult } from '@shared/types/firmwareUpdateInfo'
import { UpdateProblemView } from '../errors/UpdateProblemView'
import { FirmwareUpdateDone } from './FirmwareUpdateDone'
import { FirmwareUpdateExitPrevent } from './FirmwareUpdateExitPrevent'
import { InstalledParts } from './InstalledParts'
import { InstallProgress } from './InstallProgress'
import { useInstallStep, type InstallSteps } from './useInstallStep'
import { useUpdateRun, type Install } from './useUpdateRun'

/** Updates a device, from the first check to what it reports in the end. */
export function FirmwareInstallingView({
  result,
  steps,
  install,
}: {
  result: FirmwareReleaseResult
  /**
   * Must not be empty, as `InstallProgress` divides by its length.
   */
  steps: InstallSteps
  /**
   * Called on mount, and again when the user retries after a refusal. A part that failed is
   * retried through the service instead.
   */
  install: Install
}) {
  const { deviceType } = result
  const { formatMessage } = useIntl()
  const run = useUpdateRun({ result, install })
  // Kept up here so that the index outlives a failure, when the running view is unmounted. Both
  // values form the key of `InstallProgress`: its stage never goes back, so without a new mount
  // the second step would stay at the last stage of the first.
  const { index, startedAt } = useInstallStep(steps)
  // The exit guard stays after a failure, when the device may be halfway through, but not after a
  // refusal, which has changed nothing.
  return (
    <Page scrollEnabled>
      <Page.Header title={formatMessage({ id: ETranslations.global_firmware })} />
      <Page.Body px="$5" pt="$2" pb="$5" gap="$5">
        {(run.state === 'running' || run.state === 'failed') && <FirmwareUpdateExitPrevent />}
        {run.state === 'running' && (
          <>
            <CommonDeviceLoading deviceType={deviceType} />
            <InstallProgress key={`${startedAt}-${index}`} index={index} count={steps.length} />
            <InstalledParts result={result} steps={steps} index={index} />
            <Alert
              type="info"
              icon="InfoCircleOutline"
              title={formatMessage({ id: ETranslations.update_keep_bluetooth_connected_and_app_active })}
            />
          </>
        )}
        {(run.state === 'failed' || run.state === 'refused') && (
          <UpdateProblemView
            title={
              run.state === 'failed'
                ? ETranslations.update_update_incomplete_text
                : ETranslations.update_not_started
            }
            error={run.error}
            connectId={result.originalConnectId}
            deviceType={deviceType}
            onRetry={run.retry}
          />
        )}
        {run.state === 'done' && <FirmwareUpdateDone result={result} />}
      </Page.Body>
    </Page>
  )
}
