/*
 * Builds the SDK over a Bluetooth transport and puts it on the window, where it appears only once
 * initCore has resolved.
 */
import { platform } from '@platform/index'
import { initCore } from '@hardware-sdk/core/initCore'
import { PhoneBleTransport } from '@hardware-sdk/transport-ble/PhoneBleTransport'
import type {} from './SdkPage'

const transport = new PhoneBleTransport({ bluetooth: platform.bluetooth, scanTimeout: 1000 })

window.hardware = {
  sdk: await initCore({}, transport),
  search: async () => (await transport.enumerate()).descriptors,
  openDevice: () => platform.bluetooth.openSimulatedDevice?.(),
}
