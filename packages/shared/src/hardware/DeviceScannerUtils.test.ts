/*
 * Runs two scanners against one fake search. They must take turns, report a failure as a response
 * and go on, and search no more once stopped.
 */
import { expect, it, vi } from 'vitest'
import type { SearchDevicesResponse } from '@shared/types/searchDevicesResponse'
import { DeviceScannerUtils } from './DeviceScannerUtils'
import { devicePauses } from './devicePauses'

it('searches on after a failure, one search at a time, until it is stopped', async () => {
  // Must be set before a scan starts, which reads it once; 0 times any factor stays 0.
  devicePauses.betweenSearches = 0
  let running = 0
  const found: SearchDevicesResponse = { success: true, payload: [] }
  const searchDevices = vi.fn(async () => {
    running += 1
    // An overlapping search would throw here, and the scanner would turn that into a failed
    // response.
    expect(running).toBe(1)
    await new Promise((resolve) => setTimeout(resolve, 1))
    running -= 1
    return found
  })
  searchDevices.mockRejectedValueOnce(new Error('Bluetooth is off'))
  const backgroundApi = { serviceHardware: { searchDevices } }
  const [one, other] = [new DeviceScannerUtils({ backgroundApi }), new DeviceScannerUtils({ backgroundApi })]

  const responses: SearchDevicesResponse[] = []
  const states: string[] = []
  one.startDeviceScan(
    (response) => responses.push(response),
    (state) => states.push(state),
    { factor: 1, maxTry: 2 },
  )
  const onOther = vi.fn(() => other.stopScan())
  other.startDeviceScan(onOther)
  // A `maxTry` of 2 gives three searches, because the count is compared before each one and only 3
  // > 2 ends the scan.
  await vi.waitFor(() => expect(responses).toHaveLength(3))
  expect(responses).toEqual([{ success: false, payload: { message: 'Bluetooth is off' } }, found, found])
  expect(states).toEqual(['start', 'stop', 'start', 'stop', 'start', 'stop'])
  await vi.waitFor(() => expect(onOther).toHaveBeenCalledOnce())
  await one.stopScanAndWait()
  await other.stopScanAndWait()
  // Counted after both have stopped, so a loop still running would raise it during the wait.
  const { length } = searchDevices.mock.calls
  await new Promise((resolve) => setTimeout(resolve, 10))
  expect(searchDevices).toHaveBeenCalledTimes(length)
})
