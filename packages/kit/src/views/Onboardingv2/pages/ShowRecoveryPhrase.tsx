/*
 * Shows the recovery phrase and lets the user go on to the check once it was revealed. The words
 * aren't held in this component: RecoveryPhraseWords gets a function that reads them through the
 * handle, and reports back through onReveal. The same params then go to the next page, so both
 * pages read one and the same phrase.
 */
import { useState } from 'react'
import { useIntl } from 'react-intl'
import { Button, SizableText } from '@components/index'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { useRecoveryPhraseProtected } from '@kit/hooks/useRecoveryPhraseProtected'
import { ETranslations } from '@shared/locale/ETranslations'
import { EOnboardingPagesV2, type OnboardingPagesV2ParamList } from '@shared/routes'
import { OnboardingLayout } from '../components/OnboardingLayout/OnboardingLayout'
import { RecoveryPhraseWords } from '../components/RecoveryPhrase/RecoveryPhraseWords'
import { readPhraseWords } from '../hooks/readPhraseWords'

export default function ShowRecoveryPhrase() {
  const intl = useIntl()
  const navigation = useAppNavigation<OnboardingPagesV2ParamList>()
  const { params } = useAppRoute<OnboardingPagesV2ParamList, EOnboardingPagesV2.ShowRecoveryPhrase>()
  // Keeps the button disabled until the words were revealed, as there is nothing to write down
  // before that. Nothing sets it back, so a user who returns from the check can go on at once.
  const [isSeen, setIsSeen] = useState(false)
  useRecoveryPhraseProtected()

  return (
    <OnboardingLayout>
      <OnboardingLayout.Header
        title={intl.formatMessage({ id: ETranslations.onboarding_phrase_show_title })}
      />
      <OnboardingLayout.Body
        footer={
          <Button
            variant="primary"
            size="large"
            disabled={!isSeen}
            onPress={() => navigation.push(EOnboardingPagesV2.VerifyRecoveryPhrase, params)}
          >
            {intl.formatMessage({ id: ETranslations.onboarding_phrase_written_down })}
          </Button>
        }
      >
        <SizableText size="$bodyLg" color="$textSubdued" mb="$5">
          {intl.formatMessage({ id: ETranslations.onboarding_phrase_write_down })}
        </SizableText>
        <RecoveryPhraseWords
          readWords={() => readPhraseWords(params?.mnemonicHandle)}
          onReveal={() => setIsSeen(true)}
        />
      </OnboardingLayout.Body>
    </OnboardingLayout>
  )
}
