/*
 * Takes a typed backup password, encodes it and hands it to the background as the answer to the
 * question named by promiseId. Registering and entering a known password have different forms, yet
 * both go through the same `answer`. For a known password the server's user info, where the
 * question brings it, is checked first, so an error there leaves the question open.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import type { VudadLoginDialogs } from '@background/states/atoms'
import { Spinner, Stack } from '@components/index'
import { PageLoadFailure } from '@kit/components/LazyLoadPage/PageLoadFailure'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { simplifyPassword } from '@shared/helpers/openWithPassword'
import { LazyLoad } from '@shared/lazyLoad/LazyLoad'
import { KnownBackupPassword } from './KnownBackupPassword'

const { serviceMasterPassword, servicePassword, serviceVudad } = backgroundApiProxy

/** Comes with a large dictionary. */
const NewBackupPassword = LazyLoad(() => import('./NewBackupPassword'), {
  Failure: PageLoadFailure,
  fallback: (
    <Stack py="$10" alignItems="center">
      <Spinner size="large" />
    </Stack>
  ),
})

export type PasswordQuestion = NonNullable<VudadLoginDialogs['promptVudadLoginPasswordDialog']>

/** Asks for the backup password. A wrong one gets no further than here. */
export function VudadLoginPasswordDialog({ data }: { data: PasswordQuestion }) {
  const { email, isRegister, promiseId, serverUserInfo } = data
  const answer = async (typed: string) => {
    const text = isRegister ? simplifyPassword(typed) : typed
    // Both the check and the answer below get this encoded text, not the typed one.
    const password = await servicePassword.encodeSensitiveText({ text })
    if (!isRegister && serverUserInfo) {
      await serviceMasterPassword.verifyServerMasterPasswordByServerUserInfo({
        serverUserInfo,
        masterPassword: password,
      })
    }
    await serviceVudad.resolveVudadLoginPasswordDialog({ promiseId, password })
  }

  if (isRegister) return <NewBackupPassword email={email} answer={answer} />
  // Passes the id of the waiting question along, so the reset is tied to it. tryWithToast takes
  // care of a failure.
  const reset = () =>
    tryWithToast(() => serviceMasterPassword.startForgetPassword({ passwordDialogPromiseId: promiseId }))
  return <KnownBackupPassword answer={answer} onForgotten={reset} />
}
