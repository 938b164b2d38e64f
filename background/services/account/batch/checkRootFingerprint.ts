import type { PreparedAccount } from '@chains/base/types'
import { KelvraLocalError } from '@shared/errors'

/** Of the first account that a device gave in a flow. */
export type HwRootFingerprintInfo = { rootFingerprint?: number }

/** A device that was exchanged or opened with another passphrase must not mix its accounts into the wallet. */
export function checkRootFingerprint({
  account: { __hwExtraInfo__: extraInfo },
  hwRootFingerprintInfo,
}: {
  account: PreparedAccount
  hwRootFingerprintInfo: HwRootFingerprintInfo
}): void {
  if (!extraInfo) {
    throw new KelvraLocalError('batchBuildAccounts ERROR: accountForCreate.__hwExtraInfo__ is required')
  }
  // Devices tell it with the keys of Bitcoin and its relatives only.
  const { rootFingerprint } = extraInfo
  if (rootFingerprint === undefined) return
  hwRootFingerprintInfo.rootFingerprint ??= rootFingerprint
  if (hwRootFingerprintInfo.rootFingerprint !== rootFingerprint) {
    throw new KelvraLocalError('Device communication interrupted, please try again later (988251)')
  }
}
