/*
 * Shows the phrase behind a cover and lets the user go on only after it was uncovered. The words
 * themselves never enter this component's state: it passes down a function that reads them from
 * the handle, and hears through `onReveal` that they were shown.
 */
import { useState } from 'react'
import { useIntl } from 'react-intl'
import { Alert, Button, SizableText } from '@components/index'
import { useRecoveryPhraseProtected } from '@kit/hooks/useRecoveryPhraseProtected'
import { ETranslations } from '@shared/locale/ETranslations'
import type { SecretHandle } from '@shared/routes'
import { OnboardingLayout } from '../OnboardingLayout/OnboardingLayout'
import { readPhraseWords } from './readPhraseWords'
import { RecoveryPhraseWords } from './RecoveryPhraseWords'

type PhraseViewProps = {
  /**
   * Stands for the phrase without containing its words. They are read anew from it each time the
   * user uncovers them.
   */
  mnemonicHandle?: SecretHandle
  /** Others were shown before, of which no wallet was made. */
  hasEarlierWords?: boolean
  /**
   * Called after the words were read, and again whenever they are uncovered anew. If reading them
   * fails, it isn't called and the button below stays disabled.
   */
  onReveal?: () => void
  onWrittenDown: () => void
}

/** The phrase, to be written down. */
export function PhraseView({ mnemonicHandle, hasEarlierWords, onReveal, onWrittenDown }: PhraseViewProps) {
  const intl = useIntl()
  // Never goes back to false while the view is mounted. When the words are covered again after
  // leaving the page, the user can still go on without uncovering them a second time.
  const [isSeen, setIsSeen] = useState(false)
  useRecoveryPhraseProtected()
  return (
    <OnboardingLayout>
      <OnboardingLayout.Header
        title={intl.formatMessage({ id: ETranslations.onboarding_phrase_show_title })}
      />
      <OnboardingLayout.Body
        footer={
          <Button variant="primary" size="large" disabled={!isSeen} onPress={onWrittenDown}>
            {intl.formatMessage({ id: ETranslations.onboarding_phrase_written_down })}
          </Button>
        }
      >
        <SizableText size="$bodyLg" color="$textSubdued" mb="$5">
          {intl.formatMessage({ id: ETranslations.onboarding_phrase_write_down })}
        </SizableText>
        {hasEarlierWords && (
          <Alert
            mb="$5"
            type="warning"
            icon="ErrorOutline"
            title={intl.formatMessage({ id: ETranslations.onboarding_phrase_earlier })}
            description={intl.formatMessage({ id: ETranslations.onboarding_phrase_earlier_desc })}
          />
        )}
        <RecoveryPhraseWords
          readWords={() => readPhraseWords(mnemonicHandle)}
          onReveal={() => {
            setIsSeen(true)
            onReveal?.()
          }}
        />
      </OnboardingLayout.Body>
    </OnboardingLayout>
  )
}
