/*
 * Reads the phrase behind the handle, makes questions of its words and compares the chosen words
 * with the right ones. Questions and answers are two arrays matched by position, so their order
 * must stay the same. Where to go next is left to the caller, through onPassed and onBack.
 */
import { useEffect, useState } from 'react'
import { useIntl } from 'react-intl'
import { Button, SizableText } from '@components/index'
import { useRecoveryPhraseProtected } from '@kit/hooks/useRecoveryPhraseProtected'
import { ETranslations } from '@shared/locale/ETranslations'
import type { SecretHandle } from '@shared/routes'
import { readPhraseWords } from '../../hooks/readPhraseWords'
import { OnboardingLayout } from '../OnboardingLayout/OnboardingLayout'
import { createPhraseQuestions, type PhraseQuestion } from './createPhraseQuestions'
import { RecoveryPhraseQuiz } from './RecoveryPhraseQuiz'

type PhraseCheckViewProps = {
  mnemonicHandle?: SecretHandle
  onPassed: () => unknown
  /** Leads to the phrase. */
  onBack: () => void
}

/** Lets the user prove that the phrase was written down. */
export function PhraseCheckView({ mnemonicHandle, onPassed, onBack }: PhraseCheckViewProps) {
  const intl = useIntl()
  const [questions, setQuestions] = useState<PhraseQuestion[]>([])
  const [answers, setAnswers] = useState<string[]>([])
  const [isWrong, setIsWrong] = useState(false)
  useRecoveryPhraseProtected()

  // Reading is asynchronous, so the first render has no questions; a new handle makes new ones.
  useEffect(() => {
    void readPhraseWords(mnemonicHandle).then((words) => setQuestions(createPhraseQuestions({ words })))
  }, [mnemonicHandle])

  // The length is tested first because every is true for an empty array, which would enable the
  // button before the words are read. With three questions, answers of 'a', '' and 'c' are
  // incomplete, as the empty string is falsy.
  const isComplete = questions.length > 0 && questions.every((_, at) => answers[at])
  // One wrong word is enough to fail, and the message doesn't say which one it was.
  const check = () =>
    questions.every(({ answer }, at) => answer === answers[at]) ? onPassed() : setIsWrong(true)
  return (
    <OnboardingLayout>
      <OnboardingLayout.Header
        title={intl.formatMessage({ id: ETranslations.onboarding_phrase_verify_title })}
      />
      <OnboardingLayout.Body
        footer={
          <>
            <Button variant="primary" size="large" disabled={!isComplete} onPress={check}>
              {intl.formatMessage({ id: ETranslations.global_confirm })}
            </Button>
            <Button variant="tertiary" size="large" onPress={onBack}>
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
            // The message belongs to the answers that were checked, so it goes as soon as one of
            // them changes.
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
