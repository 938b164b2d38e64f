import { useIntl } from 'react-intl'
import { usePerpsUserConfigPersistAtom } from '@background/states/atoms'
import { Switch } from '@components/index'
import { ListItem } from '@kit/components/ListItem/ListItem'
import { ETranslations } from '@shared/locale/ETranslations'

/** What the user can choose about trading. */
export function PerpSettingsList() {
  const { formatMessage } = useIntl()
  const [{ perpUserConfig }, setConfig] = usePerpsUserConfigPersistAtom()
  const confirmOrders = formatMessage({ id: ETranslations.perp_setting_confirm_orders })
  return (
    <ListItem
      title={confirmOrders}
      subtitle={formatMessage({ id: ETranslations.perp_setting_confirm_orders_desc })}
    >
      <Switch
        aria-label={confirmOrders}
        value={!perpUserConfig.skipOrderConfirm}
        onChange={(isOn) =>
          void setConfig((config) => ({
            ...config,
            perpUserConfig: { ...config.perpUserConfig, skipOrderConfirm: !isOn },
          }))
        }
      />
    </ListItem>
  )
}
