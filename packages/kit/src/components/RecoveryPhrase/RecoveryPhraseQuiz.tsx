/*
 * Draws a row of choices for each question and marks the one that was chosen. It keeps no state
 * and doesn't judge: the parent holds the answers and compares them.
 */
import { useIntl } from 'react-intl'
import { SegmentControl, SizableText, YStack } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import type { PhraseQuestion } from './createPhraseQuestions'

/** The chosen words, by their place in the phrase. */
export type PhraseAnswers = Record<number, string | undefined>

type RecoveryPhraseQuizProps = {
  questions: readonly PhraseQuestion[]
  answers: PhraseAnswers
  /**
   * Gets all answers and not just the new one. With `{ 1: 'test' }` given, choosing "junk" for
   * index 4 reports `{ 1: 'test', 4: 'junk' }`.
   */
  onChange: (answers: PhraseAnswers) => void
}

export function RecoveryPhraseQuiz({ questions, answers, onChange }: RecoveryPhraseQuizProps) {
  const intl = useIntl()
  return (
    <YStack gap="$6">
      {questions.map(({ index, choices }) => {
        // Counted from 1 for the reader, while `index` remains the key of the answer: index 4 asks
        // for word 5.
        const label = intl.formatMessage({ id: ETranslations.onboarding_phrase_word }, { number: index + 1 })
        return (
          <YStack key={index} gap="$2">
            <SizableText size="$headingSm">{label}</SizableText>
            <SegmentControl
              aria-label={label}
              fullWidth
              // At 200% zoom words would break beside each other.
              $xs={{ flexDirection: 'column' }}
              value={answers[index] ?? ''}
              options={choices.map((word) => ({ label: word, value: word }))}
              segmentControlItemStyleProps={{ minHeight: 44, px: '$1' }}
              onChange={(word) => onChange({ ...answers, [index]: word })}
            />
          </YStack>
        )
      })}
    </YStack>
  )
}
