import { platform } from '@platform/index'
import type { Platform } from '@platform/index'
import { memoize } from '@shared/helpers/memoize'
import { platformEnv } from './platformEnv'

type Facts = Platform['device']['facts']

const appDeviceTypes = { phone: 'mobile', tablet: 'tablet', desktop: 'desktop', tv: 'smarttv' } as const

/** What the system tells of the device, with its type in the words that our servers know. */
export function getExpoDeviceResult(facts: Facts = platform.device.facts) {
  return { ...facts, appDeviceType: facts.type && appDeviceTypes[facts.type] }
}

/** The device with a name that its owner recognises. */
export function describeDevice({ facts, isNativeIOS }: { facts: Facts; isNativeIOS: boolean }) {
  const {
    appDeviceType,
    manufacturer,
    brand,
    modelName,
    modelId,
    name,
    osName,
    osVersion,
    cpuArchitectures,
  } = getExpoDeviceResult(facts)
  const vendor = manufacturer || brand || undefined
  const model = modelName || modelId || undefined
  return {
    device: { type: appDeviceType, vendor, model, name: name || undefined },
    os: { name: osName || undefined, version: osVersion || undefined },
    cpu: { architecture: cpuArchitectures.length > 0 ? cpuArchitectures : undefined },
    /** A phone app runs in none. */
    browser: {},
    displayName: (isNativeIOS && model) || name || model || osName || vendor,
  }
}

export const deviceInfo = {
  getDeviceInfo: memoize(async () =>
    describeDevice({ facts: platform.device.facts, isNativeIOS: platformEnv.isNativeIOS }),
  ),
}
