/*
 * Checks the referral address, the handing over of the picture and the text of a post. The hooks
 * run for real, with spies at the platform's edge, so the tests see what would leave the app.
 */
import { renderHook } from '@testing-library/react'
import { afterEach, expect, it, vi } from 'vitest'
import { Toast } from '@components/index'
import { platform } from '@platform/index'
import { buildReferralUrl } from './useReferralUrl'
import { useShareActions } from './useShareActions'

// Puts the spied methods back, so that a stubbed one doesn't reach the next test.
afterEach(() => vi.restoreAllMocks())

it('leads to the perpetuals, with the user’s own code if there is one', () => {
  const origin = 'https://app.test'
  expect(buildReferralUrl({ origin, inviteCode: 'K1' })).toEqual({
    referralQrCodeUrl: 'https://app.test/r/K1/app/perps',
    referralDisplayText: 'K1',
  })
  const plain = 'https://app.test/perps'
  expect(buildReferralUrl({ origin })).toEqual({ referralQrCodeUrl: plain, referralDisplayText: plain })
})

it('hands over the picture as a file, and says so when it can’t', async () => {
  // These spies let the calls through; the failure is set up further down, for one call.
  const share = vi.spyOn(platform.sharing, 'shareFile')
  const error = vi.spyOn(Toast, 'error')
  const { saveImage } = renderHook(() => useShareActions()).result.current
  // AQID is base64 for the bytes 1, 2, 3. The jpeg header shows that the prefix is removed
  // whatever the image type.
  await saveImage('data:image/jpeg;base64,AQID')
  const { path } = share.mock.calls[0][0]
  expect(path).toMatch(/\/kelvra-position-\d+\.png$/)
  expect([...(await platform.files.readBytes(path))]).toEqual([1, 2, 3])
  share.mockRejectedValueOnce(new Error('no room'))
  await saveImage('data:image/png;base64,AQID')
  expect(error.mock.calls).toEqual([[{ title: 'The picture couldn’t be made. Try again.' }]])
})

it('posts the text and the address with an empty line between them', () => {
  const open = vi.spyOn(platform.links, 'open').mockResolvedValue()
  // Called without an address, the hook gets undefined, and the text must then stand without
  // trailing empty lines.
  const share = (address?: string) =>
    renderHook(() => useShareActions(address)).result.current.shareToX(undefined, 'Up & away')
  share('https://app.test/perps')
  share()
  // Reading the parameter back decodes it, so the ampersand in the text proves that it was escaped
  // and didn't end the parameter early.
  const texts = open.mock.calls.map(([url]) => new URL(url).searchParams.get('text'))
  expect(texts).toEqual(['Up & away\n\nhttps://app.test/perps', 'Up & away'])
})
