import { useImperativeHandle, useState, type ReactNode, type Ref } from 'react'
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { SizableText } from '@components/index'
import { useForgetAtLock } from '@kit/hooks/useForgetAtLock'
import { useRecoveryPhraseProtected } from '@kit/hooks/useRecoveryPhraseProtected'
import type { EMnemonicType } from '@shared/enums/mnemonicType'
import { InvalidMnemonic } from '@shared/errors'
import { isValidWord } from '@shared/helpers/isValidWord'
import { ETranslations } from '@shared/locale/ETranslations'
import { BasicPhaseInput } from './BasicPhaseInput'
import { PHRASE_LENGTHS } from './phraseWords'

export type PhaseInputAreaHandle = {
  /** Rejects what is no phrase. The user has been told then, and finds the words as they were. */
  submit: () => Promise<{
    /** Encoded. */
    mnemonic: string
    mnemonicType: EMnemonicType
    isBothKinds?: boolean
  }>
}

type PhaseInputAreaProps = {
  ref?: Ref<PhaseInputAreaHandle>
  /** Follows the words, and scrolls with them. */
  FooterComponent?: ReactNode
}

/** Takes a recovery phrase from the user. */
export function PhaseInputArea({ ref, FooterComponent }: PhaseInputAreaProps) {
  const intl = useIntl()
  const [words, setWords] = useState(() => Array.from({ length: PHRASE_LENGTHS[0] }, () => ''))
  const [errorId, setErrorId] = useState<ETranslations>()
  useRecoveryPhraseProtected()
  useForgetAtLock(() => setWords(words.map(() => '')))

  const submit = async () => {
    const { serviceAccount, servicePassword } = backgroundApiProxy
    const mnemonic = await servicePassword.encodeSensitiveText({ text: words.join(' ') })
    try {
      return { ...(await serviceAccount.validateMnemonic(mnemonic)), mnemonic }
    } catch (error) {
      if (error instanceof InvalidMnemonic) {
        setErrorId(
          words.every(isValidWord)
            ? ETranslations.onboarding_phrase_wrong
            : ETranslations.onboarding_phrase_unknown_words,
        )
      }
      throw error
    }
  }
  useImperativeHandle(ref, () => ({ submit }))

  return (
    <>
      <BasicPhaseInput
        words={words}
        isRefused={errorId !== undefined}
        footer={FooterComponent}
        onChange={(changed) => {
          setWords(changed)
          setErrorId(undefined)
        }}
      />
      <SizableText role="alert" color="$textCritical">
        {errorId && intl.formatMessage({ id: errorId })}
      </SizableText>
    </>
  )
}
