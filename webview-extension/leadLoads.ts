import { fileReason } from '@platform/ports/webViewExtension'
import { allowFrame } from './allowFrame'
import type { Concern, Tab } from './Concern'
import type { Protocol } from './debuggingProtocol'
import type { Session } from './sessions'

type Request = Protocol.Fetch.requestPausedPayload
const isReply = ({ responseStatusCode, responseErrorReason }: Request) =>
  responseStatusCode !== undefined || responseErrorReason !== undefined

const readRedirect = ({ responseStatusCode = 0, responseHeaders = [], request }: Request) => {
  const target = responseHeaders.find(({ name }) => /^location$/i.test(name))?.value
  const isRedirect = responseStatusCode >= 300 && responseStatusCode < 400
  return isRedirect && target && URL.canParse(target, request.url)
    ? new URL(target, request.url).href
    : undefined
}

/** Sites in frames can't have files kept, and the browser says nothing of it. */
const isFile = (headers: readonly Protocol.Fetch.HeaderEntry[]) =>
  headers.some(
    ({ name, value }) =>
      (/^content-disposition$/i.test(name) && /^\s*attachment/i.test(value)) ||
      (/^content-type$/i.test(name) && /^\s*application\/(octet-stream|zip)/i.test(value)),
  )

const toBase64 = (text: string) => {
  let bytes = ''
  for (const byte of new TextEncoder().encode(text)) bytes += String.fromCharCode(byte)
  return btoa(bytes)
}

/** Leads the loads of sites. Those of frames within them only stay away from the wallet's address. */
export const leadLoads = ({ walletOrigin, findName, tell }: Tab): Concern => {
  const isWallet = (url: string) => URL.canParse(url) && new URL(url).origin === walletOrigin

  const refuse = (session: Session, { requestId }: Request, errorReason: Protocol.Network.ErrorReason) =>
    session.send('Fetch.failRequest', { requestId, errorReason })

  /** Of the last seconds. While a load is on its way, the page that began it answers nothing. */
  const tellOfTap = async (session: Session, frame: string) => {
    const { frameId = '' } = session
    // There, the page's own code can't answer for the browser.
    const { executionContextId: contextId } = await session.send('Page.createIsolatedWorld', { frameId })
    const expression = 'navigator.userActivation.isActive'
    const { result } = await session.send('Runtime.evaluate', { expression, contextId })
    if (result.value === true) tell({ frame, kind: 'tapped' })
  }

  /** A reply to a frame that the wallet opened. */
  const answer = async (session: Session, paused: Request, frame: string) => {
    const { requestId, request, responseErrorReason, responseStatusCode = 200, responseHeaders = [] } = paused
    const { url } = request
    if (responseErrorReason) {
      // The page has changed its mind, or the wallet has.
      if (responseErrorReason !== 'Aborted') tell({ frame, kind: 'failed', url, reason: responseErrorReason })
      return session.send('Fetch.continueRequest', { requestId })
    }
    const redirect = readRedirect(paused)
    if (redirect && !redirect.startsWith('https:')) {
      // The wallet decides whether to show it: the browser would refuse it without a word.
      await refuse(session, paused, 'Aborted')
      // The answer to a form.
      if (session.parent) await tellOfTap(session, frame)
      tell({ frame, kind: 'leaves', url: redirect, isByUser: false })
      return undefined
    }
    if (!redirect && isFile(responseHeaders)) {
      tell({ frame, kind: 'failed', url, reason: fileReason })
      return refuse(session, paused, 'Aborted')
    }
    const headers = redirect || isWallet(url) ? undefined : allowFrame(responseHeaders)
    if (!headers) return session.send('Fetch.continueRequest', { requestId })
    const { body, base64Encoded } = await session.send('Fetch.getResponseBody', { requestId })
    return session.send('Fetch.fulfillRequest', {
      requestId,
      responseCode: responseStatusCode,
      responseHeaders: headers,
      body: base64Encoded ? body : toBase64(body),
    })
  }

  const lead = async (session: Session, paused: Request) => {
    const { requestId, frameId, request, redirectedRequestId } = paused
    if (!session.parent && !isReply(paused) && !isWallet(request.url)) {
      const going = session.send('Fetch.continueRequest', { requestId })
      // The site's first request doesn't wait for the busy page to answer. The reply needs the name.
      findName(frameId).catch(() => undefined)
      return going
    }
    const isOfWallet = !session.parent && !(await findName(frameId))
    if (isOfWallet) return session.send('Fetch.continueRequest', { requestId })
    const isOwnFrame = !session.parent || (!session.parent.parent && session.frameId === frameId)
    const frame = isOwnFrame ? await findName(frameId) : undefined
    if (isReply(paused)) {
      return frame ? answer(session, paused, frame) : session.send('Fetch.continueRequest', { requestId })
    }
    if (isWallet(request.url)) return refuse(session, paused, 'BlockedByClient')
    // A frame's first load is asked for by the wallet. Any later one would stand in the wallet's own history.
    const isLater = frame && session.parent && !redirectedRequestId && request.method === 'GET'
    if (!isLater) return session.send('Fetch.continueRequest', { requestId })
    await refuse(session, paused, 'Aborted')
    await tellOfTap(session, frame)
    const { result } = await session.send('Runtime.evaluate', {
      expression: 'navigator.userActivation.hasBeenActive',
    })
    tell({
      frame,
      kind: 'leaves',
      url: request.url + (request.urlFragment ?? ''),
      isByUser: result.value === true,
    })
    return undefined
  }

  return {
    prepare: (session) => {
      const patterns = (['Request', 'Response'] as const).map((requestStage) => ({
        resourceType: 'Document' as const,
        requestStage,
      }))
      session.send('Fetch.enable', { patterns }).catch(() => undefined)
    },
    hear: ({ session, method, params }) => {
      // The frame may be gone meanwhile.
      if (method === 'Fetch.requestPaused') lead(session, params).catch(() => undefined)
    },
  }
}
