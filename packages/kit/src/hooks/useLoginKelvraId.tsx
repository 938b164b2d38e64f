import { useMemo } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import type { VudadLoginState } from '@background/states/atoms'
import { Dialog, Spinner, Stack } from '@components/index'
import { EmailOTPDialog } from '@kit/components/EmailOTPDialog'
import { logOut } from '@kit/views/Vudad/login/logOut'
import type { EVudadEmailOTPScene } from '@shared/enums/vudadEmailOTPScene'
import { wait } from '@shared/helpers/timingHelpers'
import { LazyLoad } from '@shared/lazyLoad/LazyLoad'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { defaultLogger } from '@shared/logger/defaultLogger'
import { EModalRoutes, EVudadPages } from '@shared/routes'
import { PageLoadFailure } from '../components/LazyLoadPage/PageLoadFailure'
import { useAppNavigation } from './useAppNavigation'

const { serviceVudad } = backgroundApiProxy

const VudadLoginEmailDialog = LazyLoad(() => import('@kit/views/Vudad/login/VudadLoginEmailDialogV2'), {
  Failure: PageLoadFailure,
  fallback: (
    <Stack py="$10" alignItems="center">
      <Spinner size="large" />
    </Stack>
  ),
})

/** A dialog that closes and a page that opens would fight for the focus. */
const pauseMs = 120

type EmailOTPRequest = {
  scene: EVudadEmailOTPScene
  /** When it fails, the member reads why and may try again. */
  onConfirm: (proof: { code: string; uuid: string }) => unknown
  description?: (args: { userInfo: VudadLoginState }) => string | undefined
}

/** Has the member confirm something by a code from an e-mail. Answers whether they did. */
const sendEmailOTP = async ({ scene, onConfirm, description }: EmailOTPRequest): Promise<boolean> => {
  const { formatMessage } = appLocale.intl
  const userInfo = await serviceVudad.getLocalUserInfo()
  const email = userInfo.displayEmail ?? ''
  let uuid = ''
  /** Whoever closes the dialog while the server is asked may have confirmed all the same. */
  let outcome = Promise.resolve(false)
  return new Promise((resolve) => {
    const dialog = Dialog.show({
      showFooter: false,
      renderContent: (
        <EmailOTPDialog
          title={formatMessage({ id: ETranslations.vudad_enter_verification_code })}
          description={
            description?.({ userInfo }) || formatMessage({ id: ETranslations.vudad_sent_to }, { email })
          }
          sendCode={async () => {
            const sent = await serviceVudad.sendEmailOTP(scene)
            uuid = sent.uuid
            return sent
          }}
          onConfirm={async (code) => {
            await wait(pauseMs)
            const confirming = (async () => onConfirm({ code, uuid }))()
            outcome = confirming.then(
              () => true,
              () => false,
            )
            await confirming
            await dialog.close()
          }}
        />
      ),
      onClose: () => resolve(outcome),
    })
  })
}

/** The member's login, and what takes their word for it. */
export function useLoginKelvraId() {
  const navigation = useAppNavigation()

  return useMemo(() => {
    const loginKelvraId = async ({
      toKelvraIdPageOnLoginSuccess = false,
    }: { toKelvraIdPageOnLoginSuccess?: boolean } = {}): Promise<void> => {
      const showAccount = async () => {
        if (!toKelvraIdPageOnLoginSuccess) return
        await wait(pauseMs)
        navigation.pushModal(EModalRoutes.VudadModal, { screen: EVudadPages.KelvraId })
      }
      const greet = async () => {
        await showAccount()
        const { isVudadDeviceLimitExceeded } = await serviceVudad.getLocalUserInfo()
        if (!isVudadDeviceLimitExceeded) return
        await wait(pauseMs)
        navigation.pushModal(EModalRoutes.VudadModal, { screen: EVudadPages.VudadDeviceLimit })
      }
      if (await serviceVudad.isLoggedIn()) return showAccount()

      defaultLogger.vudad.subscription.kelvraIdLogout({
        reason: 'useLoginKelvraId.loginKelvraId(): call logout() before showing login dialog',
      })
      // Clears what an earlier login left behind. The next one waits for it.
      void logOut().catch(() => undefined)
      const { formatMessage } = appLocale.intl
      const dialog = Dialog.show({
        showFooter: false,
        renderContent: (
          <VudadLoginEmailDialog
            title={formatMessage({ id: ETranslations.vudad_signup_login })}
            description={formatMessage({ id: ETranslations.vudad_kelvraid_continue_description })}
            onComplete={() => dialog.close()}
            onLoginSuccess={greet}
          />
        ),
      })
      return undefined
    }
    return { loginKelvraId, sendEmailOTP }
  }, [navigation])
}
