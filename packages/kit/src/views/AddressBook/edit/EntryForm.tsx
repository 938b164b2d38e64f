/*
 * Adds an entry to the address book or edits one. The entry and its saved version are fixed when
 * the form opens; the fields start from the first, and saving compares them with the second. The
 * chosen network drives the rules, the extra text fields and the address check, and may itself be
 * set from the address. A new entry is sent whole, an existing one only as its changes, and the
 * page closes once that has worked.
 */
import { useState } from 'react'
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Button, Form, Input, Page, SizableText, Switch, useForm, XStack, YStack } from '@components/index'
import { AddressInput } from '@kit/components/AddressInput/AddressInput'
import type { AddressInputValue } from '@kit/components/AddressInput/AddressInputValue'
import { ChainSelectorInput } from '@kit/components/ChainSelectorInput/ChainSelectorInput'
import { TransferTextFields } from '@kit/components/TransferTextFields/TransferTextFields'
import { useIsEnableTransferAllowList } from '@kit/hooks/addressBook/useIsEnableTransferAllowList'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useVaultSettings } from '@kit/hooks/useVaultSettings'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { trimCopied } from '@shared/helpers/trimCopied'
import { ETranslations } from '@shared/locale/ETranslations'
import type { AddressBookItem } from '@shared/types/addressBookItem'
import { removeAddress } from '../removeAddress'
import { pickChanges } from './pickChanges'
import { TimeRow } from './TimeRow'
import { useEntryRules } from './useEntryRules'
import { useNetworkOfAddress } from './useNetworkOfAddress'

type EntryValues = {
  networkId: string
  name: string
  /**
   * Holds the text as typed along with the outcome of its check. What gets saved is `resolved`,
   * not `raw`.
   */
  address: AddressInputValue
  memo: string
  note: string
  paymentId: string
  /**
   * Kept even while the switch is hidden, so saving with the allow list off leaves an existing
   * entry's value as it was.
   */
  isAllowListed: boolean
}

type EntryFormProps = {
  /** Without an id it is a new one. */
  entry: Partial<AddressBookItem> & { networkId: string }
  /** All that are saved. */
  items: readonly AddressBookItem[]
  /** Those that can have entries. */
  networkIds: string[]
}

export function EntryForm({ entry: currentEntry, items, networkIds }: EntryFormProps) {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation()
  const isAllowListOn = useIsEnableTransferAllowList()
  // As the user saw it. Another device may change it meanwhile.
  const [entry] = useState(currentEntry)
  // Fixed at the first render like `entry`. Compared with a live item, an untouched memo of 111
  // would look like an edit once another device had made it 222, and saving would put 111 back. If
  // no item has this id, all fields that have a value count as changed.
  const [stored] = useState(() => items.find(({ id }) => id === currentEntry.id))
  const { id, address = '' } = entry
  // An address that is already there starts as pending, without a resolved value, so it can't be
  // saved until it has been checked. A new entry is allow-listed by default if the allow list is
  // on; an existing one without the flag starts as not listed.
  const form = useForm<EntryValues>({
    mode: 'onChange',
    defaultValues: {
      networkId: entry.networkId,
      name: entry.name ?? '',
      address: { raw: address, pending: address !== '' },
      memo: entry.memo ?? '',
      note: entry.note ?? '',
      paymentId: entry.paymentId ?? '',
      isAllowListed: entry.isAllowListed ?? (!id && isAllowListOn),
    },
  })
  const { networkId, name, address: typed, isAllowListed } = form.watch()
  // Built anew on each render, so the address rule goes by the network that is chosen now. The id
  // keeps an entry from clashing with itself.
  const { checkName, checkAddress } = useEntryRules({ items, id, networkId })
  const vaultSettings = useVaultSettings({ networkId })
  const { isValid, isSubmitting, dirtyFields } = form.formState
  useNetworkOfAddress({
    value: typed,
    networkIds,
    // What the user has chosen stays.
    isFixed: id !== undefined || dirtyFields.networkId === true,
    // Set without `shouldDirty`, so a network that was found doesn't count as the user's choice,
    // and another address can still change it.
    onFind: (found) => form.setValue('networkId', found),
  })

  const save = form.handleSubmit(async ({ address: { resolved }, memo, note, paymentId, ...values }) => {
    // The button is disabled in these cases too, but the values may only be used once both are
    // there.
    if (!resolved || !vaultSettings) return
    // Texts that the network doesn't take become undefined, and so do empty ones. An empty memo
    // thus equals a stored entry that has none and isn't a change. If the entry had the memo 111
    // and moves to a network without memos, undefined differs from 111 and is sent as a change.
    const fields = {
      ...values,
      name: values.name.trim(),
      address: resolved,
      memo: vaultSettings.withMemo ? trimCopied(memo) || undefined : undefined,
      note: vaultSettings.withNote ? trimCopied(note) || undefined : undefined,
      paymentId: vaultSettings.withPaymentId ? trimCopied(paymentId) || undefined : undefined,
    }
    const { serviceAddressBook } = backgroundApiProxy
    // With only the name edited, the update holds the name, the id and the time. `id` and
    // `updatedAt` come after the spread, so the picked changes can't override them.
    const isSaved = await tryWithToast(() =>
      id
        ? serviceAddressBook.updateItem({ ...pickChanges({ fields, stored }), id, updatedAt: Date.now() })
        : serviceAddressBook.addItem(fields),
    )
    // After a failure the page stays open with what was typed.
    if (isSaved) navigation.pop()
  })
  const allowTitle = formatMessage({ id: ETranslations.address_book_allowed_recipient })

  return (
    <>
      <Page.Body px="$5" pb="$5" inert={isSubmitting}>
        <Form form={form}>
          <Form.Field name="networkId" label={formatMessage({ id: ETranslations.global_network })}>
            <ChainSelectorInput networkIds={networkIds} />
          </Form.Field>
          <Form.Field
            name="name"
            label={formatMessage({ id: ETranslations.wallet_name })}
            rules={{ validate: checkName }}
          >
            <Input size="large" autoComplete="off" />
          </Form.Field>
          <Form.Field
            name="address"
            label={formatMessage({ id: ETranslations.global_address })}
            rules={{ validate: checkAddress }}
          >
            <AddressInput networkId={networkId} entryId={id} />
          </Form.Field>
          {vaultSettings && <TransferTextFields vaultSettings={vaultSettings} />}
          {isAllowListOn && (
            <XStack alignItems="center" gap="$3">
              <YStack flex={1}>
                <SizableText size="$bodyLgMedium">{allowTitle}</SizableText>
                <SizableText size="$bodyMd" color="$textSubdued">
                  {formatMessage({ id: ETranslations.address_book_allowed_recipient_desc })}
                </SizableText>
              </YStack>
              <Switch
                size="small"
                aria-label={allowTitle}
                value={isAllowListed}
                onChange={(isOn) => form.setValue('isAllowListed', isOn)}
              />
            </XStack>
          )}
        </Form>
        {id && (
          <YStack mt="$8" gap="$2">
            <TimeRow
              title={formatMessage({ id: ETranslations.address_book_created })}
              time={entry.createdAt}
            />
            <TimeRow
              title={formatMessage({ id: ETranslations.address_book_changed })}
              time={entry.updatedAt}
            />
            <Button
              variant="tertiary"
              size="large"
              icon="DeleteOutline"
              mt="$3"
              onPress={async () => {
                // Passes the name that the entry was opened with, not one typed since. The page
                // closes only if the entry was really removed.
                if (await removeAddress({ id, name: entry.name ?? '' })) navigation.pop()
              }}
            >
              {formatMessage({ id: ETranslations.global_delete })}
            </Button>
          </YStack>
        )}
      </Page.Body>
      <Page.Footer
        onConfirmText={formatMessage({ id: ETranslations.global_save })}
        confirmButtonProps={{
          loading: isSubmitting,
          disabled: !isValid || !name.trim() || !typed.resolved || !vaultSettings,
        }}
        onConfirm={() => save()}
      />
    </>
  )
}
