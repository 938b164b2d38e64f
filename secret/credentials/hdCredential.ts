/*
 * Writes and reads a wallet's seed record as password-encrypted text under a prefix of its own.
 * One check guards both ways: a record without its texts is refused before it is encrypted, and on
 * reading it counts as a wrong password.
 */
import { KelvraLocalError } from '@shared/errors'
import type { RevealableSeed } from '@shared/types/revealableSeed'
import { decryptCredential, encryptCredential } from './credentialText'
import type { EncryptedCredential } from './credentialText'
import { hasTexts } from './hasTexts'

/**
 * Compared on reading, so records stored under another prefix fail as a wrong password.
 */
const prefix = 'kelvra-hd::'

const isRevealableSeed = (value: unknown): value is RevealableSeed =>
  hasTexts(value, ['entropyWithLangPrefixed', 'seed'])

/** The secret of an HD wallet, or a TON phrase. */
export async function encryptRevealableSeed({
  rs,
  password,
}: {
  rs: RevealableSeed
  password: string
}): Promise<EncryptedCredential> {
  if (!isRevealableSeed(rs)) throw new KelvraLocalError('Invalid seed object')
  return encryptCredential({ prefix, credential: rs, password })
}

export async function decryptRevealableSeed({
  rs,
  ...options
}: {
  rs: EncryptedCredential
  password: string
  allowRawPassword?: boolean
}): Promise<RevealableSeed> {
  return decryptCredential({ ...options, prefix, credential: rs, isCredential: isRevealableSeed })
}
