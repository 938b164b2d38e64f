/*
 * Renders the form field for the number of items of an NFT to send. The form field hands value and
 * change handler to the input inside it, which is why these aren't passed visibly. The input
 * shapes the text, and the rules then check it against what is owned.
 */
import { useIntl } from 'react-intl'
import { Form, Input, type InputProps } from '@components/index'
import { useAmountText } from '@kit/components/AmountInput/useAmountText'
import { ETranslations } from '@shared/locale/ETranslations'
import { cleanTokenName } from '@shared/tokens/cleanTokenText'
import type { NftDetails } from '@shared/types/nftDetails'

/**
 * With 0 decimals the text is handled as a whole number. The button for the maximum uses the same
 * change function as typing, so both take one path into the form.
 */
function CountInput({ value = '', onChange, owned, ...field }: InputProps & { owned: string }) {
  const { formatMessage } = useIntl()
  const { text, change } = useAmountText({ value, onChange, decimals: 0 })
  return (
    <Input
      {...field}
      size="large"
      inputMode="numeric"
      selectTextOnFocus
      value={text}
      onChangeText={change}
      addOns={[{ label: formatMessage({ id: ETranslations.send_max }), onPress: () => change(owned) }]}
    />
  )
}

/** How many items of an NFT are sent, where there can be several. */
export function NftAmountField({
  nftDetails: { amount: owned = '1', metadata },
}: {
  /**
   * Without an amount, one item counts as owned.
   */
  nftDetails: NftDetails
}) {
  const { formatMessage } = useIntl()
  return (
    <Form.Field
      name="nftAmount"
      label={formatMessage({ id: ETranslations.send_nft_amount })}
      description={`${formatMessage({ id: ETranslations.global_available })}: ${owned}`}
      rules={{
        required: true,
        max: {
          value: owned,
          message: formatMessage(
            { id: ETranslations.send_error_insufficient_balance },
            { token: cleanTokenName(metadata?.name ?? '') },
          ),
        },
        // Accepts whole numbers from 1 without leading zeros: "12" passes, while "0", "012" and
        // "1.5" get the message.
        validate: (count: string) =>
          /^[1-9]\d*$/.test(count) ||
          formatMessage({ id: ETranslations.send_engine_incorrect_transfer_value }),
      }}
    >
      <CountInput owned={owned} />
    </Form.Field>
  )
}
