/*
 * Keeps the files of several accounts in three stores: owners by token hash, descriptions and
 * contents. Signing in yields a token, and opening with that token gives an account whose methods
 * work on keys under its own user id. A description and its content share one key, so writing and
 * removing touch both. The stores are opened at first use and shared from then on.
 */
import { createHash, randomBytes } from 'node:crypto'
import type { Home } from '../Service'
import { DriveError } from './DriveError'

export type StoredFile = {
  id: string
  name: string
  mimeType: string
  createdTime: string
  modifiedTime: string
  size: string
}
export type Upload = { name?: string; mimeType: string; content: Uint8Array }

/**
 * The store holds this hash in place of the token, so a lookup has to hash first.
 */
const hash = (token: string) => createHash('sha256').update(token).digest('hex')
const createId = () => randomBytes(24).toString('base64url')

const refuseId = (id: string): never => {
  throw new DriveError({ status: 404, reason: 'notFound', message: `File not found: ${id}.` })
}

/** Each account's files, and who is signed in. Two files may have one name. */
export const createDriveStore = ({ openStore }: Pick<Home, 'openStore'>) => {
  const openStores = async () => ({
    /** The account that each token belongs to. */
    tokens: await openStore<string>('driveTokens'),
    /** Both by account and file. */
    files: await openStore<StoredFile>('driveFiles'),
    contents: await openStore<Uint8Array>('driveContents'),
  })
  let opening: ReturnType<typeof openStores> | undefined
  // Keeps the promise, not its result, so that calls which come during the opening share it.
  const open = () => (opening ??= openStores())

  const openAccount = async (userId: string) => {
    const { files, contents } = await open()
    const keyOf = (id: string) => `${userId}/${id}`
    // Throws for an unknown id, so replace and remove change nothing when the file is missing.
    const read = (id: string) => files.get(keyOf(id)) ?? refuseId(id)
    const write = async (file: StoredFile, content: Uint8Array) => {
      await Promise.all([contents.put(keyOf(file.id), content), files.put(keyOf(file.id), file)])
      return file
    }
    const stamp = () => new Date().toISOString()
    return {
      userId,
      read,
      /** The character after the slash ends the account. */
      list: () => Array.from(files.getRange({ start: keyOf(''), end: `${userId}0` }), ({ value }) => value),
      // Goes through read first, so the refusal is the same whether the description or the content
      // is missing.
      readContent: (id: string) => contents.get(keyOf(read(id).id)) ?? refuseId(id),
      create: ({ name = 'Untitled', mimeType, content }: Upload) => {
        // One stamp serves both times, so a new file starts with equal createdTime and
        // modifiedTime.
        const [createdTime, size] = [stamp(), String(content.length)]
        return write(
          { id: createId(), name, mimeType, createdTime, modifiedTime: createdTime, size },
          content,
        )
      },
      replace: (id: string, { content, ...changes }: Upload) => {
        // The id and createdTime survive from the old description. An upload that has no name
        // field keeps the old name, but the type is replaced each time.
        const file = { ...read(id), ...changes, modifiedTime: stamp(), size: String(content.length) }
        return write(file, content)
      },
      remove: async (id: string) => {
        const key = keyOf(read(id).id)
        await Promise.all([files.remove(key), contents.remove(key)])
      },
    }
  }

  return {
    signIn: async (userId: string): Promise<string> => {
      const token = randomBytes(32).toString('hex')
      await (await open()).tokens.put(hash(token), userId)
      return token
    },
    openOwn: async (authorization = '') => {
      const token = authorization.replace(/^Bearer /, '')
      // An empty token ends here without opening the stores.
      const userId = token && (await open()).tokens.get(hash(token))
      if (userId) return openAccount(userId)
      const message = 'Request had invalid authentication credentials.'
      throw new DriveError({ status: 401, reason: 'authError', message })
    },
  }
}

export type DriveAccount = Awaited<ReturnType<ReturnType<typeof createDriveStore>['openOwn']>>
