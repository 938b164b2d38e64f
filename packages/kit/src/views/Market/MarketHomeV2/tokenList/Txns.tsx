/*
 * Stacks the number of trades above a smaller line with buys and sells in two colours.
 */
import { SizableText, XStack, YStack } from '@components/index'
import { Figure } from './Figure'
import type { MarketListToken } from './MarketListToken'

type TxnsProps = Pick<MarketListToken, 'transactions' | 'walletInfo'>

/** How often a token was traded, and how many of these bought and sold. */
export function Txns({ transactions, walletInfo }: TxnsProps) {
  // Once the total is known, a side without trades is a real 0, which `Figure` would draw as
  // dashes. With 12 trades, all of them buys, the line reads 12/0.
  const count = (value: number, color: '$textSuccess' | '$textCritical') =>
    value ? (
      <Figure size="$bodySm" color={color}>
        {value}
      </Figure>
    ) : (
      <SizableText size="$bodySm" color={color}>
        0
      </SizableText>
    )
  return (
    <YStack alignItems="flex-end">
      <Figure>{transactions}</Figure>
      {walletInfo && transactions > 0 && (
        <XStack>
          {count(walletInfo.buy, '$textSuccess')}
          <SizableText size="$bodySm" color="$textSubdued">
            /
          </SizableText>
          {count(walletInfo.sell, '$textCritical')}
        </XStack>
      )}
    </YStack>
  )
}
