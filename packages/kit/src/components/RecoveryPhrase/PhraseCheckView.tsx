/*
 * Asks for some words of the phrase and calls `onPassed` when all of them were chosen rightly. The
 * questions are made from the phrase only while the route has the focus. The quiz reports each
 * choice into `answers`, and confirming compares these with the questions. A wrong round empties
 * the answers and asks anew, while the note above the quiz turns into the verdict.
 */
import { useEffect, useReducer, useRef, useState } from 'react'
import type { Text } from 'react-native'
import { useIntl } from 'react-intl'
import { Button, Page, SizableText } from '@components/index'
import { useForgetWhenLeft } from '@kit/hooks/useForgetWhenLeft'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { useRecoveryPhraseProtected } from '@kit/hooks/useRecoveryPhraseProtected'
import { useRouteIsFocused } from '@kit/hooks/useRouteIsFocused'
import { ETranslations } from '@shared/locale/ETranslations'
import type { SecretHandle } from '@shared/routes'
import { OnboardingLayout } from '../OnboardingLayout/OnboardingLayout'
import { createPhraseQuestions } from './createPhraseQuestions'
import { readPhraseWords } from './readPhraseWords'
import { RecoveryPhraseQuiz, type PhraseAnswers } from './RecoveryPhraseQuiz'

type PhraseCheckViewProps = {
  mnemonicHandle?: SecretHandle
  onPassed: () => unknown
  /** Leads to the phrase. */
  onBack: () => void
}

/** Lets the user prove that the phrase was written down. */
export function PhraseCheckView({ mnemonicHandle, onPassed, onBack }: PhraseCheckViewProps) {
  const intl = useIntl()
  const [answers, setAnswers] = useState<PhraseAnswers>({})
  const [isWrong, setIsWrong] = useState(false)
  const note = useRef<Text>(null)
  const isSeen = useRouteIsFocused()
  useRecoveryPhraseProtected()
  useForgetWhenLeft(() => setAnswers({}))

  // Their choices are the phrase's words: behind the lock, the browser's tools would show them.
  const { result: questions, run: ask } = usePromiseResult(
    async () => (isSeen ? createPhraseQuestions({ words: await readPhraseWords(mnemonicHandle) }) : []),
    [mnemonicHandle, isSeen],
    { initResult: [], checkIsFocused: false },
  )
  // React keeps what it drew last but one, too.
  const [, drawAgain] = useReducer((times: number) => times + 1, 0)
  // One more render after each change of the questions, also when they become empty, replaces the
  // older tree as well. Without it the former choices would stay in memory until something else
  // caused a render.
  useEffect(drawAgain, [drawAgain, questions])
  // `every` is true for an empty list, so the length has to be checked too. Otherwise the button
  // would be enabled before the questions are there, or when no phrase could be read.
  const isComplete = questions.length > 0 && questions.every(({ index }) => answers[index])
  const check = async () => {
    const isRight = questions.every(({ index, answer }) => answer === answers[index])
    setIsWrong(!isRight)
    if (isRight) {
      await onPassed()
      return
    }
    // For other words, so that trying all choices doesn't help.
    setAnswers({})
    // The answers are emptied before this because they are kept by place in the phrase: if index 4
    // came up again, its old word would count as an answer to the new question.
    await ask()
    const verdict: unknown = note.current
    // With `nearest` the page moves only as far as needed, and not at all while the note is in
    // view.
    if (verdict instanceof HTMLElement) verdict.scrollIntoView({ block: 'nearest' })
  }
  return (
    <OnboardingLayout>
      <OnboardingLayout.Header
        title={intl.formatMessage({ id: ETranslations.onboarding_phrase_verify_title })}
      />
      <OnboardingLayout.Body
        footer={
          <>
            <Page.ConfirmButton disabled={!isComplete} onConfirm={check} />
            <Button variant="tertiary" size="large" onPress={onBack}>
              {intl.formatMessage({ id: ETranslations.onboarding_phrase_verify_again })}
            </Button>
          </>
        }
      >
        <SizableText
          ref={note}
          aria-live="polite"
          size="$bodyLg"
          color={isWrong ? '$textCritical' : '$textSubdued'}
          mb="$6"
        >
          {intl.formatMessage({
            id: isWrong
              ? ETranslations.onboarding_phrase_verify_wrong
              : ETranslations.onboarding_phrase_verify_desc,
          })}
        </SizableText>
        <RecoveryPhraseQuiz questions={questions} answers={answers} onChange={setAnswers} />
      </OnboardingLayout.Body>
    </OnboardingLayout>
  )
}
