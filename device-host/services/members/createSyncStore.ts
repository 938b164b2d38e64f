import { VUDAD_CLOUD_SYNC_CREATE_GENESIS_TIME } from '@shared/endpoints/serverEnums'
import { VUDAD_MASTER_PASSWORD_CHANGED_CODE } from '@shared/endpoints/VUDAD_MASTER_PASSWORD_CHANGED_CODE'
import type { ServerSyncItem } from '@shared/types/serverSyncItem'
import type { SyncCheck, SyncCheckReply, SyncDownload, SyncUpload } from '@shared/types/syncRequests'
import { ServerError } from '../ServerError'
import type { Member, MemberBook } from './createMemberBook'

/** Later than names that nobody chose, earlier than every change. */
const firstUndatedTime = VUDAD_CLOUD_SYNC_CREATE_GENESIS_TIME + 1

/** Of two undated versions the one that came first counts, or two devices would keep a name of their own each. */
const rankTime = ({ dataTimestamp = firstUndatedTime - 0.5 }: { dataTimestamp?: number }, now: number) =>
  Math.min(dataTimestamp, now)

const checkPassword = ({ pwdHash }: Member, ...named: string[]) => {
  if (named.every((name) => name === pwdHash)) return
  throw new ServerError({
    code: VUDAD_MASTER_PASSWORD_CHANGED_CODE,
    message: 'Another backup password is set',
  })
}

/** What members sync, sealed. Each call is one synchronous step, as all changes of the book are. */
export const createSyncStore = ({ book, now = Date.now }: { book: MemberBook; now?: () => number }) => ({
  check: (
    token: string,
    { localData, onlyCheckLocalDataType, pwdHash }: SyncCheck,
  ): Promise<SyncCheckReply> =>
    book.changeMember(token, ({ member, syncItems }) => {
      checkPassword(member, pwdHash)
      const serverTime = now()
      const reply: SyncCheckReply = { obsoleted: [], diff: [], updated: [], deleted: [], serverTime, pwdHash }
      for (const local of localData) {
        const item = syncItems.get(local.key)
        const lead = item ? rankTime(item, serverTime) - rankTime(local, serverTime) : -1
        if (lead < 0) reply.obsoleted.push(local.key)
        // Deletions, too: their keys alone wouldn't tell the device whether its own change is later.
        else if (item && lead > 0) reply.updated.push(item)
      }
      const known = new Set(localData.map(({ key }) => key))
      reply.diff = syncItems
        .list()
        .filter(
          ({ key, dataType, isDeleted }) =>
            !isDeleted && !known.has(key) && !onlyCheckLocalDataType.includes(dataType),
        )
      return reply
    }),

  download: (token: string, { includeDeleted, start = 0, limit, pwdHash }: SyncDownload) =>
    book.changeMember(token, ({ member, syncItems }) => {
      checkPassword(member, pwdHash)
      const items = syncItems.list().filter(({ isDeleted }) => includeDeleted || !isDeleted)
      return { serverData: items.slice(start, limit === undefined ? undefined : start + limit), pwdHash }
    }),

  readLock: (token: string): Promise<ServerSyncItem | undefined> =>
    book.changeMember(token, ({ syncItems }) => syncItems.list().find(({ dataType }) => dataType === 'Lock')),

  /** By the time it answers, later ones are cut, here and on the device: both have to agree. */
  upload: (token: string, upload: SyncUpload): Promise<{ hasChanged: boolean; serverTime: number }> =>
    book.changeMember(token, ({ member, syncItems, setPwdHash }) => {
      const { pwdHash } = upload
      const items = [...upload.localData, ...(upload.isFlush && upload.lock ? [upload.lock] : [])]
      if (upload.isFlush) {
        checkPassword(member, upload.expectedPwdHash)
        checkPassword({ ...member, pwdHash }, ...items.map((item) => item.pwdHash))
        setPwdHash(pwdHash)
        syncItems.clear()
      } else checkPassword(member, pwdHash, ...items.map((item) => item.pwdHash))
      const serverTime = now()
      const newer = items.filter((item) => {
        const stored = syncItems.get(item.key)
        return !stored || rankTime(item, serverTime) > rankTime(stored, serverTime)
      })
      for (const item of newer) {
        syncItems.put({
          ...item,
          dataTimestamp: Math.min(item.dataTimestamp ?? firstUndatedTime, serverTime),
        })
      }
      return { hasChanged: upload.isFlush || newer.length > 0, serverTime }
    }),
})
