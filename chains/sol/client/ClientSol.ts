import { AxiosError } from 'axios'
import { KelvraLocalError, KelvraServerApiError, UnreadableAnswerError } from '@shared/errors'
import { readErrorFields } from '@shared/errors/readErrorFields'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { readFields } from '@shared/helpers/readFields'
import { memoize } from '@shared/helpers/memoize'
import { getTimeDurationMs, wait } from '@shared/helpers/timingHelpers'
import { ETranslations } from '@shared/locale/ETranslations'
import { askNode } from '../../base/nodes/askNode'
import type { VaultBackground } from '../../base/types'

/** When a transaction runs out: blocks above that height don't take it any more. */
export type Lifetime = { recentBlockhash: string; lastValidBlockHeight: number }

/** What an address holds, as far as payments have to know. */
type SolanaAccount = {
  /** The program that the account belongs to. */
  owner: string
  isProgram: boolean
  lamports?: bigint
  /** Of a token's program: the token itself, which has decimals, or what somebody has of it. */
  token?: { type: string; mint?: string; owner?: string; decimals?: number; extensions?: unknown }
}

/** In the token's smallest unit. */
export type TokenHolding = { account: string; amount: bigint }

/** What the chain keeps at an address. */
export type AccountState = { lamports: bigint; program: string; data: Uint8Array }

const attempts = 5
const pauseMs = 1000

const isNumber = (value: unknown): value is number => typeof value === 'number' && Number.isSafeInteger(value)
const readText = (value: unknown): string | undefined => (typeof value === 'string' ? value : undefined)
const refuse = (method: string): never => {
  throw new UnreadableAnswerError(`The node gave no readable answer to ${method}`)
}

/** One for each account that was asked for. Nothing for those that aren't there. */
function readStates({ method, value, count }: { method: string; value: unknown; count: number }) {
  if (!Array.isArray(value) || value.length !== count) return refuse(method)
  return value.map((state): AccountState | undefined => {
    if (state === null) return undefined
    const { lamports, owner, data } = readFields(state)
    if (!isNumber(lamports) || typeof owner !== 'string' || !Array.isArray(data)) return refuse(method)
    return {
      lamports: BigInt(lamports),
      program: owner,
      data: bytesHelpers.toBuffer(String(data[0]), 'base64'),
    }
  })
}

/** What the wallet asks of the network's node. */
export class ClientSol {
  private readonly node: { networkId: string; backgroundApi: VaultBackground }

  /** Of a token's account: whose it is. */
  readonly getTokenHolder = memoize(
    async (address: string) => (await this.getAccountInfo({ address }))?.token?.owner,
    { max: 50, maxAge: getTimeDurationMs({ minute: 3 }) },
  )

  constructor(node: { networkId: string; backgroundApi: VaultBackground }) {
    this.node = node
  }

  async getLatestBlockHash(): Promise<Lifetime> {
    let failure: unknown
    for (let attempt = 0; attempt < attempts; attempt += 1) {
      try {
        const { value } = readFields(await this.ask('getLatestBlockhash', [{ commitment: 'confirmed' }]))
        const { blockhash: recentBlockhash, lastValidBlockHeight } = readFields(value)
        if (typeof recentBlockhash === 'string' && isNumber(lastValidBlockHeight)) {
          return { recentBlockhash, lastValidBlockHeight }
        }
      } catch (error) {
        failure = error
      }
      await wait(pauseMs)
    }
    // Who is offline is told so in plain words, and servers word their answers for users.
    const isWorded =
      failure instanceof AxiosError ? !failure.response : failure instanceof KelvraServerApiError
    if (isWorded) throw failure
    const { message = '', key = ETranslations.send_engine_internal_error, info } = readErrorFields(failure)
    const exceeded = new KelvraLocalError(`Solana getLatestBlockHash retry times exceeded: ${message}`)
    throw Object.assign(exceeded, { key, info, showsMessage: false })
  }

  /** Nothing for an address that the chain has no account for. */
  async getAccountInfo({ address }: { address: string }): Promise<SolanaAccount | undefined> {
    const method = 'getAccountInfo'
    const options = { encoding: 'jsonParsed', commitment: 'confirmed' }
    const { value } = readFields(await this.ask(method, [address, options]))
    if (value === null) return undefined
    const { owner, data, executable, lamports } = readFields(value)
    const { type, info } = readFields(readFields(data).parsed)
    const { mint, owner: holder, decimals, extensions } = readFields(info)
    return {
      owner: readText(owner) ?? refuse(method),
      isProgram: executable === true,
      lamports: isNumber(lamports) ? BigInt(lamports) : undefined,
      ...(typeof type === 'string' && {
        token: {
          type,
          mint: readText(mint),
          owner: readText(holder),
          decimals: isNumber(decimals) ? decimals : undefined,
          extensions,
        },
      }),
    }
  }

  /** The accounts in which somebody has a token, the fullest first. */
  async getTokenHoldings({ owner, mint }: { owner: string; mint: string }): Promise<TokenHolding[]> {
    const method = 'getTokenAccountsByOwner'
    const options = { encoding: 'jsonParsed', commitment: 'confirmed' }
    const { value } = readFields(await this.ask(method, [owner, { mint }, options]))
    if (!Array.isArray(value)) return refuse(method)
    const holdings = value.map((item): TokenHolding => {
      const { pubkey, account } = readFields(item)
      const { info } = readFields(readFields(readFields(account).data).parsed)
      const { amount } = readFields(readFields(info).tokenAmount)
      return typeof pubkey === 'string' && typeof amount === 'string' && /^\d{1,20}$/.test(amount)
        ? { account: pubkey, amount: BigInt(amount) }
        : refuse(method)
    })
    return holdings.toSorted((a, b) => Number(b.amount - a.amount))
  }

  /** What programs keep there. Nothing for an address that the chain has no account for. */
  async getAccountBytes({ address }: { address: string }): Promise<Uint8Array | undefined> {
    const method = 'getAccountInfo'
    const options = { encoding: 'base64', commitment: 'confirmed' }
    const { value } = readFields(await this.ask(method, [address, options]))
    if (value === null) return undefined
    const { data } = readFields(value)
    return Array.isArray(data) && typeof data[0] === 'string'
      ? bytesHelpers.toBuffer(data[0], 'base64')
      : refuse(method)
  }

  /** With as much of their data as is asked for: some markets keep megabytes. */
  async getAccountStates({
    addresses,
    length,
  }: {
    addresses: string[]
    length: number
  }): Promise<(AccountState | undefined)[]> {
    const method = 'getMultipleAccounts'
    const options = { encoding: 'base64', commitment: 'confirmed', dataSlice: { offset: 0, length } }
    const { value } = readFields(await this.ask(method, [addresses, options]))
    return readStates({ method, value, count: addresses.length })
  }

  /** How a transaction would leave these accounts, with or without its signatures. Nothing for one that fails. */
  async tryTransaction({
    wire,
    addresses,
  }: {
    /** Base64. */
    wire: string
    addresses: string[]
  }): Promise<(AccountState | undefined)[] | undefined> {
    const method = 'simulateTransaction'
    const encoding = 'base64'
    const signing = { sigVerify: false, replaceRecentBlockhash: true }
    const accounts = { encoding, addresses }
    const options = { ...signing, encoding, commitment: 'confirmed', accounts }
    const { value } = readFields(await this.ask(method, [wire, options]))
    const { err, accounts: states } = readFields(value)
    return err === null ? readStates({ method, value: states, count: addresses.length }) : undefined
  }

  /** The most that was lately paid for a compute unit, in millionths of a lamport, by who changed these accounts. */
  async getRecentMaxPrioritizationFees(addresses: string[]): Promise<number> {
    const method = 'getRecentPrioritizationFees'
    const answer = await this.ask(method, [addresses])
    if (!Array.isArray(answer)) return refuse(method)
    const fees = answer.map((block) => readFields(block).prioritizationFee)
    return Math.max(0, ...fees.map((fee) => (isNumber(fee) ? fee : refuse(method))))
  }

  /** In lamports: an account with so many bytes has to keep this much. */
  readonly getLeastBalance = memoize(
    async (bytes: number): Promise<bigint> => {
      const method = 'getMinimumBalanceForRentExemption'
      const lamports = await this.ask(method, [bytes])
      return isNumber(lamports) ? BigInt(lamports) : refuse(method)
    },
    { maxAge: getTimeDurationMs({ hour: 1 }) },
  )

  /** In lamports. */
  async getBalance(address: string): Promise<bigint> {
    const method = 'getBalance'
    const { value } = readFields(await this.ask(method, [address, { commitment: 'confirmed' }]))
    return isNumber(value) ? BigInt(value) : refuse(method)
  }

  /** Up to here, nothing is taken back any more. */
  async getFinalBlock(): Promise<{ slot: number; height: number }> {
    const method = 'getEpochInfo'
    const { absoluteSlot: slot, blockHeight: height } = readFields(
      await this.ask(method, [{ commitment: 'finalized' }]),
    )
    return isNumber(slot) && isNumber(height) ? { slot, height } : refuse(method)
  }

  async getEpoch(): Promise<number> {
    const method = 'getEpochInfo'
    const { epoch } = readFields(await this.ask(method, [{ commitment: 'confirmed' }]))
    return isNumber(epoch) ? epoch : refuse(method)
  }

  /** Whether a node knows a transaction, and how far that node has come. */
  async findTransaction({
    txid,
  }: {
    txid: string
  }): Promise<{ isKnown: boolean; hasFailed?: boolean; slot: number }> {
    const method = 'getSignatureStatuses'
    const { context, value } = readFields(
      await this.ask(method, [[txid], { searchTransactionHistory: true }]),
    )
    const { slot } = readFields(context)
    return Array.isArray(value) && value.length === 1 && isNumber(slot)
      ? {
          isKnown: value[0] !== null,
          hasFailed: value[0] === null ? undefined : Boolean(readFields(value[0]).err),
          slot,
        }
      : refuse(method)
  }

  private ask(method: string, params: unknown[]): Promise<unknown> {
    return askNode({ ...this.node, method, params })
  }
}
