/*
 * Runs the request layer against a real HTTP server on this machine. A test sets `answer`, makes a
 * request through a client or `callServer`, and then looks at the result and at `seen`, which
 * holds what reached the server. Requests to our own origin are turned to the local server just
 * below the client, so the code above still takes them for ours. `answer`, `seen`, the hooks, the
 * log and the clock's state are shared, so the tests have to run one after another.
 */
import http from 'node:http'
import type { AddressInfo } from 'node:net'
import { platform } from '@platform/index'
import { EServiceEndpointEnum } from '@shared/endpoints/EServiceEndpointEnum'
import { getEndpointsMapByDevSettings } from '@shared/endpoints/endpoints'
import { KelvraServerApiError, SecretNotSent, UnreadableAnswerError } from '@shared/errors'
import { appLocale } from '@shared/locale/appLocale'
import { en } from '@shared/locale/en'
import de from '@shared/locale/translations/de.json'
import axios from 'axios'
import { afterAll, beforeAll, beforeEach, describe, expect, it, onTestFinished, vi } from 'vitest'
import { callServer, callServerRaw } from './callServer'
import { getEndpointClient } from './getEndpointClient'
import { HEADER_REQUEST_ID_KEY } from './requestHeaders'
import { createServerError, handleServerError } from './checkReply'
import { httpClient } from './httpClient'
import { ELocalSystemTimeStatus, localSystemTime } from './localSystemTime'
import { RequestHelper, requestHelper } from './requestHelper'
import { getLoggedRequests, logRequest } from './requestLog'
import { updateInterceptorRequestHelper } from './updateInterceptorRequestHelper'

type Answer = { status?: number; headers?: http.OutgoingHttpHeaders; body?: string | Buffer }

const ownOrigin = getEndpointsMapByDevSettings({ enabled: false }).wallet
/**
 * The hooks are fields of the instance, so a spread copies them as they are before `beforeAll`
 * binds others. `overrideMethods` sits on the prototype and isn't copied.
 */
const hooksBefore = { ...requestHelper }
/**
 * 'never' leaves the request open, which the tests of timeouts and aborts need.
 */
let answer: Answer | 'never'
let seen: { url?: string; headers: http.IncomingHttpHeaders; body: string }
let origin: string

const server = http.createServer((request, response) => {
  // Another test of the same process may have left something that still asks our servers.
  if (/^\/(utility|swap|notification|earn)\//.test(request.url ?? '')) {
    // Ends before `seen` is touched, so a stray request can't replace what the running test is
    // about to look at.
    response.end()
    return
  }
  seen = { url: request.url, headers: request.headers, body: '' }
  request.on('data', (chunk) => (seen.body += chunk))
  // Answers only once the whole body is in. When the client has its reply, `seen.body` is
  // complete.
  request.on('end', () => {
    if (answer === 'never') return
    // The test's own headers come last, so they can replace the JSON content type.
    response.writeHead(answer.status ?? 200, { 'content-type': 'application/json', ...answer.headers })
    response.end(answer.body)
  })
})

beforeAll(async () => {
  // Port 0 lets the system choose a free port, so `origin` is known only after listening has
  // begun.
  await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve))
  origin = `http://127.0.0.1:${(server.address() as AddressInfo).port}`
  // As if the name of our own server pointed here.
  const send = platform.requests.send
  // `send` was taken before the spy went in; calling `platform.requests.send` in here would call
  // the spy again without end. The log is written above this point and so still sees `ownOrigin`.
  vi.spyOn(platform.requests, 'send').mockImplementation((options) =>
    send({ ...options, url: options.url.replace(ownOrigin, origin) }),
  )
  updateInterceptorRequestHelper({
    getDevSettingsPersistAtom: async () => ({ enabled: false }),
    getSettingsPersistAtom: async () => ({ locale: 'de', currencyInfo: { id: 'eur' } }),
    getSettingsValuePersistAtom: async () => ({}),
    getIpTableConfig: async () => null,
  })
})

afterAll(() => {
  vi.restoreAllMocks()
  requestHelper.overrideMethods(hooksBefore)
  // A request answered with 'never' may still hold its connection, and `close` isn't done until
  // the last one has ended.
  server.closeAllConnections()
  server.close()
})

beforeEach(() => {
  answer = { body: JSON.stringify({ code: 0, message: '', data: { a: 1 } }) }
})

const ownClient = (options: { autoHandleError?: boolean } = {}) =>
  getEndpointClient({ name: EServiceEndpointEnum.Wallet, ...options })

describe('our own servers', () => {
  it('learn who asks, and their answer carries the id of the request', async () => {
    const client = await ownClient()
    const reply = await client.post('/wallet/v1/x', { b: 2 }, { params: { c: 'ü' } })
    expect(reply.data.data).toEqual({ a: 1 })
    expect(JSON.parse(seen.body)).toEqual({ b: 2 })
    expect(seen.headers).toMatchObject({ 'x-kelvra-locale': 'de', 'x-kelvra-currency': 'eur' })
    expect(reply.$requestId).toMatch(/^[0-9a-f-]{36}$/)
    // Node gives the names of incoming headers in lower case.
    expect(reply.$requestId).toBe(seen.headers[HEADER_REQUEST_ID_KEY.toLowerCase()])

    // `addRequestHeaders` sets its headers without overwriting, so the caller's id wins over the
    // generated one.
    await client.get('/', { headers: { [HEADER_REQUEST_ID_KEY]: 'mine' } })
    expect(seen.headers['x-kelvra-request-id']).toBe('mine')
  })

  it.each([
    [
      { code: 5, message: '' },
      { autoToast: false, message: 'KelvraServer Unknown Error' },
    ],
    [
      { code: 5, message: 'No' },
      { autoToast: true, message: 'No' },
    ],
    [
      { code: 5, message: 'No', disableAutoToast: true },
      { autoToast: false, message: 'No' },
    ],
    [
      { code: 5, message: 'No', translatedMessage: 'Nein' },
      { autoToast: true, message: 'Nein' },
    ],
  ])('refuse with %j', async (envelope, expected) => {
    answer = { body: JSON.stringify(envelope) }
    // The rejection becomes a value, so several checks can look at the same error. Were the
    // request to succeed, the reply would fail the first of them.
    const error = await (await ownClient()).get('/x').catch((reason: unknown) => reason)
    expect(error).toBeInstanceOf(KelvraServerApiError)
    expect(error).toMatchObject({ ...expected, code: 5, data: { ...envelope, requestUrl: `${origin}/x` } })
    expect(error).toHaveProperty('requestId', seen.headers['x-kelvra-request-id'])

    // Without automatic handling the same envelope arrives as an ordinary reply, and
    // `handleServerError` has to throw the same error from it. Code 0 passes.
    const { data, $requestId: requestId } = await (await ownClient({ autoHandleError: false })).get('/x')
    expect(data).toEqual(envelope)
    expect(() => handleServerError({ ...data, requestId })).toThrow(expect.objectContaining(expected))
    expect(() => handleServerError({ code: 0, message: '', data: 1, requestId })).not.toThrow()
  })

  it('say in the user’s language what they only pass on', () => {
    appLocale.setLocale('de', de)
    // The locale is shared, so it is set back even when an expectation fails.
    onTestFinished(() => appLocale.setLocale('en', en))
    // For 502 and 429 the server's "no gas" is replaced, for -32000 it is quoted inside a
    // sentence, and for 400 it stays as it is.
    const texts = [502, 429, -32_000, 400].map(
      (code) => createServerError({ envelope: { code, message: 'no gas' }, requestId: '' }).message,
    )
    expect(texts).toEqual([
      'Der Server antwortet nicht. Versuche es später noch einmal.',
      'Zu viele Anfragen. Warte kurz und versuche es noch einmal.',
      'Etwas ist schiefgelaufen. Das Netzwerk oder ein Contract hat geantwortet: „no gas“',
      'no gas',
    ])
  })

  it('are called by name, and told the kind of wallet that it is about', async () => {
    const search = { networkId: 'evm--1', tags: ['a', 'b'], missing: undefined }
    expect(await callServer('fetchDefiList', search, { accountId: 'hd-1--a' })).toEqual({ a: 1 })
    // A list repeats its name for each entry, and `missing`, being undefined, leaves no trace in
    // the address.
    expect(seen.url).toBe('/wallet/v1/account/defi/list?networkId=evm--1&tags=a&tags=b')
    expect(seen.headers).toMatchObject({ 'x-kelvra-wallet-type': 'hd', 'x-kelvra-locale': 'de' })

    const account = { networkId: 'evm--1', accountAddress: '0xa' }
    // What comes back is no list of tokens, which is told from an empty one.
    const asked = callServer('fetchTokenList', account, { query: { flag: '' } })
    await expect(asked).rejects.toBeInstanceOf(UnreadableAnswerError)
    // The request did go out before its answer was refused. `query` lands in the address, even
    // with an empty value, while the parameters travel as the body.
    expect([seen.url, JSON.parse(seen.body)]).toEqual(['/wallet/v1/account/token/list?flag=', account])
    expect(seen.headers).not.toHaveProperty('x-kelvra-wallet-type')

    const refusal = { code: 5, message: 'No', data: null }
    answer = { body: JSON.stringify(refusal) }
    await expect(callServer('fetchNetworks', {})).rejects.toMatchObject({ code: 5, message: 'No' })
    // `callServerRaw` resolves with the refusal that makes `callServer` reject, so its caller has
    // to look at the code.
    const { envelope, requestId } = await callServerRaw('fetchNetworks', {})
    expect(envelope).toEqual(refusal)
    expect(requestId).toBe(seen.headers['x-kelvra-request-id'])

    answer = 'never'
    const controller = new AbortController()
    const aborted = callServer('checkHealth', {}, { signal: controller.signal }).catch(
      (reason: unknown) => reason,
    )
    setTimeout(() => controller.abort(), 50)
    // An abort must be recognisable as a cancellation, while the timeout below carries a code of
    // its own.
    expect(axios.isCancel(await aborted)).toBe(true)
    await expect(callServer('checkHealth', {}, { timeout: 50 })).rejects.toMatchObject({
      code: 'ECONNABORTED',
    })
  })

  it('hear no secret that somebody searches for', async () => {
    answer = { body: JSON.stringify({ code: 0, message: '', data: [] }) }
    const search = (keywords: string) =>
      callServer('fetchTokenDetails', { networkId: 'evm--1', accountAddress: '0xa', keywords })
    await search('wrapped staked ether of the pool')
    expect(seen.body).toContain('wrapped staked ether')
    const phrase = `${'zoo '.repeat(11)}wrong`
    // The number of words doesn't decide: the six words above go out, five times "zoo" do not.
    // Commas in place of spaces don't help a phrase through, and neither do 66 digits in a row.
    for (const typed of ['zoo zoo zoo zoo zoo', phrase, phrase.replaceAll(' ', ','), '200'.repeat(22)]) {
      await expect(search(typed)).rejects.toThrow(SecretNotSent)
    }
    // `seen` still holds the search that was let through, so none of the refused ones reached the
    // server.
    expect(seen.body).not.toContain('zoo')
  })

  it('never pass on a page or nothing at all as an answer', async () => {
    const client = await ownClient({ autoHandleError: false })
    // The page is named second in the content type and must be noticed all the same. With no
    // envelope to take a code from, the error carries the HTTP status, 200.
    answer = { headers: { 'content-type': 'x/y, text/html; charset=utf-8' }, body: '<html>' }
    await expect(client.get('/')).rejects.toMatchObject({
      className: 'KelvraServerApiError',
      code: 200,
      autoToast: true,
    })
    answer = {}
    await expect(client.get('/')).rejects.toBeInstanceOf(KelvraServerApiError)
  })
})

describe('all servers', () => {
  it('are left alone when they are not ours', async () => {
    answer = { body: '{"code":1}' }
    // Asked by its local address, the server doesn't count as ours: code 1 is plain data here, not
    // a refusal.
    const reply = await httpClient.create().get(origin)
    expect(reply.data).toEqual({ code: 1 })
    expect(Object.keys(seen.headers).filter((name) => name.startsWith('x-'))).toEqual([])
  })

  it('get forms and give bytes', async () => {
    const form = new FormData()
    form.set('log', new Blob(['line']), 'log.txt')
    // The byte 255 never occurs in UTF-8, so reading the reply as text on the way would change it.
    answer = { body: Buffer.from([0, 255]) }
    const reply = await httpClient.post<ArrayBuffer>(origin, form, { responseType: 'arraybuffer' })
    expect(new Uint8Array(reply.data)).toEqual(new Uint8Array([0, 255]))
    expect(seen.headers['content-type']).toMatch(/^multipart\/form-data; boundary=/)
    expect(seen.body).toContain('filename="log.txt"')
  })

  it('fail in ways that can be told apart', async () => {
    const client = httpClient.create({ baseURL: origin })
    answer = { status: 503, body: '{"why":"busy"}' }
    await expect(client.get('/')).rejects.toMatchObject({
      code: 'ERR_BAD_RESPONSE',
      response: { status: 503, data: { why: 'busy' } },
    })
    // Nothing is expected to listen on this port, so the connection itself fails and there is no
    // status.
    await expect(client.get('http://127.0.0.1:2/')).rejects.toMatchObject({ code: 'ERR_NETWORK' })

    answer = 'never'
    await expect(client.get('/', { timeout: 50 })).rejects.toMatchObject({ code: 'ECONNABORTED' })
    const controller = new AbortController()
    const aborted = client.get('/', { signal: controller.signal }).catch((reason: unknown) => reason)
    setTimeout(() => controller.abort(), 50)
    expect(axios.isCancel(await aborted)).toBe(true)
  })

  it('have 30 seconds to answer unless the client says otherwise', () => {
    // Only a missing timeout gets the default. A 0 is a choice and stays.
    const timeouts = [undefined, {}, { timeout: 0 }, { timeout: 5 }].map(
      (options) => httpClient.create(options).defaults.timeout,
    )
    expect(timeouts).toEqual([30_000, 30_000, 0, 5])
  })

  // The seconds are how far the server's date lies ahead of the device. The tolerance is lopsided:
  // 600 ahead is invalid, yet 600 behind is still valid, since a stored reply carries an old date.
  it.each([
    ['is a minute behind', 60, ELocalSystemTimeStatus.VALID],
    ['is behind', 600, ELocalSystemTimeStatus.INVALID],
    ['may have met an old reply', -600, ELocalSystemTimeStatus.VALID],
    ['is ahead', -3600, ELocalSystemTimeStatus.INVALID],
    ['agrees', 0, ELocalSystemTimeStatus.VALID],
  ])("tell whether the device's clock %s", async (_name, secondsAhead, status) => {
    // A Date header has whole seconds, so the time is rounded down to come back unchanged.
    const time = Math.floor(Date.now() / 1000 + secondsAhead) * 1000
    answer = { headers: { date: new Date(time).toUTCString() }, body: '{}' }
    await httpClient.get(origin)
    expect(localSystemTime).toMatchObject({ systemTimeStatus: status, lastServerTime: time })

    // A date from 1970 must leave both the status and the last server time as they were.
    answer = { headers: { date: new Date(0).toUTCString() }, body: '{}' }
    await httpClient.get(origin)
    expect(localSystemTime).toMatchObject({ systemTimeStatus: status, lastServerTime: time })
  })
})

it('keeps the last requests for support, without what could be a secret', async () => {
  answer = { headers: { 'set-cookie': 'a=b' }, body: '{"code":0}' }
  const headers = { Authorization: 'secret', 'X-Kelvra-Request-Token': 'secret' }
  await (await ownClient()).post('/wallet/v1/x?address=secret', 'secret', { headers })
  await httpClient.get(`${origin}/v3/secret`, { headers })
  await httpClient.get('http://127.0.0.1:2/secret').catch(() => undefined)
  // `sendAndLog` doesn't wait for the log, so the entry may come after the request has failed.
  // Polling until the newest entry is the failed one also makes the order below reliable.
  await expect.poll(() => getLoggedRequests()[0]).toMatchObject({ serverError: 'ECONNREFUSED' })
  const [, others, own] = getLoggedRequests()
  expect(others).toMatchObject({ url: origin, status: 200, requestHeaders: {} })
  // The query is cut off, and the path stays because the server is ours. For the other server
  // above only the origin is kept.
  expect(own).toMatchObject({ method: 'POST', url: `${ownOrigin}/wallet/v1/x`, hasRequestBody: true })
  expect(own.requestHeaders).toHaveProperty('X-Kelvra-Locale', 'de')
  expect(JSON.stringify(getLoggedRequests())).not.toContain('secret')

  // The start times 0 to 1000 make 1001 entries, one more than is kept. The entry with 0 drops
  // out, and 1000 down to 1 remain, newest first.
  for (let count = 0; count < 1001; count++) {
    await logRequest({ request: { url: origin }, startTime: count })
  }
  expect(getLoggedRequests().map(({ startTime }) => startTime)).toEqual(
    Array.from({ length: 1000 }, (_, index) => 1000 - index),
  )
})

// A fresh instance is needed, as the shared one has been given hooks by `beforeAll`.
it('says when the settings are asked for before start-up has bound them', () =>
  expect(new RequestHelper().getIpTableConfig()).rejects.toThrow(
    'Not implemented, please call overrideMethods',
  ))
