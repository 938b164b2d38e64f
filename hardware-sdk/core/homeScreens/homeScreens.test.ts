/*
 * Checks that the names offered for a device and the pictures drawn for them agree: each name but
 * the default has a picture of its own, and older firmware gets a shorter list.
 */
import { expect, it } from 'vitest'
import { EDeviceType } from '@shared/enums/deviceType'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { getHomeScreenDefaultList, getHomeScreenHex } from './homeScreens'

it('draws each picture that it names, all different', () => {
  // The first name is the default, which has no picture to send.
  const [none, ...names] = getHomeScreenDefaultList({ kelvra_device_type: 'ZELK' })
  expect(getHomeScreenHex(EDeviceType.Zelk, none ?? '')).toBe('')
  const pictures = names.map((name) => getHomeScreenHex(EDeviceType.Zelk, name))
  expect(new Set(pictures).size).toBe(names.length)
  // 128 by 64 points at four to a digit make 2048 digits; a blank picture fails as well.
  expect(pictures.filter((hex) => !/^[\da-f]{2048}$/.test(hex) || /^0*$/.test(hex))).toEqual([])
})

it('knows fewer pictures on older firmware', () => {
  const list = (kelvra_firmware_version: string) =>
    getHomeScreenDefaultList({ kelvra_device_type: 'ULVO', kelvra_firmware_version })
  expect(list('4.9.9')).toEqual(list('4.10.0').slice(0, 4))
  for (const name of list('4.10.0')) {
    const picture = getHomeScreenHex(EDeviceType.Ulvo, name)
    expect(bytesHelpers.bytesToText(bytesHelpers.hexToBytes(picture))).toMatch(/^<svg .+<\/svg>$/)
  }
  expect(getHomeScreenHex(EDeviceType.Unknown, 'wallpaper-1')).toBe('')
})
