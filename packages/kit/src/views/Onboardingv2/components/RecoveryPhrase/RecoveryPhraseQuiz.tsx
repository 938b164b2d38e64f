/*
 * Draws one row of choices for each question and holds no state: the answers come from the parent,
 * and each choice goes back as a whole new array.
 */
import { useIntl } from 'react-intl'
import { SegmentControl, SizableText, YStack } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import type { PhraseQuestion } from './createPhraseQuestions'

type RecoveryPhraseQuizProps = {
  questions: readonly PhraseQuestion[]
  /** The chosen words, by question. */
  answers: readonly string[]
  /**
   * Gets one entry per question, with an empty string where nothing is chosen. With three
   * questions and no answers yet, choosing 'oak' in the second gives '', 'oak', ''.
   */
  onChange: (answers: string[]) => void
}

export function RecoveryPhraseQuiz({ questions, answers, onChange }: RecoveryPhraseQuizProps) {
  const intl = useIntl()
  return (
    <YStack gap="$6">
      {questions.map(({ index, choices }, at) => {
        // The index counts from zero and people count from one: index 0 is shown as word 1.
        const label = intl.formatMessage({ id: ETranslations.onboarding_phrase_word }, { number: index + 1 })
        return (
          <YStack key={index} gap="$2">
            <SizableText size="$headingSm">{label}</SizableText>
            <SegmentControl
              aria-label={label}
              fullWidth
              value={answers[at] ?? ''}
              options={choices.map((word) => ({ label: word, value: word }))}
              segmentControlItemStyleProps={{ minHeight: 44, px: '$1' }}
              onChange={(word) => onChange(questions.map((_, i) => (i === at ? word : (answers[i] ?? ''))))}
            />
          </YStack>
        )
      })}
    </YStack>
  )
}
