import { useIntl } from 'react-intl'
import {
  IconButton,
  listItemPressStyle,
  Progress,
  SizableText,
  Spinner,
  XStack,
  YStack,
} from '@components/index'
import { NumberSizeableTextWrapper } from '@kit/components/NumberSizeableTextWrapper/NumberSizeableTextWrapper'
import { ESwapLimitOrderStatus } from '@shared/enums/swap'
import { ETranslations } from '@shared/locale/ETranslations'
import { writeBalance } from '@shared/numbers/writeBalance'
import { writePercent } from '@shared/numbers/writePercent'
import { writeRate } from '@shared/numbers/writeRate'
import { cleanTokenSymbol } from '@shared/tokens/cleanTokenText'
import type { SwapLimitOrder } from '@shared/types/swapLimitOrder'
import type { SwapToken } from '@shared/types/swapToken'
import { SwapTxHistoryAvatar } from '../history/SwapTxHistoryAvatar'
import { getLimitOrderStatusText } from './limitOrderStatusTexts'
import { readLimitOrder } from './readLimitOrder'

type LimitOrderCardProps = {
  item: SwapLimitOrder
  hiddenCancelIcon?: boolean
  hiddenHoverBg?: boolean
  progressWidth?: number
  isCancelling?: boolean
  onCancel?: () => void
  onPress?: () => void
}

export const writeTokenAmount = (amount: string, token: SwapToken, write = writeBalance): string =>
  `${write(amount)} ${cleanTokenSymbol(token.symbol) || '-'}`

/** One order: what it exchanges at which price, and how far it is. */
export function LimitOrderCard(props: LimitOrderCardProps) {
  const { formatMessage } = useIntl()
  const { item, hiddenCancelIcon, hiddenHoverBg, progressWidth = 80, isCancelling, onCancel, onPress } = props
  const { fromTokenInfo: fromToken, toTokenInfo: toToken } = item
  const { from, to, limitPrice, filled } = readLimitOrder(item)
  const status = getLimitOrderStatusText(item.status)
  const canCancel = !hiddenCancelIcon && item.status === ESwapLimitOrderStatus.OPEN
  return (
    <YStack
      // Controls inside of a button can't be reached by a screen reader.
      role={onPress && !canCancel ? 'button' : undefined}
      gap="$3"
      p="$4"
      borderRadius="$3"
      bg="$bgSubdued"
      {...(onPress && !hiddenHoverBg && listItemPressStyle)}
      onPress={onPress}
    >
      <XStack alignItems="center" gap="$3" $xs={{ flexWrap: 'wrap' }}>
        <SwapTxHistoryAvatar fromToken={fromToken} toToken={toToken} />
        <YStack
          flex={1}
          minWidth={0}
          // Between the pictures and the button, the amounts would have room for a digit a line.
          $xs={{ minWidth: '$16' }}
        >
          <NumberSizeableTextWrapper
            // What is about to be cancelled has to be known.
            hideValue={onPress !== undefined}
            size="$bodyMdMedium"
          >
            {`${writeTokenAmount(from, fromToken)} → ${writeTokenAmount(to, toToken)}`}
          </NumberSizeableTextWrapper>
          <SizableText size="$bodySm" color="$textSubdued">
            {`1 ${cleanTokenSymbol(fromToken.symbol) || '-'} = ${writeTokenAmount(limitPrice, toToken, writeRate)}`}
          </SizableText>
        </YStack>
        {canCancel &&
          (isCancelling ? (
            <Spinner size="small" />
          ) : (
            <IconButton
              icon="CrossedLargeOutline"
              title={formatMessage({ id: ETranslations.Limit_order_history_status_cancel })}
              variant="tertiary"
              onPress={onCancel}
            />
          ))}
      </XStack>
      <XStack alignItems="center" justifyContent="space-between" gap="$3" flexWrap="wrap">
        <XStack gap="$2">
          <SizableText size="$bodyMd" color="$textSubdued">
            {formatMessage({ id: ETranslations.Limit_order_status })}
          </SizableText>
          <SizableText size="$bodyMdMedium" color={status.color}>
            {formatMessage({ id: status.id })}
          </SizableText>
        </XStack>
        <XStack alignItems="center" gap="$2">
          <Progress
            value={Number(filled)}
            size="medium"
            width={progressWidth}
            aria-label={formatMessage({ id: ETranslations.Limit_order_history_filled })}
          />
          <SizableText size="$bodySm" color="$textSubdued" fontVariant="tabular-nums">
            {writePercent(filled)}
          </SizableText>
        </XStack>
      </XStack>
    </YStack>
  )
}
