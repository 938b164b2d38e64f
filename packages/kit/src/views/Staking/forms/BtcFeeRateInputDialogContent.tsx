import { useState } from 'react'
import { useIntl } from 'react-intl'
import { Button, Input, Radio, YStack } from '@components/index'
import { AmountChoices } from '@kit/components/AmountInput/AmountChoices'
import { useAmountText } from '@kit/components/AmountInput/useAmountText'
import { ETranslations } from '@shared/locale/ETranslations'
import { groupDigits } from '@shared/numbers/groupDigits'
import { toDecimal } from '@shared/numbers/toDecimal'
import { feeTypeTexts, type BtcFeeRate, type EstimateFeeUTXO } from './btcFeeRates'

/** The network's levels, or a rate of the user's own. */
export function BtcFeeRateInputDialogContent({
  estimateFeeUTXO,
  currentFeeRate,
  onSaveFeeRate,
}: {
  estimateFeeUTXO: EstimateFeeUTXO
  currentFeeRate: BtcFeeRate
  onSaveFeeRate: (feeRate: BtcFeeRate) => void
}) {
  const { formatMessage } = useIntl()
  const [feeType, setFeeType] = useState(currentFeeRate.feeType)
  const [typed, setTyped] = useState(currentFeeRate.value)
  const { text, choices, change } = useAmountText({ value: typed, onChange: setTyped })
  const rates = estimateFeeUTXO
    .map(({ feeRate }) => feeRate)
    .toSorted((a, b) => toDecimal(a).comparedTo(toDecimal(b)) ?? 0)
  const levels = rates.length === 3 ? ['slow', 'normal', 'fast'] : ['normal']
  const rateOf = (type: string) => (type === 'custom' ? typed : (rates[levels.indexOf(type)] ?? typed))
  const value = rateOf(feeType)
  return (
    <YStack gap="$4">
      <Radio
        value={feeType}
        onChange={setFeeType}
        options={[...levels, 'custom'].map((type) => ({
          value: type,
          label: formatMessage({ id: feeTypeTexts[type] ?? ETranslations.transaction_custom }),
          description: type === 'custom' ? undefined : `${groupDigits(rateOf(type))} sat/vB`,
        }))}
      />
      {feeType === 'custom' && (
        <>
          <Input
            inputMode="decimal"
            aria-label={formatMessage({ id: ETranslations.fee_fee_rate })}
            value={text}
            onChangeText={change}
            addOns={[{ label: 'sat/vB' }]}
          />
          <AmountChoices choices={choices} onChoose={change} />
        </>
      )}
      <Button
        variant="primary"
        size="large"
        disabled={!toDecimal(value).gt(0)}
        onPress={() => onSaveFeeRate({ feeType, value })}
      >
        {formatMessage({ id: ETranslations.global_save })}
      </Button>
    </YStack>
  )
}
