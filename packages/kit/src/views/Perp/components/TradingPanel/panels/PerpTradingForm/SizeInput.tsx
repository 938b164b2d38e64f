/*
 * Draws the text field for an order's size, with a picker for its unit: the coin, dollars or
 * margin. The form atom holds the size, its unit and whether it was typed or set by the slider;
 * typing and picking a unit write back to it. The hint tells the size's worth in another unit and
 * is worked out on each render, so a new price changes the hint but not the typed text. The
 * field's error comes from useSizeProblem.
 */
import { BigNumber } from 'bignumber.js'
import { useIntl } from 'react-intl'
import { Icon, Select, SizableText, XStack } from '@components/index'
import { useRestedProblem } from '@kit/components/AmountInput/useRestedProblem'
import { useTradingFormAtom, type SizeInputUnit } from '@kit/states/jotai/contexts/perps'
import { MIN_ORDER_VALUE } from '@shared/constants/perps'
import { ETranslations } from '@shared/locale/ETranslations'
import { formatWholeAmount } from '@shared/numbers/formatWholeAmount'
import { numberFormat } from '@shared/numbers/numberFormat'
import { EPerpsSizeInputMode } from '@shared/perps/sizes'
import { validateSizeInput } from '@shared/perps/typedNumbers'
import { useMissingStep } from '../../enabling/useMissingStep'
import { TradingFormInput } from '../../inputs/TradingFormInput'
import { convertSize } from '../../order/convertSize'
import { useTradingCalculationsForSide } from '../../order/useTradingCalculationsForSide'

/**
 * Used for dollars and margin alike, while a token amount takes the market's szDecimals.
 */
const dollarDecimals = 2

/**
 * What is wrong with the size, whichever side is ordered. What is wrong with one of them stands on its button. Whoever
 * can't order yet only tries out what a size is worth.
 */
function useSizeProblem(): string | undefined {
  const { formatMessage } = useIntl()
  const missingStep = useMissingStep()
  const long = useTradingCalculationsForSide('long')
  const short = useTradingCalculationsForSide('short')
  // While one side has no figures yet, or lacks nothing, the field stays quiet.
  if (missingStep || !long || !short || !('missing' in long) || !('missing' in short)) return undefined
  const id = long.missing
  // Other things that both sides may lack aren't told here. Both must lack the same: a size too
  // small for long but short of margin for short gives undefined.
  const isOfSize = id === ETranslations.perp_size_too_small || id === ETranslations.perp_not_enough_margin
  return isOfSize && id === short.missing
    ? formatMessage({ id }, { amount: `$${MIN_ORDER_VALUE}` })
    : undefined
}

/** The order's size in the unit that the user thinks in. What it comes to follows the price. */
export function SizeInput({
  coin,
  szDecimals,
  price,
  leverage,
  isMobile,
}: {
  coin: string
  szDecimals: number
  price: BigNumber
  leverage: number
  isMobile: boolean
}) {
  const { formatMessage } = useIntl()
  const [form, setForm] = useTradingFormAtom()
  const { size, sizeInputUnit: unit, sizePercent } = form
  // The first argument changes with what the user enters here, but not with the price.
  const { told } = useRestedProblem(`${size} ${unit} ${sizePercent}`, useSizeProblem())
  // The slider's percentage shows as the placeholder of an empty field, so typing starts a new
  // size and turns the mode to manual.
  const isSlider = form.sizeInputMode === EPerpsSizeInputMode.SLIDER
  const decimalsOf = (of: SizeInputUnit) => (of === 'token' ? szDecimals : dollarDecimals)
  // Unrounded, and undefined where convertSize gives no amount.
  const exact = (to: SizeInputUnit) => convertSize({ amount: size, from: unit, to, price, leverage })
  // Rounding down keeps the new amount from exceeding the old one: 0.01666 tokens at four decimals
  // become 0.0166. Without an amount the text is empty.
  const convert = (to: SizeInputUnit) =>
    exact(to)?.decimalPlaces(decimalsOf(to), BigNumber.ROUND_DOWN).toFixed() ?? ''

  const names = {
    token: coin,
    usd: 'USD',
    margin: formatMessage({ id: ETranslations.perp_position_margin }),
  }
  // Dollars stay unrounded since numberFormat shapes them for the hint; tokens are cut to the
  // decimals of the market.
  const other = unit === 'token' ? exact('usd')?.toFixed() : convert('token')
  const hint =
    other &&
    (unit === 'token'
      ? numberFormat(other, { formatter: 'value', formatterOptions: { currency: '$' } })
      : `${formatWholeAmount(other)} ${coin}`)
  const title = formatMessage({ id: ETranslations.perp_size_unit })
  const toItem = (value: SizeInputUnit) => ({ value, label: names[value] })
  return (
    <TradingFormInput
      label={formatMessage({ id: ETranslations.perp_position_size })}
      isMobile={isMobile}
      value={isSlider ? '' : size}
      placeholder={isSlider ? `${sizePercent}%` : '0'}
      validator={(text) => validateSizeInput(text, decimalsOf(unit))}
      onChange={(text) =>
        setForm({ ...form, size: text, sizeInputMode: EPerpsSizeInputMode.MANUAL, sizePercent: 0 })
      }
      hint={isSlider ? undefined : hint}
      error={told}
      suffix={
        <Select
          title={title}
          items={[toItem('token'), toItem('usd'), toItem('margin')]}
          value={unit}
          onChange={(next) => setForm({ ...form, sizeInputUnit: next, size: convert(next) })}
          placement="bottom-end"
          renderTrigger={({ onPress }) => (
            <XStack
              role="button"
              aria-label={`${title}: ${names[unit]}`}
              alignItems="center"
              alignSelf="stretch"
              gap="$0.5"
              hitSlop={{ top: 20 }}
              userSelect="none"
              onPress={onPress}
            >
              <SizableText size="$bodyMd" color="$textSubdued" numberOfLines={1}>
                {names[unit]}
              </SizableText>
              <Icon name="ChevronDownSmallOutline" size="$4" color="$iconSubdued" />
            </XStack>
          )}
        />
      }
    />
  )
}
