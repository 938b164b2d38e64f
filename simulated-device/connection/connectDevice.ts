/*
 * Puts the simulated device on the air, passes messages and disconnections on to it, and cuts off
 * the phone when the device restarts.
 */
import type { SimulatedAir } from '@platform/common/simulatedAir'
import type { SimulatedDevice } from '../firmware/SimulatedDevice'
import { createDeviceConnection } from './createDeviceConnection'

/** From here on, a phone finds the device. Waits while another window has it. */
export async function connectDevice({ air, device }: { air: SimulatedAir; device: SimulatedDevice }) {
  const connection = await createDeviceConnection({
    air,
    id: device.state.bluetoothId,
    name: device.bluetoothName,
    answer: (message) => device.answer(message),
    onDisconnect: () => device.disconnect(),
  })
  const stopWatching = device.restarts.subscribe(connection.disconnect)
  return {
    goAway: (): void => {
      // Stops listening first, so that a later restart doesn't reach a connection that is gone.
      stopWatching()
      connection.goAway()
    },
  }
}
