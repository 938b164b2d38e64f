/*
 * Explains cloud sync in two parts, the data it includes and its security, with a segmented
 * control to switch between them. Only the chosen part is mounted, and the choice is local state,
 * so a newly opened page starts with the included data.
 */
import { useState } from 'react'
import { useIntl } from 'react-intl'
import { Page, SegmentControl, Stack } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { IncludedDataContent } from '../cloudSync/info/IncludedDataContent'
import { SecurityContent } from '../cloudSync/info/SecurityContent'

export default function VudadCloudSyncInfo() {
  const { formatMessage } = useIntl()
  // The union has to match the values of the options below. A third value would need its own
  // branch, as everything but 'included' shows the security part.
  const [shown, setShown] = useState<'included' | 'security'>('included')
  return (
    <Page scrollEnabled>
      <Page.Header title={formatMessage({ id: ETranslations.vudad_about_cloud_sync })} />
      <Page.Body pb="$5">
        <Stack px="$5" pt="$2" pb="$1">
          <SegmentControl
            fullWidth
            value={shown}
            onChange={setShown}
            options={[
              {
                value: 'included',
                label: formatMessage({ id: ETranslations.vudad_about_cloud_sync_included_data_title }),
              },
              {
                value: 'security',
                label: formatMessage({ id: ETranslations.vudad_about_cloud_sync_security_title }),
              },
            ]}
          />
        </Stack>
        {shown === 'included' ? <IncludedDataContent /> : <SecurityContent />}
      </Page.Body>
    </Page>
  )
}
