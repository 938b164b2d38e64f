/*
 * Encrypts and decrypts the record of an agent key in the shared credential format, under its own
 * prefix. One type guard serves both ways: it stops an incomplete record before writing, and on
 * reading makes it count as a wrong password.
 */
import { KelvraLocalError } from '@shared/errors'
import { decryptCredential, encryptCredential } from './credentialText'
import type { EncryptedCredential } from './credentialText'
import { hasTexts } from './hasTexts'

/** A key that may trade for an account, but not move its money. */
export type HyperLiquidAgentCredential = {
  userAddress: string
  /** Empty for the one agent without a name. */
  agentName: string
  privateKey: string
  agentAddress: string
  /** Milliseconds since 1970. */
  validUntil: number
}

const prefix = 'kelvra-agent::'

/**
 * The name is tested apart from the other texts because hasTexts refuses an empty one, which is
 * valid here. The end date need only be a number, so one already past still passes.
 */
const isAgentCredential = (value: unknown): value is HyperLiquidAgentCredential =>
  hasTexts(value, ['userAddress', 'privateKey', 'agentAddress']) &&
  'agentName' in value &&
  typeof value.agentName === 'string' &&
  'validUntil' in value &&
  typeof value.validUntil === 'number'

export async function encryptHyperLiquidAgentCredential(params: {
  credential: HyperLiquidAgentCredential
  password: string
  allowRawPassword?: boolean
}): Promise<EncryptedCredential> {
  if (!isAgentCredential(params.credential)) throw new KelvraLocalError('Invalid credential object')
  if (!params.password) throw new KelvraLocalError('Invalid password')
  return encryptCredential({ ...params, prefix })
}

export async function decryptHyperLiquidAgentCredential(params: {
  credential: EncryptedCredential
  password: string
}): Promise<HyperLiquidAgentCredential> {
  return decryptCredential({ ...params, prefix, isCredential: isAgentCredential })
}
