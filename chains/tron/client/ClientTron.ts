/*
 * Asks two parties about the chain: a server, through the background API, for built transactions
 * and account resources, and nodes, through JSON-RPC, for blocks, receipts, decimals and code.
 * Answers arrive as unknown values and are checked or converted before they are returned.
 * Questions that belong together go to the node in one call, so that their answers describe the
 * same state. Times are taken from the newest block and handed on in milliseconds.
 */
import { KelvraInternalError, UnreadableAnswerError } from '@shared/errors'
import { hexHelpers } from '@shared/helpers/hexHelpers'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { readFields } from '@shared/helpers/readFields'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { ETranslations } from '@shared/locale/ETranslations'
import type { AccountResource } from '@shared/types/accountResource'
import { askSameNode } from '../../base/nodes/askSameNode'
import type { JsonRpcCall } from '../../base/nodes/JsonRPCRequest'
import { DECIMALS_CALL, readWord } from '../../base/numbers/decimalsCall'
import type { VaultBackground } from '../../base/types'
import type { TronEncodedTx } from '../transactions/encodedTx'
import type { TronRawData } from '../core/rawData'
import { readBuiltTx } from '../core/readBuiltTx'
import { toHexAddress } from '../addresses/tronAddress'
import { signatureOf } from '../transactions/steps'
import type { TronOrder } from '../transactions/TronOrder'
import { toJsonRpcUrl } from './nodeUrls'

/**
 * `false` asks for the block without its full transactions; just the time and the hash are needed
 * here.
 */
const newestBlock: JsonRpcCall = ['eth_getBlockByNumber', ['latest', false]]
const lastingMs = getTimeDurationMs({ minute: 1 })
/** Whoever reads all that a device shows needs longer, or would sign what is over. */
const slowLastingMs = getTimeDurationMs({ minute: 10 })

/** What ties a transaction to its time. */
export type TronLifetime = Required<
  Pick<TronRawData, 'ref_block_bytes' | 'ref_block_hash' | 'expiration' | 'timestamp'>
>

/** What the wallet asks of the network: the server builds transactions, and nodes tell what became of them. */
export class ClientTron {
  private readonly node: { networkId: string; backgroundApi: VaultBackground }

  constructor(node: { networkId: string; backgroundApi: VaultBackground }) {
    this.node = node
  }

  /**
   * The answers come in two shapes. For a coin payment the answer is the transaction itself, while
   * a contract call wraps it beside a result, which `readCallAnswer` has to find true.
   */
  async buildTx({ method, params, contract, maxFeeLimit }: TronOrder): Promise<TronEncodedTx> {
    const answer = await this.askServer({ method, params })
    const builtTx = method === 'transactionBuilder.sendTrx' ? answer : readCallAnswer(answer)
    if (!builtTx) {
      // For a contract call, `params[1]` holds the signature of the called function. It serves the
      // wording of the error and nothing else; what isn't an approval is named a transfer.
      const kind = params[1] === signatureOf('approve') ? 'approve' : 'transfer'
      throw new KelvraInternalError({
        message: `Unable to build token ${kind} transaction`,
        key: ETranslations.global_server_error,
      })
    }
    return readBuiltTx({ builtTx, contract, maxFeeLimit })
  }

  /** Whether a node has a transaction in a block, and how far that very node has come, in milliseconds. */
  async findTransaction({ txid }: { txid: string }): Promise<{ isKnown: boolean; time: number }> {
    // Asked together, because "not in a block" means little without knowing how far that node has
    // come: a node that lags behind may simply not have seen the block yet.
    const [transaction, block] = await this.askNode([
      ['eth_getTransactionByHash', [`0x${txid}`]],
      newestBlock,
    ])
    // Only null means that the transaction isn't there. A missing or odd answer must throw, or a
    // payment could be taken for absent because of a broken node.
    if (!(transaction === null || isPlainObject(transaction))) {
      throw new UnreadableAnswerError('The node gave no readable answer about a transaction')
    }
    return { isKnown: transaction !== null, time: readBlock(block).time }
  }

  /** Nothing while the node has no receipt. */
  async checkHasFailed({ txid }: { txid: string }): Promise<boolean | undefined> {
    const [receipt] = await this.askNode([['eth_getTransactionReceipt', [`0x${txid}`]]])
    const { status } = readFields(receipt)
    // "0x0" gives true, for failed, and "0x1" gives false. A missing status stays undefined and
    // isn't turned into a number.
    return status === undefined ? undefined : Number(status) === 0
  }

  /** A transaction names a recent block, and gets into those of the minutes after it. */
  async getLifetime({ isSlow }: { isSlow: boolean }): Promise<TronLifetime> {
    const [block] = await this.askNode([newestBlock])
    const { time, id } = readBlock(block)
    // The id begins with the block's height, in eight bytes.
    if (!/^[0-9a-f]{64}$/i.test(id)) throw new UnreadableAnswerError('The node gave no readable block')
    // With an id that begins "00000000003a5e4b47c9dc89341b300d", the reference bytes are "5e4b",
    // the last two bytes of the height, and the reference hash is "47c9dc89341b300d", the eight
    // bytes after it. Both times count from the block's time and not from the device's clock, so a
    // wrong clock can't shorten or stretch the lifetime: it ends 60000 ms after the block, or
    // 600000 ms if slow.
    return {
      ref_block_bytes: id.slice(12, 16),
      ref_block_hash: id.slice(16, 32),
      timestamp: time,
      expiration: time + (isSlow ? slowLastingMs : lastingMs),
    }
  }

  /** Of a token, as its contract tells them. */
  async getDecimals(token: string): Promise<number> {
    // JSON-RPC takes the 20 bytes without Tron's version byte: "41a614…" becomes "0xa614…".
    const address = `0x${toHexAddress(token).slice(2)}`
    // The token is named as its own caller, as no account is at hand here and reading decimals
    // changes nothing.
    const call = { from: address, to: address, data: DECIMALS_CALL }
    const [answer] = await this.askNode([['eth_call', [call, 'latest']]])
    return readWord(answer)
  }

  async hasCode(address: string): Promise<boolean> {
    const [code] = await this.askNode([['eth_getCode', [`0x${toHexAddress(address).slice(2)}`, 'latest']]])
    if (typeof code !== 'string') throw new UnreadableAnswerError('The node gave no code')
    // "0x" and "0x00" mean that there is no contract at the address; "0x6080" means that there is
    // one.
    return !/^0x0*$/.test(code)
  }

  async getResources({ address }: { address: string }): Promise<AccountResource[]> {
    const answer = await this.askServer({ method: 'trx.getAccountResources', params: [address] })
    if (!isPlainObject(answer)) throw new UnreadableAnswerError('The server gave no readable answer')
    // What is 0 is left out.
    const add = (...names: string[]) => names.reduce((sum, name) => sum + Number(answer[name] ?? 0), 0)
    const energy = { total: add('EnergyLimit'), used: add('EnergyUsed') }
    // Bandwidth has two sources that are added up. With freeNetLimit 600, NetLimit 400,
    // freeNetUsed 100 and no NetUsed, the total is 1000 and 900 are available.
    const bandwidth = { total: add('freeNetLimit', 'NetLimit'), used: add('freeNetUsed', 'NetUsed') }
    // Use can exceed the limit, for example 50 used of a total of 0; `available` then stays at 0
    // and doesn't go negative.
    return [
      { name: ETranslations.bandwidth_energy_energy, ...energy },
      { name: ETranslations.bandwidth_energy_bandwidth, ...bandwidth },
    ].map(({ name, total, used }) => ({ name, total, available: Math.max(0, total - used) }))
  }

  private async askServer(params: { method: string; params: unknown[] }): Promise<unknown> {
    const { networkId, backgroundApi } = this.node
    const body = [{ route: 'tronweb', params }]
    // The request is a batch of one, so its answer is the first of the list. An empty list gives
    // undefined, which the callers treat as a failure.
    const [answer] = await backgroundApi.serviceAccountProfile.sendProxyRequest({ networkId, body })
    return answer
  }

  private askNode(calls: JsonRpcCall[]): Promise<unknown[]> {
    // The spread copies own properties only, so the network id and the background API must be own
    // fields of `node`, not getters of its class.
    return askSameNode({ ...this.node, toUrl: toJsonRpcUrl, calls })
  }
}

/**
 * Gives the transaction only if the result says true; otherwise undefined, which makes `buildTx`
 * throw.
 */
const readCallAnswer = (answer: unknown): unknown =>
  isPlainObject(answer) && isPlainObject(answer.result) && answer.result.result === true
    ? answer.transaction
    : undefined

function readBlock(block: unknown): { time: number; id: string } {
  const { timestamp, hash } = readFields(block)
  const time = Number(timestamp) * 1000
  // Written as a negated comparison so that NaN is refused too; `time <= 0` would let it through.
  if (!(time > 0)) throw new UnreadableAnswerError('The node gave no readable block')
  // The hash isn't checked here. A missing one becomes the text "undefined", which `getLifetime`
  // refuses by its pattern and `findTransaction` doesn't use.
  return { time, id: hexHelpers.stripHexPrefix(String(hash)) }
}
