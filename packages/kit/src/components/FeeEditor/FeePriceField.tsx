import { useIntl } from 'react-intl'
import { Input, Label, SizableText, YStack } from '@components/index'
import type { FeeInfoUnit } from '@shared/types/feeInfoUnit'
import { checkFeePrice } from './checkFeePrice'
import { feePrices, type FeePriceName } from './feePrices'

/** Digits and one decimal point. Nobody can pay less than one of the chain's smallest units more. */
const isPrice = (text: string, decimals: number) => new RegExp(`^\\d*\\.?\\d{0,${decimals}}$`).test(text)

export function FeePriceField({
  name,
  text,
  onChange,
  unit: { common },
  ...comparison
}: {
  name: FeePriceName
  text: string
  onChange: (text: string) => void
  /** The fee whose price this is. */
  unit: FeeInfoUnit
  presets: FeeInfoUnit[]
  replacedFee?: FeeInfoUnit
}) {
  const { formatMessage } = useIntl()
  const label = formatMessage({ id: feePrices[name].label })
  const { error, warning } = checkFeePrice({ name, text, ...comparison })
  const change = (typed: string) => {
    const price = typed.replace(',', '.')
    if (isPrice(price, common.feeDecimals)) onChange(price)
  }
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
        addOns={[{ label: common.feeSymbol }]}
      />
      <SizableText aria-live="polite" color={error ? '$textCritical' : '$textCaution'}>
        {error ?? warning}
      </SizableText>
    </YStack>
  )
}
