/*
 * Takes the network's source flag and the current time, and returns both with an MD5 digest over
 * them and the upper-cased address.
 */
import { md5 } from '@noble/hashes/legacy.js'
import { getTronSourceFlag } from '@shared/constants/tronResources'
import { bytesHelpers } from './bytesHelpers'

/** What a claim of free energy for an account has to prove. */
export function buildTronClaimResourceParams({
  accountAddress,
  isTestnet,
}: {
  accountAddress: string
  isTestnet: boolean
}): { claimSource: string; timestamp: number; signed: string } {
  const claimSource = getTronSourceFlag({ isTestnet })
  const timestamp = Date.now()
  // The digest covers the very `timestamp` that is returned, so the clock is read once.
  const proven = `${accountAddress.toUpperCase()}${timestamp}${claimSource}`
  return { claimSource, timestamp, signed: bytesHelpers.bytesToHex(md5(bytesHelpers.utf8ToBytes(proven))) }
}
