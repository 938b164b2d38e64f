import { SizableText, XStack } from '@components/index'
import { NumberSizeableTextWrapper } from '@kit/components/NumberSizeableTextWrapper/NumberSizeableTextWrapper'
import { Token } from '@kit/components/Token/Token'
import { toDecimal } from '@shared/numbers/toDecimal'

type TokenValueProps = { amount: string; symbol: string; tokenImageUri?: string; showToken?: boolean }

const least = 0.01

export function TokenValue({ amount, symbol, tokenImageUri, showToken = true }: TokenValueProps) {
  const value = toDecimal(amount)
  return (
    <XStack alignItems="center" gap="$1.5">
      {showToken && tokenImageUri && <Token size="xs" tokenImageUri={tokenImageUri} />}
      {value.gt(0) && value.lt(least) ? (
        <SizableText size="$bodyMdMedium">{`< ${least} ${symbol}`}</SizableText>
      ) : (
        <NumberSizeableTextWrapper
          size="$bodyMdMedium"
          formatter="value"
          formatterOptions={{ tokenSymbol: symbol }}
        >
          {amount}
        </NumberSizeableTextWrapper>
      )}
    </XStack>
  )
}
