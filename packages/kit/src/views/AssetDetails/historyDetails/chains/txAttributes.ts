import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { ETranslations } from '@shared/locale/ETranslations'
import { formatWholeAmount } from '@shared/numbers/formatWholeAmount'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { HistoryBlockProps } from './HistoryBlockProps'

type Message = { id: ETranslations; values?: Record<string, string> }
export type TxAttribute = { label: string | Message; value: string | Message }

type Tx = Pick<HistoryBlockProps, 'decodedTx' | 'txDetails'>

/** What the chain's own code has noted; what is missing is left out. */
function list({ decodedTx: { extraInfo } }: Tx, labels: Record<string, TxAttribute['label']>): TxAttribute[] {
  if (!isPlainObject(extraInfo)) return []
  return Object.entries(labels).flatMap(([field, label]) => {
    const value = extraInfo[field]
    return value == null || value === '' ? [] : [{ label, value: String(value) }]
  })
}

export const listDynexAttributes = (tx: Tx) => list(tx, { paymentId: 'Payment ID' })

export function listLightningAttributes(tx: Tx): TxAttribute[] {
  const own = list(tx, { description: { id: ETranslations.global_description }, preImage: 'Preimage' })
  const { preimage } = tx.txDetails ?? {}
  if (!preimage || own.some(({ label }) => label === 'Preimage')) return own
  return [...own, { label: 'Preimage', value: preimage }]
}

/** A note may be no text at all, so its bytes follow. */
export function listAlgorandAttributes({ decodedTx: { extraInfo } }: Tx): TxAttribute[] {
  const note = isPlainObject(extraInfo) ? extraInfo.note : undefined
  if (typeof note !== 'string') return []
  const bytes = bytesHelpers.bytesToText(bytesHelpers.utf8ToBytes(note), 'base64')
  return [{ label: { id: ETranslations.global_Note }, value: `${note}(${bytes})` }]
}

/** A ledger has no number 0, but a destination tag may be it. */
export function listXrpAttributes(tx: Tx): TxAttribute[] {
  const ledgers = list(tx, {
    ledgerIndex: { id: ETranslations.wallet_ledger_index },
    lastLedgerSequence: { id: ETranslations.wallet_last_ledger_sequence },
  })
  return [
    ...ledgers.filter(({ value }) => value !== '0'),
    ...list(tx, { destinationTag: { id: ETranslations.wallet_destination_tag } }),
  ]
}

export function listTronAttributes({ txDetails }: Tx): TxAttribute[] {
  const { receipt } = txDetails ?? {}
  if (!receipt) return []
  const { energyUsageTotal = 0, netUsage = 0, netFee = 0, netFeeCost = 0 } = receipt
  // Bandwidth that was paid for isn't counted as used.
  const bandwidth = netFee > 0 && netFeeCost > 0 ? toDecimal(netFee).div(netFeeCost).toFixed() : `${netUsage}`
  const values = { num_1: formatWholeAmount(`${energyUsageTotal}`), num_2: formatWholeAmount(bandwidth) }
  return [
    {
      label: { id: ETranslations.global_resources },
      value: { id: ETranslations.global_energy_bandwidth_num, values },
    },
  ]
}
