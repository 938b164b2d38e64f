/*
 * Asks nodes about the account's cells and its payments, and turns the answers into balances,
 * spendable cells and claims. Most questions start from the account's lock, which `getLock` reads
 * from its address. What the wallet has sent itself comes from `getSentTxs`: it decides which
 * cells are free, supplies transactions that a node may not have yet, and tells which cells ended
 * payments have used up.
 */
import { KelvraInternalError } from '@shared/errors'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { writeAmount } from '@shared/numbers/writeAmount'
import { toDecimalOr } from '@shared/tokens/toDecimalOr'
import type { TokenDetail } from '@shared/types/serverToken'
import { describeCoin } from '../base/coins/describeCoin'
import { findEndedSource } from '../base/coins/findEndedSource'
import { getSentTxs } from '../base/coins/getSentTxs'
import { JsonRPCRequest } from '../base/nodes/JsonRPCRequest'
import { describeSpends } from '../base/payments/describeSpends'
import type {
  FetchAccountDetailsParams,
  FetchTokenDetailsParams,
  KnownPayment,
  NodeState,
  SendToNodeParams,
  TxClaims,
  TxObstacle,
} from '../base/types'
import { VaultBase } from '../base/VaultBase'
import { readAddress } from './addresses/ckbAddress'
import { checkCells } from './cells/checkCells'
import { listFreeCells } from './cells/listFreeCells'
import { readTokenFacts } from './cells/readTokenFacts'
import { fetchTxs, findFirstTx, findMissingCells, getTxStatus, listCells } from './client/askCkb'
import { toNodeForm } from './client/nodeForm'
import { tokenPrograms } from './core/deployments'
import { readNodeRefusal } from './payments/readNodeRefusal'
import { hasCoinsOnly, isSameScript, sumCapacities, sumCells, toCoin } from './transactions/ckbTx'
import type { CkbCell, CkbScript } from './transactions/ckbTx'
import { readEncodedTx } from './transactions/encodedTx'

/** What is asked of the network: cells, and what has become of payments. */
export abstract class VaultNodeBase extends VaultBase {
  /**
   * Throws rather than returning a problem, since an account's own address is expected to be
   * readable.
   */
  protected async getLock(): Promise<CkbScript> {
    const address = readAddress(await this.getAccountAddress())
    if ('problem' in address) throw new KelvraInternalError('The account has no address of Nervos CKB')
    return address.lock
  }

  /** Only the newer standard has a place for them. One issuer's tokens of both go by the same id. */
  protected override async readTokenDecimals(args: string): Promise<number | undefined> {
    // Both token programs are asked for the same arguments. If the older one has a transaction
    // too, the id is ambiguous and no decimals are given, as they could belong to the other token.
    const [tx, olderTx] = await Promise.all(
      tokenPrograms.map(({ codeHash, hashType }) =>
        findFirstTx({ ...this.network, type: { codeHash, hashType, args } }),
      ),
    )
    return tx && !olderTx ? readTokenFacts(tx)?.decimals : undefined
  }

  override async fetchAccountDetails(params: FetchAccountDetailsParams) {
    const answer = await super.fetchAccountDetails(params)
    // The cells are listed only when the frozen part is wanted; otherwise the server's answer
    // stands.
    if (!params.withFrozenBalance) return answer
    // The spread comes last, so the balances counted from cells replace those of the server.
    return { data: { data: { ...answer.data.data, ...(await this.fetchBalance()) } } }
  }

  override async fetchTokenDetails(params: FetchTokenDetailsParams) {
    const answer = await super.fetchTokenDetails(params)
    const details = answer.data.data
    // Listing the cells pays off only if the coin is among the tokens asked for.
    if (!params.withFrozenBalance || !details.some(({ info }) => info.isNative)) return answer
    const balance = await this.fetchBalance()
    const fill = (token: TokenDetail): TokenDetail => {
      // The value goes by the free part alone, like `balance`, and so leaves out coins that are
      // frozen.
      const fiatValue = toDecimalOr(0, token.price).times(balance.balanceParsed).toFixed()
      return token.info.isNative ? { ...token, ...balance, fiatValue } : token
    }
    return { data: { data: details.map(fill) } }
  }

  /** The server counts all coins. Those that lie with a token have to stay there. */
  private async fetchBalance() {
    const [lock, { decimals }] = await Promise.all([this.getLock(), this.getNetwork()])
    const cells = await listCells({ ...this.network, lock })
    // Free cells hold nothing but coins; frozen is the rest of the total. With a plain cell of 100
    // and one of 142 that also holds a token, 100 are free, 142 frozen and 242 the total.
    const [total, free] = [sumCells(cells), sumCells(cells.filter(hasCoinsOnly))]
    const write = (units: bigint) => writeAmount({ units, decimals })
    return {
      balance: String(free),
      balanceParsed: write(free),
      frozenBalance: String(total - free),
      frozenBalanceParsed: write(total - free),
      totalBalance: String(total),
      totalBalanceParsed: write(total),
    }
  }

  /** What can be spent now. */
  protected async fetchFreeCells(): Promise<CkbCell[]> {
    // Cells that waiting payments have taken drop out, and the change of those a node has accepted
    // comes in, so a next payment needn't wait for a block.
    const [lock, sent] = await Promise.all([this.getLock(), getSentTxs(this)])
    return listFreeCells({ cells: await listCells({ ...this.network, lock }), sent, lock })
  }

  /** The account's own payments may have reached one node only. */
  protected async checkCells(cells: readonly CkbCell[]): Promise<void> {
    const { pendingTxs, payments } = await getSentTxs(this)
    // Waiting payments by their transaction id. An entry without a signed transaction is skipped,
    // as there is nothing to compare with.
    const own = new Map(
      pendingTxs.flatMap(({ id }) => {
        const { signedTx } = payments[id] ?? {}
        return signedTx ? [[signedTx.txid, readEncodedTx(signedTx.encodedTx).tx] as const] : []
      }),
    )
    // Several cells may come from one transaction, so each id is asked for once, and own waiting
    // ones not at all.
    const txids = [...new Set(cells.map(({ outPoint }) => outPoint.txHash))].filter((txid) => !own.has(txid))
    // Throws if a cell differs from the output that made it, or if its transaction wasn't found.
    // The ids are computed again from the contents, so a wrong answer doesn't match.
    checkCells({ cells, txs: [...own.values(), ...(await fetchTxs({ ...this.network, txids }))] })
  }

  protected override async readNode(rpcUrl: string): Promise<NodeState> {
    const node = new JsonRPCRequest(rpcUrl)
    const bestBlockNumber = Number(await node.call('get_tip_block_number', []))
    // Handed out as a function, so the second question is asked only if the caller wants to know
    // the network.
    const checkIsOfNetwork = async () => {
      const info = await node.call('get_blockchain_info', [])
      return isPlainObject(info) && info.chain === 'ckb'
    }
    return { bestBlockNumber, checkIsOfNetwork }
  }

  protected override async sendToNode({ rpc, signedTx: { rawTx } }: SendToNodeParams): Promise<string> {
    // The signed transaction is kept as JSON text and brought into the node's form here. With
    // `passthrough` the node doesn't refuse outputs because it doesn't know their scripts.
    const params = [toNodeForm(JSON.parse(rawTx)), 'passthrough']
    return String(await new JsonRPCRequest(rpc).call('send_transaction', params))
  }

  override async isTransactionKnown({ txid }: { txid: string }): Promise<boolean> {
    const status = await getTxStatus({ ...this.network, txid })
    // A transaction counts as known from the pool up to the block; any other status, such as a
    // rejection, counts as unknown.
    return ['pending', 'proposed', 'committed'].includes(status)
  }

  override readonly readRefusal = readNodeRefusal

  /** What a server told doesn't name the cells. */
  override async describeClaims({ decodedTx }: KnownPayment): Promise<TxClaims> {
    // Without the encoded transaction there are no cells to claim, so nothing is claimed.
    if (decodedTx.encodedTx === undefined) return { exclusive: [], spends: {} }
    const { cells, tx } = readEncodedTx(decodedTx.encodedTx)
    const [lock, { decimals }] = await Promise.all([this.getLock(), this.getNetwork()])
    // Change is what returns to the account's lock without a token. `outputsData` runs parallel to
    // `outputs`, so the data is found by the output's place.
    const change = tx.outputs.filter(
      (output, at) =>
        isSameScript(output.lock, lock) &&
        hasCoinsOnly({ cellOutput: output, data: tx.outputsData[at] ?? '0x' }),
    )
    // Those that lay with a token weren't to be spent anyway.
    const coins = sumCells(cells.filter(hasCoinsOnly)) - sumCapacities(change)
    // Every cell is claimed, including those with tokens, but only plain coins count as spent:
    // plain cells of 300 with 199 in change make 101, fee included. Coins set free from a token
    // cell can make the change larger than the plain cells, and then 0 is written. This amount is
    // spread last, so it wins over one from `describeSpends` under the same key.
    return {
      exclusive: cells.map(({ outPoint }) => describeCoin(toCoin(outPoint))),
      isLocking: true,
      spends: { ...describeSpends(decodedTx), '': writeAmount({ units: coins > 0n ? coins : 0n, decimals }) },
    }
  }

  /** A cell that was there and is gone has paid for something else. Nodes forget none. */
  override async findObstacle({ decodedTx: { encodedTx } }: KnownPayment): Promise<TxObstacle | undefined> {
    const outPoints = readEncodedTx(encodedTx).cells.map(({ outPoint }) => outPoint)
    const { confirmedTxs: endedTxs } = await getSentTxs(this)
    const endedSource = findEndedSource({ coins: outPoints.map(toCoin), endedTxs })
    // What the wallet knows of its own ended payments settles the matter without asking a node.
    if (endedSource) return endedSource
    for (const { txHash: txid } of await findMissingCells({ ...this.network, outPoints })) {
      // The id is that of the transaction that made the missing cell. If it is in a block, the
      // cell did exist and has been spent; if not, the cell may be still to come, and that is no
      // obstacle.
      if ((await getTxStatus({ ...this.network, txid })) === 'committed') return { isCertain: true }
    }
    return undefined
  }
}
