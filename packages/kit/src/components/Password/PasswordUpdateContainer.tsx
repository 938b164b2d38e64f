import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { NewPasswordContainer } from './NewPasswordContainer'

type PasswordUpdateContainerProps = {
  oldEncodedPassword: string
  onUpdateRes: (newEncodedPassword: string) => unknown
}

/** Changes the app password. */
export const PasswordUpdateContainer = ({
  oldEncodedPassword,
  onUpdateRes,
}: PasswordUpdateContainerProps) => (
  <NewPasswordContainer
    save={(password, passwordMode) =>
      backgroundApiProxy.servicePassword.updatePassword(oldEncodedPassword, password, passwordMode)
    }
    onSaved={onUpdateRes}
  />
)
