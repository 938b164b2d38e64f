/*
 * Takes the trigger of a take-profit or stop-loss as a price or as a percentage, and shows what it
 * comes to in the other unit. Text and unit are held by the parent and go back to it together
 * through `onChange`. A typed percentage is turned into a price by `readTriggerPrice`, a typed
 * price into its distance from the current one. `TradingFormInput` draws the field, and the
 * accessory id handed to it makes it use the input with the closing bar.
 */
import { useId } from 'react'
import { useIntl } from 'react-intl'
import { ETranslations } from '@shared/locale/ETranslations'
import { formatWholeAmount } from '@shared/numbers/formatWholeAmount'
import { numberFormat } from '@shared/numbers/numberFormat'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { PerpsSide } from '@shared/perps/positions'
import { validatePriceInput, validateSizeInput } from '@shared/perps/typedNumbers'
import { TradingFormInput } from './TradingFormInput'
import { readTriggerPrice, type TriggerKind, type TriggerType } from './triggers'

type TpslInputProps = {
  kind: TriggerKind
  label: string
  value: string
  type: TriggerType
  onChange: (entry: { value: string; type: TriggerType }) => void
  szDecimals: number
  /** From which percentages count. It can depend on the side. */
  price?: string | Readonly<Record<PerpsSide, string>>
  /** Missing while both sides are open. */
  side?: PerpsSide
  error?: string
  disabled?: boolean
  ifOnDialog?: boolean
  isMobile?: boolean
}

/**
 * Takes the place of a size's decimals in `validateSizeInput` when the entry is a percentage.
 */
const percentDecimals = 2
const allSides = ['long', 'short'] as const
const sideTexts = { long: ETranslations.perp_position_b, short: ETranslations.perp_position_s }

/** Where a position is to be closed: at a price, or so many percent away from the current one. */
export function TpslInput({
  kind,
  value,
  type,
  onChange,
  szDecimals,
  price,
  side,
  ...props
}: TpslInputProps) {
  const { formatMessage } = useIntl()
  const accessoryViewId = useId()
  const isPrice = type === 'price'

  /** What the entry comes to in the other unit. */
  const describe = (of: PerpsSide): string => {
    // With a price for each side, the entry is measured against the one of the side asked for.
    const current = toDecimal(typeof price === 'object' ? price[of] : price)
    // An empty or unreadable entry, or an unknown current price, gives no text. The hint then
    // stays empty, and the line for both sides shows "--".
    if (!toDecimal(value).gt(0) || !current.gt(0)) return ''
    if (!isPrice) {
      const entry = { kind, side: of, type, value, price: current.toFixed(), szDecimals }
      return formatWholeAmount(readTriggerPrice(entry))
    }
    // The sign is that of the price's move, not of a gain: 95 at a current price of 100 gives -5
    // for a short's take-profit as well, though as a percentage that one is typed as 5.
    const change = toDecimal(value).div(current).minus(1).times(100).toFixed()
    return numberFormat(change, { formatter: 'priceChange', formatterOptions: { showPlusMinusSigns: true } })
  }
  const bySide = { long: describe('long'), short: describe('short') }
  const hasOnePrice = typeof price !== 'object' || price.long === price.short
  // One text is enough when the side is known, or when a price is typed and both sides count from
  // the same one, so "long" can speak for both. A percentage without a side needs two: at 100, a
  // take-profit of 5 percent is 105 for a long and 95 for a short.
  const notes =
    side || (isPrice && hasOnePrice)
      ? { hint: bySide[side ?? 'long'] }
      : // Stands from the start: what lies below must not move while somebody types.
        {
          description: allSides
            .map((of) => `${formatMessage({ id: sideTexts[of] })} ${bySide[of] || '--'}`)
            .join(' · '),
        }
  return (
    <TradingFormInput
      {...props}
      {...notes}
      accessoryViewId={accessoryViewId}
      value={value}
      isPrice={isPrice}
      onChange={(text) => onChange({ value: text, type })}
      validator={(text) =>
        isPrice ? validatePriceInput(text, szDecimals) : validateSizeInput(text, percentDecimals)
      }
      actions={[
        {
          label: isPrice ? '$' : '%',
          name: formatMessage({
            id: isPrice ? ETranslations.perp_trigger_by_percent : ETranslations.perp_trigger_by_price,
          }),
          icon: 'ChevronGrabberVerOutline',
          // 5 dollars are no 5 percent.
          onPress: () => onChange({ value: '', type: isPrice ? 'percent' : 'price' }),
        },
      ]}
    />
  )
}
