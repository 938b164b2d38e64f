import { useIntl } from 'react-intl'
import { Form, Input } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { readAmountText } from '@shared/numbers/readAmountText'
import type { NftDetails } from '@shared/types/nftDetails'
import type { SendForm } from './useSendForm'

const readCount = (text: string): string => {
  const [count = ''] = readAmountText({ text, decimals: 0 })?.readings ?? []
  return /^[1-9]\d*$/.test(count) ? count : ''
}

/** How many items of an NFT are sent, where there can be several. */
export function NftAmountField({
  form,
  nftDetails: { amount: owned = '1', metadata },
}: Pick<SendForm, 'form'> & { nftDetails: NftDetails }) {
  const { formatMessage } = useIntl()
  const setCount = (count: string) => form.setValue('nftAmount', count, { shouldValidate: true })
  return (
    <Form.Field
      name="nftAmount"
      label={formatMessage({ id: ETranslations.send_nft_amount })}
      description={`${formatMessage({ id: ETranslations.global_available })}: ${owned}`}
      rules={{
        required: true,
        min: 1,
        max: {
          value: owned,
          message: formatMessage(
            { id: ETranslations.send_error_insufficient_balance },
            { token: metadata?.name ?? '' },
          ),
        },
      }}
    >
      <Input
        size="large"
        inputMode="numeric"
        onChange={(text) => setCount(readCount(text))}
        addOns={[{ label: formatMessage({ id: ETranslations.send_max }), onPress: () => setCount(owned) }]}
      />
    </Form.Field>
  )
}
