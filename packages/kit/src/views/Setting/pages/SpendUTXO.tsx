/*
 * Offers a single switch for whether dust UTXOs may be spent. The value is read from the persisted
 * settings but written through the settings service, so the switch moves once the stored value has
 * changed.
 */
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useSettingsPersistAtom } from '@background/states/atoms'
import { Page, Switch } from '@components/index'
import { ListItem } from '@kit/components/ListItem/ListItem'
import { ETranslations } from '@shared/locale/ETranslations'

/**
 * Needs nothing from the component, so it stands outside it and remains the same function.
 */
const change = (isOn: boolean) => void backgroundApiProxy.serviceSetting.setSpendDustUTXO(isOn)

export default function SpendUTXO() {
  const { formatMessage } = useIntl()
  const [{ spendDustUTXO }] = useSettingsPersistAtom()
  const title = formatMessage({ id: ETranslations.settings_spend_dust_utxo })
  return (
    <Page scrollEnabled>
      <Page.Header title={title} />
      <Page.Body>
        <ListItem title={title} subtitle={formatMessage({ id: ETranslations.settings_spend_dust_utxo_desc })}>
          <Switch size="small" aria-label={title} value={spendDustUTXO} onChange={change} />
        </ListItem>
      </Page.Body>
    </Page>
  )
}
