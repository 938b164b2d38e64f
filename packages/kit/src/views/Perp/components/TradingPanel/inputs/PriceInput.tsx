/*
 * Sets up `TradingFormInput` for prices, with a decimal keypad and a validator bound to the
 * asset's `szDecimals`. The text belongs to the parent: `value`, `onChange` and `error` pass
 * through in the spread.
 */
import { memo, useMemo } from 'react'
import { useIntl } from 'react-intl'
import { ETranslations } from '@shared/locale/ETranslations'
import { validatePriceInput } from '@shared/perps/typedNumbers'
import { TradingFormInput } from './TradingFormInput'

type PriceInputProps = {
  value: string
  onChange: (text: string) => void
  error?: string
  disabled?: boolean
  /** Offers the price between the best offers. */
  onUseMidPrice?: () => void
  /** Of the asset: they limit those of its prices. */
  szDecimals: number
  /**
   * Without one the translated word for the price is used.
   */
  label?: string
  ifOnDialog?: boolean
  isMobile?: boolean
}

/** Takes only prices that the exchange takes. */
export const PriceInput = memo(
  ({
    onUseMidPrice,
    szDecimals,
    label,
    disabled = false,
    ifOnDialog = false,
    isMobile = false,
    ...props
  }: PriceInputProps) => {
    const { formatMessage } = useIntl()
    // Undefined without a handler, so no 'Mid' action is offered. Otherwise the array stays the
    // same between renders for as long as the handler does.
    const actions = useMemo(
      () =>
        onUseMidPrice && [
          { label: 'Mid', labelColor: '$green11' as const, onPress: onUseMidPrice, disabled: false },
        ],
      [onUseMidPrice],
    )
    return (
      <TradingFormInput
        {...props}
        isPrice
        label={label ?? formatMessage({ id: ETranslations.perp_orderbook_price })}
        placeholder="0"
        validator={(text) => validatePriceInput(text, szDecimals)}
        actions={actions}
        keyboardType="decimal-pad"
        disabled={disabled}
        ifOnDialog={ifOnDialog}
        isMobile={isMobile}
      />
    )
  },
)
// Set by hand, as the function inside `memo` is anonymous.
PriceInput.displayName = 'PriceInput'
