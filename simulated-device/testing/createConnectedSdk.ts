/*
 * Starts the SDK's core and its BLE transport on an in-memory Bluetooth, so that calls go all the
 * way to the simulated devices and back. The devices are put on the air first, and then the SDK is
 * started. Importing the module also sets every entry of restartPauses to 0, for all code that
 * shares that object.
 */
import { createSimulatedBluetooth } from '@platform/common/createSimulatedBluetooth'
import { createMemoryAir } from '@platform/common/simulatedAir'
import type { Bluetooth } from '@platform/ports/bluetooth'
import { initCore } from '@hardware-sdk/core/initCore'
import { PhoneBleTransport } from '@hardware-sdk/transport-ble/PhoneBleTransport'
import { restartPauses } from '@shared/hardware/restartPauses'
import { connectDevice } from '../connection/connectDevice'
import type { SimulatedDevice } from '../firmware/SimulatedDevice'

// Simulated devices need none.
Object.assign(restartPauses, Object.fromEntries(Object.keys(restartPauses).map((name) => [name, 0])))

/** The whole SDK, with devices at the other end of its Bluetooth. */
export async function createConnectedSdk<Device extends SimulatedDevice>({
  devices,
  change = (bluetooth) => bluetooth,
  settings = {},
}: {
  devices: readonly Device[]
  /** Lets a test lose what it wants. */
  change?: (bluetooth: Bluetooth) => Bluetooth
  settings?: Parameters<typeof initCore>[0]
}) {
  const air = createMemoryAir()
  const links = new Map<Device, { goAway: () => void }>()
  const turnOn = async (device: Device) => {
    // Turning a device on again replaces its old link, so turnOff() then ends the new one.
    links.set(device, await connectDevice({ air, device }))
  }
  for (const device of devices) await turnOn(device)
  const bluetooth = change(createSimulatedBluetooth({ air, openDevice: () => undefined }))
  const sdk = await initCore(settings, new PhoneBleTransport({ bluetooth, scanTimeout: 20 }))
  return {
    sdk,
    turnOn,
    // A device that was never turned on has no link, and nothing happens.
    turnOff: (device: Device): void => links.get(device)?.goAway(),
  }
}
