/*
 * Keeps transactions with Conway content from firmware that is too old for them. The content is
 * judged first, then the device's version is compared with the minimum for its model, and a lower
 * one throws.
 */
import { EDeviceType } from '@shared/enums/deviceType'
import { HardwareErrorCode } from '@shared/errors/HardwareErrorCode'
import { CardanoCertificateType } from '../../../protocol/numbers'
import { HardwareError } from '../../definitions/HardwareError'
import { getMethodVersionRange, type VersionRanges } from '../../facts/capabilityRules'
import { getDeviceFirmwareVersion } from '../../facts/deviceFacts'
import type { Features } from '../../facts/Features'
import { isAtLeast } from '../../facts/versions'
import type { Certificate } from './certificates'

const supportConwayVersionRange: VersionRanges = {
  [EDeviceType.Ulvo]: { min: '4.12.0' },
  [EDeviceType.Havra]: { min: '4.10.0' },
  [EDeviceType.Tarnel]: { min: '3.10.0' },
}

const conwayTypes: readonly number[] = [
  CardanoCertificateType.STAKE_REGISTRATION_CONWAY,
  CardanoCertificateType.STAKE_DEREGISTRATION_CONWAY,
  CardanoCertificateType.VOTE_DELEGATION,
]

/**
 * The part of a transaction that decides; a full CardanoTransaction fits it.
 */
type Content = {
  tagCborSets?: boolean
  auxiliaryData?: { cVoteRegistrationParameters?: object }
  certificates?: readonly Certificate[]
}

/** Whether a transaction has what came with the chain's Conway era, or needs firmware of that time. */
const hasConway = ({ tagCborSets, auxiliaryData, certificates = [] }: Content): boolean =>
  tagCborSets === true ||
  Boolean(auxiliaryData?.cVoteRegistrationParameters) ||
  certificates.some(
    ({ type, dRep, deposit }) => dRep !== undefined || deposit !== undefined || conwayTypes.includes(type),
  )

export function checkSupportConway(features: Features | undefined, content: Content): void {
  // False for a transaction without Conway content, which therefore passes on older firmware too.
  const range = hasConway(content) && getMethodVersionRange(features, () => supportConwayVersionRange)
  const current = getDeviceFirmwareVersion(features).join('.')
  // A Havra on 4.5.0 goes on to the error, as 4.10.0 is the later version; 4.10.0 itself passes. A
  // model without a range passes as well.
  if (!range || isAtLeast(current, range.min)) return
  throw new HardwareError(
    HardwareErrorCode.CallMethodNeedUpgradeFirmware,
    `Device firmware version is too low, please update to ${range.min}`,
    { current, require: range.min },
  )
}
