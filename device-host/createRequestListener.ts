import type { IncomingMessage, ServerResponse } from 'node:http'
import { answerDeviceCall } from './answerDeviceCall'
import { answerWalletCall, isWalletPath } from './answerWalletCall'
import { isDevicePath } from './callDevice'
import { checkCaller } from './checkCaller'
import { checkToken } from './checkToken'
import { HttpError } from './HttpError'
import { createPageServer } from './page/createPageServer'
import type { WalletServer } from './walletServer/createWalletServer'

/** Lets the wallet's own page in and nobody else, and hands each request to who answers it. */
export const createRequestListener = ({
  origin,
  token,
  pageDir,
  walletServer,
  ca,
}: {
  origin: string
  token: string
  pageDir: string
  walletServer: Promise<WalletServer>
  ca?: string
}) => {
  const servePage = createPageServer({ pageDir, token })
  const { host } = new URL(origin)

  const answer = async (request: IncomingMessage, response: ServerResponse): Promise<void> => {
    const { headers } = request
    if (!request.url?.startsWith('/')) throw new HttpError({ status: 400, message: 'Not a path' })
    const url = new URL(origin + request.url)
    const path = url.pathname

    if (isDevicePath(path)) {
      checkCaller({ headers, origin })
      checkToken({ headers, token })
      if (request.method !== 'POST') throw new HttpError({ status: 405, message: 'Calls are posted' })
      return answerDeviceCall({ path, request, response, ca })
    }
    if (isWalletPath(path)) {
      checkCaller({ headers, origin })
      return answerWalletCall({ url, request, response, walletServer: await walletServer })
    }
    // The browser keeps the wallet's data under one address, so there is only one.
    if (headers.host === host.replace('localhost', '127.0.0.1') && request.method === 'GET') {
      response.writeHead(307, { location: url.href }).end()
      return
    }
    checkCaller({ headers, origin, mayBeOpened: true })
    return servePage({ path, request, response })
  }

  return (request: IncomingMessage, response: ServerResponse): void => {
    response.setHeader('x-content-type-options', 'nosniff')
    answer(request, response).catch((error: unknown) => {
      // Whoever asked is gone: a closed or reloaded page is no failure.
      if (response.destroyed) return
      if (!(error instanceof HttpError)) console.error(error)
      if (response.headersSent) {
        response.destroy()
        return
      }
      const { status, message } =
        error instanceof HttpError ? error : { status: 500, message: 'The device host failed' }
      response.writeHead(status, { 'content-type': 'text/plain; charset=utf-8' }).end(message)
    })
  }
}
