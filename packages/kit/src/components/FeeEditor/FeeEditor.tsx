import { useState } from 'react'
import { useIntl } from 'react-intl'
import { Dialog, Radio, YStack } from '@components/index'
import { getFeeLabel } from '@chains/display'
import { EFeeType } from '@shared/enums/fee'
import { ETranslations } from '@shared/locale/ETranslations'
import type { FeeInfoUnit } from '@shared/types/feeInfoUnit'
import { checkFeePrice } from './checkFeePrice'
import type { FeeChoice } from './FeeChoice'
import { FeeDetails } from './FeeDetails'
import { FeePriceField } from './FeePriceField'
import { listFeePrices, readFeePrices, writeFeePrices } from './feePrices'
import { selectFees, type TxFeeEstimate } from './selectFees'
import { useFeeText } from './useFeeText'

type FeeEditorProps = {
  /** Of each transaction that is paid for. The levels of the first are offered. */
  estimates: TxFeeEstimate[]
  choice: FeeChoice
  /** What was typed before. */
  customFee?: FeeInfoUnit
  /** Of the transaction that is to be replaced: only a higher price can be typed then, and nothing is offered. */
  replacedFee?: FeeInfoUnit
  /** The network takes other prices than those it offers. */
  canTypePrices?: boolean
  onApply: (choice: FeeChoice & { feeInfo: FeeInfoUnit }) => unknown
}

/** Content of a dialog in which the user chooses a network fee. */
export function FeeEditor(props: FeeEditorProps) {
  const { estimates, replacedFee, canTypePrices = true, onApply } = props
  const { formatMessage } = useIntl()
  const describeFee = useFeeText()
  const presets = estimates[0]?.levels ?? []
  const [{ feeType, presetIndex }, setChoice] = useState(props.choice)
  const preset = presets[presetIndex] ?? presets[0]
  const startingFee = props.customFee ?? preset
  const [prices, setPrices] = useState(() => (startingFee ? readFeePrices(startingFee) : {}))
  if (!preset || !startingFee) return null

  const isCustom = replacedFee !== undefined || feeType === EFeeType.Custom
  const priceNames = listFeePrices(startingFee)
  const isRefused = priceNames.some(
    (name) => checkFeePrice({ name, text: prices[name] ?? '', presets, replacedFee }).error,
  )
  const customFee = isRefused ? undefined : writeFeePrices({ fee: startingFee, prices })
  const feeInfo = isCustom ? customFee : preset

  const describe = (choice: FeeChoice) => {
    const isKnown = choice.feeType === EFeeType.Standard || customFee
    const fees = isKnown ? selectFees({ estimates, choice, customFee }) : undefined
    const label = getFeeLabel({ ...choice, isSinglePreset: presets.length === 1 })
    return { label: formatMessage({ id: label }), description: fees && describeFee(fees) }
  }
  const custom = { feeType: EFeeType.Custom, presetIndex }
  const options = [
    ...presets.map((_preset, index) => ({
      value: String(index),
      ...describe({ feeType: EFeeType.Standard, presetIndex: index }),
    })),
    ...(canTypePrices && priceNames.length > 0 ? [{ value: EFeeType.Custom, ...describe(custom) }] : []),
  ]
  return (
    <YStack gap="$5">
      {!replacedFee && (
        <Radio
          aria-label={formatMessage({ id: ETranslations.swap_history_detail_network_fee })}
          value={isCustom ? EFeeType.Custom : String(presetIndex)}
          onChange={(value) =>
            setChoice(
              value === EFeeType.Custom ? custom : { feeType: EFeeType.Standard, presetIndex: Number(value) },
            )
          }
          options={options}
        />
      )}
      {isCustom ? (
        priceNames.map((name) => (
          <FeePriceField
            key={name}
            name={name}
            price={prices[name] ?? ''}
            onChange={(price) => setPrices({ ...prices, [name]: price })}
            unit={startingFee}
            presets={presets}
            replacedFee={replacedFee}
          />
        ))
      ) : (
        <FeeDetails fee={preset} />
      )}
      <Dialog.Footer
        isFooterFixed
        confirmButtonProps={{ disabled: !feeInfo }}
        onConfirm={() =>
          feeInfo && onApply({ feeType: isCustom ? EFeeType.Custom : feeType, presetIndex, feeInfo })
        }
      />
    </YStack>
  )
}
