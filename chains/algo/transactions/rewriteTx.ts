import { Transaction } from 'algosdk'

/** By the network's names: what a payment moves, its fee, and the rounds that may take it. */
type Changes = { amt?: bigint; fee?: bigint; fv?: bigint; lv?: bigint }

/** The same transaction but for what is given. */
export const rewriteTx = (tx: Transaction, changes: Changes): Transaction =>
  Transaction.fromEncodingData(new Map([...tx.toEncodingData(), ...Object.entries(changes)]))
