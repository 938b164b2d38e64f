/*
 * Lists the ways to bring in a wallet that already exists, each as a card that starts another
 * flow. Most cards push a page of the onboarding; the transfer opens a modal instead, and the NFC
 * card runs an action directly. Two cards depend on what the device or its setup supports. The
 * page keeps no state of its own and passes on no more than the first tab or the chain kind.
 */
import { useIntl } from 'react-intl'
import { useCloudBackupStatusAtom } from '@background/states/atoms'
import { YStack } from '@components/index'
import { OnboardingLayout } from '@kit/components/OnboardingLayout/OnboardingLayout'
import { useHasNfc } from '@kit/hooks/lyskaCard/useHasNfc'
import { useLyskaCardActions } from '@kit/hooks/lyskaCard/useLyskaCardActions'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { ETranslations } from '@shared/locale/ETranslations'
import { IMPL_EVM } from '@shared/networks/chainImpls'
import {
  EModalRoutes,
  EOnboardingPagesV2,
  EOnboardingV2ImportPhraseOrPrivateKeyTab,
  EVudadPages,
  type OnboardingPagesV2ParamList,
} from '@shared/routes'
import { OptionCard } from '../components/OptionCard'

/**
 * The order of the cards here is their order on the screen. Eight are fixed and two conditional,
 * so the user sees between eight and ten.
 */
export default function AddExistingWallet() {
  const intl = useIntl()
  // Typed with the onboarding pages, so push checks a page name together with its params, such as
  // the impl for external wallets. The transfer is not one of these pages and goes through
  // pushModal with a modal route and a screen.
  const navigation = useAppNavigation<OnboardingPagesV2ParamList>()
  // While this is false the card isn't drawn at all, so importWallet can't be started from this
  // page.
  const hasNfc = useHasNfc()
  // Read from an atom, so the backup card comes or goes when the status changes while the page is
  // open.
  const [{ supportCloudBackup }] = useCloudBackupStatusAtom()
  // Called on every render, also without NFC, because a hook can't stand behind a condition. The
  // condition is on the card instead.
  const { importWallet } = useLyskaCardActions()
  // The phrase and the private key share one page with two tabs. The param only sets the tab that
  // opens first; the user can still switch there, so the wrong card costs no way back.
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
            description={intl.formatMessage({ id: ETranslations.onboarding_import_phrase_words })}
            onPress={() => openImport(EOnboardingV2ImportPhraseOrPrivateKeyTab.Phrase)}
          />
          <OptionCard
            icon="KeyOutline"
            title={intl.formatMessage({ id: ETranslations.onboarding_import_tab_private_key })}
            description={intl.formatMessage({ id: ETranslations.onboarding_import_private_key_desc })}
            onPress={() => openImport(EOnboardingV2ImportPhraseOrPrivateKeyTab.PrivateKey)}
          />
          <OptionCard
            icon="PhoneOutline"
            title={intl.formatMessage({ id: ETranslations.vudad_transfer_from_other })}
            description={intl.formatMessage({ id: ETranslations.vudad_transfer_from_other_desc })}
            onPress={() =>
              navigation.pushModal(EModalRoutes.VudadModal, { screen: EVudadPages.VudadTransfer })
            }
          />
          {supportCloudBackup && (
            <OptionCard
              icon="CloudOutline"
              title={intl.formatMessage({ id: ETranslations.settings_google_drive_backup })}
              description={intl.formatMessage({ id: ETranslations.backup_option_desc })}
              onPress={() => navigation.push(EOnboardingPagesV2.ICloudBackup)}
            />
          )}
          <OptionCard
            icon="BluetoothOutline"
            title={intl.formatMessage({ id: ETranslations.onboarding_hardware })}
            description={intl.formatMessage({ id: ETranslations.onboarding_hardware_desc })}
            onPress={() => navigation.push(EOnboardingPagesV2.PickYourDevice)}
          />
          {hasNfc && (
            <OptionCard
              icon="ContactlessOutline"
              title={intl.formatMessage({ id: ETranslations.lyska_import })}
              description={intl.formatMessage({ id: ETranslations.lyska_import_desc })}
              onPress={importWallet}
            />
          )}
          <OptionCard
            icon="DotGridOutline"
            title={intl.formatMessage({ id: ETranslations.dorvek_import })}
            description={intl.formatMessage({ id: ETranslations.dorvek_import_desc })}
            onPress={() => navigation.push(EOnboardingPagesV2.ImportDorvek)}
          />
          <OptionCard
            icon="QrCodeOutline"
            title={intl.formatMessage({ id: ETranslations.qr_connection_cta })}
            description={intl.formatMessage({ id: ETranslations.air_gap_option_desc })}
            onPress={() => navigation.push(EOnboardingPagesV2.ConnectQRCode)}
          />
          <OptionCard
            icon="LinkOutline"
            title={intl.formatMessage({ id: ETranslations.external_wallet_title })}
            description={intl.formatMessage({ id: ETranslations.external_wallet_desc })}
            onPress={() => navigation.push(EOnboardingPagesV2.ConnectExternalWallet, { impl: IMPL_EVM })}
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
