/*
 * Defines the rows for facts that single chains add to a transaction. Each one names a label and a
 * way to read its field from the extra info; the shared factory does the rest, and hides a row
 * whose reader finds nothing.
 */
import { memoLabel } from '@chains/display'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { ETranslations } from '@shared/locale/ETranslations'
import { writeTokenAmount } from '@shared/tokens/writeTokenAmount'
import { createTxExtraInfo } from './createTxExtraInfo'

/**
 * Anything but an object gives undefined, which the factory takes as absent. The fee limit is
 * written with this too.
 */
export const writeCoins = (coins: unknown): string | undefined =>
  isPlainObject(coins)
    ? writeTokenAmount({ amount: String(coins.amount), symbol: String(coins.symbol) })
    : undefined

/**
 * Because of the missing text, an internal transfer without a memo still gets a row, with dashes
 * and this hint.
 */
const memo = { label: memoLabel, missing: ETranslations.send_memo_desc }

export const TxExtraInfoAlgo = createTxExtraInfo({ ...memo, read: ({ note }) => note })
export const TxExtraInfoCosmos = createTxExtraInfo({ ...memo, read: (extraInfo) => extraInfo.memo })
export const TxMemoTon = createTxExtraInfo({ ...memo, read: (extraInfo) => extraInfo.memo })
/** What a token's own contracts get to work with. */
export const TxAttachedCoinsTon = createTxExtraInfo({
  label: { id: ETranslations.sig_attached_coins_label },
  read: ({ attachedCoins }) => writeCoins(attachedCoins),
})
/**
 * A tag of 0 survives, since the factory only replaces null and undefined before it turns the
 * value into text: 0 becomes "0", which counts as present.
 */
export const TxExtraInfoXrp = createTxExtraInfo({ ...memo, read: ({ destinationTag }) => destinationTag })
/**
 * The label has to follow the spread, or the memo's would replace it.
 */
export const TxExtraInfoDnx = createTxExtraInfo({
  ...memo,
  label: 'Payment ID',
  read: ({ paymentId }) => paymentId,
})
/** What a new holder's place in a token's contract costs. */
export const TxStorageDeposit = createTxExtraInfo({
  label: { id: ETranslations.sig_storage_deposit_label },
  read: ({ storageDeposit }) => writeCoins(storageDeposit),
})
/** What the recipient's token account costs, if the transaction opens it. */
export const TxExtraInfoSol = createTxExtraInfo({
  label: { id: ETranslations.sig_account_rent_label },
  read: ({ createTokenAccountFee }) => writeCoins(createTokenAccountFee),
})
