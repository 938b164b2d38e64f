/*
 * Firmware minimums shared by the Cardano public key and transaction methods.
 */
import type { VersionRanges } from '../../facts/capabilityRules'

export const cardanoRanges: VersionRanges = { model_zelk: { min: '3.0.0' }, model_havra: { min: '4.1.0' } }
