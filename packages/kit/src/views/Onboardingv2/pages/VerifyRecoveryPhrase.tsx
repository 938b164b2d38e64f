/*
 * Asks for some words of the phrase and, when the answers match, starts the wallet setup with the
 * phrase marked as backed up. The words are read through the handle and turned into questions,
 * whose answers are kept in a second array with the same order. Going back pops to the page
 * before, where the phrase can be read again.
 */
import { useEffect, useState } from 'react'
import { useIntl } from 'react-intl'
import { Button, SizableText } from '@components/index'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { ETranslations } from '@shared/locale/ETranslations'
import { EOnboardingPagesV2, type OnboardingPagesV2ParamList } from '@shared/routes'
import { OnboardingLayout } from '../components/OnboardingLayout/OnboardingLayout'
import {
  createPhraseQuestions,
  type PhraseQuestion,
} from '../components/RecoveryPhrase/createPhraseQuestions'
import { RecoveryPhraseQuiz } from '../components/RecoveryPhrase/RecoveryPhraseQuiz'
import { readPhraseWords } from '../hooks/readPhraseWords'

export default function VerifyRecoveryPhrase() {
  const intl = useIntl()
  const navigation = useAppNavigation<OnboardingPagesV2ParamList>()
  const { params } = useAppRoute<OnboardingPagesV2ParamList, EOnboardingPagesV2.VerifyRecoveryPhrase>()
  const mnemonicHandle = params?.mnemonicHandle
  const [questions, setQuestions] = useState<PhraseQuestion[]>([])
  // Starts empty and becomes as long as the questions at the first choice, with empty strings for
  // what is open. The button counts the filled entries: with three questions, '', 'oak', '' counts
  // as 1, and 1 < 3 keeps it disabled.
  const [answers, setAnswers] = useState<string[]>([])
  const [isWrong, setIsWrong] = useState(false)

  // Depends on the handle alone, so choosing an answer doesn't draw new questions.
  useEffect(() => {
    void readPhraseWords(mnemonicHandle).then((words) => setQuestions(createPhraseQuestions({ words })))
  }, [mnemonicHandle])

  const check = () => {
    // The setup page needs a handle to make the wallet from; this also narrows the type for the
    // push below.
    if (!mnemonicHandle) return
    if (questions.every(({ answer }, at) => answer === answers[at])) {
      // Passes the handle on and not the words. The flag is what sets this path apart from
      // skipping the backup, which passes false.
      navigation.push(EOnboardingPagesV2.FinalizeWalletSetup, { mnemonicHandle, isWalletBackedUp: true })
    } else setIsWrong(true)
  }
  return (
    <OnboardingLayout>
      <OnboardingLayout.Header
        title={intl.formatMessage({ id: ETranslations.onboarding_phrase_verify_title })}
      />
      <OnboardingLayout.Body
        footer={
          <>
            <Button
              variant="primary"
              size="large"
              disabled={answers.filter(Boolean).length < questions.length}
              onPress={check}
            >
              {intl.formatMessage({ id: ETranslations.global_confirm })}
            </Button>
            <Button variant="tertiary" size="large" onPress={navigation.pop}>
              {intl.formatMessage({ id: ETranslations.onboarding_phrase_verify_again })}
            </Button>
          </>
        }
      >
        <SizableText size="$bodyLg" color="$textSubdued" mb="$6">
          {intl.formatMessage({ id: ETranslations.onboarding_phrase_verify_desc })}
        </SizableText>
        <RecoveryPhraseQuiz
          questions={questions}
          answers={answers}
          onChange={(chosen) => {
            setAnswers(chosen)
            // A changed answer hasn't been checked yet, so the old verdict is taken away.
            setIsWrong(false)
          }}
        />
        <SizableText aria-live="polite" color="$textCritical" mt="$5">
          {isWrong && intl.formatMessage({ id: ETranslations.onboarding_phrase_verify_wrong })}
        </SizableText>
      </OnboardingLayout.Body>
    </OnboardingLayout>
  )
}
