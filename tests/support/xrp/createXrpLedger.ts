import { decode, dropsToXrp, hashes, isValidAddress, verifySignature } from 'xrpl'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { createScriptedChain } from '../createScriptedChain'

const fee = 12
const reserve = 1_000_000
const firstCoins = 100_000_000

const read = (value: unknown) => (isPlainObject(value) ? value : {})
const refuse = (words: string): never => {
  throw new Error(words)
}

/** The ledger's rules for payments, as far as wallets meet them. Its own library reads what is signed. */
export function createXrpLedger() {
  /** Drops by address, of those that are there. All others find coins with their first look. */
  const balances = new Map<string, number>()
  const payments: { txid: string; ledgerIndex: number; fields: Record<string, unknown> }[] = []
  /** Nothing is there yet. */
  const strangers = new Set<string>()
  const ledger = { index: 1000, shownFee: '0.000012', trick: {} }

  const readBalance = (address: string) => balances.get(address) ?? (strangers.has(address) ? 0 : firstCoins)
  const nextNumber = (address: string) =>
    7 + payments.filter(({ fields }) => fields.Account === address).length

  function accept(blob: string): string {
    const txid = hashes.hashSignedTx(blob)
    if (payments.some((payment) => payment.txid === txid)) {
      return refuse('The exact transaction was already in this ledger.')
    }
    if (!verifySignature(blob)) refuse('fails local checks: Invalid signature.')
    const fields: Record<string, unknown> = { ...decode(blob) }
    const [from, to] = [String(fields.Account), String(fields.Destination)]
    const [amount, cost] = [Number(fields.Amount), Number(fields.Fee)]
    if (Number(fields.Sequence) < nextNumber(from)) refuse('This sequence number has already passed.')
    if (Number(fields.Sequence) > nextNumber(from)) refuse('Missing/inapplicable prior transaction.')
    if (Number(fields.LastLedgerSequence) < ledger.index) refuse('Ledger sequence too high.')
    if (cost < fee) refuse('Fee insufficient.')
    if (amount + cost > readBalance(from) - reserve) refuse('Insufficient XRP balance to send.')
    balances.set(from, readBalance(from) - amount - cost)
    balances.set(to, readBalance(to) + amount)
    strangers.delete(to)
    payments.push({ txid, ledgerIndex: ledger.index, fields })
    ledger.index += 1
    return txid
  }

  function answer({ command, ...params }: Record<string, unknown>): unknown {
    const account = String(params.account)
    if (command === 'account_info') {
      return strangers.has(account) ? refuse('Account not found.') : { account_data: { Account: account } }
    }
    if (command === 'tx') {
      return payments.find(({ txid }) => txid === params.transaction) ?? refuse('Transaction not found.')
    }
    const since = Number(params.ledger_index_min)
    const transactions = payments
      .filter(({ ledgerIndex, fields }) => ledgerIndex >= since && fields.Account === account)
      .map(({ txid: hash, ledgerIndex: ledger_index, fields: tx_json }) => ({ hash, ledger_index, tx_json }))
    return { ledger_index_min: since, ledger_index_max: ledger.index - 1, transactions }
  }

  const chain = createScriptedChain({
    networkId: presetNetworksMap.xrp.id,
    readAddress: (text) => (isValidAddress(text) ? text : undefined),
    readBalance: ({ address }) => String(dropsToXrp(Math.max(0, readBalance(address) - reserve))),
    describeAccount: () => ({ frozenBalance: String(reserve), frozenBalanceParsed: '1' }),
    estimateFee: () => ({ baseFee: ledger.shownFee }),
    accept,
    callNode: ({ method, params }) => {
      const [request] = Array.isArray(params) ? params : []
      if (method === 'getLedgerIndex') return ledger.index
      if (method === 'request') return { result: answer(read(request)) }
      const { Account } = read(request)
      const filledIn = { Sequence: nextNumber(String(Account)), Fee: String(fee), Flags: 0 }
      return { ...read(request), ...filledIn, ...ledger.trick }
    },
  })
  return { ...chain, ledger, payments, strangers, readBalance }
}
