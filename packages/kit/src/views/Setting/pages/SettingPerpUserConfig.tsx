/*
 * Gives the settings list for perpetuals a scrollable page of its own under a translated title;
 * the list itself takes no props.
 */
import { useIntl } from 'react-intl'
import { Page } from '@components/index'
import { PerpSettingsList } from '@kit/views/Perp/components/PerpSettingsList'
import { ETranslations } from '@shared/locale/ETranslations'

export default function SettingPerpUserConfig() {
  const { formatMessage } = useIntl()
  return (
    <Page scrollEnabled>
      <Page.Header title={formatMessage({ id: ETranslations.global_perp })} />
      <Page.Body py="$2">
        <PerpSettingsList />
      </Page.Body>
    </Page>
  )
}
