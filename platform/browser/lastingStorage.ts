import type { LastingStorage } from '../ports/lastingStorage'
import { createDevice } from './device'

/** Pages on the home screen are spared. */
const isInSafari = () =>
  createDevice().facts.modelName?.startsWith('Safari') === true &&
  !window.matchMedia('(display-mode: standalone)').matches

/** Asks at once: else the browser may clear the wallet's data when the disk runs full. */
export function createLastingStorage(): LastingStorage {
  // Missing where the page comes from another machine without encryption.
  const storage = 'storage' in navigator ? navigator.storage : undefined
  const asked = storage?.persist().catch(() => false)
  return {
    isGranted: async () => (await storage?.persisted().catch(() => false)) ?? false,
    whenAnswered: async () => void (await asked),
    needsWeeklyVisits: isInSafari(),
  }
}
