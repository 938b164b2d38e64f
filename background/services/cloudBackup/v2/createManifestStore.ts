import { Semaphore } from '@shared/helpers/Semaphore'
import type { CloudBackupManifest, CloudBackupManifestItem } from '@shared/types/cloudBackup'
import { runAndLogFailure } from '../../../api/runAndLogFailure'
import type { DriveClient, DriveFile } from '../drive/createDriveClient'
import { buildManifest, describeBackup, joinManifests, readBackupFile, readManifest } from './readManifest'

const filePrefix = 'KelvraBackup_V2_Rev202510--'
export const manifestFileName = `${filePrefix}manifest.json`
export const buildBackupFileName = (id: string) => `${filePrefix}${id}.json`

/**
 * The list of the backups on the drive, which takes any write: another phone may undo what this one wrote, and each may
 * have begun a list of its own. So the files themselves decide which backups there are.
 */
export function createManifestStore({ drive }: { drive: DriveClient }) {
  const turns = new Semaphore()
  /** What this phone wrote last. The drive may not list it yet. */
  let own: { userId: string; fileId: string; manifest: CloudBackupManifest } | undefined

  const getUserId = async () => (await drive.getUserInfo())?.user.id ?? ''

  const findUnnamed = async (files: DriveFile[], items: CloudBackupManifestItem[]) => {
    const namedIds = new Set(items.map(({ recordID }) => recordID))
    const unnamed = files.filter(
      ({ id, name }) => name.startsWith(filePrefix) && name !== manifestFileName && !namedIds.has(id),
    )
    const found = unnamed.map(async ({ id: recordID, name: fileName }) => {
      const file = await drive.downloadFile({ fileId: recordID })
      const backup = file && readBackupFile(file.content)
      return (backup && describeBackup({ ...backup, recordID, fileName })) ?? []
    })
    return (await Promise.all(found)).flat()
  }

  const dropDeleted = async (files: DriveFile[], items: CloudBackupManifestItem[]) => {
    const listedIds = new Set(files.map(({ id }) => id))
    const kept = items.map(async (item) => {
      const { recordID: fileId } = item
      return listedIds.has(fileId) || (await drive.hasFile({ fileId })) ? item : []
    })
    return (await Promise.all(kept)).flat()
  }

  const load = async (): Promise<{
    manifest: CloudBackupManifest
    fileIds: string[]
    files: DriveFile[]
  }> => {
    const known = own?.userId === (await getUserId()) ? own : undefined
    const { files } = await drive.listFiles()
    const listedIds = files.flatMap(({ id, name }) => (name === manifestFileName ? id : []))
    // The drive takes writes to what lies in its bin, too, and loses them later.
    const isUnlisted =
      known && !listedIds.includes(known.fileId) && (await drive.hasFile({ fileId: known.fileId }))
    const ids = isUnlisted ? [known.fileId, ...listedIds] : listedIds
    const read = await Promise.all(
      ids.map(async (fileId) => {
        const file = await drive.downloadFile({ fileId })
        return file ? [{ fileId, manifest: readManifest(file.content) }] : []
      }),
    )
    const written = read.flat()
    const joined = joinManifests([
      ...written.map(({ manifest }) => manifest),
      ...(known ? [known.manifest] : []),
    ])
    const [items, unnamed] = await Promise.all([
      dropDeleted(files, joined.items),
      findUnnamed(files, joined.items),
    ])
    return {
      manifest: joinManifests([{ ...joined, items }, buildManifest({ items: unnamed })]),
      fileIds: written.map(({ fileId }) => fileId),
      files,
    }
  }

  return {
    /** A phone whose clock was wrong calls its newest backup an old one, and the user would delete it as such. */
    read: async (): Promise<CloudBackupManifest> => {
      const { manifest, files } = await load()
      const times = new Map(files.map(({ id, modifiedTime }) => [id, Date.parse(modifiedTime)]))
      const items = manifest.items.map((item) => {
        const { recordID, dataTime } = item
        return dataTime ? { ...item, dataTime: times.get(recordID) || dataTime } : item
      })
      return joinManifests([{ ...manifest, items }])
    },

    /** Answers the manifest's id. */
    change: (
      update: (manifest: CloudBackupManifest) => Omit<CloudBackupManifest, 'total'>,
    ): Promise<string> =>
      turns.runExclusive(async () => {
        const userId = await getUserId()
        const loaded = await load()
        const manifest = buildManifest(update(loaded.manifest))
        // All phones keep the same one of several.
        const [kept, ...others] = loaded.fileIds.toSorted()
        const content = JSON.stringify(manifest)
        const { fileId } = await drive.uploadFile({ fileName: manifestFileName, content, fileId: kept })
        own = { userId, fileId, manifest }
        for (const other of others) {
          await runAndLogFailure('A second manifest stays', () => drive.deleteFile({ fileId: other }))
        }
        return fileId
      }),
  }
}
