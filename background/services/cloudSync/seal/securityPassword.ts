import { sha512Pro } from '@secret/index'
import { RESET_CLOUD_SYNC_MASTER_PASSWORD_UUID } from '@shared/constants/vudad'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'

const MASTER_PASSWORD_HASH_ITERATION_SALT_PREFIX = 'E1B7C309-5A2D-4F6B-8C4E-72A0D5B9F316'
const SECURITY_PASSWORD_TYPE_DIGEST_PREFIX = '0B7E5C2A-3F96-4D1E-A27B-C94D61F0E583'
const SECURITY_PASSWORD_RAW_PREFIX = '6F1D8A39-B25E-4C73-9A0F-E3B72C5D8146'

export type Member = { accountSalt: string; vudadUserId: string }

export const joinTexts = (...texts: string[]): string => texts.join('--')

/** Quick to compute, so quick to guess from: it never leaves the device, nor is it stored. */
export async function hashMasterPassword({
  rawMasterPassword,
  accountSalt,
  vudadUserId,
}: Member & { rawMasterPassword: string }): Promise<string> {
  const digest = await sha512Pro({
    data: joinTexts(RESET_CLOUD_SYNC_MASTER_PASSWORD_UUID, rawMasterPassword, accountSalt, vudadUserId),
    iterations: 100,
    iterationSalt: joinTexts(MASTER_PASSWORD_HASH_ITERATION_SALT_PREFIX, accountSalt, vudadUserId),
  })
  return bytesHelpers.bytesToHex(digest)
}

export async function buildSecurityPassword({
  securityType,
  rawMasterPassword,
  accountSalt,
  masterPasswordHash,
  vudadUserId,
}: Member & {
  securityType: string
  rawMasterPassword: string
  masterPasswordHash: string
}): Promise<string> {
  const digest = await sha512Pro({
    data: joinTexts(
      SECURITY_PASSWORD_TYPE_DIGEST_PREFIX,
      securityType,
      accountSalt,
      masterPasswordHash,
      vudadUserId,
    ),
  })
  const rawText = joinTexts(
    SECURITY_PASSWORD_RAW_PREFIX,
    bytesHelpers.bytesToHex(digest),
    rawMasterPassword,
    accountSalt,
    masterPasswordHash,
    vudadUserId,
  )
  return hashMasterPassword({ rawMasterPassword: rawText, accountSalt, vudadUserId })
}

/**
 * The secret of everything that is synced, for a new master password. It is random: made from the master password, each
 * synced item would let the server try out thousands of passwords a second.
 */
export async function createSecurityPassword(member: Member): Promise<string> {
  const rawMasterPassword = bytesHelpers.bytesToHex(crypto.getRandomValues(new Uint8Array(32)))
  const masterPasswordHash = await hashMasterPassword({ ...member, rawMasterPassword })
  return buildSecurityPassword({ ...member, securityType: 'R1', rawMasterPassword, masterPasswordHash })
}

/**
 * The server keeps it encrypted, but nothing there proves that it's whole. From the end of that text, the server could
 * make a short secret of its own choice that opens with the right master password, and read all that is synced by it.
 */
export const isSecurityPassword = (text: string): boolean => /^[\da-f]{128}$/.test(text)
