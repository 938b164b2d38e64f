import { afterEach, expect, it, vi } from 'vitest'
import { platform } from '@platform/index'
import { verifyWebSocketEndpoint } from './verifyWebSocketEndpoint'

afterEach(() => void vi.restoreAllMocks())

it.each([
  ['my.server', ['https://my.server/health', 'http://my.server/health'], 'https://my.server'],
  ['my.server:80', ['http://my.server:80/health'], 'http://my.server:80'],
  ['http://my.server/', ['http://my.server/health', 'https://my.server/health'], 'http://my.server/'],
  ['http://my.server', ['https://my.server/health'], undefined],
  ['my.server', [], undefined],
])('finds %s where %o answer', async (address, alive, correctedUrl) => {
  vi.spyOn(platform.requests, 'send').mockImplementation(async ({ url }) => {
    // A dead https address rejects and a dead http one replies 404, which covers both ways to
    // fail.
    if (url.startsWith('https:') && !alive.includes(url)) throw new Error('Nobody answers')
    return { status: alive.includes(url) ? 200 : 404, headers: {}, url, body: new Uint8Array() }
  })
  const isValid = correctedUrl !== undefined
  expect(await verifyWebSocketEndpoint(address)).toEqual(isValid ? { isValid, correctedUrl } : { isValid })
})
