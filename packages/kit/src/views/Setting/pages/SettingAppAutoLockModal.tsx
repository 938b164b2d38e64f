/*
 * Lets the user choose after how long the app locks itself. The current duration comes from the
 * persisted password state, and a choice is written through the password service, with the
 * passcode asked first when the lock would come later.
 */
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { usePasswordPersistAtom } from '@background/states/atoms'
import { Page, SizableText } from '@components/index'
import { ListItemSelect } from '@kit/components/AutoLock/ListItemSelect'
import { useOptions } from '@kit/components/AutoLock/useOptions'
import { ETranslations } from '@shared/locale/ETranslations'
import { afterPassword } from '../actions/afterPassword'

export default function SettingAppAutoLockModal() {
  const { formatMessage } = useIntl()
  const [{ appLockDuration }] = usePasswordPersistAtom()
  const change = (choice: string) => {
    // The select works with strings, the stored duration is a number.
    const duration = Number(choice)
    // Kept as a function, so that nothing is saved before the password step has run it. Going from
    // 1 to 5 asks first; from 5 to 1 saves at once.
    const save = () => backgroundApiProxy.servicePassword.setAppLockDuration(duration)
    // Sooner than before is no loss to the owner.
    void (duration > appLockDuration ? afterPassword(save) : save())
  }
  return (
    <Page scrollEnabled>
      <Page.Header title={formatMessage({ id: ETranslations.settings_auto_lock })} />
      <Page.Body pb="$5">
        <SizableText size="$bodyMd" color="$textSubdued" px="$5" pb="$3">
          {formatMessage({ id: ETranslations.settings_auto_lock_desc })}
        </SizableText>
        <ListItemSelect value={String(appLockDuration)} options={useOptions()} onChange={change} />
      </Page.Body>
    </Page>
  )
}
