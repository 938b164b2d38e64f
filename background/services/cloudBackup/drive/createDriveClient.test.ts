/*
 * Checks the drive client against a simulated drive served by a local device host, with Google's
 * own client reading and writing the same files as a cross-check. `signIn` gives a test its client
 * and a matching call setup for the same user. The first test follows files through upload,
 * replacement, listing and deletion. The second swaps `requests.send` or parts of the drive port
 * to produce failures, and checks that they surface as errors rather than as an empty result.
 */
import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { drive } from '@googleapis/drive'
import { afterAll, beforeAll, expect, it } from 'vitest'
import { createSimulatedCloudDrive } from '@platform/common/createSimulatedCloudDrive'
import { createMemoryRequests } from '@platform/memory/requests'
import { createMemorySecureItems } from '@platform/memory/secureItems'
import { hostTokenHeader } from '@platform/ports/hostProtocol'
import { CloudDriveRefused, CloudDriveSignInEnded, CloudDriveUnreachable } from '@shared/errors'
import { startDeviceHost, type RunningDeviceHost } from '../../../../device-host/startDeviceHost'
import { createDriveClient } from './createDriveClient'

let stateDir: string
let host: RunningDeviceHost
beforeAll(async () => {
  stateDir = await mkdtemp(join(tmpdir(), 'drive-'))
  // Port 0 lets the system pick a free one; `host.url` then tells which.
  host = await startDeviceHost({ port: 0, stateDir, pageDir: stateDir })
})
afterAll(async () => {
  // The host stops first, as the directory it was given for its state is removed next.
  await host.stop()
  await rm(stateDir, { recursive: true })
})

/** An app, and Google's own client beside it, as the same user. */
async function signIn(account = 0) {
  const requests = createMemoryRequests({ host: { origin: host.url, token: host.token } })
  const secureItems = createMemorySecureItems()
  const cloudDrive = createSimulatedCloudDrive({ requests, secureItems })
  await cloudDrive.signIn({ chooseTestAccount: async (accounts) => accounts[account] })
  const headers = {
    [hostTokenHeader]: host.token,
    authorization: `Bearer ${await cloudDrive.getAccessToken()}`,
  }
  // Two files a page, so that listing the three files made below needs a second page.
  return {
    cloudDrive,
    requests,
    client: createDriveClient({ platform: { cloudDrive, requests }, rootUrl: '', pageSize: 2 }),
    // Given once for all calls, the address is ignored.
    call: { rootUrl: host.url, headers, retry: false },
  }
}

it('keeps files that Google’s own client reads, and reads its own', async () => {
  const { client, call } = await signIn()
  const { files } = drive('v3')
  // The quote and the backslash both have to be escaped in the search query, or the lookup by name
  // would fail.
  const fileName = String.raw`Ada's \ backup.json`
  const { fileId } = await client.uploadFile({ fileName, content: '{"name":"Grüße 🌍"}' })
  const { data } = await files.get({ fileId, alt: 'media' }, { ...call, responseType: 'text' })
  expect(data).toBe('{"name":"Grüße 🌍"}')

  // The trailing line break belongs to the content and must survive, though multipart bodies use
  // the same bytes before a boundary.
  const media = { mimeType: 'application/json', body: '[1]\r\n' }
  const second = (await files.create({ requestBody: { name: fileName }, media }, call)).data.id ?? ''
  expect(await client.downloadFile({ fileId: second })).toEqual({ content: '[1]\r\n' })
  // Replacing the content makes the first file the newest again, so it now comes before `second`.
  await client.uploadFile({ fileName, fileId, content: '2' })
  expect(await client.getFileObject({ fileName })).toMatchObject({ id: fileId, name: fileName })

  await client.uploadFile({ fileName: 'other', content: '' })
  expect((await client.listFiles({ fileName })).files.map(({ id }) => id)).toEqual([fileId, second])
  const { files: all, time } = await client.listFiles()
  expect([all.length, Math.abs(time - Date.now()) < 60_000]).toEqual([3, true])
  const firstPage = await files.list({ pageSize: 2, fields: 'nextPageToken,files(id)' }, call)
  expect(firstPage.data).toMatchObject({ files: [{ id: expect.any(String) }, {}], nextPageToken: '2' })

  await files.delete({ fileId: second }, call)
  expect(await client.downloadFile({ fileId: second })).toBeUndefined()
  expect([await client.hasFile({ fileId }), await client.hasFile({ fileId: second })]).toEqual([true, false])
  await client.deleteFile({ fileId: second })
  // The id is gone, so the replacement finds nothing and a new file is made: `anew` carries the id
  // that counts from here.
  const anew = await client.uploadFile({ fileName, fileId: second, content: '3' })
  expect(await client.downloadFile(anew)).toEqual({ content: '3' })
  const stranger = await signIn(1)
  expect((await stranger.client.listFiles()).files).toEqual([])
  expect(await stranger.client.hasFile({ fileId })).toBe(false)
})

it('never takes a failure for an empty drive', async () => {
  const { client, cloudDrive, requests } = await signIn()
  const createOther = (send: typeof requests.send, drivePort = cloudDrive) =>
    createDriveClient({ platform: { cloudDrive: drivePort, requests: { ...requests, send } }, rootUrl: '' })
  const offline = createOther(() => Promise.reject(new Error('offline')))
  await expect(offline.listFiles()).rejects.toThrow(CloudDriveUnreachable)
  expect(await offline.getStatus()).toBe('ready')
  const body = new TextEncoder().encode('<h1>Welcome to the hotel’s network</h1>')
  // Status 200 alone proves nothing: the body isn't JSON, so parsing fails and the drive counts as
  // unreachable.
  const hotel = createOther(async ({ url }) => ({ status: 200, headers: {}, url, body }))
  await expect(hotel.listFiles()).rejects.toThrow(CloudDriveUnreachable)

  const full = createOther(async (request) => {
    const error = { message: 'The storage quota has been exceeded.' }
    const body = new TextEncoder().encode(JSON.stringify({ error }))
    // 403 is neither 429 nor 500 and above, so the drive's own message is kept as the reason.
    return { status: 403, headers: {}, url: request.url, body }
  })
  const refusal = full.uploadFile({ fileName: 'a', content: 'b' })
  await expect(refusal).rejects.toThrow(CloudDriveRefused)
  await expect(refusal).rejects.toMatchObject({ info: { reason: 'The storage quota has been exceeded.' } })

  // A token lives for an hour: the phone brings another one, as long as the user is signed in.
  const drivePort: typeof cloudDrive = {
    ...cloudDrive,
    getAccessToken: async ({ refused } = {}) => (refused ? cloudDrive.getAccessToken() : 'old'),
  }
  const renewing = createOther(requests.send, drivePort)
  // 'old' gets a 401, the request goes out once more with the renewed token, and the 404 then
  // means that there is no such file.
  expect(await renewing.hasFile({ fileId: 'none' })).toBe(false)
  // The user is read before the first request and again after the 401. The ids differ, so the
  // upload stops before it is sent a second time.
  const ids = ['ada', 'somebody else']
  const getUser = async () => ({ id: ids.shift() ?? '', email: '' })
  const upload = createOther(requests.send, { ...drivePort, getUser }).uploadFile({
    fileName: 'a',
    content: 'b',
  })
  await expect(upload).rejects.toThrow(CloudDriveSignInEnded)

  const ended = createOther((request) =>
    requests.send({ ...request, headers: { ...request.headers, authorization: 'Bearer ended' } }),
  )
  await expect(ended.listFiles()).rejects.toThrow(CloudDriveSignInEnded)
  // `client` shares `cloudDrive` with the failing one, so it sees that the refused token ended the
  // sign-in.
  expect(await client.getStatus()).toBe('signedOut')
})
