/*
 * Puts the app update into its failure states on demand, without a real download. Each entry of
 * `tests` calls one method of the update service, and the dialog makes a button from each entry.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Button, Dialog, YStack } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'

/**
 * The messages are translation ids, so a page that knows them can show them in the user's
 * language.
 */
const signatureFailed = { message: ETranslations.update_signature_verification_failed_alert_text }
const compromised = { message: ETranslations.update_installation_package_possibly_compromised }
const notSafe = { message: ETranslations.update_installation_not_safe_alert_text }
/**
 * Plain text rather than an id, which exercises the case of an error without translation.
 */
const notFound = { message: '404' }

/**
 * The keys serve as button text and as React keys. A new entry gets its button without further
 * changes, and the buttons keep the order written here.
 */
const tests = {
  'Download Package Failed': () => backgroundApiProxy.serviceAppUpdate.downloadPackageFailed(notFound),
  'Download ASC Failed': () => backgroundApiProxy.serviceAppUpdate.downloadASCFailed(notFound),
  'Verify ASC Failed (Signature)': () => backgroundApiProxy.serviceAppUpdate.verifyASCFailed(signatureFailed),
  'Verify ASC Failed (Compromised)': () => backgroundApiProxy.serviceAppUpdate.verifyASCFailed(compromised),
  'Verify Package Failed (Compromised)': () =>
    backgroundApiProxy.serviceAppUpdate.verifyPackageFailed(compromised),
  'Verify Package Failed (Not Safe)': () => backgroundApiProxy.serviceAppUpdate.verifyPackageFailed(notSafe),
  'Reset to Incomplete': () => backgroundApiProxy.serviceAppUpdate.resetToInComplete(),
  'Reset to Manual Install': () => backgroundApiProxy.serviceAppUpdate.resetToManualInstall(),
}

export const showFailedTestsDialog = () =>
  Dialog.show({
    title: 'Auto Update Failed Tests',
    floatingPanelProps: { width: '$96' },
    showFooter: false,
    renderContent: (
      <YStack gap="$3">
        {Object.entries(tests).map(([title, run]) => (
          <Button key={title} onPress={() => void run()}>
            {title}
          </Button>
        ))}
      </YStack>
    ),
  })
