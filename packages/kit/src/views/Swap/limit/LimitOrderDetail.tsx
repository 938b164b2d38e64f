import { useState, type ComponentProps } from 'react'
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import {
  Button,
  Divider,
  Page,
  Popover,
  Progress,
  SizableText,
  Stack,
  XStack,
  YStack,
} from '@components/index'
import { AddressInfo } from '@kit/components/AddressInfo/AddressInfo'
import { EmptyHistory, EmptyLoadFailure } from '@kit/components/Empty'
import { AddressInfoItem } from '@kit/components/InfoItem/AddressInfoItem'
import { InfoItem } from '@kit/components/InfoItem/InfoItem'
import { InfoItemGroup } from '@kit/components/InfoItem/InfoItemGroup'
import { PageLoading } from '@kit/components/LazyLoadPage/PageLoading'
import { NumberSizeableTextWrapper } from '@kit/components/NumberSizeableTextWrapper/NumberSizeableTextWrapper'
import { PerCurrency } from '@kit/components/PerCurrency/PerCurrency'
import { useAskAgain } from '@kit/hooks/useAskAgain'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { isWebAddress } from '@kit/utils/isWebAddress'
import { EDecodedTxDirection } from '@shared/enums/decodedTx'
import { ESwapLimitOrderStatus } from '@shared/enums/swap'
import { formatDate } from '@shared/helpers/formatDate'
import { openUrlExternal } from '@shared/links/openUrl'
import { ETranslations } from '@shared/locale/ETranslations'
import { writeBalance } from '@shared/numbers/writeBalance'
import { writePercent } from '@shared/numbers/writePercent'
import { writeRate } from '@shared/numbers/writeRate'
import { localSystemTime } from '@shared/request/localSystemTime'
import { cleanTokenSymbol } from '@shared/tokens/cleanTokenText'
import type { SwapLimitOrder } from '@shared/types/swapLimitOrder'
import type { SwapToken } from '@shared/types/swapToken'
import { MovedAssetItem } from '../history/MovedAssetItem'
import { findOrderAccount } from './findOrderAccount'
import { writeTokenAmount } from './LimitOrderCard'
import { getLimitOrderStatusText } from './limitOrderStatusTexts'
import { readLimitOrder } from './readLimitOrder'
import { useCancelLimitOrder } from './useCancelLimitOrder'
import { useLimitOrders } from './useLimitOrders'

function Status({ order }: { order: SwapLimitOrder }) {
  const { formatMessage } = useIntl()
  const { isCancelling, askToCancel } = useCancelLimitOrder(order, 'detail')
  const { id, color } = getLimitOrderStatusText(order.status)
  return (
    <XStack alignItems="center" gap="$3" flexWrap="wrap">
      <SizableText size="$bodyMdMedium" color={color}>
        {formatMessage({ id })}
      </SizableText>
      {order.status === ESwapLimitOrderStatus.OPEN && (
        <Button size="small" variant="primary" loading={isCancelling} onPress={askToCancel}>
          {formatMessage({
            id: isCancelling
              ? ETranslations.Limit_order_history_status_canceling
              : ETranslations.Limit_order_history_status_cancel,
          })}
        </Button>
      )}
    </XStack>
  )
}

/** What the price must come to, and why. */
function FillPriceLabel() {
  const { formatMessage } = useIntl()
  const title = formatMessage({ id: ETranslations.limit_fill_at })
  return (
    <Popover
      title={title}
      renderTrigger={
        <SizableText
          role="button"
          alignSelf="flex-start"
          size="$bodyMd"
          color="$textSubdued"
          textDecorationLine="underline"
          textDecorationStyle="dotted"
        >
          {title}
        </SizableText>
      }
      renderContent={
        <Stack p="$5">
          <SizableText>{formatMessage({ id: ETranslations.limit_fill_at_popover })}</SizableText>
        </Stack>
      }
    />
  )
}

/** At today's price: that of an order which was signed here is in the currency that the user had then. */
function OrderedAsset({ token, ...ordered }: ComponentProps<typeof MovedAssetItem>) {
  const { networkId, contractAddress } = token
  const { result: priced, run } = usePromiseResult(async () => {
    const { serviceSwap } = backgroundApiProxy
    const details = await serviceSwap.fetchSwapTokenDetails({ networkId, contractAddress })
    return details.at(0) ?? ('failed' as const)
  }, [networkId, contractAddress])
  const hasFailed = priced === 'failed'
  useAskAgain(run, hasFailed ? 'failed' : 'there')
  return (
    // The value comes a moment later, and buttons stand below.
    <Stack minHeight={44} justifyContent="center">
      <MovedAssetItem {...ordered} token={{ ...token, price: hasFailed ? undefined : priced?.price }} />
    </Stack>
  )
}

function OrderFacts({ order }: { order: SwapLimitOrder }) {
  const { formatMessage } = useIntl()
  const [openedAt] = useState(() => localSystemTime.getEarliestNow())
  const { fromTokenInfo: fromToken, toTokenInfo: toToken } = order
  const { from, to, sold, bought, filled, limitPrice, surplus, fillPrice } = readLimitOrder(order)
  /** What it was to bring doesn't come any more. */
  const isOver = [ESwapLimitOrderStatus.CANCELLED, ESwapLimitOrderStatus.EXPIRED].includes(order.status)
  const text = (id: ETranslations) => formatMessage({ id })
  const nameOf = ({ symbol }: SwapToken) => cleanTokenSymbol(symbol) || '-'
  /** Whoever has the signature can use it until the order expires. */
  const describeDoubt = () => {
    if (order.status === ESwapLimitOrderStatus.OPEN && order.isUnlisted) {
      return text(ETranslations.limit_order_unlisted)
    }
    return order.status === ESwapLimitOrderStatus.CANCELLED && order.expiredAt > openedAt
      ? formatMessage({ id: ETranslations.limit_cancelled_until_expiry }, { symbol: nameOf(fromToken) })
      : undefined
  }
  return (
    <>
      <YStack gap="$3" py="$2">
        <PerCurrency>
          <OrderedAsset token={toToken} amount={to} direction={EDecodedTxDirection.IN} hasFailed={isOver} />
          <OrderedAsset
            token={fromToken}
            amount={from}
            direction={EDecodedTxDirection.OUT}
            hasFailed={isOver}
          />
        </PerCurrency>
      </YStack>
      <InfoItemGroup px={0}>
        <InfoItem
          label={text(ETranslations.swap_history_detail_order_status)}
          renderContent={<Status order={order} />}
          description={describeDoubt()}
        />
        <InfoItem
          label={text(ETranslations.Limit_order_history_created_expiry)}
          renderContent={
            <YStack>
              {[order.createdAt, order.expiredAt].map((time) => (
                <SizableText key={time} size="$bodyMdMedium" fontVariant="tabular-nums">
                  {formatDate(time, { hideSeconds: true })}
                </SizableText>
              ))}
            </YStack>
          }
        />
      </InfoItemGroup>
      <Divider />
      <InfoItemGroup px={0}>
        <InfoItem
          compact
          label={text(ETranslations.Limit_limit_price)}
          renderContent={`1 ${nameOf(fromToken)} = ${writeTokenAmount(limitPrice, toToken, writeRate)}`}
        />
        {fillPrice && (
          <InfoItem
            compact
            label={<FillPriceLabel />}
            renderContent={`${writeTokenAmount(fillPrice.price, toToken, writeRate)} (${writePercent(fillPrice.deviation)})`}
          />
        )}
        <InfoItem
          compact
          label={text(ETranslations.Limit_order_history_filled)}
          renderContent={
            <XStack alignItems="center" gap="$2">
              <Progress value={Number(filled)} size="medium" width={120} />
              <SizableText size="$bodyMdMedium" fontVariant="tabular-nums">
                {writePercent(filled)}
              </SizableText>
            </XStack>
          }
          description={
            <NumberSizeableTextWrapper hideValue size="$bodyMd" color="$textSubdued">
              {formatMessage(
                { id: ETranslations.limit_history_fill_sold },
                {
                  num1: writeBalance(sold),
                  token1: nameOf(fromToken),
                  num2: writeBalance(bought),
                  token2: nameOf(toToken),
                },
              )}
            </NumberSizeableTextWrapper>
          }
        />
        {surplus && (
          <InfoItem
            compact
            label={text(ETranslations.swap_history_detail_surplus)}
            renderContent={
              <NumberSizeableTextWrapper hideValue size="$bodyMdMedium">
                {writeTokenAmount(surplus.amount, surplus.token)}
              </NumberSizeableTextWrapper>
            }
          />
        )}
      </InfoItemGroup>
    </>
  )
}

function OrderAddresses({ order, accountId }: { order: SwapLimitOrder; accountId?: string }) {
  const { formatMessage } = useIntl()
  const { orderId, orderSupportUrl, networkId, payAddress, receiveAddress } = order
  const addresses = [
    [ETranslations.swap_history_detail_pay_address, payAddress],
    [ETranslations.swap_history_detail_received_address, receiveAddress],
  ] as const
  return (
    <InfoItemGroup px={0}>
      <InfoItem
        label={formatMessage({ id: ETranslations.Limit_order_history_order_id })}
        renderContent={orderId}
        showCopy
        openWithUrl={
          orderSupportUrl && isWebAddress(orderSupportUrl)
            ? () => openUrlExternal(orderSupportUrl)
            : undefined
        }
        openTitle={formatMessage({ id: ETranslations.swap_provider_page })}
      />
      {addresses.map(([id, address]) => (
        <AddressInfoItem
          key={id}
          label={formatMessage({ id })}
          address={address}
          networkId={networkId}
          description={<AddressInfo address={address} networkId={networkId} accountId={accountId} />}
        />
      ))}
    </InfoItemGroup>
  )
}

/** One limit order: what it exchanges, how far it is, and the way to take it back. */
export function LimitOrderDetail({ orderId }: { orderId: string }) {
  const { orders, isLoading, hasFailed, retry, indexedAccountId, otherAccountId } = useLimitOrders()
  const order = orders.find((known) => known.orderId === orderId)
  const { networkId, payAddress } = order ?? {}
  const { result: accountId } = usePromiseResult(
    () =>
      networkId && payAddress
        ? findOrderAccount({
            order: { networkId, payAddress },
            indexedAccountId,
            otherWalletTypeAccountId: otherAccountId,
          })
        : undefined,
    [networkId, payAddress, indexedAccountId, otherAccountId],
  )
  if (!order) {
    if (isLoading) return <PageLoading isLoading onRetry={retry} />
    return hasFailed ? <EmptyLoadFailure onRetry={retry} /> : <EmptyHistory />
  }
  return (
    <Page.Body px="$5" pb="$5">
      <YStack gap="$3">
        <OrderFacts order={order} />
        <Divider />
        <OrderAddresses order={order} accountId={accountId} />
      </YStack>
    </Page.Body>
  )
}
