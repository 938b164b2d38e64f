/*
 * Derives the same sample key with each PBKDF2 back end and with both exported functions, and
 * holds every result against one expected hex value.
 */
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { pbkdf2, pbkdf2Sync } from '../crypto/pbkdf2'
import { pbkdf2BackEnds } from '../crypto/pbkdf2BackEnds'
import { runAppCryptoTestTask } from './runAppCryptoTestTask'

/**
 * No iteration count is given, so the expected key also depends on the default one.
 */
const sample = { password: bytesHelpers.utf8ToBytes('password123'), salt: bytesHelpers.utf8ToBytes('salt') }
const expect = 'c56901b594261452a36c64417b8867198eef4bfc53f56e5d7bb3c7f2a52df6ea'

/** Derives one key with every engine, one after the other. */
export async function $testSampleForPbkdf2() {
  const tasks = []
  for (const [name, derive] of Object.entries({ ...pbkdf2BackEnds, pbkdf2Sync, pbkdf2 })) {
    tasks.push(await runAppCryptoTestTask({ expect, name, fn: () => derive(sample) }))
  }
  return { tasks }
}
