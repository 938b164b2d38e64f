import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Alert, Page, SizableText, YStack } from '@components/index'
import { EmptyHistory } from '@kit/components/Empty'
import { Address } from '@kit/components/Address/Address'
import { AddressInfoItem } from '@kit/components/InfoItem/AddressInfoItem'
import { InfoItem } from '@kit/components/InfoItem/InfoItem'
import { InfoItemGroup } from '@kit/components/InfoItem/InfoItemGroup'
import { PageLoading } from '@kit/components/LazyLoadPage/PageLoading'
import { NumberSizeableTextWrapper } from '@kit/components/NumberSizeableTextWrapper/NumberSizeableTextWrapper'
import { useHasExplorer } from '@kit/hooks/useHasExplorer'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { isWebAddress } from '@kit/utils/isWebAddress'
import { openTransactionDetailsUrl } from '@kit/utils/openExplorer'
import { EDecodedTxDirection } from '@shared/enums/decodedTx'
import { ESwapTxHistoryStatus } from '@shared/enums/swap'
import { explainFailedSwap } from '@shared/helpers/explainFailedSwap'
import { formatDate } from '@shared/helpers/formatDate'
import { openUrlExternal } from '@shared/links/openUrl'
import { ETranslations } from '@shared/locale/ETranslations'
import { toDecimal } from '@shared/numbers/toDecimal'
import { writePayment } from '@shared/numbers/writePayment'
import { writeRate } from '@shared/numbers/writeRate'
import { localSystemTime } from '@shared/request/localSystemTime'
import { cleanTokenSymbol } from '@shared/tokens/cleanTokenText'
import { listMovedAssets } from './listMovedAssets'
import { MovedAssetItem } from './MovedAssetItem'
import { hasSwapFailed, swapStatusTexts } from './swapStatusTexts'
import { useSwapHistory } from './useSwapHistory'

function Transaction({ label, networkId, txid }: { label: string; networkId: string; txid: string }) {
  const hasExplorer = useHasExplorer({ networkId })
  return (
    <InfoItem
      label={label}
      renderContent={<Address address={txid} />}
      showCopy
      copyValue={txid}
      openWithUrl={hasExplorer ? () => openTransactionDetailsUrl({ networkId, txid }) : undefined}
    />
  )
}

/** Whoever has an order that was signed can fill it until it expires. */
function OpenUntil({ orderId }: { orderId: string }) {
  const { formatMessage } = useIntl()
  const { result: end } = usePromiseResult(async () => {
    const signed = await backgroundApiProxy.simpleDb.signedOrders.getOrder(orderId)
    const { expiredAt = 0 } = signed?.order ?? {}
    return expiredAt > localSystemTime.getEarliestNow() ? expiredAt : undefined
  }, [orderId])
  if (end === undefined) return null
  const time = formatDate(end, { hideSeconds: true })
  return (
    <Alert
      mx="$5"
      icon="InfoCircleOutline"
      title={formatMessage({ id: ETranslations.swap_history_open_until }, { time })}
    />
  )
}

/** One swap: what it moved, what became of it, and where it can be followed. */
export function SwapHistoryDetail(key: { txId: string } | { orderId: string }) {
  const { formatMessage } = useIntl()
  const { result: items, isLoading, run } = useSwapHistory()
  if (!items) return <PageLoading isLoading={isLoading} onRetry={run} />
  const item = items.find(({ txInfo }) =>
    'orderId' in key ? txInfo.orderId === key.orderId : [txInfo.txId, txInfo.firstTxId].includes(key.txId),
  )
  if (!item) return <EmptyHistory />

  const { txInfo, baseInfo, swapInfo, date } = item
  const { fromToken, toToken, fromAmount, toAmount, fromNetwork, toNetwork } = baseInfo
  const status = swapStatusTexts[item.status]
  const hasFailed = hasSwapFailed(item.status)
  const failure = explainFailedSwap(item)
  const rate = toDecimal(toAmount).div(toDecimal(fromAmount))
  const { supportUrl, provider } = swapInfo
  const text = (id: ETranslations) => formatMessage({ id })
  return (
    <Page.Body pb="$5">
      <YStack gap="$5">
        <YStack gap="$3" px="$5" py="$2">
          {listMovedAssets(item).map((moved, index) => (
            <MovedAssetItem
              key={index}
              {...moved}
              hasFailed={hasFailed && !(txInfo.isPaid && moved.direction === EDecodedTxDirection.OUT)}
            />
          ))}
        </YStack>
        {failure && <Alert mx="$5" icon="InfoCircleOutline" title={failure} />}
        {item.status === ESwapTxHistoryStatus.PENDING && txInfo.useOrderId && txInfo.orderId && (
          <OpenUntil orderId={txInfo.orderId} />
        )}
        <InfoItemGroup>
          <InfoItem
            compactAll
            label={text(ETranslations.swap_history_detail_order_status)}
            renderContent={
              <SizableText size="$bodyMdMedium" color={status.color}>
                {text(status.id)}
              </SizableText>
            }
          />
          <InfoItem
            compactAll
            label={text(ETranslations.history_date)}
            renderContent={formatDate(date.created)}
          />
          <InfoItem
            compactAll
            label={text(ETranslations.swap_history_detail_provider)}
            renderContent={provider.providerName}
            openWithUrl={
              supportUrl && isWebAddress(supportUrl) ? () => openUrlExternal(supportUrl) : undefined
            }
            openTitle={text(ETranslations.swap_provider_page)}
          />
          {!hasFailed && rate.gt(0) && (
            <InfoItem
              compactAll
              label={text(ETranslations.swap_page_rate)}
              renderContent={`1 ${cleanTokenSymbol(fromToken.symbol)} = ${writeRate(
                rate.toFixed(),
              )} ${cleanTokenSymbol(toToken.symbol)}`}
            />
          )}
          {txInfo.gasFeeInNative && (
            <InfoItem
              compactAll
              label={text(ETranslations.swap_history_detail_network_fee)}
              renderContent={
                <NumberSizeableTextWrapper hideValue size="$bodyMdMedium">
                  {`${writePayment(txInfo.gasFeeInNative)} ${fromNetwork?.symbol ?? ''}`}
                </NumberSizeableTextWrapper>
              }
            />
          )}
        </InfoItemGroup>
        <InfoItemGroup>
          <AddressInfoItem
            label={text(ETranslations.swap_history_detail_pay_address)}
            address={txInfo.sender}
            networkId={fromToken.networkId}
          />
          <AddressInfoItem
            label={text(ETranslations.swap_history_detail_received_address)}
            address={txInfo.receiver}
            networkId={toToken.networkId}
          />
          {txInfo.txId && (
            <Transaction
              label={[text(ETranslations.history_transaction_id), fromNetwork?.name]
                .filter(Boolean)
                .join(' · ')}
              networkId={fromToken.networkId}
              txid={txInfo.txId}
            />
          )}
          {txInfo.receiverTransactionId && (
            <Transaction
              label={[text(ETranslations.history_transaction_id), toNetwork?.name]
                .filter(Boolean)
                .join(' · ')}
              networkId={toToken.networkId}
              txid={txInfo.receiverTransactionId}
            />
          )}
          {txInfo.orderId && (
            <InfoItem
              label={text(ETranslations.Limit_order_history_order_id)}
              renderContent={txInfo.orderId}
              showCopy
            />
          )}
        </InfoItemGroup>
      </YStack>
    </Page.Body>
  )
}
