/*
 * Waits until Bluetooth is on, whether that is heard as a change or as the answer to a direct
 * question, and rejects with BlePermissionError once limitMs has passed.
 */
import type { Bluetooth, BluetoothState } from '@platform/ports/bluetooth'
import { HardwareErrorCode } from '@shared/errors/HardwareErrorCode'
import { HardwareError } from '../core/definitions/HardwareError'

/** A phone that has just started, or was just allowed Bluetooth, takes a moment. */
export const subscribeBleOn = (bluetooth: Bluetooth, limitMs = 1000): Promise<void> =>
  new Promise((resolve, reject) => {
    const check = (state: BluetoothState) => {
      // Other states settle nothing, since on may still follow within the limit.
      if (state !== 'on') return
      end()
      resolve()
    }
    const unsubscribe = bluetooth.subscribe(check)
    const timer = setTimeout(() => {
      end()
      reject(new HardwareError(HardwareErrorCode.BlePermissionError))
    }, limitMs)
    const end = () => {
      clearTimeout(timer)
      unsubscribe()
    }
    // Asked after subscribing, so that a change in between isn't missed. If the question itself
    // fails, the subscription and the timer still decide.
    bluetooth.state().then(check, () => undefined)
  })
