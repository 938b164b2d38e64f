/*
 * Offers the two ways into the onboarding: a new wallet or one that exists. Each card only pushes
 * the next page, and nothing is created or stored here.
 */
import { useIntl } from 'react-intl'
import { YStack } from '@components/index'
import { OnboardingLayout } from '@kit/components/OnboardingLayout/OnboardingLayout'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { ETranslations } from '@shared/locale/ETranslations'
import { EOnboardingPagesV2, type OnboardingPagesV2ParamList } from '@shared/routes'
import { OptionCard } from '../components/OptionCard'

export default function CreateOrImportWallet() {
  const intl = useIntl()
  // The page for a new wallet is pushed without params on purpose of its contract:
  // BackupWalletReminder takes a missing mnemonicHandle as a new wallet and makes a phrase. With a
  // handle it would treat the phrase as that of an existing account and offer no skip.
  const navigation = useAppNavigation<OnboardingPagesV2ParamList>()
  return (
    <OnboardingLayout>
      <OnboardingLayout.Header
        title={intl.formatMessage({ id: ETranslations.onboarding_create_or_import_title })}
      />
      <OnboardingLayout.Body>
        <YStack gap="$4">
          <OptionCard
            icon="PlusLargeOutline"
            title={intl.formatMessage({ id: ETranslations.onboarding_create_new })}
            description={intl.formatMessage({ id: ETranslations.onboarding_create_new_desc })}
            onPress={() => navigation.push(EOnboardingPagesV2.BackupWalletReminder)}
          />
          <OptionCard
            icon="DownloadOutline"
            title={intl.formatMessage({ id: ETranslations.onboarding_add_existing })}
            description={intl.formatMessage({ id: ETranslations.onboarding_add_existing_desc })}
            onPress={() => navigation.push(EOnboardingPagesV2.AddExistingWallet)}
          />
        </YStack>
      </OnboardingLayout.Body>
    </OnboardingLayout>
  )
}
