/*
 * Checks the credential writers and readers against each other and against Node's own crypto.
 * Stored text is taken apart by hand in the first test, so a change of layout or parameters fails
 * here even while writer and reader still agree. The rest covers refusals: one kind read as
 * another, decrypted text that is no whole record, and empty secrets on writing.
 */
import { createDecipheriv, pbkdf2Sync } from 'node:crypto'
import { expect, it } from 'vitest'
import { IncorrectPassword } from '@shared/errors'
import { encryptStringAsync } from '../encryption/encryption'
import { decryptRevealableSeed, encryptRevealableSeed } from './hdCredential'
import {
  decryptHyperLiquidAgentCredential,
  encryptHyperLiquidAgentCredential,
} from './hyperLiquidAgentCredential'
import { decryptImportedCredential, encryptImportedCredential } from './importedCredential'

const password = 'correct horse'
const rs = { entropyWithLangPrefixed: '0110', seed: 'abcd' }

it('stores what any AES and PBKDF2 can read with the password', async () => {
  const stored = await encryptRevealableSeed({ rs, password })
  // The prefix is plain text in front of the hex and must go first, as decoding stops at the first
  // character that is not hex.
  const bytes = Buffer.from(stored.replace('kelvra-hd::', ''), 'hex')
  // Salt, iterations and key length are written out instead of imported, so a changed constant
  // breaks this test.
  const key = pbkdf2Sync(password, bytes.subarray(0, 32), 600_000, 32, 'sha256')
  const decipher = createDecipheriv('aes-256-cbc', key, bytes.subarray(32, 48))
  const text = Buffer.concat([decipher.update(bytes.subarray(48)), decipher.final()]).toString()
  expect(JSON.parse(text)).toEqual(rs)
})

it('gives each kind back, and only as its own kind', async () => {
  const agent = { userAddress: '0x1', agentName: 'a', privateKey: '02', agentAddress: '0x2', validUntil: 3 }
  const imported = await encryptImportedCredential({ credential: { privateKey: '01' }, password })
  const agentText = await encryptHyperLiquidAgentCredential({ credential: agent, password })
  expect(await decryptImportedCredential({ credential: imported, password })).toEqual({ privateKey: '01' })
  expect(await decryptHyperLiquidAgentCredential({ credential: agentText, password })).toEqual(agent)
  // The password is right here; the prefix alone decides, before any key is derived.
  await expect(decryptRevealableSeed({ rs: imported, password })).rejects.toThrow(IncorrectPassword)
})

it.each(['no json', '{"seed":"ab"}', '{"seed":"ab","entropyWithLangPrefixed":""}', 'null', '\u0000'])(
  'takes %j, which only a wrong key can yield, for a wrong password',
  async (data) => {
    // Encrypted under the right password, so decryption succeeds and only the parsing or the
    // record check can refuse it.
    const stored = `kelvra-hd::${await encryptStringAsync({ password, data, dataEncoding: 'utf8' })}`
    await expect(decryptRevealableSeed({ rs: stored, password })).rejects.toThrow(IncorrectPassword)
  },
)

it('refuses to store an empty secret', async () => {
  await expect(encryptRevealableSeed({ rs: { ...rs, seed: '' }, password })).rejects.toThrow(
    'Invalid seed object',
  )
  const imported = encryptImportedCredential({ credential: { privateKey: '' }, password })
  await expect(imported).rejects.toThrow('Invalid credential object')
})
