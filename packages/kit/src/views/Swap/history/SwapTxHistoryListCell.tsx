import { useIntl } from 'react-intl'
import { YStack } from '@components/index'
import { ListItem } from '@kit/components/ListItem/ListItem'
import { NumberSizeableTextWrapper } from '@kit/components/NumberSizeableTextWrapper/NumberSizeableTextWrapper'
import { writeBalance } from '@shared/numbers/writeBalance'
import { cleanTokenSymbol } from '@shared/tokens/cleanTokenText'
import { nameToken } from '@shared/tokens/nameToken'
import type { SwapHistoryItem } from '@shared/types/swapHistoryItem'
import type { SwapToken } from '@shared/types/swapToken'
import { listMovedAssets } from './listMovedAssets'
import { hasSwapFailed, swapStatusTexts } from './swapStatusTexts'
import { SwapTxHistoryAvatar } from './SwapTxHistoryAvatar'

const write = (amount: string, token: SwapToken) =>
  `${amount} ${nameToken({ ...token, address: token.contractAddress })}`

export function SwapTxHistoryListCell({ item, onPress }: { item: SwapHistoryItem; onPress: () => void }) {
  const { formatMessage } = useIntl()
  const { fromToken, toToken } = item.baseInfo
  const [received, paid] = listMovedAssets(item)
  const status = swapStatusTexts[item.status]
  return (
    <ListItem
      role="button"
      $xs={{ flexWrap: 'wrap' }}
      renderAvatar={<SwapTxHistoryAvatar fromToken={fromToken} toToken={toToken} />}
      renderItemText={
        // Room for the long words of some languages: a long amount beside them goes on in a second line.
        <ListItem.Text
          flex={1}
          minWidth={108}
          $xs={{ minWidth: '$16' }}
          userSelect="none"
          primary={`${cleanTokenSymbol(fromToken.symbol)} → ${cleanTokenSymbol(toToken.symbol)}`}
          secondary={formatMessage({ id: status.id })}
          secondaryTextProps={{ color: status.color }}
        />
      }
      onPress={onPress}
    >
      <YStack alignItems="flex-end" flexShrink={1} $xs={{ flexBasis: '100%' }}>
        <NumberSizeableTextWrapper
          hideValue
          size="$bodyLgMedium"
          color={hasSwapFailed(item.status) ? '$textSubdued' : '$textSuccess'}
          textAlign="right"
        >
          {received.amount && write(`+${writeBalance(received.amount)}`, toToken)}
        </NumberSizeableTextWrapper>
        <NumberSizeableTextWrapper hideValue size="$bodyMd" color="$textSubdued" textAlign="right">
          {write(`-${writeBalance(paid.amount)}`, fromToken)}
        </NumberSizeableTextWrapper>
      </YStack>
    </ListItem>
  )
}
