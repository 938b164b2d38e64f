import { useIntl } from 'react-intl'
import { SizableText, YStack } from '@components/index'
import { ListItem } from '@kit/components/ListItem/ListItem'
import { ESwapTxHistoryStatus } from '@shared/enums/swap'
import { formatBalance } from '@shared/numbers/formatBalance'
import { cleanTokenSymbol } from '@shared/tokens/cleanTokenText'
import type { SwapHistoryItem } from '@shared/types/swapHistoryItem'
import type { SwapToken } from '@shared/types/swapToken'
import { listMovedAssets } from './listMovedAssets'
import { swapStatusTexts } from './swapStatusTexts'
import { SwapTxHistoryAvatar } from './SwapTxHistoryAvatar'

const write = (sign: string, amount: string, { symbol }: SwapToken) =>
  `${sign}${formatBalance(amount).formattedValue} ${cleanTokenSymbol(symbol)}`

export function SwapTxHistoryListCell({ item, onPress }: { item: SwapHistoryItem; onPress: () => void }) {
  const { formatMessage } = useIntl()
  const { fromToken, toToken } = item.baseInfo
  const [received, paid] = listMovedAssets(item)
  const status = swapStatusTexts[item.status]
  const hasCome = item.status !== ESwapTxHistoryStatus.FAILED && item.status !== ESwapTxHistoryStatus.CANCELED
  return (
    <ListItem
      role="button"
      $xs={{ flexWrap: 'wrap' }}
      renderAvatar={<SwapTxHistoryAvatar fromToken={fromToken} toToken={toToken} />}
      title={`${cleanTokenSymbol(fromToken.symbol)} → ${cleanTokenSymbol(toToken.symbol)}`}
      subtitle={formatMessage({ id: status.id })}
      subtitleProps={{ color: status.color }}
      onPress={onPress}
    >
      <YStack alignItems="flex-end" flexShrink={1} $xs={{ flexBasis: '100%' }}>
        <SizableText size="$bodyLgMedium" color={hasCome ? '$textSuccess' : '$textSubdued'} textAlign="right">
          {write('+', received.amount, toToken)}
        </SizableText>
        <SizableText size="$bodyMd" color="$textSubdued" textAlign="right">
          {write('-', paid.amount, fromToken)}
        </SizableText>
      </YStack>
    </ListItem>
  )
}
