/*
 * Checks a device for newer firmware and shows one of four views: loading, a problem with a retry,
 * the change log of an upgrade, or the versions already installed. `checkReleases` hands back
 * failures as a value, so one `check` carries the outcome either way, and an undefined one means
 * that the check still runs. Leaving the page during a check cancels it.
 */
import { useEffect, useEffectEvent } from 'react'
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Page } from '@components/index'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { ETranslations } from '@shared/locale/ETranslations'
import type { EModalFirmwareUpdateRoutes, ModalFirmwareUpdateParamList } from '@shared/routes'
import { checkReleases } from '../changeLog/checkReleases'
import { FirmwareChangeLogView } from '../changeLog/FirmwareChangeLogView'
import { FirmwareCheckingLoading } from '../changeLog/FirmwareCheckingLoading'
import { FirmwareLatestVersionInstalled } from '../changeLog/FirmwareLatestVersionInstalled'
import { UpdateProblemView } from '../errors/UpdateProblemView'

/** Looks whether there is newer firmware for a device. */
export default function PageFirmwareUpdateChangeLog() {
  const { formatMessage } = useIntl()
  // Opened without params, the page has no `connectId`, and an online check then ends in
  // `DeviceNotFound`.
  const { params = {} } = useAppRoute<ModalFirmwareUpdateParamList, EModalFirmwareUpdateRoutes.ChangeLog>()
  const { connectId, firmwareType } = params
  // The page relies on `check` being undefined again during a retry, for the loading view as well
  // as for the cancel on leaving.
  const { result: check, run } = usePromiseResult(
    () => checkReleases({ connectId, firmwareType }),
    [connectId, firmwareType],
    { undefinedResultIfReRun: true },
  )
  // An effect event, because it has to see the latest `check` on unmount. A plain closure from the
  // first render would find it undefined and cancel even after a finished check.
  const endCheck = useEffectEvent(() => {
    if (!check) void backgroundApiProxy.serviceHardware.cancel({ connectId })
  })
  // With no dependencies, the cleanup runs when the page goes away and not on each new result.
  useEffect(() => () => endCheck(), [])
  // A check holds either an error or a result, so at most one of the views below appears.
  return (
    <Page scrollEnabled>
      <Page.Header title={formatMessage({ id: ETranslations.global_firmware })} />
      <Page.Body px="$5" pt="$2" pb="$5">
        {!check && <FirmwareCheckingLoading />}
        {check?.error !== undefined && (
          <UpdateProblemView
            title={ETranslations.update_check_failed}
            error={check.error}
            connectId={connectId}
            onRetry={() => void run()}
          />
        )}
        {check?.result &&
          (check.result.hasUpgrade ? (
            <FirmwareChangeLogView result={check.result} />
          ) : (
            <FirmwareLatestVersionInstalled result={check.result} />
          ))}
      </Page.Body>
    </Page>
  )
}
