import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useSettingsPersistAtom } from '@background/states/atoms'
import { Page } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { SwitchListItem } from '../rows/SwitchListItem'

export default function SpendUTXO() {
  const { formatMessage } = useIntl()
  const [{ spendDustUTXO }] = useSettingsPersistAtom()
  const title = formatMessage({ id: ETranslations.settings_spend_dust_utxo })
  return (
    <Page scrollEnabled>
      <Page.Header title={title} />
      <Page.Body>
        <SwitchListItem
          title={title}
          description={formatMessage({ id: ETranslations.settings_spend_dust_utxo_desc })}
          value={spendDustUTXO}
          onChange={(isOn) => void backgroundApiProxy.serviceSetting.setSpendDustUTXO(isOn)}
        />
      </Page.Body>
    </Page>
  )
}
