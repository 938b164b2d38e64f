import { useCallback } from 'react'
import { Toast } from '@components/index'
import { BIOLOGY_AUTH_CANCEL_ERROR } from '@shared/constants/password'
import { EReasonForNeedPassword } from '@shared/enums/password'
import { PasswordPromptDialogCancel } from '@shared/errors'
import { getErrorText } from '@shared/errors/getErrorText'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { usePasswordBiologyAuthInfoAtom, useSettingsPersistAtom } from '@background/states/atoms'
import { BiologyAuthSwitch } from './BiologyAuthSwitch'

const isCancelled = (error: unknown) =>
  error instanceof PasswordPromptDialogCancel ||
  (error instanceof Error && error.name === BIOLOGY_AUTH_CANCEL_ERROR)

type BiologyAuthSwitchContainerProps = {
  /** For a place where the user has proved already who they are. */
  skipAuth?: boolean
}

/** Whether a finger or the face opens the app. */
export function BiologyAuthSwitchContainer({ skipAuth = false }: BiologyAuthSwitchContainerProps) {
  const [{ isSupport }] = usePasswordBiologyAuthInfoAtom()
  const [{ isBiologyAuthSwitchOn }] = useSettingsPersistAtom()

  const change = useCallback(
    async (enable: boolean) => {
      const { servicePassword } = backgroundApiProxy
      try {
        // Others' fingers may be known to the phone, too: they would open the wallets from then on.
        if (enable && !skipAuth) {
          await servicePassword.promptPasswordVerify({ reason: EReasonForNeedPassword.ChangeProtection })
        }
        await servicePassword.setBiologyAuthEnable(enable, skipAuth)
      } catch (error) {
        if (!isCancelled(error)) Toast.error({ title: getErrorText(error) })
      }
    },
    [skipAuth],
  )
  return (
    <BiologyAuthSwitch
      isSupport={isSupport}
      isBiologyAuthEnable={isBiologyAuthSwitchOn}
      onChange={(enable) => void change(enable)}
    />
  )
}
