/*
 * Lets the user pick another auto-lock time inside a dialog and stores it on confirmation. The
 * confirm button is disabled while isAutoLockValueNotAllowed rejects the choice, so onContinue
 * follows only once an allowed duration is stored.
 */
import { useState } from 'react'
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { usePasswordPersistAtom } from '@background/states/atoms'
import { Dialog, Stack } from '@components/index'
import { isAutoLockValueNotAllowed } from '@kit/components/AutoLock/isAutoLockValueNotAllowed'
import { ListItemSelect } from '@kit/components/AutoLock/ListItemSelect'
import { useOptions } from '@kit/components/AutoLock/useOptions'
import { ETranslations } from '@shared/locale/ETranslations'

/** Nothing is stored before the user goes on. */
export function AutoLockUpdateDialogContent({ onContinue }: { onContinue: () => void }) {
  const { formatMessage } = useIntl()
  const [{ appLockDuration }] = usePasswordPersistAtom()
  // The list works with strings and the stored duration is a number, hence String here and Number
  // on the way back.
  const [choice, setChoice] = useState(String(appLockDuration))
  const options = useOptions({ disableCloudSyncDisallowedOptions: true })
  return (
    <>
      <Stack mx={-20}>
        <ListItemSelect value={choice} options={options} onChange={setChoice} />
      </Stack>
      <Dialog.Footer
        showCancelButton={false}
        onConfirmText={formatMessage({ id: ETranslations.global_continue })}
        confirmButtonProps={{ disabled: isAutoLockValueNotAllowed(Number(choice)) }}
        onConfirm={async () => {
          // Storing comes first: if it fails, onContinue isn't called and the caller doesn't take
          // the duration for changed.
          await backgroundApiProxy.servicePassword.setAppLockDuration(Number(choice))
          onContinue()
        }}
      />
    </>
  )
}
