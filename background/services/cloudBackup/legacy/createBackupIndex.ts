import { Semaphore } from '@shared/helpers/Semaphore'
import { readFields } from '@shared/helpers/readFields'
import type { LegacyBackupEntry } from '@shared/types/legacyCloudBackup'
import type { DriveClient, DriveFile } from '../drive/createDriveClient'
import { describeLegacyBackup, hasOrigin, readLegacyBackup } from './legacyBackup'

export const INDEX_FILE_NAME = 'metadata.json'
const backupName = /^[\da-f]{8}(?:-[\da-f]{4}){3}-[\da-f]{12}$/

type BackupFile = Pick<LegacyBackupEntry, 'filename' | 'fileId'>

/**
 * The list of all phones' backups, oldest first. Two phones that write it at once undo each other's change: backups
 * that it lacks are found by their files, and stand in it again after the next write.
 */
export function createBackupIndex({
  drive,
  findIndexIdElsewhere,
}: {
  drive: DriveClient
  findIndexIdElsewhere: () => Promise<string | undefined>
}) {
  const writing = new Semaphore()
  /** A new file takes a while until it is found by its name. */
  let ownIndexId: string | undefined

  async function readAll() {
    const { files, time } = await drive.listFiles()
    const ids = new Set(files.flatMap(({ name, id }) => (name === INDEX_FILE_NAME ? id : [])))
    // The drive takes writes to what lies in its bin, too, and loses them later.
    const addUnlisted = async (fileId: string | undefined) => {
      if (fileId && !ids.has(fileId) && (await drive.hasFile({ fileId }))) ids.add(fileId)
    }
    await addUnlisted(ownIndexId)
    if (ids.size === 0) await addUnlisted(await findIndexIdElsewhere())
    const indexes = await Promise.all(
      [...ids].map(async (id) => ({ id, file: await drive.downloadFile({ fileId: id }) })),
    )
    const present = indexes.flatMap(({ id, file }) => (file ? { id, content: file.content } : []))
    const listed = new Map(
      present.flatMap(({ content }) => readEntries(content)).map((entry) => [entry.filename, entry]),
    )
    const unlisted = files.filter(({ name }) => backupName.test(name) && !listed.has(name))
    const entries = [...listed.values(), ...(await Promise.all(unlisted.map(describeFile))).flat()]
    return {
      files,
      time,
      indexIds: present.map(({ id }) => id),
      entries: entries.toSorted((a, b) => a.backupTime - b.backupTime),
    }
  }

  async function describeFile({ id: fileId, name: filename }: DriveFile): Promise<LegacyBackupEntry[]> {
    const file = await drive.downloadFile({ fileId })
    const backup = file && readLegacyBackup(file.content)
    return backup ? [describeLegacyBackup({ backup, filename, fileId })] : []
  }

  /** An empty list is written only over another one. */
  const change = (edit: (entries: LegacyBackupEntry[]) => LegacyBackupEntry[]): Promise<void> =>
    writing.runExclusive(async () => {
      const { entries, indexIds } = await readAll()
      const changed = edit(entries)
      const file = { fileName: INDEX_FILE_NAME, content: JSON.stringify(changed) }
      // Each phone may have made one. An entry that stays in any of them comes back.
      for (const fileId of indexIds) await drive.uploadFile({ ...file, fileId })
      if (indexIds.length === 0 && changed.length > 0) ownIndexId = (await drive.uploadFile(file)).fileId
    })

  /** By the drive's time, which it may not tell. One without its file is left out: it must not stand in for others. */
  async function findTimes(files: DriveFile[], entries: LegacyBackupEntry[]) {
    const found = entries.map(async (entry) => {
      const { filename, fileId } = entry
      const file = files.find(({ id, name }) => id === fileId || name === filename)
      if (file) return { entry, time: Date.parse(file.modifiedTime) }
      // A file that was just made isn't listed yet.
      const time = fileId ? await drive.getFileTime({ fileId }) : undefined
      return time === undefined ? [] : { entry, time }
    })
    return (await Promise.all(found)).flat()
  }

  return {
    /** A phone whose clock was wrong calls its newest backup an old one, and the user would delete it as such. */
    async read(): Promise<LegacyBackupEntry[]> {
      const { files, entries } = await readAll()
      const found = await findTimes(files, entries)
      return found
        .map(({ entry, time }) => ({ ...entry, backupTime: time || entry.backupTime }))
        .toSorted((a, b) => a.backupTime - b.backupTime)
    },
    /** Of one phone, with the drive's times in place of those by that phone's clock. */
    async readByDriveTime(instanceId: string): Promise<{ time: number; backups: LegacyBackupEntry[] }> {
      const { files, time: now, entries } = await readAll()
      const own = entries.filter((entry) => entry.instanceId === instanceId)
      const found = await findTimes(files, own)
      const backups = found.flatMap(({ entry, time }) => (time ? { ...entry, backupTime: time } : []))
      return { time: now, backups }
    },
    change,
    /** The files first: without its entry, a file that the drive refused to delete would lie there unseen. */
    async remove(backups: BackupFile[]): Promise<void> {
      const { files, entries } = await readAll()
      const deleted = new Set<string>()
      try {
        for (const { filename, fileId } of backups) {
          const ids = [
            fileId,
            entries.find((entry) => entry.filename === filename)?.fileId,
            ...files.flatMap(({ name, id }) => (name === filename ? id : [])),
          ]
          for (const id of new Set(ids)) if (id) await drive.deleteFile({ fileId: id })
          deleted.add(filename)
        }
      } finally {
        if (deleted.size > 0) await change((all) => all.filter(({ filename }) => !deleted.has(filename)))
      }
    },
  }
}

export type BackupIndex = ReturnType<typeof createBackupIndex>

/** A list that can't be read is made anew from the files. */
function readEntries(content: string): LegacyBackupEntry[] {
  try {
    const value: unknown = JSON.parse(content)
    return Array.isArray(value) ? value.filter(isEntry) : []
  } catch {
    return []
  }
}

function isEntry(value: unknown): value is LegacyBackupEntry {
  return typeof readFields(value).filename === 'string' && hasOrigin(value)
}
