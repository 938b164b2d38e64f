/*
 * Shows the balance that the token list state holds under a row's key. A token with a record but
 * no parsed balance reads as 0.
 */
import { memo } from 'react'
import { SizableText, type SizableTextProps } from '@components/index'
import { useTokenValue } from '@kit/states/jotai/contexts/tokenList'
import { NumberSizeableTextWrapper } from '../NumberSizeableTextWrapper/NumberSizeableTextWrapper'

type TokenBalanceViewProps = Omit<SizableTextProps, 'children'> & {
  $key?: string
  symbol?: string
  hideValue?: boolean
}

export const TokenBalanceView = memo(({ $key, symbol, hideValue, ...props }: TokenBalanceViewProps) => {
  const value = useTokenValue({ $key })
  // Without a record the balance is unknown, not 0. The dash tells nothing, so it stays when
  // values are hidden.
  if (!value) return <SizableText {...props}>-</SizableText>
  return (
    <NumberSizeableTextWrapper
      formatter="balance"
      formatterOptions={{ tokenSymbol: symbol }}
      hideValue={hideValue}
      {...props}
    >
      {value.balanceParsed || '0'}
    </NumberSizeableTextWrapper>
  )
})
TokenBalanceView.displayName = 'TokenBalanceView'
