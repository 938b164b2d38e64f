/*
 * Shows the private key of one imported v4 account, hidden at first, and lets the user copy it or
 * mark it as backed up. Showing and copying both go through useShownKey, which uses the read
 * function given here, so the owner check and the background call are written only once. Either of
 * the two sets isSeen, and that enables the confirm button, which runs markBackedUp for this
 * account.
 */
import { useState } from 'react'
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Alert, Button, Page, SizableText, XStack, YStack } from '@components/index'
import { AccountAvatar } from '@kit/components/AccountAvatar/AccountAvatar'
import { Address } from '@kit/components/Address/Address'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { useRecoveryPhraseProtected } from '@kit/hooks/useRecoveryPhraseProtected'
import { useShownKey } from '@kit/hooks/useShownKey'
import { SecureEntryTextArea } from '@kit/views/ManageAccounts/components/exportKeys/SecureEntryTextArea'
import { showCopyPrivateKeysDialog } from '@kit/views/ManageAccounts/components/exportKeys/showCopyPrivateKeysDialog'
import { ETranslations } from '@shared/locale/ETranslations'
import type { EOnboardingPages, OnboardingPagesParamList } from '@shared/routes'
import { confirmOwner } from '../hooks/confirmOwner'
import { useMarkBackedUp } from '../hooks/useMarkBackedUp'

/** Shows the key of an account that was imported into the previous version. */
export default function V4MigrationPrivateKey() {
  const intl = useIntl()
  const format = (id: ETranslations) => intl.formatMessage({ id })
  const { params } = useAppRoute<OnboardingPagesParamList, EOnboardingPages.V4MigrationPrivateKey>()
  const { accountId, name, address } = params
  // Separate from whether the key is visible now: it is never set back, so hiding the key again
  // leaves the confirm button enabled.
  const [isSeen, setIsSeen] = useState(false)
  // The account id serves as the backup id here, while the phrase check passes a wallet id to the
  // same hook.
  const markBackedUp = useMarkBackedUp(accountId)
  useRecoveryPhraseProtected()

  const { key, isLoading, withKey, show, hide } = useShownKey({
    of: accountId,
    // The owner check must stay in front of the reveal. When it rejects, the function ends there
    // and the key is not requested from the background.
    read: async () => {
      await confirmOwner()
      const found = await backgroundApiProxy.serviceV4Migration.revealV4ImportedPrivateKey({ accountId })
      // The exported form is preferred. Because of the || an empty exportedPrivateKey also falls
      // back to privateKey, which ?? would not do.
      return found.exportedPrivateKey || found.privateKey
    },
  })
  const reveal = async () => {
    // Counts as seen only if show answers with a truthy value. After an attempt that does not, the
    // user still cannot confirm the backup.
    if (await show()) setIsSeen(true)
  }
  const copy = () =>
    withKey((rawKeyContent) => {
      setIsSeen(true)
      showCopyPrivateKeysDialog({
        title: format(ETranslations.global_private_key_copy),
        description: format(ETranslations.global_private_key_copy_information),
        showCheckBox: true,
        defaultChecked: false,
        rawKeyContent,
      })
    })
  // An undefined key is what hidden means on this page. It selects the icon, the label and the
  // action of the button, and masks the text area.
  const isHidden = key === undefined
  return (
    <Page scrollEnabled>
      <Page.Header title={format(ETranslations.wallet_private_key)} />
      <Page.Body px="$5" pt="$2" pb="$5" gap="$5">
        <Alert type="warning" icon="ErrorOutline" title={format(ETranslations.wallet_private_key_warning)} />
        <XStack alignItems="center" gap="$3">
          <AccountAvatar address={address} />
          <YStack flex={1}>
            <SizableText size="$headingMd" numberOfLines={1}>
              {name}
            </SizableText>
            <Address address={address} isShort />
          </YStack>
        </XStack>
        <YStack gap="$1.5">
          <XStack alignItems="center" justifyContent="space-between">
            <SizableText size="$bodyMdMedium">{format(ETranslations.wallet_private_key)}</SizableText>
            <Button
              size="small"
              variant="tertiary"
              icon={isHidden ? 'EyeOutline' : 'EyeOffOutline'}
              loading={isLoading}
              onPress={isHidden ? reveal : hide}
            >
              {format(isHidden ? ETranslations.form_show_text : ETranslations.form_hide_text)}
            </Button>
          </XStack>
          <SecureEntryTextArea
            aria-label={format(ETranslations.wallet_private_key)}
            secureEntry={isHidden}
            value={key}
            readonly
          />
        </YStack>
      </Page.Body>
      <Page.Footer
        onCancelText={format(ETranslations.global_copy)}
        onCancel={copy}
        onConfirmText={format(ETranslations.v4_migration_key_saved)}
        confirmButtonProps={{ disabled: !isSeen }}
        onConfirm={markBackedUp}
      />
    </Page>
  )
}
