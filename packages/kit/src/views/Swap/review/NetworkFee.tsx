import { useEffect } from 'react'
import { useIntl } from 'react-intl'
import { SizableText, Skeleton, XStack, YStack } from '@components/index'
import { Currency } from '@kit/components/Currency/Currency'
import { RetryAlert } from '@kit/components/RetryAlert/RetryAlert'
import { useIsLate } from '@kit/hooks/useIsLate'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { useSwapPreSwapStateAtom } from '@kit/states/jotai/contexts/swap'
import { ANSWER_PATIENCE_MS } from '@shared/constants/polling'
import { ETranslations } from '@shared/locale/ETranslations'
import { writePayment } from '@shared/numbers/writePayment'
import { estimateOrder } from '@kit/hooks/swap/build/estimateFees'
import { sumFees } from '@kit/hooks/swap/build/sumFees'
import type { SwapOrder } from '@kit/hooks/swap/build/SwapOrder'
import { NetworkFeeLevel } from './NetworkFeeLevel'

/** What the network takes for all that the order sends, and how soon it should get through. */
export function NetworkFee({ order, hasLevels = false }: { order: SwapOrder; hasLevels?: boolean }) {
  const { formatMessage } = useIntl()
  const {
    result: fees,
    isLoading,
    run,
  } = usePromiseResult(() => estimateOrder(order), [order.quote, order.isUnlimitedApproval], {
    watchLoading: true,
    undefinedResultIfError: true,
  })
  const { common } = fees?.[0]?.estimate ?? {}
  const total = fees && sumFees(fees, order.networkFeeLevel)
  const [, setState] = useSwapPreSwapStateAtom()
  const networkFee = total?.toFixed()
  const isComing = networkFee === undefined && isLoading !== false
  const isLate = useIsLate(isComing, ANSWER_PATIENCE_MS)
  const isNetworkFeeAwaited = isComing && !isLate
  useEffect(
    () =>
      setState((state) => ({
        ...state,
        preSwapData: { ...state.preSwapData, networkFee, isNetworkFeeAwaited },
      })),
    [networkFee, isNetworkFeeAwaited, setState],
  )
  if (networkFee === undefined && isLoading === false) {
    return (
      <RetryAlert
        my="$1"
        title={formatMessage({ id: ETranslations.send_fee_load_failed })}
        asksAgain
        onRetry={() => run({ alwaysSetState: true })}
      />
    )
  }
  return (
    <YStack
      gap="$1"
      py="$1"
      {...(!hasLevels && { flexDirection: 'row', justifyContent: 'space-between', flexWrap: 'wrap' })}
    >
      <XStack alignItems="center" justifyContent="space-between" gap="$3" flexWrap="wrap">
        <SizableText size="$bodyMd" color="$textSubdued">
          {formatMessage({ id: ETranslations.swap_history_detail_network_fee })}
        </SizableText>
        {hasLevels && <NetworkFeeLevel />}
      </XStack>
      <XStack justifyContent="flex-end" flexWrap="wrap" columnGap="$2" minHeight="$5">
        {total && common ? (
          <>
            <SizableText size="$bodyMdMedium">
              {`${writePayment(total.toFixed())} ${common.nativeSymbol}`}
            </SizableText>
            {Boolean(common.nativeTokenPrice) && (
              <Currency size="$bodyMd" color="$textSubdued">
                {total.times(common.nativeTokenPrice ?? 0).toFixed()}
              </Currency>
            )}
          </>
        ) : (
          <Skeleton width="$24" height="$5" />
        )}
      </XStack>
    </YStack>
  )
}
