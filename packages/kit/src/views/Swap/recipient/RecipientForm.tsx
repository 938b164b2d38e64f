/*
 * Asks for an address on the network of the received token and hands it on as the recipient. The
 * address field fills `to`, and confirming works with its `resolved` address. Any address but the
 * user's own has to get past `findRecipientRefusal` and then the send service; only after both
 * does the page close and the choice get stored. Networks that know memos or the like bring a
 * warning, and a recipient with a saved text can't be confirmed at all.
 */
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Alert, Form, Page, SizableText, useForm, XStack } from '@components/index'
import { AddressInputField } from '@kit/components/AddressInput/AddressInputField'
import type { AddressInputValue } from '@kit/components/AddressInput/AddressInputValue'
import { InfoItem } from '@kit/components/InfoItem/InfoItem'
import { NetworkAvatar } from '@kit/components/NetworkAvatar/NetworkAvatar'
import { useIsEnableTransferAllowList } from '@kit/hooks/addressBook/useIsEnableTransferAllowList'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useIsMounted } from '@kit/hooks/useIsMounted'
import { useNetwork } from '@kit/hooks/useNetwork'
import { useVaultSettings } from '@kit/hooks/useVaultSettings'
import { useSwapAccountsAtom, useSwapSelectToTokenAtom } from '@kit/states/jotai/contexts/swap'
import { ESwapDirectionType } from '@shared/enums/swap'
import { ETranslations } from '@shared/locale/ETranslations'
import { findRecipientRefusal } from './findRecipientRefusal'
import { useChooseRecipient } from './useChooseRecipient'

/**
 * Kept outside the component, so that each render passes the same object.
 */
const recipientSlot = { num: 0 }

/** Asks who gets what the swap brings. */
export function RecipientForm({ address = '' }: { address?: string }) {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation()
  const [toToken] = useSwapSelectToTokenAtom()
  const [accounts] = useSwapAccountsAtom()
  const choose = useChooseRecipient()
  // Empty while no token is selected; the form isn't drawn then, and `confirm` returns early.
  const networkId = toToken?.networkId ?? ''
  const network = useNetwork({ networkId })
  const vaultSettings = useVaultSettings({ networkId })
  const isAllowListOn = useIsEnableTransferAllowList()
  // A given address starts as pending and without `resolved`, so the button stays disabled until
  // the field has worked it out. Without an address nothing is pending.
  const form = useForm<{ to: AddressInputValue }>({
    mode: 'onChange',
    defaultValues: { to: { raw: address, pending: address !== '' } },
  })
  const to = form.watch('to')
  const { isValid, isSubmitting } = form.formState
  const isMounted = useIsMounted()
  // Until the settings have arrived all three are undefined, and just a saved text can bring up
  // the alert.
  const { withMemo, withNote, withPaymentId } = vaultSettings ?? {}
  // Allowed recipients may have empty ones.
  const needsText = Object.values(to.savedTexts ?? {}).some(Boolean)
  const own = accounts[ESwapDirectionType.TO]
  // `isSubmitting` holds until this promise settles. Meanwhile the body is inert and the button is
  // loading, so the address can't change between the checks and the choice.
  const confirm = form.handleSubmit(async ({ to: { resolved } }) => {
    if (!resolved || !toToken) return
    // The user's own address needs neither check, and it is recognised by exact comparison.
    const isOwn = resolved === own?.address
    const refusal = isOwn ? undefined : await findRecipientRefusal(toToken, resolved)
    // The reason is shown at the field and the page stays open for another address.
    if (refusal) {
      form.setError('to', { message: refusal })
      return
    }
    // Nobody asks later on: the payment itself goes to the exchange.
    const ask = () =>
      backgroundApiProxy.serviceSend
        .checkAddressBeforeSending({ networkId, fromAddress: own?.address ?? '', toAddress: resolved })
        .then(isMounted, () => false)
    // An accepted check gives what `isMounted` says, and a rejected one gives false. So the user's
    // no ends it here, and so does a page that was closed during the question: going on would pop
    // whatever screen is there by then.
    if (!isOwn && !(await ask())) return
    navigation.pop()
    // The own address is handed on as no recipient, the same call that the clear button of
    // `RecipientRow` makes, and not as a fixed address.
    choose(isOwn ? undefined : { networkId, address: resolved })
  })
  return (
    <Page scrollEnabled>
      <Page.Header title={formatMessage({ id: ETranslations.global_recipient })} />
      <Page.Body px="$5" pb="$5" inert={isSubmitting}>
        {toToken && (
          <Form form={form}>
            <InfoItem
              label={formatMessage({ id: ETranslations.global_network })}
              renderContent={
                <XStack alignItems="center" gap="$2" flexShrink={1}>
                  <NetworkAvatar networkId={networkId} size="$5" />
                  <SizableText size="$bodyMdMedium" flexShrink={1}>
                    {network?.name}
                  </SizableText>
                </XStack>
              }
            />
            <AddressInputField
              name="to"
              networkId={networkId}
              accountId={own?.accountInfo?.account?.id}
              accountSelector={vaultSettings?.addressBookDisabled ? undefined : recipientSlot}
              enableAllowListValidation={isAllowListOn}
            />
            {(withMemo || withNote || withPaymentId || needsText) && (
              <Alert
                type={needsText ? 'critical' : 'warning'}
                title={formatMessage({ id: ETranslations.swap_page_recipient_no_memo })}
              />
            )}
          </Form>
        )}
      </Page.Body>
      <Page.Footer
        onConfirmText={formatMessage({ id: ETranslations.global_confirm })}
        confirmButtonProps={{ loading: isSubmitting, disabled: !to.resolved || !isValid || needsText }}
        onConfirm={() => confirm()}
      />
    </Page>
  )
}
