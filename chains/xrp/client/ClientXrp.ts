import { ResponseError, UnreadableAnswerError } from '@shared/errors'
import { quoting } from '@shared/errors/quoteNode'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { readFields } from '@shared/helpers/readFields'
import { memoize } from '@shared/helpers/memoize'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { JsonRPCRequest } from '../../base/nodes/JsonRPCRequest'
import type { VaultBackground } from '../../base/types'
import type { XrpEncodedTx } from '../transactions/encodedTx'

/** What a payment needs of the ledger. */
type LedgerFields = Pick<XrpEncodedTx, 'Sequence' | 'Fee'> & { ledgerIndex: number }

/** One transaction of a validated ledger. */
type LedgerTx = {
  txid: string
  ledgerIndex: number
  fields: Record<string, unknown>
}

const isNumber = (value: unknown): value is number => Number.isSafeInteger(value)
const refuse = (question: string): never => {
  throw new UnreadableAnswerError(`The node gave no readable answer to ${question}`)
}

/** What the wallet asks of the ledger. */
export class ClientXrp {
  private readonly node: { networkId: string; backgroundApi: VaultBackground }

  /** Whether the ledger has the account. */
  readonly checkHasAccount = memoize((address: string) => this.fetchHasAccount(address), {
    max: 1,
    maxAge: getTimeDurationMs({ seconds: 30 }),
  })

  constructor(node: { networkId: string; backgroundApi: VaultBackground }) {
    this.node = node
  }

  /** Only the next number, the fee and the time are the server's to say. */
  async completePayment(payment: Partial<XrpEncodedTx>): Promise<LedgerFields> {
    const { networkId, backgroundApi } = this.node
    const [ledgerIndex, completed] = await backgroundApi.serviceAccountProfile.sendProxyRequest({
      networkId,
      body: [
        { route: 'rpc', params: { method: 'getLedgerIndex', params: [] } },
        { route: 'rpc', params: { method: 'autofill', params: [payment] } },
      ],
    })
    const { Sequence, Fee } = readFields(completed)
    if (!isNumber(ledgerIndex) || !isNumber(Sequence) || !/^\d{1,20}$/.test(String(Fee)))
      return refuse('autofill')
    return { ledgerIndex, Sequence, Fee: String(Fee) }
  }

  /** Also one that still waits for its ledger. */
  async checkIsKnown(txid: string): Promise<boolean> {
    return this.checkIsThere(this.ask('tx', { transaction: txid }), /txnnotfound|transaction not found/i)
  }

  /** What the account has signed or got since a ledger, and up to which one that very node has told all. */
  async getHistory({
    account,
    since,
  }: {
    account: string
    since: number
  }): Promise<{ transactions: LedgerTx[]; upTo: number }> {
    const range = { ledger_index_min: since, ledger_index_max: -1 }
    const answer = await this.ask('account_tx', { account, ...range, forward: true })
    const { transactions: list, ledger_index_min: from, ledger_index_max: to, marker } = answer
    if (!Array.isArray(list) || !isNumber(from) || !isNumber(to) || from > since) return refuse('account_tx')
    const transactions = list.map(readLedgerTx)
    const last = transactions.at(-1)?.ledgerIndex ?? to
    return { transactions, upTo: marker === undefined ? to : last - 1 }
  }

  private fetchHasAccount(account: string): Promise<boolean> {
    const question = this.ask('account_info', { account, ledger_index: 'validated' })
    return this.checkIsThere(question, /actnotfound|account not found/i)
  }

  private async checkIsThere(question: Promise<unknown>, missing: RegExp): Promise<boolean> {
    try {
      await question
      return true
    } catch (error) {
      if (error instanceof Error && missing.test(error.message)) return false
      throw error
    }
  }

  /** Asks where payments are sent to: the user's own node, or the one behind the wallet server. */
  private async ask(command: string, params: Record<string, unknown>): Promise<Record<string, unknown>> {
    const { networkId, backgroundApi } = this.node
    const customRpc = await backgroundApi.serviceCustomRpc.getCustomRpcForNetwork(networkId)
    const request = { route: 'rpc', params: { method: 'request', params: [{ command, ...params }] } }
    const result = customRpc?.enabled
      ? await new JsonRPCRequest(customRpc.rpc).call(command, [params])
      : readFields(
          (await backgroundApi.serviceAccountProfile.sendProxyRequest({ networkId, body: [request] }))[0],
        ).result
    if (!isPlainObject(result)) return refuse(command)
    const { error, error_message: message = error } = result
    if (message !== undefined) throw quoting(new ResponseError(String(message), result))
    return result
  }
}

/** Both forms in which nodes tell of transactions. */
function readLedgerTx(entry: unknown): LedgerTx {
  const { tx, tx_json = tx, hash, ledger_index } = readFields(entry)
  const fields = readFields(tx_json)
  const [txid, ledgerIndex] = [hash ?? fields.hash, ledger_index ?? fields.ledger_index]
  if (typeof txid !== 'string' || !isNumber(ledgerIndex)) return refuse('account_tx')
  return { txid, ledgerIndex, fields }
}
