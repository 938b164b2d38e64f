import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { LocalHistoryRow } from '@background/dbs/simple/entities/SimpleDbEntityLocalHistory'
import { checkIsFollowed } from './rowChanges'

/** The rows in which a payment waits, except on networks that the user has deleted: there, nobody may be asked. */
export async function fetchFollowedRows({
  serviceCustomRpc,
  simpleDb,
}: BackgroundApi): Promise<Map<string, LocalHistoryRow>> {
  const rows = [...(await simpleDb.localHistory.getMarkedRows())]
  const followed = rows.filter(([, row]) => checkIsFollowed({ row, now: Date.now() }))
  const answered = await Promise.all(
    followed.map(async ([key, row]) => {
      const [{ decodedTx }] = [
        ...row.pendingTxs,
        ...Object.values(row.payments).flatMap(({ refused }) => refused ?? []),
      ]
      // What can't be read of one must not hold up the others.
      const isAnswered = await serviceCustomRpc.checkIsAnswered(decodedTx).catch(() => true)
      return isAnswered ? [[key, row] as const] : []
    }),
  )
  return new Map(answered.flat())
}
