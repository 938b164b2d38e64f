import { absentFacilities } from '../common/absentFacilities'
import { createSimulatedBluetooth } from '../common/createSimulatedBluetooth'
import { createChannelAir } from '../common/simulatedAir'
import type { Bluetooth } from '../ports/bluetooth'
import { getHostGreeting } from './hostGreeting'
import { openSimulatedDevice } from './openSimulatedDevice'

/** A page has none. The device host serves a simulated device beside it. */
export const createBluetooth = (): Bluetooth =>
  getHostGreeting()
    ? createSimulatedBluetooth({ air: createChannelAir(), openDevice: () => openSimulatedDevice() })
    : absentFacilities.bluetooth
