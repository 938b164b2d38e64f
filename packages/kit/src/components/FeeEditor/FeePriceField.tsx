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
  unit: { common },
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
  const label = formatMessage({ id: feePrices[name].label })
  const { error, warning } = checkFeePrice({ name, text: price, ...comparison })
  // Nobody can pay less than one of the chain's smallest units more.
  const { text, choices, change } = useAmountText({ value: price, onChange, decimals: common.feeDecimals })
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
        addOns={[{ label: feePrices[name].unit ?? common.feeSymbol }]}
      />
      <SizableText aria-live="polite" color={error ? '$textCritical' : '$textCaution'}>
        {error ?? warning}
      </SizableText>
      <AmountChoices choices={choices} onChoose={change} />
    </YStack>
  )
}
