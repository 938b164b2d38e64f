import { useState } from 'react'
import { useIntl } from 'react-intl'
import { Button, SizableText } from '@components/index'
import { useRecoveryPhraseProtected } from '@kit/hooks/useRecoveryPhraseProtected'
import { ETranslations } from '@shared/locale/ETranslations'
import type { SecretHandle } from '@shared/routes'
import { OnboardingLayout } from '../OnboardingLayout/OnboardingLayout'
import { readPhraseWords } from './readPhraseWords'
import { RecoveryPhraseWords } from './RecoveryPhraseWords'

type PhraseViewProps = { mnemonicHandle?: SecretHandle; onWrittenDown: () => void }

/** The phrase, to be written down. */
export function PhraseView({ mnemonicHandle, onWrittenDown }: PhraseViewProps) {
  const intl = useIntl()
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
        <RecoveryPhraseWords
          readWords={() => readPhraseWords(mnemonicHandle)}
          onReveal={() => setIsSeen(true)}
        />
      </OnboardingLayout.Body>
    </OnboardingLayout>
  )
}
