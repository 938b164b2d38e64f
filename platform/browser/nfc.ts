import { absentFacilities } from '../common/absentFacilities'
import { createSimulatedNfc } from '../common/createSimulatedNfc'
import { createChannelAir } from '../common/simulatedAir'
import type { Nfc } from '../ports/nfc'
import { getHostGreeting } from './hostGreeting'
import { openSimulatedDevice } from './openSimulatedDevice'

/** A page has none. The device host serves simulated cards beside it. */
export const createNfc = (): Nfc =>
  getHostGreeting()
    ? createSimulatedNfc({ air: createChannelAir(), openCards: () => openSimulatedDevice('#cards') })
    : absentFacilities.nfc
