import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useSettingsPersistAtom, type SettingsPersist } from '@background/states/atoms'
import { Page } from '@components/index'
import { PassCodeProtectionSwitch } from '@kit/components/Password/PassCodeProtectionSwitch'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { EReasonForNeedPassword } from '@shared/enums/password'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { SwitchListItem } from '../rows/SwitchListItem'

/** Else whoever holds the unlocked phone could first turn off what keeps them from the wallets. */
const afterPassword = (change: () => Promise<unknown>) =>
  tryWithToast(async () => {
    await backgroundApiProxy.servicePassword.promptPasswordVerify({
      reason: EReasonForNeedPassword.Security,
      dialogProps: {
        description: appLocale.intl.formatMessage({ id: ETranslations.settings_protection_confirm }),
      },
    })
    await change()
  })

export default function SettingProtectModal() {
  const { formatMessage } = useIntl()
  const [{ protectCreateTransaction, protectCreateOrRemoveWallet }, setSettings] = useSettingsPersistAtom()
  const change = (fields: Partial<SettingsPersist>) =>
    void afterPassword(async () => setSettings((settings) => ({ ...settings, ...fields })))
  const eraseTitle = formatMessage({ id: ETranslations.settings_protection_erase })
  return (
    <Page scrollEnabled>
      <Page.Header title={formatMessage({ id: ETranslations.settings_protection })} />
      <Page.Body pb="$5">
        <SwitchListItem
          title={formatMessage({ id: ETranslations.settings_protection_payments })}
          description={formatMessage({ id: ETranslations.settings_protection_payments_desc })}
          value={protectCreateTransaction}
          onChange={(isOn) => change({ protectCreateTransaction: isOn })}
        />
        <SwitchListItem
          title={formatMessage({ id: ETranslations.settings_protection_wallets })}
          description={formatMessage({ id: ETranslations.settings_protection_wallets_desc })}
          value={protectCreateOrRemoveWallet}
          onChange={(isOn) => change({ protectCreateOrRemoveWallet: isOn })}
        />
        <SwitchListItem
          title={eraseTitle}
          description={formatMessage({ id: ETranslations.settings_protection_erase_desc })}
        >
          <PassCodeProtectionSwitch aria-label={eraseTitle} onTransition={afterPassword} />
        </SwitchListItem>
      </Page.Body>
    </Page>
  )
}
