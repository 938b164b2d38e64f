import { useIntl } from 'react-intl'
import { NumberSizeableText, SizableText, XStack, YStack } from '@components/index'
import type { FeeInfoUnit } from '@shared/types/feeInfoUnit'
import { listFeeDetails } from './listFeeDetails'

/** What the price of a fee is made of, for those who want to know. */
export function FeeDetails({ fee }: { fee: FeeInfoUnit }) {
  const { formatMessage } = useIntl()
  return (
    <YStack gap="$2">
      {listFeeDetails(fee).map(({ label, value, unit }) => (
        <XStack key={label} justifyContent="space-between" gap="$3">
          <SizableText color="$textSubdued" flexShrink={1}>
            {formatMessage({ id: label })}
          </SizableText>
          <NumberSizeableText
            formatter="payment"
            formatterOptions={{ tokenSymbol: typeof unit === 'string' ? unit : formatMessage(unit) }}
          >
            {value}
          </NumberSizeableText>
        </XStack>
      ))}
    </YStack>
  )
}
