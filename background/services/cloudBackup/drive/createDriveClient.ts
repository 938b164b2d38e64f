import type { Platform } from '@platform/index'
import { longestFile } from '@platform/ports/requests'
import type { Reply, RequestOptions } from '@platform/ports/requests'
import { CloudDriveRefused, CloudDriveSignInEnded, CloudDriveUnreachable } from '@shared/errors'
import { describeStatus } from '@shared/errors/describeStatus'
import { generateUUID } from '@shared/helpers/generateUUID'
import { readFields } from '@shared/helpers/readFields'

export type DriveFile = { id: string; name: string; modifiedTime: string }
export type DriveStatus = 'unsupported' | 'signedOut' | 'ready'

/** Whatever goes wrong rejects: no answer ever counts as "there is nothing". */
export type DriveClient = {
  /** Asks nobody: also offline, a signed-in drive is ready. */
  getStatus: () => Promise<DriveStatus>
  isAvailable: () => Promise<boolean>
  getUserInfo: () => Promise<{ user: { id: string; email: string } } | undefined>
  /** Makes a new file, also beside one of the same name, unless `fileId` names one that is still there. */
  uploadFile: (options: { fileName: string; content: string; fileId?: string }) => Promise<{ fileId: string }>
  /** The newest of that name. */
  getFileObject: (options: { fileName: string }) => Promise<DriveFile | undefined>
  /**
   * The newest first. A file that was just made may still be missing. `time` is the drive's own, in milliseconds: the
   * phone's clock may be wrong by years.
   */
  listFiles: (options?: { fileName?: string }) => Promise<{ files: DriveFile[]; time: number }>
  /** Knows at once which files there are. */
  hasFile: (options: { fileId: string }) => Promise<boolean>
  /** When it was written, by the drive's own time. Nothing of a file that is gone. */
  getFileTime: (options: { fileId: string }) => Promise<number | undefined>
  downloadFile: (options: { fileId: string }) => Promise<{ content: string } | undefined>
  /** One that is gone already counts as deleted. */
  deleteFile: (options: { fileId: string }) => Promise<void>
  signOut: () => Promise<void>
}

const filesPath = '/drive/v3/files'
const uploadPath = `/upload${filesPath}`
const timeoutMs = 60_000
/** The drive may give some before it goes on with files. */
const mostIdlePages = 10

const decode = (body: Uint8Array) => new TextDecoder().decode(body)
/** A network's sign-in page comes in the drive's place, too. */
const parse = ({ body }: Reply) => {
  try {
    return readFields(JSON.parse(decode(body)))
  } catch {
    throw new CloudDriveUnreachable()
  }
}
const quote = (text: string) => `'${text.replaceAll(/['\\]/g, String.raw`\$&`)}'`

const readFile = (value: unknown): DriveFile => {
  const { id, name, modifiedTime } = readFields(value)
  if (typeof id !== 'string') throw new CloudDriveUnreachable()
  return { id, name: String(name), modifiedTime: String(modifiedTime) }
}

/** The drive's own words. */
const findReason = (reply: Reply): string | undefined => {
  try {
    const { message } = readFields(parse(reply).error)
    if (typeof message === 'string') return message
  } catch {
    // Not by the drive itself, but by something before it.
  }
  return undefined
}

const createRefusal = (reply: Reply) => {
  const isBusy = reply.status === 429 || reply.status >= 500
  const reason = isBusy ? undefined : findReason(reply)
  return new CloudDriveRefused(reason ? { info: { reason } } : { key: describeStatus(reply.status) })
}

const buildUpload = ({ fileName: name, content }: { fileName: string; content: string }) => {
  const boundary = generateUUID()
  const writePart = (text: string) =>
    `--${boundary}\r\ncontent-type: application/json; charset=UTF-8\r\n\r\n${text}\r\n`
  return {
    headers: { 'content-type': `multipart/related; boundary=${boundary}` },
    body: `${writePart(JSON.stringify({ name }))}${writePart(content)}--${boundary}--`,
  }
}

/** Google Drive's HTTP interface, version 3, as far as the app's own files go. */
export function createDriveClient({
  platform: { cloudDrive, requests },
  rootUrl,
  pageSize = 1000,
}: {
  platform: Pick<Platform, 'cloudDrive' | 'requests'>
  /** Without a slash at the end. */
  rootUrl: string
  pageSize?: number
}): DriveClient {
  const send = async (request: RequestOptions, accessToken: string): Promise<Reply> => {
    const headers = { ...request.headers, authorization: `Bearer ${accessToken}` }
    try {
      return await requests.send({ timeoutMs, ...request, url: rootUrl + request.url, headers })
    } catch {
      throw new CloudDriveUnreachable()
    }
  }

  /** Nothing where the drive has no such file. */
  const ask = async (request: RequestOptions): Promise<Reply | undefined> => {
    const user = await cloudDrive.getUser()
    const first = await cloudDrive.getAccessToken()
    if (!first) throw new CloudDriveSignInEnded()
    let reply = await send(request, first)
    if (reply.status === 401) {
      const next = await cloudDrive.getAccessToken({ refused: first })
      // Somebody else may have signed in meanwhile, whose drive must not get what was meant for this one.
      const isSameUser = (await cloudDrive.getUser())?.id === user?.id
      if (!next || !isSameUser) throw new CloudDriveSignInEnded()
      reply = await send(request, next)
    }
    if (reply.status === 404) return undefined
    if (reply.status >= 200 && reply.status < 300) return reply
    throw createRefusal(reply)
  }

  const getStatus = async (): Promise<DriveStatus> => {
    if (!(await cloudDrive.isSupported())) return 'unsupported'
    return (await cloudDrive.getUser()) ? 'ready' : 'signedOut'
  }

  const listFiles: DriveClient['listFiles'] = async ({ fileName } = {}) => {
    const files = new Map<string, DriveFile>()
    let idlePages = 0
    let answeredAt: string | undefined
    let pageToken: unknown
    do {
      const query = new URLSearchParams({
        q: `${fileName === undefined ? '' : `name = ${quote(fileName)} and `}trashed = false`,
        fields: 'nextPageToken,files(id,name,modifiedTime)',
        orderBy: 'modifiedTime desc',
        pageSize: String(pageSize),
        ...(typeof pageToken === 'string' && { pageToken }),
      })
      const reply = await ask({ url: `${filesPath}?${query}` })
      const page = reply && parse(reply)
      if (!Array.isArray(page?.files)) throw new CloudDriveUnreachable()
      const known = files.size
      for (const file of page.files.map(readFile)) files.set(file.id, file)
      idlePages = files.size > known ? 0 : idlePages + 1
      // Files that weren't told yet would count as gone.
      if (idlePages > mostIdlePages) throw new CloudDriveUnreachable()
      answeredAt = reply?.headers.date
      pageToken = page.nextPageToken
    } while (pageToken)
    const found = [...files.values()]
    return { files: found, time: Date.parse(answeredAt ?? found[0]?.modifiedTime ?? '') }
  }

  const fileUrl = (fileId: string) => `${filesPath}/${encodeURIComponent(fileId)}`
  const describeFile = async (fileId: string) => {
    const reply = await ask({ url: `${fileUrl(fileId)}?fields=id,trashed,modifiedTime` })
    const file = reply && parse(reply)
    return file?.trashed === true ? undefined : file
  }

  return {
    getStatus,
    isAvailable: async () => (await getStatus()) === 'ready',
    getUserInfo: async () => {
      const user = await cloudDrive.getUser()
      return user && { user }
    },
    uploadFile: async ({ fileName, content, fileId }) => {
      const query = '?uploadType=multipart&fields=id'
      const upload = buildUpload({ fileName, content })
      const replace = async (id: string) =>
        ask({ ...upload, url: `${uploadPath}/${encodeURIComponent(id)}${query}`, method: 'PATCH' })
      const reply =
        (fileId && (await replace(fileId))) ||
        (await ask({ ...upload, url: `${uploadPath}${query}`, method: 'POST' }))
      if (!reply) throw new CloudDriveUnreachable()
      return { fileId: readFile(parse(reply)).id }
    },
    getFileObject: async ({ fileName }) => (await listFiles({ fileName })).files[0],
    listFiles,
    hasFile: async ({ fileId }) => (await describeFile(fileId)) !== undefined,
    getFileTime: async ({ fileId }) => {
      const file = await describeFile(fileId)
      return file && Date.parse(String(file.modifiedTime))
    },
    downloadFile: async ({ fileId }) => {
      const reply = await ask({ url: `${fileUrl(fileId)}?alt=media`, maxBytes: longestFile })
      return reply && { content: decode(reply.body) }
    },
    deleteFile: async ({ fileId }) => void (await ask({ url: fileUrl(fileId), method: 'DELETE' })),
    signOut: () => cloudDrive.signOut(),
  }
}
