/*
 * Checks the lowest bootloader versions row by row, with one test for each.
 */
import { expect, it } from 'vitest'
import { EDeviceType } from '@shared/enums/deviceType'
import { allowsFirmwareChange } from './allowsFirmwareChange'

// The 2.10.0 row guards the numeric comparison: as plain text it would sort before 2.8.3. An empty
// version has to count as too low.
it.each([
  { deviceType: EDeviceType.Ulvo, bootloaderVersion: '2.8.2', isAllowed: false },
  { deviceType: EDeviceType.Ulvo, bootloaderVersion: '2.8.3', isAllowed: true },
  { deviceType: EDeviceType.Ulvo, bootloaderVersion: '2.10.0', isAllowed: true },
  { deviceType: EDeviceType.Tarnel1s, bootloaderVersion: '2.1.0', isAllowed: true },
  { deviceType: EDeviceType.Tarnel1s, bootloaderVersion: '', isAllowed: false },
])('$deviceType $bootloaderVersion: $isAllowed', ({ isAllowed, ...device }) => {
  expect(allowsFirmwareChange(device)).toBe(isAllowed)
})
