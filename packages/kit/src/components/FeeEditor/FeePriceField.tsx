/*
 * Draws the input for one price of a fee, with its label, unit, message and suggested amounts.
 * What is typed or chosen goes through change from useAmountText, and the caller gets it by
 * onChange and hands it back as price. The verdict is worked out anew from that price at each
 * render, so nothing about it is stored here.
 */
import { useIntl } from 'react-intl'
import { Input, Label, SizableText, YStack } from '@components/index'
import type { FeeInfoUnit } from '@shared/types/feeInfoUnit'
import { AmountChoices } from '../AmountInput/AmountChoices'
import { useAmountText } from '../AmountInput/useAmountText'
import { checkFeePrice } from './checkFeePrice'
import { feePrices, type FeePriceName } from './feePrices'

export function FeePriceField({
  name,
  price,
  onChange,
  unit: fee,
  ...comparison
}: {
  name: FeePriceName
  price: string
  onChange: (price: string) => void
  /** The fee whose price this is. */
  unit: FeeInfoUnit
  presets: FeeInfoUnit[]
  replacedFee?: FeeInfoUnit
}) {
  const { formatMessage } = useIntl()
  const { label: id, getUnit } = feePrices[name]
  const label = formatMessage({ id })
  const { feeDecimals, feeSymbol } = fee.common
  // Judges the price the caller holds, not the text shown. At most one of the two messages comes
  // back, and only an error marks the input.
  const { error, warning } = checkFeePrice({ name, text: price, ...comparison })
  // Nobody can pay less than one of the chain's smallest units more.
  const { text, choices, change } = useAmountText({ value: price, onChange, decimals: feeDecimals })
  return (
    <YStack gap="$1.5">
      <Label>{label}</Label>
      <Input
        size="large"
        keyboardType="decimal-pad"
        aria-label={label}
        value={text}
        onChangeText={change}
        error={error !== undefined}
        addOns={[{ label: getUnit?.(fee) ?? feeSymbol }]}
      />
      <SizableText aria-live="polite" color={error ? '$textCritical' : '$textCaution'}>
        {error ?? warning}
      </SizableText>
      <AmountChoices choices={choices} onChoose={change} />
    </YStack>
  )
}
