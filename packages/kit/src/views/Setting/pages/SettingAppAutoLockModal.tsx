import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { usePasswordPersistAtom } from '@background/states/atoms'
import { Page, SizableText } from '@components/index'
import { ListItemSelect } from '@kit/components/AutoLock/ListItemSelect'
import { useOptions } from '@kit/components/AutoLock/useOptions'
import { ETranslations } from '@shared/locale/ETranslations'

export default function SettingAppAutoLockModal() {
  const { formatMessage } = useIntl()
  const [{ appLockDuration }] = usePasswordPersistAtom()
  return (
    <Page scrollEnabled>
      <Page.Header title={formatMessage({ id: ETranslations.settings_auto_lock })} />
      <Page.Body pb="$5">
        <SizableText size="$bodyMd" color="$textSubdued" px="$5" pb="$3">
          {formatMessage({ id: ETranslations.settings_auto_lock_desc })}
        </SizableText>
        <ListItemSelect
          value={String(appLockDuration)}
          options={useOptions()}
          onChange={(duration) =>
            void backgroundApiProxy.servicePassword.setAppLockDuration(Number(duration))
          }
        />
      </Page.Body>
    </Page>
  )
}
