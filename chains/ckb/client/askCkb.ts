import { UnreadableAnswerError } from '@shared/errors'
import { collectPages } from '@shared/helpers/collectPages'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { readFields } from '@shared/helpers/readFields'
import { askNode } from '../../base/nodes/askNode'
import { askSameNode } from '../../base/nodes/askSameNode'
import type { JsonRpcCall } from '../../base/nodes/JsonRPCRequest'
import { unwrapAnswer } from '../../base/nodes/readAnswer'
import type { VaultBackground } from '../../base/types'
import type { CkbCell, CkbOutPoint, CkbScript, CkbTx } from '../transactions/ckbTx'
import { isSameScript, isTx } from '../transactions/ckbTx'
import { fromNodeForm, readCell, toNodeForm } from './nodeForm'

export type Network = { backgroundApi: VaultBackground; networkId: string }

/** Cells come by pages of so many. */
const PAGE = 500
/** In shannons for 1000 bytes. Nodes take no less. */
const LEAST_FEE_RATE = 1000

/** Only the server's nodes surely keep an index of cells, which others may go without. */
async function askServer(
  { backgroundApi: { serviceAccountProfile }, networkId }: Network,
  calls: JsonRpcCall[],
): Promise<unknown[]> {
  const body = calls.map(([method, params]) => ({ route: 'rpc', params: { method, params } }))
  return (await serviceAccountProfile.sendProxyRequest({ networkId, body })).map(unwrapAnswer)
}

/** All that a lock has, in blocks. */
export async function listCells({ lock, ...network }: Network & { lock: CkbScript }): Promise<CkbCell[]> {
  const searchKey = toNodeForm({
    script: lock,
    scriptType: 'lock',
    scriptSearchMode: 'exact',
    withData: true,
  })
  const cells = await collectPages({
    fetchPage: async (cursor: unknown = null) => {
      const params = [searchKey, 'asc', `0x${PAGE.toString(16)}`, cursor]
      const [page] = await askServer(network, [['get_cells', params]])
      if (!isPlainObject(page) || !Array.isArray(page.objects)) {
        throw new UnreadableAnswerError('The network told no readable cells')
      }
      const items: unknown[] = page.objects
      return { items, next: items.length < PAGE ? undefined : page.last_cursor }
    },
    keyOf: (cell) => JSON.stringify(readFields(cell).out_point),
  })
  return cells
    .flatMap((cell) => readCell(cell) ?? [])
    .filter(({ cellOutput }) => isSameScript(cellOutput.lock, lock))
}

/** What others pay, in shannons for 1000 bytes. */
export async function getFeeRate(network: Network): Promise<string> {
  const [statistics] = await askServer(network, [['get_fee_rate_statistics', []]]).catch(() => [])
  const median = isPlainObject(statistics) ? Number(statistics.median) : 0
  return String(Math.max(LEAST_FEE_RATE, median || 0))
}

/** Those that the node has. Whether they are what was asked for, their ids tell. */
export async function fetchTxs({ txids, ...network }: Network & { txids: string[] }): Promise<CkbTx[]> {
  if (txids.length === 0) return []
  const answers = await askServer(
    network,
    txids.map((txid) => ['get_transaction', [txid]]),
  )
  return answers.flatMap((answer) => {
    const tx = isPlainObject(answer) ? fromNodeForm(answer.transaction) : undefined
    return isTx(tx) ? [tx] : []
  })
}

/** The transaction that made the first cell of a type. */
export async function findFirstTx({ type, ...network }: Network & { type: CkbScript }) {
  const searchKey = toNodeForm({ script: type, scriptType: 'type', scriptSearchMode: 'exact' })
  const [page] = await askServer(network, [['get_transactions', [searchKey, 'asc', '0x1', null]]])
  const { objects } = readFields(page)
  const { tx_hash: txid } = readFields(Array.isArray(objects) ? objects[0] : undefined)
  if (typeof txid !== 'string') return undefined
  const [tx] = await fetchTxs({ ...network, txids: [txid] })
  return tx?.outputs.some((output) => output.type && isSameScript(output.type, type)) ? tx : undefined
}

/** Which of the cells somebody has spent, or nobody has made yet. */
export async function findMissingCells({
  outPoints,
  ...network
}: Network & { outPoints: CkbOutPoint[] }): Promise<CkbOutPoint[]> {
  const calls = outPoints.map((outPoint): JsonRpcCall => ['get_live_cell', [toNodeForm(outPoint), false]])
  const answers = await askSameNode({ ...network, calls })
  return outPoints.filter((_, at) => {
    const answer = answers[at]
    if (!isPlainObject(answer)) throw new UnreadableAnswerError('The node gave no readable answer')
    return answer.status !== 'live'
  })
}

/** "committed" is in a block. Nodes also remember what they have refused. */
export async function getTxStatus({ txid, ...network }: Network & { txid: string }): Promise<string> {
  const answer = await askNode({ ...network, method: 'get_transaction', params: [txid] })
  const status = isPlainObject(answer) ? answer.tx_status : undefined
  return isPlainObject(status) ? String(status.status) : 'unknown'
}
