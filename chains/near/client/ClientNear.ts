/*
 * Asks NEAR nodes about accounts, keys, blocks, contracts and transactions, and turns their loose
 * JSON into checked values. Questions about state go through query, which also throws errors that
 * arrive inside an answer; all requests end in ask. An answer of the wrong shape throws instead of
 * passing for "no", so callers can tell a missing account or transaction from a node that gave no
 * usable reply.
 */
import { ResponseError, UnreadableAnswerError } from '@shared/errors'
import { quoting } from '@shared/errors/quoteNode'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { readFields } from '@shared/helpers/readFields'
import { askNode } from '../../base/nodes/askNode'
import type { VaultBackground } from '../../base/types'
import { readNodeProblem } from './readNodeProblem'

/** Blocks may still be taken back unless they are final. */
type Finality = 'optimistic' | 'final'

/**
 * Beyond the safe range JSON.parse may already have rounded a number, and a rounded nonce would be
 * a wrong one.
 */
const isNumber = (value: unknown): value is number => typeof value === 'number' && Number.isSafeInteger(value)
/**
 * Returns never, so it can stand in an expression where a value is expected.
 */
const refuse = (method: string): never => {
  throw new UnreadableAnswerError(`The node gave no readable answer to ${method}`)
}

/** What the wallet asks of the network's node. */
export class ClientNear {
  private readonly node: { networkId: string; backgroundApi: VaultBackground }

  constructor(node: { networkId: string; backgroundApi: VaultBackground }) {
    this.node = node
  }

  /** The keys that may sign for an account, each with the first number that it hasn't used. */
  async getAccessKeys({
    address,
    finality = 'optimistic',
  }: {
    /**
     * With "optimistic" the newest blocks count too, so a nonce used a moment ago is seen sooner
     * than with "final".
     */
    address: string
    finality?: Finality
  }): Promise<{
    keys: { pubkey: string; nonce: number }[]
    /** How far the chain had come then. */
    blockNumber: number
  }> {
    const method = 'view_access_key_list'
    const answer = await this.query({ request_type: method, account_id: address, finality })
    const { keys, block_height: blockNumber } = readFields(answer)
    if (!Array.isArray(keys) || !isNumber(blockNumber)) return refuse(method)
    return {
      blockNumber,
      keys: keys.map((key) => {
        const { public_key: pubkey, access_key } = readFields(key)
        const { nonce } = readFields(access_key)
        // The node gives the last number used; 7 there becomes 8 here. One unreadable key fails
        // the whole list.
        return typeof pubkey === 'string' && isNumber(nonce) ? { pubkey, nonce: nonce + 1 } : refuse(method)
      }),
    }
  }

  /** The newest one that every node has or will have. */
  async getBestBlock(): Promise<{ blockHash: string; blockNumber: number }> {
    const { header } = readFields(await this.ask('block', { finality: 'final' }))
    const { hash: blockHash, height: blockNumber } = readFields(header)
    return typeof blockHash === 'string' && isNumber(blockNumber)
      ? { blockHash, blockNumber }
      : refuse('block')
  }

  async checkAccountExists(address: string): Promise<boolean> {
    const method = 'view_account'
    try {
      const answer = await this.query({ request_type: method, account_id: address, finality: 'optimistic' })
      // Existing accounts have an amount, even when it is zero, so its presence is tested and not
      // its value.
      return 'amount' in readFields(answer) || refuse(method)
    } catch (error) {
      // Only these wordings mean that the account is missing. Other failures are thrown on, or a
      // node in trouble would make a recipient look nonexistent.
      if (/unknown_account|account \S+ (does not|doesn't) exist/.test(readNodeProblem(error))) return false
      throw error
    }
  }

  /** Asks a contract something that changes nothing. */
  async callView({
    contract,
    method,
    args,
  }: {
    contract: string
    method: string
    args: object
  }): Promise<unknown> {
    // Nodes take the arguments as base64 of their JSON text.
    const answer = await this.query({
      request_type: 'call_function',
      finality: 'optimistic',
      account_id: contract,
      method_name: method,
      args_base64: bytesHelpers.bytesToText(bytesHelpers.utf8ToBytes(JSON.stringify(args)), 'base64'),
    })
    const { result } = readFields(answer)
    // The result comes as a list of bytes holding JSON: 110, 117, 108, 108 spells null, which is
    // returned as a value and not refused.
    return Array.isArray(result)
      ? JSON.parse(bytesHelpers.bytesToText(Uint8Array.from(result)))
      : refuse(method)
  }

  /** Whether a node has a transaction in a block. */
  async findTransaction({ txid, address }: { txid: string; address: string }): Promise<boolean> {
    const method = 'tx'
    const question = { tx_hash: txid, sender_account_id: address, wait_until: 'NONE' }
    try {
      // A wait of "NONE" asks for the present state without waiting for execution.
      const { final_execution_status: status } = readFields(await this.ask(method, question))
      // "NONE" leaves it open: that node has asked another one.
      return typeof status === 'string' && status !== 'NONE' ? true : refuse(method)
    } catch (error) {
      // The refusal above is thrown inside the try and so passes through here as well. False is
      // kept for a node that says it doesn't know the transaction.
      if (/unknown_transaction|transaction \S+ (does not|doesn't) exist/.test(readNodeProblem(error)))
        return false
      throw error
    }
  }

  private async query(params: Record<string, unknown>): Promise<unknown> {
    const answer = await this.ask('query', params)
    const { error } = readFields(answer)
    // A node can report a failure in the body of an otherwise successful reply. Without this check
    // it would reach callers as data.
    if (typeof error === 'string') throw quoting(new ResponseError(error, answer))
    return answer
  }

  private ask(method: string, params: Record<string, unknown>): Promise<unknown> {
    // A spread copies own properties only, so networkId and backgroundApi must be fields of the
    // object handed in, not getters of its class.
    return askNode({ ...this.node, method, params })
  }
}
