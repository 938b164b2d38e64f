import type { MessageVersion } from '../transport/TransportManager'
import { getMethodVersionRange, type VersionRanges } from './capabilityRules'
import { getDeviceFirmwareVersion } from './deviceFacts'
import type { Features } from './Features'
import { isAtLeast } from './versions'

/** Who isn't in it always knew the latest messages. */
const latestFrom: VersionRanges = { model_zelk: { min: '2.1.9' }, havra: { min: '3.0.0' } }

/** Older firmware knows other messages for EVM chains. */
export function getSupportMessageVersion(features: Features | undefined): MessageVersion {
  const range = getMethodVersionRange(features, () => latestFrom)
  const isLatest = !range || isAtLeast(getDeviceFirmwareVersion(features).join('.'), range.min)
  return isLatest ? 'latest' : 'v1'
}
