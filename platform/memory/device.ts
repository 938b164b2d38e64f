/*
 * Describes a fixed, simulated phone, so that tests get the same facts and window size on each
 * run; only the build comes from the shared appBuild.
 */
import { appBuild } from '../common/appBuild'
import type { Device } from '../ports/device'

export function createMemoryDevice(): Device {
  return {
    facts: {
      type: 'phone',
      name: 'Test phone',
      manufacturer: undefined,
      brand: undefined,
      modelName: 'Test model',
      modelId: undefined,
      osName: 'Test system',
      osVersion: '1',
      cpuArchitectures: [],
      totalMemory: undefined,
      isPhysical: false,
    },
    build: appBuild,
    windowSize: () => ({ width: 390, height: 844 }),
  }
}
