import BigNumber from 'bignumber.js'
import { ENotificationPushMessageMode, ENotificationPushTopicTypes } from '@shared/endpoints/serverEnums'
import type { NotificationMessage } from '@shared/types/notification'
import { writeFigure, type Reader } from '../writeFigure'
import type { Client, Receipt } from './Client'

/** Enough to know the payment by; its page has the rest. No digit before the point becomes a zero. */
const shorten = (amount: string, reader: Reader) => {
  const value = new BigNumber(amount)
  const digits = Math.max(6, value.toFixed(0, BigNumber.ROUND_DOWN).length)
  return writeFigure(value.precision(digits, BigNumber.ROUND_DOWN), reader)
}
const mostAssets = 3
const longestSymbol = 20

/** They take no room, or turn the order of what follows: of the contract's address, too. */
const unseenMarks = /[\p{Default_Ignorable_Code_Point}\p{Cf}\p{Co}\p{Cs}\u2800]/gu

/** Anybody can send tokens by the hundred, whose names are pages long. */
const cut = (symbol: string) => {
  const signs = [
    ...symbol
      .replaceAll(/[\p{Cc}\s]+/gu, ' ')
      .replaceAll(unseenMarks, '')
      .trim(),
  ]
  return signs.length > longestSymbol ? `${signs.slice(0, longestSymbol).join('')}…` : signs.join('')
}

/** Anybody can call a token "ETH", too. Only the chain's own coin goes by its name alone. */
const nameAsset = ({ symbol, token }: Receipt['assets'][number]) =>
  token ? `${cut(symbol)} (${token.slice(0, 6)}…${token.slice(-4)})` : cut(symbol)

/** Needs no words: "+1.5 ETH", and beneath it the account and the network. */
export const describeReceipt = ({
  receipt: { id, txid, networkId, accountId, accountName, assets },
  client,
  networkName,
}: {
  receipt: Receipt
  client: Client
  networkName: string
}): NotificationMessage => {
  const { info } = client
  const named = assets
    .slice(0, mostAssets)
    .map((asset) => `+${info.hideValue ? '****' : shorten(asset.amount, info)} ${nameAsset(asset)}`.trim())
  const title = assets.length > mostAssets ? [...named, '…'] : named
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
    title: title.join(', '),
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
