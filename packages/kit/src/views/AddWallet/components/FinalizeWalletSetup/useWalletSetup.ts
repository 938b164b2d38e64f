import { useEffect, useEffectEvent, useState } from 'react'
import { useIntl } from 'react-intl'
import { Toast } from '@components/index'
import { withPromptPasswordVerify } from '@kit/provider/lock/withPromptPasswordVerify'
import { useAccountSelectorActions } from '@kit/states/jotai/contexts/accountSelector'
import { ETranslations } from '@shared/locale/ETranslations'
import { pageSecrets, type SecretHandle } from '@shared/routes'

type Phrase = { mnemonicHandle: SecretHandle; isWalletBackedUp?: boolean }

/** Makes the wallet of a phrase: once by itself, and again when the user wants to after a failure. */
export function useWalletSetup(phrase: Phrase | undefined) {
  const intl = useIntl()
  const actions = useAccountSelectorActions()
  const [error, setError] = useState<unknown>()

  const create = async () => {
    const mnemonic = phrase && pageSecrets.read(phrase.mnemonicHandle)
    if (!mnemonic) return
    const { isWalletBackedUp } = phrase
    const { isOverrideWallet } = await withPromptPasswordVerify({
      run: () => actions.current.createHDWallet({ mnemonic, isWalletBackedUp }),
    })
    if (!isOverrideWallet) return
    Toast.success({
      title: intl.formatMessage({ id: ETranslations.feedback_wallet_exists_title }),
      message: intl.formatMessage({ id: ETranslations.feedback_wallet_exists_desc }),
    })
  }
  // Some refusals come without an error, and would leave the page waiting.
  const fail = (cause: unknown) =>
    setError(cause ?? new Error(intl.formatMessage({ id: ETranslations.global_unknown_error })))

  const begin = useEffectEvent(() => create().catch(fail))
  useEffect(() => void begin(), [])

  const retry = () => {
    setError(undefined)
    void create().catch(fail)
  }
  return { error, retry }
}
