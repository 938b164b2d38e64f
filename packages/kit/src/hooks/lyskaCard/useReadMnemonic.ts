import { useCallback } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { EHardwareCallContext } from '@shared/enums/hardwareCallContext'
import { EReasonForNeedPassword } from '@shared/enums/password'
import { ELyskaCardRoutes, EModalRoutes } from '@shared/routes'
import { CardFailure } from './CardFailure'

type Phrase = {
  /** In plain text: it goes to the card, and is kept nowhere else. */
  mnemonic: string
  walletId: string
}

/** Reads the phrase of a wallet, or of one that the user picks. The password is asked for each time. */
export function useReadMnemonic() {
  const navigation = useAppNavigation()
  const pickWallet = useCallback(
    () =>
      new Promise<string>((resolve, reject) => {
        navigation.pushModal(EModalRoutes.LyskaCardModal, {
          screen: ELyskaCardRoutes.LyskaCardSelectWallet,
          params: { onPick: ({ id }) => resolve(id), onLeave: () => reject(new CardFailure()) },
        })
      }),
    [navigation],
  )
  const readMnemonicWithWalletId = useCallback(
    async (givenId?: string): Promise<Phrase> => {
      const { serviceAccount, servicePassword } = backgroundApiProxy
      const walletId = givenId ?? (await pickWallet())
      await servicePassword.clearCachedPassword()
      const { password } = await servicePassword.promptPasswordVerifyByWallet({
        walletId,
        reason: EReasonForNeedPassword.RevealSecret,
        hardwareCallContext: EHardwareCallContext.BACKGROUND_TASK,
      })
      const { mnemonic } = await serviceAccount.getCredentialDecrypt({ password, credentialId: walletId })
      return { mnemonic, walletId }
    },
    [pickWallet],
  )
  return { readMnemonicWithWalletId }
}
