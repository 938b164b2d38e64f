import BigNumber from 'bignumber.js'
import { ENotificationPushMessageMode, ENotificationPushTopicTypes } from '@shared/endpoints/serverEnums'
import type { NotificationMessage } from '@shared/types/notification'
import type { Client, Receipt } from './Client'

/** Enough to know the payment by; its page has the rest. */
const shorten = (amount: string) => new BigNumber(amount).precision(6, BigNumber.ROUND_DOWN).toFixed()

/** Needs no language: "+1.5 ETH", and beneath it the account and the network. */
export const describeReceipt = ({
  receipt: { id, txid, networkId, accountId, accountName, assets },
  client,
  networkName,
}: {
  receipt: Receipt
  client: Client
  networkName: string
}): NotificationMessage => {
  const { hideValue } = client.info
  const title = assets.map(({ amount, symbol }) => `+${hideValue ? '****' : shorten(amount)} ${symbol}`)
  // The page's names for its own pages.
  const payload = {
    screen: 'modal',
    params: {
      screen: 'MainModal',
      params: {
        screen: 'AssetDetail_HistoryDetails',
        params: { networkId, accountId: '{local_accountId}', transactionHash: txid },
      },
    },
  }
  return {
    title: title.join(', ').trim(),
    content: [accountName, networkName].filter(Boolean).join(' · '),
    badge: client.receipts.filter(({ isRead }) => !isRead).length,
    extras: {
      msgId: id,
      topic: ENotificationPushTopicTypes.accountActivity,
      mode: ENotificationPushMessageMode.page,
      payload: JSON.stringify(payload),
      params: { msgId: id, accountId },
    },
  }
}
