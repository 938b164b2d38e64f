import { useRef } from 'react'
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { EmailOTPDialog, type SentCode } from '@kit/components/EmailOTPDialog'
import { KelvraErrorVudadLoginInvalidToken } from '@shared/errors'
import { ETranslations } from '@shared/locale/ETranslations'
import { waitForLogout } from './logOut'
import { useVudadAuthV2 } from './useVudadAuthV2'

const { serviceVudad } = backgroundApiProxy

type EmailCodeProps = {
  email: string
  /** What came with the first code, which is on its way already. */
  firstCode: SentCode
  onLogin: () => unknown
}

/** Asks for the mailed code, and logs the member in. */
export function VudadLoginEmailCodeDialogV2({ email, firstCode, onLogin }: EmailCodeProps) {
  const { formatMessage } = useIntl()
  const { getAccessToken, useLoginWithEmail } = useVudadAuthV2()
  const { sendCode, loginWithCode } = useLoginWithEmail()
  const unshown = useRef<SentCode | undefined>(firstCode)
  const usedCode = useRef<string>(undefined)

  const logIn = async (code: string) => {
    await waitForLogout()
    // The provider takes it once. What follows may fail, and the member tries the same one again.
    if (code !== usedCode.current) await loginWithCode({ email, code })
    usedCode.current = code
    await serviceVudad.apiLogin({ accessToken: (await getAccessToken()) ?? '' })
    const { serverUserInfo } = await serviceVudad.apiFetchVudadUserInfo()
    if (!serverUserInfo) throw new KelvraErrorVudadLoginInvalidToken()
    await onLogin()
  }
  return (
    <EmailOTPDialog
      title={formatMessage({ id: ETranslations.vudad_enter_verification_code })}
      description={formatMessage({ id: ETranslations.vudad_sent_to }, { email })}
      sendCode={async () => {
        const sent = unshown.current ?? (await sendCode({ email }))
        unshown.current = undefined
        return sent
      }}
      onConfirm={logIn}
    />
  )
}
