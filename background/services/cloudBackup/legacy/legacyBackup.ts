/*
 * Recognises a backup by its shape and turns it into an entry for a list. Text goes through
 * `readLegacyBackup`, which parses it and hands on only what passes `isLegacyBackup`.
 * `describeLegacyBackup` then joins such a backup with the name of its file and counts wallets and
 * accounts from the public data alone, so neither step needs a passcode. Credentials stay opaque
 * here, except that `readPlainPhrase` can tell a phrase kept as plain JSON from encrypted text.
 */
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { readFields } from '@shared/helpers/readFields'
import type { LegacyBackupEntry } from '@shared/types/legacyCloudBackup'

/** Anybody who gets at the file can read this: it says how much there is, never what. */
type LegacyBackupPublicData = {
  HDWallets: Record<string, { indexedAccountUUIDs: string[] }>
  importedAccounts: Record<string, object>
  watchingAccounts: Record<string, object>
  contacts: Record<string, object>
  discoverBookmarks?: object[]
}

export type LegacyBackupPrivateData = {
  /** Each encrypted under the app password of that time. */
  credentials: Record<string, string>
  /** `LegacyBackupContents`, encrypted alike. Older apps had them in the public data. */
  contents?: string
}

export type LegacyBackup = Pick<
  LegacyBackupEntry,
  'backupTime' | 'deviceInfo' | 'appVersion' | 'instanceId'
> & {
  isManualBackup?: boolean
  publicData: LegacyBackupPublicData
  privateData: LegacyBackupPrivateData
}

/** Nothing for any other file. */
export function readLegacyBackup(content: string): LegacyBackup | undefined {
  try {
    const value: unknown = JSON.parse(content)
    return isLegacyBackup(value) ? value : undefined
  } catch {
    return undefined
  }
}

/** Says when and on which phone it was made. */
export function hasOrigin(value: unknown): boolean {
  const { backupTime, deviceInfo } = readFields(value)
  const { osName, deviceName } = readFields(deviceInfo)
  return typeof backupTime === 'number' && typeof osName === 'string' && typeof deviceName === 'string'
}

/**
 * Wallets are looked into one level deeper than the other records, because
 * `accountCountWithBackup` reads `indexedAccountUUIDs.length` of each. Optional fields such as
 * `discoverBookmarks` and `contents` go unchecked.
 */
function isLegacyBackup(value: unknown): value is LegacyBackup {
  const { appVersion, publicData, privateData } = readFields(value)
  const { HDWallets, importedAccounts, watchingAccounts, contacts } = readFields(publicData)
  return (
    hasOrigin(value) &&
    typeof appVersion === 'string' &&
    [HDWallets, importedAccounts, watchingAccounts, contacts].every(isPlainObject) &&
    Object.values(readFields(HDWallets)).every((wallet) =>
      Array.isArray(readFields(wallet).indexedAccountUUIDs),
    ) &&
    isPlainObject(readFields(privateData).credentials)
  )
}

/** Older apps kept phrases like this. */
export function readPlainPhrase(credential: string): { entropy: string; seed: string } | undefined {
  // Text that isn't JSON makes the parser throw and ends as undefined, just like JSON without both
  // strings. `maybeConvertBackupPrivateData` leaves such a credential as it is.
  try {
    const { entropy, seed } = readFields(JSON.parse(credential))
    return typeof entropy === 'string' && typeof seed === 'string' ? { entropy, seed } : undefined
  } catch {
    return undefined
  }
}

/**
 * Takes arrays as well, whose keys are their indexes: three bookmarks count as 3, missing ones as
 * 0.
 */
const count = (records: object = {}) => Object.keys(records).length

/**
 * HD accounts count once per index, not once per network: a wallet with two indexes, one imported
 * and one watched account give 2 + 1 + 1 = 4.
 */
export const accountCountWithBackup = ({
  HDWallets,
  importedAccounts,
  watchingAccounts,
}: LegacyBackupPublicData): number =>
  Object.values(HDWallets).reduce((sum, { indexedAccountUUIDs }) => sum + indexedAccountUUIDs.length, 0) +
  count(importedAccounts) +
  count(watchingAccounts)

export const isAvailableBackupWithBackup = ({
  HDWallets,
  importedAccounts,
  watchingAccounts,
  contacts,
  discoverBookmarks,
}: LegacyBackupPublicData): boolean =>
  [HDWallets, importedAccounts, watchingAccounts, contacts, discoverBookmarks].some(
    (records) => count(records) > 0,
  )

/**
 * A backup that doesn't say how it was made counts as a manual one.
 */
export function describeLegacyBackup({
  backup: { isManualBackup = true, deviceInfo, backupTime, appVersion, instanceId, publicData },
  ...file
}: {
  backup: LegacyBackup
  filename: string
  fileId?: string
}): LegacyBackupEntry {
  return {
    ...file,
    isManualBackup,
    deviceInfo,
    backupTime,
    appVersion,
    instanceId,
    walletCount: count(publicData.HDWallets),
    accountCount: accountCountWithBackup(publicData),
  }
}
