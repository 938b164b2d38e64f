import type { TransactionData } from '@mysten/sui/transactions'
import type { TxObstacle } from '../../base/types'
import type { ObjectVersion } from '../client/fetchVersions'
import { listUsedRefs } from './listUsedRefs'

type Network = {
  getEpoch: () => Promise<bigint>
  getVersions: (ids: string[]) => Promise<ObjectVersion[]>
  isKnown: () => Promise<boolean>
}

/** A payment can't get in after its last epoch, nor once a coin of it has changed. */
export async function findObstacle({
  txid,
  data,
  ...network
}: Network & { txid: string; data: TransactionData }): Promise<TxObstacle | undefined> {
  const { Epoch, ValidDuring } = data.expiration ?? {}
  const end = Epoch ?? ValidDuring?.maxEpoch
  const passed = end == null ? 0n : (await network.getEpoch()) - BigInt(end)
  const isOver = passed > 0n
  if (!isOver && !(await checkIsOvertaken({ ...network, txid, data }))) return undefined
  if (await network.isKnown()) return undefined
  // Nodes may forget what is older.
  return isOver ? { hasRunOut: true, isCertain: passed === 1n } : {}
}

async function checkIsOvertaken({
  txid,
  data,
  getVersions,
}: Pick<Network, 'getVersions'> & { txid: string; data: TransactionData }): Promise<boolean> {
  const refs = listUsedRefs(data)
  const found = await getVersions(refs.map(({ objectId }) => objectId))
  // One that was joined with another is gone.
  return found.some((now, index) =>
    typeof now === 'object'
      ? now.version > BigInt(refs[index]?.version ?? now.version) && now.lastTxid !== txid
      : now === 'gone',
  )
}
