/*
 * Shows an amount with its symbol, and the token's picture when it has an address and `showToken`
 * isn't off. The amount stays a string for the formatter, which writes `0.005` USDC as `< 0.01
 * USDC`.
 */
import { XStack } from '@components/index'
import { NumberSizeableTextWrapper } from '@kit/components/NumberSizeableTextWrapper/NumberSizeableTextWrapper'
import { Token } from '@kit/components/Token/Token'

type TokenValueProps = { amount: string; symbol: string; tokenImageUri?: string; showToken?: boolean }

export const TokenValue = ({ amount, symbol, tokenImageUri, showToken = true }: TokenValueProps) => (
  <XStack alignItems="center" gap="$1.5">
    {showToken && tokenImageUri && <Token size="xs" tokenImageUri={tokenImageUri} />}
    <NumberSizeableTextWrapper
      size="$bodyMdMedium"
      formatter="value"
      formatterOptions={{ tokenSymbol: symbol }}
    >
      {amount}
    </NumberSizeableTextWrapper>
  </XStack>
)
