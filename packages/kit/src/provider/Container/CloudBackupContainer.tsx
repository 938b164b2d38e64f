import { useEffect } from 'react'
import { useIntl } from 'react-intl'
import { useCloudBackupExitPreventAtom } from '@background/states/atoms'
import { useAppExitPrevent } from '@kit/hooks/useAppExitPrevent'
import { platform } from '@platform/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { SimulatedDriveSignIn } from './SimulatedDriveSignIn'

function CloudBackupExitPrevent() {
  const intl = useIntl()
  useEffect(() => platform.keepAwake.hold(), [])
  useAppExitPrevent({
    title: intl.formatMessage({ id: ETranslations.confirm_exit_dialog_title }),
    message: intl.formatMessage({ id: ETranslations.confirm_exit_dialog_desc }),
    shouldPreventExitOnAndroid: true,
  })
  return null
}

/** Keeps the app open and the screen on while wallets are restored from a cloud backup. Signs in at the test drive. */
export function CloudBackupContainer() {
  const [{ shouldPreventExit }] = useCloudBackupExitPreventAtom()
  return (
    <>
      <SimulatedDriveSignIn />
      {shouldPreventExit && <CloudBackupExitPrevent />}
    </>
  )
}
