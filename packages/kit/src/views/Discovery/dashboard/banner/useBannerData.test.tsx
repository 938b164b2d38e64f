/*
 * Runs the hook on three banners and follows the stored ids while one banner is closed twice and
 * then all are closed.
 */
import { act, renderHook } from '@testing-library/react'
import { expect, test } from 'vitest'
import { bannerCloseIdsAtom } from '@background/states/atoms'
import { useBannerData } from './useBannerData'

test('a closed banner stays closed, and those without an id close nothing', async () => {
  // The third has no id, and none has a title, which is why empty titles are expected.
  const banners = ['first', 'second', ''].map((bannerId) => ({ bannerId, src: `/${bannerId}.png` }))
  const { result } = renderHook(() => useBannerData(banners))
  expect(result.current.data.map(({ bannerId, title }) => [bannerId, title])).toEqual([
    ['first', ''],
    ['second', ''],
    ['', ''],
  ])
  await act(async () => {
    await result.current.closeBanner('second')
    await result.current.closeBanner('second')
  })
  expect(result.current.data.map(({ bannerId }) => bannerId)).toEqual(['first', ''])
  await act(async () => result.current.closeAllBanners())
  // Closing all adds only 'first': 'second' is there already, and the empty id is dropped.
  expect(await bannerCloseIdsAtom.get()).toEqual({ ids: ['second', 'first'] })
  expect(result.current.hasActiveBanners).toBe(true)
})
