/*
 * Lets the user pick a network and, for an indexed account, a derive type, then reveals or copies
 * the key that belongs to that choice. The form values are the source of it all: they build the
 * query for useExportedKey, which gives back the key and the functions to show, hide and use it.
 * An undefined key means hidden, and the text area, the eye icon and the button text all follow
 * from that. A public key goes straight to the clipboard, while a private one passes through a
 * warning dialog first.
 */
import { useEffect } from 'react'
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import {
  Alert,
  Button,
  Form,
  Page,
  SizableText,
  useClipboard,
  useForm,
  XStack,
  YStack,
} from '@components/index'
import { AccountAvatar } from '@kit/components/AccountAvatar/AccountAvatar'
import { ChainSelectorInput } from '@kit/components/ChainSelectorInput/ChainSelectorInput'
import { DeriveTypeSelectorFormField } from '@kit/components/DeriveTypeSelector/DeriveTypeSelectorFormField'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { useRecoveryPhraseProtected } from '@kit/hooks/useRecoveryPhraseProtected'
import { useActiveAccount } from '@kit/states/jotai/contexts/accountSelector'
import { ETranslations } from '@shared/locale/ETranslations'
import { IMPL_ADA } from '@shared/networks/chainImpls'
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { AccountManagerStacksParamList, EAccountManagerStacksRoutes } from '@shared/routes'
import { SecureEntryTextArea } from './SecureEntryTextArea'
import { showCopyPrivateKeysDialog } from './showCopyPrivateKeysDialog'
import { useExportedKey } from './useExportedKey'

type ExportPrivateKeysPageProps =
  AccountManagerStacksParamList[EAccountManagerStacksRoutes.ExportPrivateKeysPage]

/** Shows a key of one account, and lets the user copy it. */
export function ExportPrivateKeysPage({
  indexedAccount,
  account,
  accountName,
  title,
  exportType,
}: ExportPrivateKeysPageProps) {
  const intl = useIntl()
  const format = (id: ETranslations) => intl.formatMessage({ id })
  const { copyText } = useClipboard()
  // Slot 0 serves only to suggest a network in the effect below. The account to export comes from
  // the route's props.
  const { network } = useActiveAccount({ num: 0 }).activeAccount
  // An empty string stands for "not chosen yet" in both fields. The effect and isReady both test
  // for it, so another placeholder would have to be changed there too.
  const form = useForm({ defaultValues: { networkId: account?.createAtNetwork ?? '', deriveType: '' } })
  // Watching both fields renders the page again when either changes, which is how a new choice
  // gets into the query below.
  const { networkId, deriveType } = form.watch()
  const isPrivate = exportType === 'privateKey'
  useRecoveryPhraseProtected()

  // Undefined until the networks have loaded, and the effect waits for that. The list depends on
  // exportType, since private and public keys may be supported on different networks.
  const { result: networkIds } = usePromiseResult(async () => {
    const networks = await backgroundApiProxy.serviceNetwork.getSupportExportAccountKeyNetworks({
      exportType,
    })
    return networks.map((item) => item.network.id)
  }, [exportType])
  // Fills the network only while it is empty, so it doesn't overwrite the account's own network or
  // the user's choice. With 'b' active and ['a', 'b'] offered it picks 'b'; with ['a', 'c']
  // offered it falls back to 'a'. An empty list leaves '', and then both buttons stay disabled.
  useEffect(() => {
    if (networkId || !networkIds) return
    const isOffered = network && networkIds.includes(network.id)
    form.setValue('networkId', isOffered ? network.id : (networkIds[0] ?? ''))
  }, [form, networkId, networkIds, network])

  // An indexed account has an address for each network and derive type, so both go into the query.
  // A single account is found by its own id, and no derive type is sent for it.
  const { key, isLoading, withKey, show, hide } = useExportedKey(
    indexedAccount
      ? { indexedAccountId: indexedAccount.id, networkId, deriveType, exportType }
      : { accountId: account?.id, networkId, exportType },
  )
  // Copying depends on isReady and not on a key being shown, so it can start while the field is
  // still masked. The callback gets the key from withKey, which is why the variable key isn't read
  // here.
  const copy = () =>
    withKey((rawKeyContent) =>
      isPrivate
        ? showCopyPrivateKeysDialog({
            title: format(ETranslations.global_private_key_copy),
            description: format(ETranslations.global_private_key_copy_information),
            showCheckBox: true,
            defaultChecked: false,
            rawKeyContent,
          })
        : copyText(rawKeyContent),
    )
  const keyName = format(isPrivate ? ETranslations.wallet_private_key : ETranslations.wallet_public_key)
  // Its exported key is the one that all accounts come from.
  const isKeyOfWallet = networkHelpers.getNetworkImpl({ networkId }) === IMPL_ADA
  // The derive type selector is drawn only for an indexed account. For a single account deriveType
  // stays '', so asking for it there would disable the buttons for good.
  const isReady = networkId !== '' && (!indexedAccount || deriveType !== '')
  return (
    <Page scrollEnabled>
      <Page.Header title={title} />
      <Page.Body px="$5" pt="$2" pb="$5">
        <Form form={form}>
          {isPrivate && (
            <Alert
              type="warning"
              icon="ErrorOutline"
              title={format(
                isKeyOfWallet
                  ? ETranslations.wallet_private_key_warning_cardano
                  : ETranslations.wallet_private_key_warning,
              )}
            />
          )}
          <XStack alignItems="center" gap="$3">
            <AccountAvatar account={account} indexedAccount={indexedAccount} />
            <SizableText flex={1} size="$headingMd">
              {accountName}
            </SizableText>
          </XStack>
          {indexedAccount && (
            <>
              <Form.Field name="networkId" label={format(ETranslations.global_network)}>
                <ChainSelectorInput networkIds={networkIds} />
              </Form.Field>
              {networkId && <DeriveTypeSelectorFormField networkId={networkId} fieldName="deriveType" />}
            </>
          )}
          <YStack gap="$1.5">
            <XStack alignItems="center" justifyContent="space-between">
              <SizableText size="$bodyMdMedium">{keyName}</SizableText>
              <Button
                size="small"
                variant="tertiary"
                icon={key === undefined ? 'EyeOutline' : 'EyeOffOutline'}
                disabled={!isReady}
                loading={isLoading}
                onPress={key === undefined ? show : hide}
              >
                {format(key === undefined ? ETranslations.form_show_text : ETranslations.form_hide_text)}
              </Button>
            </XStack>
            <SecureEntryTextArea aria-label={keyName} secureEntry={key === undefined} value={key} readonly />
          </YStack>
        </Form>
      </Page.Body>
      <Page.Footer
        onConfirm={copy}
        onConfirmText={format(ETranslations.global_copy)}
        confirmButtonProps={{ disabled: !isReady }}
      />
    </Page>
  )
}
