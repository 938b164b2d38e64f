/*
 * Tries out passwords, credentials and the context on a database in memory, with the actual
 * encryption. Each test makes its own database, so nothing stored by one is seen by another, and
 * the constants at the top are shared but not changed. Derived keys are kept outside of the
 * databases, which is why the test that counts derivations clears them first.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { createMemoryObjectDatabase } from '@platform/memory/objectDatabase'
import { DEFAULT_VERIFY_STRING } from '@shared/constants/localDb'
import { IncorrectPassword, PasswordAlreadySetFailed, PasswordNotSet, WrongPassword } from '@shared/errors'
import {
  clearDerivedKeys,
  decryptImportedCredential,
  decryptRevealableSeed,
  encodeSensitiveTextAsync,
  encryptImportedCredential,
  encryptRevealableSeed,
} from '@secret/index'
import { createLocalDb } from '../createLocalDb'
import { writeEncrypted } from './writeEncrypted'

/**
 * Encoded, because the password functions refuse plain text: a test below passes the plain one and
 * expects an error.
 */
const password = await encodeSensitiveTextAsync({ text: 'first password' })
const newPassword = await encodeSensitiveTextAsync({ text: 'second password' })
const agent = {
  userAddress: '0xAb',
  agentName: 'kelvra',
  privateKey: '11',
  agentAddress: '0xcd',
  validUntil: 1,
}
const rs = { entropyWithLangPrefixed: '01', seed: '02' }

/**
 * Gives the database as well, for tests that write credentials directly in a transaction.
 */
async function createDbWithPassword() {
  const localDb = createLocalDb({ objectDatabase: createMemoryObjectDatabase() })
  await localDb.setPassword({ password })
  return { localDb, db: await localDb.ready }
}

test('a new database has its context and three wallets, and no password', async () => {
  const localDb = createLocalDb({ objectDatabase: createMemoryObjectDatabase() })
  const context = await localDb.getContext()
  expect(context).toMatchObject({ nextHD: 1, nextWalletNo: 1, verifyString: DEFAULT_VERIFY_STRING })
  const { records } = await localDb.getAllRecords({ name: 'Wallet' })
  // The order is compared, too: imported, watching, external, with rising numbers.
  expect(records.map(({ id, walletNo }) => [id, walletNo])).toEqual([
    ['imported', 1000001],
    ['watching', 1000002],
    ['external', 1000003],
  ])
  expect(await localDb.isPasswordSet()).toBe(false)
  // The three ways to check differ while no password is set: checkPassword says false,
  // verifyPassword throws PasswordNotSet, and getContext turns the false into WrongPassword.
  expect(await localDb.checkPassword({ password, context })).toBe(false)
  await expect(localDb.verifyPassword({ password })).rejects.toThrow(PasswordNotSet)
  await expect(localDb.getContext({ verifyPassword: password })).rejects.toThrow(WrongPassword)

  // Asked twice at once, while no id is stored. Both calls may find it empty, but the updater
  // keeps an id that is there by then, so the results must match.
  const uuids = await Promise.all([localDb.getBackupUUID(), localDb.getBackupUUID()])
  expect(uuids[0]).toMatch(/^[\da-f-]{36}$/)
  expect(uuids[1]).toBe(uuids[0])
})

test('a password is right only when it opens the marker, and a damaged marker is no wrong password', async () => {
  const { localDb } = await createDbWithPassword()
  await localDb.verifyPassword({ password })
  await expect(localDb.verifyPassword({ password: newPassword })).rejects.toThrow(WrongPassword)
  // The right password in the wrong form has to fail for its form, not as a wrong password.
  await expect(localDb.verifyPassword({ password: 'first password' })).rejects.toThrow('not encoded')
  await expect(localDb.setPassword({ password: newPassword })).rejects.toThrow(PasswordAlreadySetFailed)
  await expect(localDb.updatePassword({ newPassword })).rejects.toThrow('oldPassword is required')
  await localDb.updateContextVerifyString({ verifyString: 'damaged' })
  // checkPassword turns only IncorrectPassword into false and throws anything else on, which keeps
  // WrongPassword out of this case.
  await expect(localDb.verifyPassword({ password })).rejects.not.toThrow(WrongPassword)
})

test('a new password moves every kind of credential, for two key derivations however many there are', async () => {
  const { localDb, db } = await createDbWithPassword()
  const { credentialId } = await localDb.addHyperLiquidAgentCredential({ credential: agent, password })
  const seed = await encryptRevealableSeed({ rs, password })
  const key = await encryptImportedCredential({ credential: { privateKey: '22' }, password })
  await db.write((tx) => {
    // Two hundred of them make the count below telling: deriving keys for each credential would
    // give hundreds of calls.
    const hd = Array.from({ length: 200 }, (_, index) => ({ id: `hd-${index}`, credential: seed }))
    // The kind is told by the id: an imported one holds a private key, but with the ton_mnemonic
    // ending it holds a seed. The one called other fits no kind and has to come through unchanged.
    localDb.txAddRecords({
      tx,
      name: 'Credential',
      records: [
        ...hd,
        { id: 'imported--60--22', credential: key },
        { id: 'imported--607--33--ton_mnemonic', credential: seed },
        { id: 'other', credential: 'as it is' },
      ],
    })
  })

  const deriveKey = vi.spyOn(crypto.subtle, 'deriveKey')
  onTestFinished(() => deriveKey.mockRestore())
  // The setup has used the old password already, and a key kept from then would lower the count.
  clearDerivedKeys()
  await localDb.updatePassword({ oldPassword: password, newPassword })
  // Only derivations whose algorithm mentions 600000 are counted. Two are expected, one for the
  // old password and one for the new.
  const stretched = deriveKey.mock.calls.filter(([algorithm]) => JSON.stringify(algorithm).includes('600000'))
  expect(stretched).toHaveLength(2)

  await localDb.verifyPassword({ password: newPassword })
  await expect(localDb.verifyPassword({ password })).rejects.toThrow(WrongPassword)
  const credentialOf = async (id: string) => (await localDb.getCredential(id)).credential
  // The first and the last of the two hundred stand for the rest.
  for (const id of ['hd-0', 'hd-199', 'imported--607--33--ton_mnemonic']) {
    expect(await decryptRevealableSeed({ rs: await credentialOf(id), password: newPassword })).toEqual(rs)
  }
  const imported = await credentialOf('imported--60--22')
  expect(await decryptImportedCredential({ credential: imported, password: newPassword })).toEqual({
    privateKey: '22',
  })
  expect(await localDb.getHyperLiquidAgentCredential({ ...agent, password: newPassword })).toEqual(agent)
  expect(await credentialOf('other')).toBe('as it is')

  expect(await localDb.getAllHyperLiquidAgentCredentials()).toMatchObject([{ id: credentialId }])
  // Only the agent's id has the prefix, so one is removed although more than two hundred
  // credentials are stored.
  expect(await localDb.removeAllHyperLiquidAgentCredentials()).toBe(1)
  expect(await localDb.getHyperLiquidAgentCredential({ ...agent, password: newPassword })).toBeUndefined()
})

test('one unreadable credential keeps them all and the marker under the old password', async () => {
  const { localDb, db } = await createDbWithPassword()
  // Already under the new password, so the old one can't open it and the update has to fail on it.
  const foreign = await encryptRevealableSeed({ rs, password: newPassword })
  const own = await encryptRevealableSeed({ rs, password })
  await db.write((tx) => {
    tx.add({ store: 'Credential', record: { id: 'hd-1', credential: foreign } })
    tx.add({ store: 'Credential', record: { id: 'hd-2', credential: own } })
  })
  await expect(localDb.updatePassword({ oldPassword: password, newPassword })).rejects.toThrow(
    IncorrectPassword,
  )
  await localDb.verifyPassword({ password })
  // Comparing the encrypted texts shows that hd-2, which could be opened, was not rewritten
  // either.
  expect(await localDb.getAllCredentials()).toEqual([
    { id: 'hd-1', credential: foreign },
    { id: 'hd-2', credential: own },
  ])
})

test('a secret whose password is changed while it is encrypted is not stored', async () => {
  const { localDb, db } = await createDbWithPassword()
  const write = vi.fn()
  const writing = writeEncrypted({
    db,
    password,
    // The password is right when the encryption begins and no longer right when its result is to
    // be stored.
    encrypt: async () => {
      await localDb.updatePassword({ oldPassword: password, newPassword })
      return 'under the old password'
    },
    write,
  })
  await expect(writing).rejects.toThrow('The password was changed')
  // If write were reached, the secret would be stored under a password that is no longer in use.
  expect(write).not.toHaveBeenCalled()
})

test('an agent is added once and updated afterwards', async () => {
  const { localDb } = await createDbWithPassword()
  // The same address and name give the same id, so only validUntil tells the two apart.
  const renewed = { ...agent, validUntil: 2 }
  // Nothing is stored yet, and updating must not add the agent on the quiet.
  await expect(
    localDb.updateHyperLiquidAgentCredential({ credential: agent, password }),
  ).rejects.toMatchObject({ className: 'LocalDBRecordNotFoundError' })
  await localDb.addHyperLiquidAgentCredential({ credential: agent, password })
  await expect(localDb.addHyperLiquidAgentCredential({ credential: renewed, password })).rejects.toThrow()
  await localDb.updateHyperLiquidAgentCredential({ credential: renewed, password })
  expect(await localDb.getHyperLiquidAgentCredential({ ...agent, password })).toEqual(renewed)
})
