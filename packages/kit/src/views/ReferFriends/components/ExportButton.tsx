/*
 * Exports the invitation records that match the given filter and reports the outcome in a toast.
 * Props left out fall back to hardware sales, all time and the earn tab, while a missing
 * `inviteCode` stays undefined.
 */
import { useIntl } from 'react-intl'
import { IconButton, Toast } from '@components/index'
import { EExportSubject, EExportTab, EExportTimeRange } from '@shared/enums/exportInvites'
import { ETranslations } from '@shared/locale/ETranslations'
import type { ExportInvitesRequest } from '@shared/types/referral'
import { useExportInviteData } from '../hooks/useExportInviteData'

/** Hands the user the records as a file. */
export function ExportButton({
  subject = EExportSubject.HardwareSales,
  timeRange = EExportTimeRange.All,
  inviteCode,
  tab = EExportTab.Earn,
}: Partial<ExportInvitesRequest>) {
  const { formatMessage } = useIntl()
  const { exportInviteData, isExporting } = useExportInviteData()
  const handleExport = async () => {
    try {
      const isHandedOver = await exportInviteData({ subject, timeRange, inviteCode, tab })
      // Without a hand-over there is no toast at all: nothing failed, but there is no success to
      // report either.
      if (isHandedOver) Toast.success({ title: formatMessage({ id: ETranslations.global_success }) })
    } catch {
      // Reached when the export rejects; the error itself is not shown.
      Toast.error({ title: formatMessage({ id: ETranslations.global_failed }) })
    }
  }
  return (
    <IconButton
      variant="tertiary"
      icon="DownloadOutline"
      title={formatMessage({ id: ETranslations.global_export })}
      loading={isExporting}
      onPress={handleExport}
    />
  )
}
