import { isPlainObject } from '@shared/helpers/isPlainObject'
import { ETranslations } from '@shared/locale/ETranslations'
import { createTxExtraInfo } from './createTxExtraInfo'

// Exchanges ask for these under any of the three names.
const memoLabel = 'Memo/Tag/Note'

export const TxExtraInfoAlgo = createTxExtraInfo({ label: memoLabel, read: ({ note }) => note })
export const TxExtraInfoCosmos = createTxExtraInfo({ label: memoLabel, read: ({ memo }) => memo })
export const TxExtraInfoTon = createTxExtraInfo({ label: memoLabel, read: ({ memo }) => memo })
export const TxExtraInfoXrp = createTxExtraInfo({
  label: memoLabel,
  read: ({ destinationTag }) => destinationTag,
})
export const TxExtraInfoDnx = createTxExtraInfo({ label: 'Payment ID', read: ({ paymentId }) => paymentId })
/** What the recipient's token account costs, if the transaction opens it. */
export const TxExtraInfoSol = createTxExtraInfo({
  label: { id: ETranslations.sig_account_rent_label },
  read: ({ createTokenAccountFee: rent }) =>
    isPlainObject(rent) ? `${String(rent.amount)} ${String(rent.symbol)}` : undefined,
})
