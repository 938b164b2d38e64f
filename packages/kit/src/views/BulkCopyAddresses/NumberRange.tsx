/*
 * Exports the addresses of consecutive account numbers. A form holds the address type, the first
 * number and the amount, and its confirm button runs exportRange. That asks the QR wallet service
 * for missing keys, lets deriveAccounts derive the range and opens the export page with the
 * result. The accounts reach that page through the route params, as the batch is told not to save
 * them.
 */
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Form, Page, SizableText, useForm } from '@components/index'
import { AmountInput } from '@kit/components/AccountNumbers/AmountInput'
import { NumberInput } from '@kit/components/AccountNumbers/NumberInput'
import { DeriveTypeSelectorFormInput } from '@kit/components/DeriveTypeSelector/DeriveTypeSelectorFormInput'
import { DeriveTypeVisibleController } from '@kit/components/DeriveTypeSelector/DeriveTypeVisibleController'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { BATCH_CREATE_ACCONT_SINGLE_NETWORK_MAX_COUNT as maxAmount } from '@shared/constants/batchCreateAccounts'
import { ETranslations } from '@shared/locale/ETranslations'
import { EModalBulkCopyAddressesRoutes, type ModalBulkCopyAddressesParamList } from '@shared/routes'
import { deriveAccounts } from './deriveAccounts'
import { toStartIndex } from './toStartIndex'
import type { BulkCopyTarget } from './useBulkCopyTarget'

/**
 * The numbers are kept as the text of their inputs and are converted in exportRange.
 */
type NumberRangeValues = { deriveType: string; startIndex: string; amount: string }

const shortcuts = ['1', '10', '100']

/** Addresses of account numbers that follow each other, whether or not the wallet has those accounts. */
export function NumberRange({ target }: { target: BulkCopyTarget }) {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation<ModalBulkCopyAddressesParamList>()
  const { walletId, networkId, parentWalletName } = target
  // Validated on change, because the confirm button follows formState.isValid while the user
  // types.
  const form = useForm<NumberRangeValues>({
    mode: 'onChange',
    defaultValues: { deriveType: '', startIndex: '1', amount: '10' },
  })

  const exportRange = ({ deriveType, startIndex, amount }: NumberRangeValues) =>
    tryWithToast(async () => {
      // Users count accounts from 1.
      const fromIndex = Number(startIndex) - 1
      // With a first number of 5 and an amount of 3, fromIndex is 4, the indexes are 4, 5 and 6,
      // and toIndex is 6, the last index itself and not the one after it.
      const addressCount = Number(amount)
      // Covers the same indexes as the batch below and is awaited first, so the derivation does
      // not start if this fails.
      await backgroundApiProxy.serviceQrWallet.exportMissingKeys({
        walletId,
        places: [{ networkId, deriveType }],
        indexes: Array.from({ length: addressCount }, (_, at) => fromIndex + at),
      })
      // Advanced mode takes the two ends of a range. ExistingAccounts uses normal mode with a list
      // of indexes instead, since its account numbers can have gaps.
      const networkAccountsByDeriveType = await deriveAccounts({
        navigation,
        addressCount,
        batch: {
          mode: 'advanced',
          saveToCache: false,
          params: {
            walletId,
            networkId,
            deriveType,
            fromIndex,
            toIndex: fromIndex + addressCount - 1,
            saveToDb: false,
            showUIProgress: true,
            hideCheckingDeviceLoading: true,
          },
        },
      })
      // Missing when the user has stopped the run; the form then stays open with its values.
      if (!networkAccountsByDeriveType) return
      navigation.push(EModalBulkCopyAddressesRoutes.ExportAddressesModal, {
        walletId,
        networkId,
        networkAccountsByDeriveType,
        parentWalletName,
      })
    })

  const tooMany = formatMessage({ id: ETranslations.global_generate_amount_information }, { max: maxAmount })
  // The address type field is made visible for two or more types, or for a single type that has a
  // label; one type without a label leaves nothing to choose. The first number is read through
  // toStartIndex, which turns input such as 0 into empty text, and the required rule then rejects
  // it.
  return (
    <>
      <SizableText size="$bodyMd" color="$textSubdued" px="$5" pb="$5">
        {formatMessage({ id: ETranslations.wallet_copy_addresses_unseen })}
      </SizableText>
      <Form form={form} px="$5">
        <DeriveTypeVisibleController networkId={networkId}>
          {({ setVisible }) => (
            <Form.Field name="deriveType" label={formatMessage({ id: ETranslations.global_derivation_path })}>
              <DeriveTypeSelectorFormInput
                networkId={networkId}
                onItemsChange={(items) => setVisible(items.length > 1 || Boolean(items[0]?.label))}
                defaultTriggerInputProps={{ size: 'large' }}
              />
            </Form.Field>
          )}
        </DeriveTypeVisibleController>
        <Form.Field
          name="startIndex"
          label={formatMessage({ id: ETranslations.wallet_copy_addresses_first_number })}
          rules={{ required: true }}
        >
          <NumberInput read={toStartIndex} />
        </Form.Field>
        <Form.Field
          name="amount"
          label={formatMessage({ id: ETranslations.global_generate_amount })}
          rules={{ required: true, min: 1, max: { value: maxAmount, message: tooMany } }}
        >
          <AmountInput shortcuts={shortcuts} />
        </Form.Field>
      </Form>
      <Page.Footer
        onConfirmText={formatMessage({ id: ETranslations.global_continue })}
        confirmButtonProps={{ disabled: !form.formState.isValid }}
        onConfirm={() => form.handleSubmit(exportRange)()}
      />
    </>
  )
}
