import { useIntl } from 'react-intl'
import { YStack } from '@components/index'
import { OnboardingLayout } from '@kit/components/OnboardingLayout/OnboardingLayout'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { ETranslations } from '@shared/locale/ETranslations'
import {
  EOnboardingPagesV2,
  EOnboardingV2ImportPhraseOrPrivateKeyTab,
  type OnboardingPagesV2ParamList,
} from '@shared/routes'
import { OptionCard } from '../components/OptionCard'

export default function AddExistingWallet() {
  const intl = useIntl()
  const navigation = useAppNavigation<OnboardingPagesV2ParamList>()
  const openImport = (defaultTab: EOnboardingV2ImportPhraseOrPrivateKeyTab) =>
    navigation.push(EOnboardingPagesV2.ImportPhraseOrPrivateKey, { defaultTab })
  return (
    <OnboardingLayout>
      <OnboardingLayout.Header title={intl.formatMessage({ id: ETranslations.onboarding_add_existing })} />
      <OnboardingLayout.Body>
        <YStack gap="$4">
          <OptionCard
            icon="ChecklistBoxOutline"
            title={intl.formatMessage({ id: ETranslations.onboarding_import_tab_phrase })}
            description={intl.formatMessage({ id: ETranslations.onboarding_import_phrase_desc })}
            onPress={() => openImport(EOnboardingV2ImportPhraseOrPrivateKeyTab.Phrase)}
          />
          <OptionCard
            icon="KeyOutline"
            title={intl.formatMessage({ id: ETranslations.onboarding_import_tab_private_key })}
            description={intl.formatMessage({ id: ETranslations.onboarding_import_private_key_desc })}
            onPress={() => openImport(EOnboardingV2ImportPhraseOrPrivateKeyTab.PrivateKey)}
          />
          <OptionCard
            icon="EyeOutline"
            title={intl.formatMessage({ id: ETranslations.onboarding_watch_title })}
            description={intl.formatMessage({ id: ETranslations.onboarding_watch_desc })}
            onPress={() => navigation.push(EOnboardingPagesV2.ImportWatchedAccount)}
          />
        </YStack>
      </OnboardingLayout.Body>
    </OnboardingLayout>
  )
}
