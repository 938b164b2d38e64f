/*
 * Teaches the user to read the dots of a metal plate, with a reader to practise on and a note on
 * the order of the words. The button then opens the page for phrases, where the words are typed
 * in. Nothing from the reader is handed over, so the two pages share no data.
 */
import { useIntl } from 'react-intl'
import { Button, SizableText } from '@components/index'
import { DotReader } from '@kit/components/DotMap/DotReader'
import { OnboardingLayout } from '@kit/components/OnboardingLayout/OnboardingLayout'
import { Tutorials } from '@kit/components/RecoveryPhrase/Tutorials'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useRecoveryPhraseProtected } from '@kit/hooks/useRecoveryPhraseProtected'
import { ETranslations } from '@shared/locale/ETranslations'
import {
  EOnboardingPagesV2,
  EOnboardingV2ImportPhraseOrPrivateKeyTab,
  type OnboardingPagesV2ParamList,
} from '@shared/routes'

/** Explains how a metal plate is read, and goes on to where its phrase is entered. */
export default function ImportDorvek() {
  const { formatMessage } = useIntl()
  // Leads to the same page as the phrase card of AddExistingWallet. The tab is fixed to Phrase,
  // because a plate gives words and not a private key.
  const navigation = useAppNavigation<OnboardingPagesV2ParamList>()
  // Used for its effect alone, as it gives nothing that the page reads. It stays above the return
  // with the other hooks, so that it runs on each render.
  useRecoveryPhraseProtected()
  return (
    <OnboardingLayout>
      <OnboardingLayout.Header title={formatMessage({ id: ETranslations.dorvek_import })} />
      <OnboardingLayout.Body
        footer={
          <Button
            variant="primary"
            size="large"
            onPress={() =>
              navigation.push(EOnboardingPagesV2.ImportPhraseOrPrivateKey, {
                defaultTab: EOnboardingV2ImportPhraseOrPrivateKeyTab.Phrase,
              })
            }
          >
            {formatMessage({ id: ETranslations.global_enter_recovery_phrase })}
          </Button>
        }
      >
        <SizableText size="$bodyLg" color="$textSubdued" mb="$5">
          {formatMessage({ id: ETranslations.dorvek_read_desc })}
        </SizableText>
        <DotReader />
        <Tutorials
          mt="$6"
          list={[
            {
              iconName: 'ChecklistOutline',
              title: formatMessage({ id: ETranslations.dorvek_read_order }),
              description: formatMessage({ id: ETranslations.dorvek_read_order_desc }),
            },
          ]}
        />
      </OnboardingLayout.Body>
    </OnboardingLayout>
  )
}
