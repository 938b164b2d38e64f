/*
 * Shows what a token is worth, read by its key from the token list's state, with the currency
 * symbol. It ends in one of three ways: a dash, nothing, or the formatted amount.
 */
import { memo } from 'react'
import { SizableText, type SizableTextProps } from '@components/index'
import { useCurrencySymbol } from '@kit/hooks/useCurrencySymbol'
import { useTokenValue } from '@kit/states/jotai/contexts/tokenList'
import { lacksPrice } from '@shared/tokens/lacksPrice'
import { toDecimalOr } from '@shared/tokens/toDecimalOr'
import { NumberSizeableTextWrapper } from '../NumberSizeableTextWrapper/NumberSizeableTextWrapper'

type TokenValueViewProps = Omit<SizableTextProps, 'children'> & { $key?: string; hideValue?: boolean }

export const TokenValueView = memo(({ $key, hideValue, ...props }: TokenValueViewProps) => {
  const value = useTokenValue({ $key })
  const currency = useCurrencySymbol()
  if (!value) return <SizableText {...props}>-</SizableText>
  // A token without a price gets an empty place, not the dash, which stands for a value that isn't
  // there at all.
  if (lacksPrice(value)) return null
  return (
    <NumberSizeableTextWrapper
      formatter="value"
      formatterOptions={{ currency }}
      hideValue={hideValue}
      {...props}
    >
      {toDecimalOr(0, value.fiatValue).toFixed()}
    </NumberSizeableTextWrapper>
  )
})
TokenValueView.displayName = 'TokenValueView'
