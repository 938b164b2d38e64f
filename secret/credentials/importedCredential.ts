/*
 * Stores an imported private key as password-encrypted text and reads it back, with the same check
 * before writing and after decrypting.
 */
import { KelvraLocalError } from '@shared/errors'
import type { ImportedCredential } from '@shared/types/importedCredential'
import { decryptCredential, encryptCredential } from './credentialText'
import type { EncryptedCredential } from './credentialText'
import { hasTexts } from './hasTexts'

const prefix = 'kelvra-imported::'

type Params<Credential> = { credential: Credential; password: string; allowRawPassword?: boolean }

/**
 * Any text but an empty one passes; the form of the key is not looked at here.
 */
const isImportedCredential = (value: unknown): value is ImportedCredential => hasTexts(value, ['privateKey'])

export async function encryptImportedCredential(
  params: Params<ImportedCredential>,
): Promise<EncryptedCredential> {
  if (!isImportedCredential(params.credential)) throw new KelvraLocalError('Invalid credential object')
  // The spread also hands on allowRawPassword as the caller gave it.
  return encryptCredential({ ...params, prefix })
}

export async function decryptImportedCredential(
  params: Params<EncryptedCredential>,
): Promise<ImportedCredential> {
  return decryptCredential({ ...params, prefix, isCredential: isImportedCredential })
}
