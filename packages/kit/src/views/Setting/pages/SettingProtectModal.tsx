/*
 * Shows switches for the actions that need extra protection. Three of them are fields of the
 * persisted settings and share one way of changing: the password step comes first, then the write.
 * The fourth, for erasing, is a component of its own that receives the same password step as a
 * callback. The switches show stored values, so they follow the state and not the press.
 */
import { useIntl } from 'react-intl'
import { useSettingsPersistAtom, type SettingsPersist } from '@background/states/atoms'
import { Page, Switch } from '@components/index'
import { ListItem } from '@kit/components/ListItem/ListItem'
import { PassCodeProtectionSwitch } from '@kit/components/Password/PassCodeProtectionSwitch'
import { ETranslations } from '@shared/locale/ETranslations'
import { afterPassword } from '../actions/afterPassword'

export default function SettingProtectModal() {
  const { formatMessage } = useIntl()
  const [settings, setSettings] = useSettingsPersistAtom()
  const { protectCreateTransaction, protectCreateOrRemoveWallet, transferAllowList } = settings
  // Turning a switch on asks just as turning it off does. The fields are merged into the settings
  // as they are when the write happens, not as they were at the press: if another setting changes
  // while the prompt is open, that change survives. Writing back the rendered settings would undo
  // it.
  const change = (fields: Partial<SettingsPersist>) =>
    void afterPassword(async () => setSettings((current) => ({ ...current, ...fields })))

  // Each of these texts serves twice, as the row's title and as the switch's label for screen
  // readers.
  const payments = formatMessage({ id: ETranslations.settings_protection_payments })
  const wallets = formatMessage({ id: ETranslations.settings_protection_wallets })
  const recipients = formatMessage({ id: ETranslations.settings_allowed_recipients })
  const erase = formatMessage({ id: ETranslations.settings_protection_erase })
  return (
    <Page scrollEnabled>
      <Page.Header title={formatMessage({ id: ETranslations.settings_protection })} />
      <Page.Body py="$2" gap="$2">
        <ListItem
          title={payments}
          subtitle={formatMessage({ id: ETranslations.settings_protection_payments_desc })}
        >
          <Switch
            size="small"
            aria-label={payments}
            value={protectCreateTransaction}
            onChange={(isOn) => change({ protectCreateTransaction: isOn })}
          />
        </ListItem>
        <ListItem
          title={wallets}
          subtitle={formatMessage({ id: ETranslations.settings_protection_wallets_desc })}
        >
          <Switch
            size="small"
            aria-label={wallets}
            value={protectCreateOrRemoveWallet}
            onChange={(isOn) => change({ protectCreateOrRemoveWallet: isOn })}
          />
        </ListItem>
        <ListItem
          title={recipients}
          subtitle={formatMessage({ id: ETranslations.settings_allowed_recipients_desc })}
        >
          <Switch
            size="small"
            aria-label={recipients}
            value={transferAllowList}
            onChange={(isOn) => change({ transferAllowList: isOn })}
          />
        </ListItem>
        <ListItem
          title={erase}
          subtitle={formatMessage({ id: ETranslations.settings_protection_erase_desc })}
        >
          <PassCodeProtectionSwitch aria-label={erase} onTransition={afterPassword} />
        </ListItem>
      </Page.Body>
    </Page>
  )
}
