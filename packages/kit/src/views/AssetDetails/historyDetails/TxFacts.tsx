/*
 * Lists the network, fee, date, nonce, block, confirmations, hashes and data of a transaction, as
 * far as they are known. The values come from the decoded transaction and from
 * getHistoryTxDetailInfo, while the network and vault settings decide on the fee's symbol, the
 * nonce and the explorer link. A fact without a value gets no row.
 */
import { useIntl } from 'react-intl'
import { SizableText, XStack } from '@components/index'
import { getHistoryTxDetailInfo } from '@chains/display'
import { Address } from '@kit/components/Address/Address'
import { Currency } from '@kit/components/Currency/Currency'
import { InfoItem } from '@kit/components/InfoItem/InfoItem'
import { InfoItemGroup } from '@kit/components/InfoItem/InfoItemGroup'
import { NetworkInfoItem } from '@kit/components/InfoItem/NetworkInfoItem'
import { NumberSizeableTextWrapper } from '@kit/components/NumberSizeableTextWrapper/NumberSizeableTextWrapper'
import { useNetwork } from '@kit/hooks/useNetwork'
import { useVaultSettings } from '@kit/hooks/useVaultSettings'
import { openTransactionDetailsUrl } from '@kit/utils/openExplorer'
import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import { ETranslations } from '@shared/locale/ETranslations'
import type { HistoryEntry } from './loadHistoryEntry'

type TxFeeProps = { fee: string; fiatValue?: string; currency?: string; symbol?: string }

/**
 * The fiat value is shown only above zero. A missing one becomes NaN, which fails the comparison,
 * so it is hidden just like '0'.
 */
function TxFee({ fee, fiatValue, currency, symbol }: TxFeeProps) {
  return (
    <XStack gap="$2" flexWrap="wrap">
      <NumberSizeableTextWrapper
        size="$bodyMdMedium"
        formatter="payment"
        formatterOptions={{ tokenSymbol: symbol, keepLeadingZero: true }}
        hideValue
      >
        {fee}
      </NumberSizeableTextWrapper>
      {Number(fiatValue) > 0 && (
        <Currency size="$bodyMd" color="$textSubdued" sourceCurrency={currency} hideValue>
          {fiatValue}
        </Currency>
      )}
    </XStack>
  )
}

/** What the chain has noted of the transaction. */
export function TxFacts({ historyTx, txDetails }: HistoryEntry) {
  const { formatMessage } = useIntl()
  const { networkId, txid, status } = historyTx.decodedTx
  // Only a dropped transaction names the one that replaced it. In any other state the hash is
  // undefined and its row is skipped below.
  const replacingTxid = status === EDecodedTxStatus.Dropped ? historyTx.replacedBy?.txid : undefined
  const txids = [
    { id: ETranslations.history_transaction_id, hash: txid },
    { id: ETranslations.send_replaced_by, hash: replacingTxid },
  ]
  const network = useNetwork({ networkId })
  // Until the settings are there, nonceRequired is undefined and the nonce stays hidden.
  const { nonceRequired } = useVaultSettings({ networkId }) ?? {}
  const info = getHistoryTxDetailInfo({ historyTx, txDetails })
  const { date, gasFee, gasFeeFiatValue, currency, nonce, confirmations, blockHeight, data } = info
  // A date of '-' stands for no date and is turned into undefined, which is what the filter looks
  // for.
  const facts = [
    { id: ETranslations.history_date, value: date === '-' ? undefined : date },
    { id: ETranslations.global_nonce, value: nonceRequired ? nonce : undefined },
    { id: ETranslations.history_block, value: blockHeight },
    { id: ETranslations.history_confirmations, value: confirmations },
  ].filter(({ value }) => value !== undefined)
  // The fee is a string, so '0' still gets a row, but a dropped transaction shows no fee at all. A
  // hash can be copied in any case and opens the explorer only if the network has an explorer URL.
  // Data of '0x' is hex without any bytes and is left out like missing data.
  return (
    <InfoItemGroup>
      <NetworkInfoItem networkId={networkId} />
      {gasFee && status !== EDecodedTxStatus.Dropped && (
        <InfoItem
          label={formatMessage({ id: ETranslations.swap_history_detail_network_fee })}
          renderContent={
            <TxFee fee={gasFee} fiatValue={gasFeeFiatValue} currency={currency} symbol={network?.symbol} />
          }
        />
      )}
      {facts.map(({ id, value }) => (
        <InfoItem key={id} compactAll label={formatMessage({ id })} renderContent={value} />
      ))}
      {txids.map(
        ({ id, hash }) =>
          hash && (
            <InfoItem
              key={id}
              label={formatMessage({ id })}
              renderContent={<Address address={hash} />}
              showCopy
              copyValue={hash}
              openWithUrl={
                network?.explorerURL ? () => openTransactionDetailsUrl({ networkId, txid: hash }) : undefined
              }
            />
          ),
      )}
      {data && data !== '0x' && (
        <InfoItem
          label={formatMessage({ id: ETranslations.history_data })}
          renderContent={
            <SizableText size="$bodyMd" fontFamily="$monoRegular" flexShrink={1} wordBreak="break-all">
              {data}
            </SizableText>
          }
        />
      )}
    </InfoItemGroup>
  )
}
