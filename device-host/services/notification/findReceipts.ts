import BigNumber from 'bignumber.js'
import { EOnChainHistoryTxStatus } from '@shared/endpoints/serverEnums'
import type { OnChainHistoryTransfer, OnChainHistoryTx } from '@shared/types/onChainHistory'
import type { ChainHistory } from '../../chains/LocalChain'
import type { Receipt, WatchedAccount } from './Client'

const isOwn = (transfer: OnChainHistoryTransfer) => transfer.isOwn !== false

/** With its event, on chains whose transactions have several. */
export const identify = ({ tx, eventId }: OnChainHistoryTx): string => (eventId ? `${tx}:${eventId}` : tx)

const addUp = ({ receives, history }: { receives: OnChainHistoryTransfer[]; history: ChainHistory }) => {
  const sums = new Map<string, BigNumber>()
  for (const { key, amount } of receives) sums.set(key, new BigNumber(amount).plus(sums.get(key) ?? 0))
  const contracts = new Map(receives.map(({ key, token }) => [key, token]))
  // Anybody can send nothing, so that an address like a known one gets among the user's payments.
  return [...sums].flatMap(([key, sum]) => {
    if (!sum.gt(0)) return []
    const info = history.tokens[key]?.info
    const nft = history.nfts[key]
    const symbol = info?.symbol ?? nft?.metadata?.name ?? nft?.collectionName ?? ''
    const amount = sum.shiftedBy(-(info?.decimals ?? 0)).toFixed()
    return { token: contracts.get(key) ?? '', amount, symbol }
  })
}

/** What has come since the account was looked at last, the newest first. */
export const findReceipts = ({
  account: { networkId, accountId, accountName, known },
  history,
}: {
  account: WatchedAccount
  history: ChainHistory
}): Receipt[] => {
  // After a kill the chain may lack its last second. What lies behind a known transaction is old all the same.
  const firstKnown = history.data.findIndex((tx) => known.includes(identify(tx)))
  const news = firstKnown < 0 ? history.data : history.data.slice(0, firstKnown)
  return news
    .filter(({ status, sends }) => status === EOnChainHistoryTxStatus.Success && !sends.some(isOwn))
    .flatMap((tx) => {
      const assets = addUp({ receives: tx.receives.filter(isOwn), history })
      if (assets.length === 0) return []
      return {
        id: `${networkId}:${accountId}:${identify(tx)}`,
        txid: tx.tx,
        networkId,
        accountId,
        accountName,
        time: tx.timestamp ? tx.timestamp * 1000 : Date.now(),
        assets,
        isArrived: false,
        isRead: false,
      }
    })
}
