import { UnreadableAnswerError } from '@shared/errors'
import { readFields } from '@shared/helpers/readFields'
import { memoize } from '@shared/helpers/memoize'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { askNode } from '../../base/nodes/askNode'
import type { VaultBackground } from '../../base/types'
import { findJettonMaster } from '../addresses/findJettonMaster'
import { genAddressFromAddress, parseAddress, writeAddressForms } from '../addresses/tonAddress'
import type { TonAddress } from '../addresses/tonAddress'
import { readBagOfCellsText, writeBagOfCellsText } from '../cells/bagOfCells'
import type { Cell } from '../cells/Cell'
import { CellBuilder } from '../cells/CellBuilder'
import { CellReader } from '../cells/CellReader'
import { readJettonDecimals } from './readJettonDecimals'
import { readWalletPayment } from './readWalletPayment'
import type { WalletPayment } from './readWalletPayment'

/** The most that nodes give at once. */
const searchedTransactions = 100

const refuse = (method: string): never => {
  throw new UnreadableAnswerError(`The node gave no readable answer to ${method}`)
}

/** The node's word may change: a liar is replaced. */
const memory = { max: 50, maxAge: getTimeDurationMs({ minute: 3 }) }

/** A jetton by its own contract. */
export type HeldJetton = {
  master: string
  /** Not only the node says so. */
  isProven: boolean
}

/** What the wallet asks of the network's node. */
export class ClientTon {
  private readonly node: { networkId: string; backgroundApi: VaultBackground }

  /** Where somebody's jettons lie, by the jetton's own contract. */
  readonly getJettonWallet = memoize(
    async ({ master, owner }: { master: string; owner: string }): Promise<string> => {
      const ownerCell = new CellBuilder().storeAddress(parseAddress(owner)).build()
      const stack = [['tvm.Slice', writeBagOfCellsText(ownerCell)]]
      const [wallet] = await this.runGetMethod({ address: master, method: 'get_wallet_address', stack })
      return writeAddressForms(readAddress(wallet)).bounceAddress
    },
    memory,
  )

  private readonly readJettonWallet = memoize(async (address: string): Promise<HeldJetton> => {
    const { code, data } = readFields(await this.ask('getAddressInformation', { address }))
    const proven = readProvenMaster({ address, code, data })
    if (proven) return { master: proven, isProven: true }
    const [, , master] = await this.runGetMethod({ address, method: 'get_wallet_data' })
    return { master: writeAddressForms(readAddress(master)).bounceAddress, isProven: false }
  }, memory)

  constructor(node: { networkId: string; backgroundApi: VaultBackground }) {
    this.node = node
  }

  /** How many payments a wallet has made, and the time in seconds up to which the node knows that. */
  async getWallet(address: string): Promise<{ sequenceNo: number; time: number }> {
    const method = 'getAddressInformation'
    const { state, data, sync_utime: time } = readFields(await this.ask(method, { address }))
    if (typeof time !== 'number') return refuse(method)
    if (state === 'uninitialized') return { sequenceNo: 0, time }
    if (state !== 'active' || typeof data !== 'string') return refuse(method)
    return { sequenceNo: Number(new CellReader(readBagOfCellsText(data)).readUint(32)), time }
  }

  /** Who has only received so far has no contract yet. */
  async hasContract(address: string): Promise<boolean> {
    const method = 'getAddressInformation'
    const { state } = readFields(await this.ask(method, { address }))
    return typeof state === 'string' ? state !== 'uninitialized' : refuse(method)
  }

  /** The newest ones that have got into blocks. */
  async getPayments(address: string): Promise<WalletPayment[]> {
    const method = 'getTransactions'
    const transactions = await this.ask(method, { address, limit: searchedTransactions })
    if (!Array.isArray(transactions)) return refuse(method)
    return transactions.flatMap((transaction) => {
      const { data } = readFields(transaction)
      return (typeof data === 'string' ? readWalletPayment(data) : refuse(method)) ?? []
    })
  }

  /** The jetton that a message to this contract moves for its owner. Nothing for one that only pretends to hold some. */
  async findJetton({
    jettonWallet,
    owner,
  }: {
    jettonWallet: string
    owner: string
  }): Promise<HeldJetton | undefined> {
    const jetton = await this.readJettonWallet(jettonWallet)
    const genuine = await this.getJettonWallet({ master: jetton.master, owner })
    return genuine === genAddressFromAddress(jettonWallet).bounceAddress ? jetton : undefined
  }

  /** Whose NFT a contract is, by TEP-62. Fails for all others. */
  async getNftOwner(address: string): Promise<string> {
    const [, , , owner] = await this.runGetMethod({ address, method: 'get_nft_data' })
    return writeAddressForms(readAddress(owner)).nonBounceAddress
  }

  /** Nothing where the contract leaves that to a file elsewhere. */
  async findJettonDecimals(master: string): Promise<number | undefined> {
    const [, , , content] = await this.runGetMethod({ address: master, method: 'get_jetton_data' })
    return readJettonDecimals(readCell(content))
  }

  private async runGetMethod({
    address,
    method,
    stack = [],
  }: {
    address: string
    method: string
    stack?: string[][]
  }): Promise<unknown[]> {
    const answer = readFields(await this.ask('runGetMethod', { address, method, stack }))
    const isDone = answer.exit_code === 0 || answer.exit_code === 1
    return isDone && Array.isArray(answer.stack) ? answer.stack : refuse(method)
  }

  private ask(method: string, params: Record<string, unknown>): Promise<unknown> {
    return askNode({ ...this.node, method, params })
  }
}

function readProvenMaster({
  address,
  code,
  data,
}: {
  address: string
  code: unknown
  data: unknown
}): string | undefined {
  if (typeof code !== 'string' || typeof data !== 'string') return undefined
  try {
    return findJettonMaster({ address, code: readBagOfCellsText(code), data: readBagOfCellsText(data) })
  } catch {
    return undefined
  }
}

function readCell(item: unknown): Cell {
  const [, value] = Array.isArray(item) ? item : []
  const { bytes } = readFields(value)
  return typeof bytes === 'string' ? readBagOfCellsText(bytes) : refuse('runGetMethod')
}

const readAddress = (item: unknown): TonAddress =>
  new CellReader(readCell(item)).readAddress() ?? refuse('runGetMethod')
