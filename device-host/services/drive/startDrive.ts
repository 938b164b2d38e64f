/*
 * Serves the file store over HTTP. A table maps path and method to a handler. For each path,
 * createAnswer makes an answer that finds the account by the authorization header, runs the
 * handler and writes its result as JSON, as bytes or as an empty reply. A DriveError becomes a
 * JSON refusal with its status, while other errors pass on to whoever called. Tokens come from the
 * sign-in path, which works on the same store.
 */
import type { IncomingMessage } from 'node:http'
import { simulatedDriveAccounts, simulatedDriveSignInPath } from '@platform/ports/hostProtocol'
import { readBody } from '../../readBody'
import { readFields, readText } from '../../readFields'
import type { Answer, StartService } from '../Service'
import { createDriveStore, type DriveAccount } from './createDriveStore'
import { DriveError, refuseParameter } from './DriveError'
import { describeFile, listFiles } from './listFiles'
import { readUpload } from './readUpload'

type Exchange = {
  account: DriveAccount
  request: IncomingMessage
  url: URL
  /** The path's last part. */
  fileId: string
}
/** Bytes are a file's content; nothing is no content. */
type Method = (exchange: Exchange) => Promise<object | Uint8Array | undefined>

/**
 * A path with a slash at its end covers what lies right below it, so its handlers find the file's
 * id in fileId.
 */
const methods: Record<string, Record<string, Method | undefined>> = {
  '/drive/v3/about': {
    GET: async ({ account: { userId } }) => {
      // An id that isn't in the list gives no emailAddress, since JSON leaves out what is
      // undefined.
      const user = simulatedDriveAccounts.find(({ id }) => id === userId)
      return { user: { kind: 'drive#user', emailAddress: user?.email, permissionId: userId, me: true } }
    },
  },
  '/drive/v3/files': {
    GET: async ({ account, url }) => listFiles(account, url.searchParams),
  },
  '/drive/v3/files/': {
    GET: async ({ account, url: { searchParams }, fileId }) =>
      searchParams.get('alt') === 'media'
        ? account.readContent(fileId)
        : describeFile(account.read(fileId), searchParams.get('fields')),
    DELETE: async ({ account, fileId }) => {
      await account.remove(fileId)
      // Makes createAnswer reply with 204.
      return undefined
    },
  },
  '/upload/drive/v3/files': {
    POST: async ({ account, url, request }) =>
      describeFile(await account.create(await readUpload({ url, request })), url.searchParams.get('fields')),
  },
  '/upload/drive/v3/files/': {
    PATCH: async ({ account, url, request, fileId }) => {
      // The upload is read in full before replace looks the id up, so an unknown id is refused
      // only afterwards.
      const file = await account.replace(fileId, await readUpload({ url, request }))
      return describeFile(file, url.searchParams.get('fields'))
    },
  },
}

const describeRefusal = ({ status: code, reason, message }: DriveError) => ({
  error: { code, message, errors: [{ domain: 'global', reason, message }] },
})

/** Answers as Google Drive does, version 3, for two test accounts, as far as an app's own files go. */
export const startDrive: StartService = ({ openStore }) => {
  const store = createDriveStore({ openStore })

  const createAnswer =
    (path: string): Answer =>
    async ({ request, response }) => {
      // The request's url is usually just path and query, which URL can't parse without a base.
      const url = new URL(request.url ?? '', 'http://localhost')
      const send = (status: number, type: string, body: string | Uint8Array) =>
        response.writeHead(status, { 'content-type': type, 'cache-control': 'no-store' }).end(body)
      try {
        // Comes before the method is looked up, so a caller without a valid token gets 401 even
        // for a method that isn't served.
        const account = await store.openOwn(request.headers.authorization)
        const run = methods[path][request.method ?? ''] ?? refuseParameter('method')
        // For /drive/v3/files/a%2Fb this is a/b. On paths without an id it is their last word,
        // which their handlers ignore.
        const fileId = decodeURIComponent(url.pathname.split('/').at(-1) ?? '')
        const result = await run({ account, request, url, fileId })
        // An empty file is still an object and so goes out with 200, not 204.
        if (!result) response.writeHead(204).end()
        else if (result instanceof Uint8Array) send(200, 'application/octet-stream', result)
        else send(200, 'application/json', JSON.stringify(result))
      } catch (error) {
        if (!(error instanceof DriveError)) throw error
        send(error.status, 'application/json', JSON.stringify(describeRefusal(error)))
      }
    }

  return {
    answers: {
      ...Object.fromEntries(Object.keys(methods).map((path) => [path, createAnswer(path)])),
      [simulatedDriveSignInPath]: async ({ request, response }) => {
        const body = new TextDecoder().decode(await readBody({ request, maxBytes: 1000 }))
        const id = readText(readFields(JSON.parse(body)), 'id')
        // signIn itself gives a token for whatever id it gets, so this check decides who receives
        // one.
        const isKnown = simulatedDriveAccounts.some((account) => account.id === id)
        response
          .writeHead(isKnown ? 200 : 400, { 'content-type': 'application/json', 'cache-control': 'no-store' })
          .end(isKnown ? JSON.stringify({ accessToken: await store.signIn(id) }) : 'No such test account')
      },
    },
  }
}
