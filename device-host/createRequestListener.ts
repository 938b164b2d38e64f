/*
 * Takes each HTTP request through a fixed order of tests, where the first that fits decides who
 * answers. Branches run their own checks before handing on, so a new branch needs its own too, and
 * its place in the order matters. Checks and handlers refuse by throwing, and the listener at the
 * end turns what they throw into a reply.
 */
import type { IncomingMessage, ServerResponse } from 'node:http'
import { hostChallengeHeader, hostKeyPath, pictureField, picturePath } from '@platform/ports/hostProtocol'
import { checkCaller } from './access/checkCaller'
import { checkPictureCaller } from './access/checkPictureCaller'
import { checkToken } from './access/checkToken'
import { checkUser } from './access/checkUser'
import type { Access } from './access/createAccess'
import { HttpError } from './HttpError'
import { createPageServer } from './page/createPageServer'
import { createSealedPageServer } from './page/createSealedPageServer'
import { createTestSiteServer } from './page/createTestSiteServer'
import { servePicture } from './page/servePicture'
import { serviceWorker } from './page/serviceWorker'
import { readBody } from './readBody'
import { answerServerCall } from './services/answerServerCall'
import type { RunningServices } from './services/startServices'

/** Lets the wallet's own page in and nobody else, and hands each request to who answers it. */
export const createRequestListener = ({
  origin,
  access,
  pageDir,
  services,
}: {
  origin: string
  access: Access
  pageDir: string
  services: RunningServices
}) => {
  // The page server writes this into the HTML it serves, so a page knows the key's name and the
  // current challenge.
  const servePage = createPageServer({ pageDir, greeting: `${access.keyName} ${access.challenge}` })
  const sealedPages = createSealedPageServer({ pageDir })
  const testSite = createTestSiteServer({ pageDir })
  const otherHosts = ['127.0.0.1', '[::1]'].map((name) => `${name}:${new URL(origin).port}`)

  /** Lets a browser in, which then has the key. */
  const sellKey = async (request: IncomingMessage, response: ServerResponse): Promise<void> => {
    await checkUser(request)
    const code = await readBody({ request, maxBytes: 100 })
    const key = access.useCode(new TextDecoder().decode(code))
    if (!key) throw new HttpError({ status: 403, message: 'The code is wrong or was used' })
    response
      .writeHead(200, { 'content-type': 'application/octet-stream', 'cache-control': 'no-store' })
      .end(key)
  }

  /** What is refused here was not done: a page that was open while the host began anew may ask again. */
  const checkPage = async ({ headers, socket }: IncomingMessage, response: ServerResponse): Promise<void> => {
    checkCaller({ headers, origin })
    // Set before the token is checked, so that a refusal for a wrong token carries the challenge
    // too: the error reply keeps headers set earlier.
    response.setHeader(hostChallengeHeader, access.challenge)
    checkToken({ headers, token: access.token })
    await checkUser({ socket })
  }

  const answer = async (request: IncomingMessage, response: ServerResponse): Promise<void> => {
    const { headers } = request
    // The path is glued to the origin below; without its leading slash it would run on into the
    // host or port.
    if (!request.url?.startsWith('/')) throw new HttpError({ status: 400, message: 'Not a path' })
    const url = new URL(origin + request.url)
    const path = url.pathname

    // Comes before all other branches, so a worker's script is answered alike at every path and
    // under every host name.
    if (headers['service-worker'] === 'script') {
      const type = { 'content-type': 'text/javascript', 'cache-control': 'no-store' }
      response.writeHead(200, { ...type, 'service-worker-allowed': '/' }).end(serviceWorker)
      return
    }
    if (path === hostKeyPath) {
      checkCaller({ headers, origin })
      return sellKey(request, response)
    }
    if (path === picturePath) {
      checkPictureCaller({ headers, origin })
      await checkUser(request)
      response.setHeader('access-control-allow-origin', origin)
      return servePicture({ address: url.searchParams.get(pictureField) ?? '', request, response })
    }
    // An exact path wins, then its folder: `/a/b/c` tries `/a/b/c` and `/a/b/`, but never `/a/`.
    // Keys that end in a slash thus answer for what lies directly below.
    const answerOwnPath = services.answers[path] ?? services.answers[path.slice(0, path.lastIndexOf('/') + 1)]
    if (answerOwnPath) {
      await checkPage(request, response)
      return answerOwnPath({ request, response })
    }
    if (services.isServerPath(path)) {
      await checkPage(request, response)
      return answerServerCall({ url, request, response, services })
    }
    // The browser keeps the wallet's data under one address, so there is only one.
    if (otherHosts.includes(headers.host ?? '') && request.method === 'GET') {
      const showPage = services.pages[path]
      if (showPage) {
        await checkUser(request)
        return showPage({ url, response })
      }
      if (testSite.has(path)) return testSite.serve({ path, response })
      // The address was built from the origin, so path and query stay and only the host changes.
      response.writeHead(307, { location: url.href }).end()
      return
    }
    if (sealedPages.has(path)) {
      checkCaller({ headers, origin })
      return sealedPages.serve({ path, response })
    }
    // Whatever no branch took ends here, unknown paths included; the page server chooses between
    // file, first page and 404.
    checkCaller({ headers, origin, mayBeOpened: true })
    return servePage({ path, request, response })
  }

  return (request: IncomingMessage, response: ServerResponse): void => {
    // Set before anything can fail, so error replies carry it as well.
    response.setHeader('x-content-type-options', 'nosniff')
    answer(request, response).catch((error: unknown) => {
      // Whoever asked is gone: a closed or reloaded page is no failure.
      if (response.destroyed) return
      // An HttpError is an expected refusal and its message goes to the caller. Anything else is
      // logged here, and the caller learns only that the host failed.
      if (!(error instanceof HttpError)) console.error(error)
      // The status is already sent and can't change; cutting the connection shows the browser that
      // the reply is incomplete.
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
