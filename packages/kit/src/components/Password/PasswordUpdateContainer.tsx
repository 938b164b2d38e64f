import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useCloseDialogWhenLeft } from '@kit/hooks/useCloseDialogWhenLeft'
import { NewPasswordContainer } from './NewPasswordContainer'

type PasswordUpdateContainerProps = {
  oldEncodedPassword: string
  onUpdateRes: (newEncodedPassword: string) => unknown
}

/** Changes the app password, in a dialog. */
export function PasswordUpdateContainer({ oldEncodedPassword, onUpdateRes }: PasswordUpdateContainerProps) {
  // Or whoever picks up the phone could set a password of their own.
  useCloseDialogWhenLeft()
  return (
    <NewPasswordContainer
      save={(password, passwordMode) =>
        backgroundApiProxy.servicePassword.updatePassword(oldEncodedPassword, password, passwordMode)
      }
      onSaved={onUpdateRes}
    />
  )
}
