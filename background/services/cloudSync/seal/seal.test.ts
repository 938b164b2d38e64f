/*
 * Follows a synced record along its whole path: a random security password is made, encrypted
 * under the master password and put in a lock record, then used to seal a bookmark that another
 * device opens. One helper builds these records afresh for the tests that need them. The first
 * test opens them with Node's own crypto in place of the code under test, which pins the formats.
 * The others deal with wrong passwords, altered records, deletions and items that were not sealed
 * as they should be.
 */
import { createDecipheriv, createHash, createHmac, hkdfSync, pbkdf2Sync } from 'node:crypto'
import { expect, test } from 'vitest'
import { EVudadCloudSyncDataType } from '@shared/enums/cloudSyncDataType'
import { IncorrectMasterPassword, IncorrectPassword } from '@shared/errors'
import type { ServerSyncItem } from '@shared/types/serverSyncItem'
import { buildSyncItem } from '../items/buildSyncItem'
import { createSyncTargets } from '../testing/createSyncTargets'
import { createItemSeal, getLockStaticSyncCredential } from './createItemSeal'
import {
  decryptSecurityPassword,
  decryptSecurityPasswordForServer,
  encryptSecurityPassword,
  encryptSecurityPasswordForServer,
} from './encryptedSecurityPassword'
import { createSecurityPassword, hashMasterPassword } from './securityPassword'

const masterPassword = 'correct horse battery staple'
const member = { accountSalt: 'salt of the account', vudadUserId: 'user-1' }
const masterPasswordUUID = '11111111-2222-4333-8444-555555555555'
const bookmark = { url: 'https://secret-site.example', title: 'Bank', sortIndex: 1 }

/** What the first device sends after the master password was set, and what it was set with. */
async function createServerRecords() {
  const securityPassword = await createSecurityPassword(member)
  const credential = {
    masterPasswordUUID,
    securityPasswordR1: securityPassword,
    vudadAccountSalt: member.accountSalt,
  }
  const keyParts = {
    ...member,
    masterPassword,
    masterPasswordUUID,
    masterPasswordHash: await hashMasterPassword({ ...member, rawMasterPassword: masterPassword }),
  }
  const encryptedSecurityPasswordR1ForServer = await encryptSecurityPasswordForServer({
    ...keyParts,
    securityPassword,
  })
  const seal = await createItemSeal(credential)
  // The lock gets a seal of its own, whose key doesn't depend on the security password: a new
  // device has to open the lock to get at that password in the first place.
  const lockSeal = await createItemSeal(getLockStaticSyncCredential(credential))
  const lock = await buildSyncItem({
    target: {
      dataType: EVudadCloudSyncDataType.Lock,
      targetId: 'lock',
      encryptedSecurityPasswordR1ForServer,
    },
    dataTime: 1,
  })
  const item = await buildSyncItem({
    target: { dataType: EVudadCloudSyncDataType.BrowserBookmark, bookmark },
    dataTime: 2,
  })
  const send = async (by: typeof seal, unsealed: typeof item): Promise<ServerSyncItem> => {
    // An item takes two steps, sealing and then writing. Building and writing can both give
    // undefined, which ends the test here and not later at some unrelated assertion.
    const serverItem = unsealed && (await by.writeServerItem(await by.sealItem(unsealed)))
    if (!serverItem) throw new Error('Nothing was sent')
    return serverItem
  }
  return {
    credential,
    keyParts,
    seal,
    item,
    encryptedSecurityPasswordR1ForServer,
    serverLock: await send(lockSeal, lock),
    serverItem: await send(seal, item),
  }
}

test('opens with the master password and the records of the server alone', async () => {
  const { serverLock, serverItem } = await createServerRecords()
  const { accountSalt: salt, vudadUserId: userId } = member

  // Sealed data is the base64 of a 12-byte IV, the encrypted bytes and a 16-byte tag. The 32-byte
  // key comes from HKDF with the account salt; its label keeps it apart from the key for names,
  // which is made from the same secret.
  const openItem = (secret: string, data: string) => {
    const key = hkdfSync('sha256', secret, salt, 'kelvra-sync-content', 32)
    const bytes = Buffer.from(data, 'base64')
    const decipher = createDecipheriv('aes-256-gcm', Buffer.from(key), bytes.subarray(0, 12))
    decipher.setAuthTag(bytes.subarray(-16))
    return JSON.parse(decipher.update(bytes.subarray(12, -16), undefined, 'utf8') + decipher.final('utf8'))
  }

  // The salt and the UUID are enough for the lock. What it holds is still encrypted under the
  // master password.
  const lock = openItem(`lock--${salt}--${masterPasswordUUID}`, serverLock.data)
  const [prefix, hex] = lock.payload.encryptedSecurityPasswordR1ForServer.split('@')
  expect(prefix).toBe('S_SP_R1')

  const hashSalt = `E1B7C309-5A2D-4F6B-8C4E-72A0D5B9F316--${salt}--${userId}`
  // The first round hashes the text and the salt, each later one the 64-byte digest of the round
  // before and the same salt.
  let hash = Buffer.from(`9D2A6E14-7B3F-4C08-A5E1-3C6B8F0D4A29--${masterPassword}--${salt}--${userId}`)
  for (let i = 0; i < 100; i += 1) hash = createHash('sha512').update(hash).update(hashSalt).digest()
  const keyText = [
    'F4A03B6C-9E1D-4287-B3C5-6D8E0A1F7B52',
    masterPassword,
    masterPasswordUUID,
    hash.toString('hex'),
    salt,
    userId,
  ].join('--')
  // The layout is 32 bytes of salt, 16 of IV, then the encrypted text. The 128 characters of a
  // security password take 144 bytes with their padding, so there are 192 bytes in all.
  const locked = Buffer.from(hex, 'hex')
  const key = pbkdf2Sync(keyText, locked.subarray(0, 32), 600_000, 32, 'sha256')
  const decipher = createDecipheriv('aes-256-cbc', key, locked.subarray(32, 48))
  const secret = decipher.update(locked.subarray(48), undefined, 'utf8') + decipher.final('utf8')

  const { rawKey, payload } = openItem(secret, serverItem.data)
  expect(payload).toEqual(bookmark)
  // The id is the SHA-256 of the raw key, and the server is given an HMAC of that id. Without the
  // secret, a guess at the raw key can't be compared with it.
  const id = createHash('sha256').update(rawKey).digest('hex')
  const nameKey = Buffer.from(hkdfSync('sha256', secret, salt, 'kelvra-sync-name', 32))
  expect(serverItem.key).toBe(createHmac('sha256', nameKey).update(id).digest('hex'))
})

test('a wrong master password says so', async () => {
  const { keyParts, encryptedSecurityPasswordR1ForServer } = await createServerRecords()
  await expect(
    decryptSecurityPasswordForServer({
      ...keyParts,
      masterPassword: 'wrong',
      encryptedSecurityPasswordForServer: encryptedSecurityPasswordR1ForServer,
    }),
  ).rejects.toThrow(IncorrectMasterPassword)
})

test('no server makes a device take a secret that the server knows', async () => {
  const { keyParts, encryptedSecurityPasswordR1ForServer: genuine } = await createServerRecords()
  const [prefix, hex] = genuine.split('@')
  const bytes = Buffer.from(hex, 'hex')
  // The last block is nothing but padding, so the one before it tells what the key makes of it.
  const chosen = Buffer.from('known to others\u0001')
  // In CBC, a block is decrypted and then XORed with the encrypted block before it. The 128
  // characters fill eight blocks, so the ninth holds sixteen padding bytes of value 16. XORing the
  // eighth encrypted block with 16 gives the raw decryption of the ninth, and XORing that with the
  // chosen text gives the IV that turns it into this text: 15 characters and one byte of padding.
  const iv = bytes.subarray(-32, -16).map((byte, index) => byte ^ 16 ^ chosen[index])
  // Salt, IV and one block make 64 bytes, and they decrypt without a padding error. It is the
  // check of the shape that refuses the result: 15 characters are not 128 hex digits.
  const forged = Buffer.concat([bytes.subarray(0, 32), iv, bytes.subarray(-16)]).toString('hex')
  await expect(
    decryptSecurityPasswordForServer({
      ...keyParts,
      encryptedSecurityPasswordForServer: `${prefix}@${forged}`,
    }),
  ).rejects.toThrow(IncorrectMasterPassword)
})

test('what is kept on the device opens with its passcode, in this installation', async () => {
  const parts = { ...member, masterPasswordUUID, localPasscode: 'passcode', instanceId: 'installation' }
  // These are 128 hex digits, the shape that decryption insists on. Any other text would be
  // refused even with the right passcode.
  const securityPassword = 'a1'.repeat(64)
  const securityPasswordEncrypted = await encryptSecurityPassword({ ...parts, securityPassword })
  const openWith = (change: Partial<typeof parts>) =>
    decryptSecurityPassword({ ...parts, ...change, securityPasswordEncrypted })
  expect(await openWith({})).toBe(securityPassword)
  await expect(openWith({ localPasscode: 'other' })).rejects.toThrow(IncorrectPassword)
  await expect(openWith({ instanceId: 'other' })).rejects.toThrow(IncorrectPassword)
})

test('another device takes only what the member sealed, under its own key', async () => {
  const { credential, item, serverItem } = await createServerRecords()
  const seal = await createItemSeal(credential)
  expect(await seal.readServerItem(serverItem)).toMatchObject({ id: item?.id, rawData: item?.rawData })

  // The first base64 character belongs to the IV. Swapping A for B, or anything else for A, makes
  // sure that it really changes.
  const tampered = serverItem.data.replace(/^./, (first) => (first === 'A' ? 'B' : 'A'))
  // Each entry replaces one field of a good record. Whole data is not enough: a record must also
  // be refused when its key, type, or time is not the one it was sealed with.
  const refused: Partial<ServerSyncItem>[] = [
    { data: tampered },
    { data: '' },
    { key: item?.id },
    { dataType: EVudadCloudSyncDataType.AddressBook },
    { dataType: 'OfANewerVersion' },
    { dataTimestamp: 3 },
  ]
  for (const change of refused) {
    // The change serves as the message of the assertion, so a failure tells which case it was.
    expect(await seal.readServerItem({ ...serverItem, ...change }), JSON.stringify(change)).toBeUndefined()
  }
  const other = await createItemSeal({ ...credential, securityPasswordR1: 'another' })
  expect(await other.readServerItem(serverItem)).toBeUndefined()
})

test('a deletion takes an entry off a list but no name, and only if a device of the member made it', async () => {
  const { seal, item, serverItem } = await createServerRecords()
  const account = await buildSyncItem({ target: createSyncTargets('phone').Account, dataTime: 1 })
  const read = async (sent: typeof item, change: Partial<ServerSyncItem> = {}) => {
    const sealed = sent && (await seal.writeServerItem(await seal.sealItem(sent)))
    if (!sealed) throw new Error('Nothing was sent')
    return seal.readServerItem({ ...sealed, ...change })
  }
  if (!item || !account) throw new Error('No item')
  expect(await read({ ...item, isDeleted: true })).toMatchObject({ isDeleted: true })
  // The seal covers the flag, so changing it afterwards, off here and on in the next line, makes
  // the record unreadable.
  expect(await read({ ...item, isDeleted: true }, { isDeleted: false })).toBeUndefined()
  expect(await seal.readServerItem({ ...serverItem, isDeleted: true })).toBeUndefined()
  expect(await read(account)).toBeDefined()
  // The account was read a line above, so it is the deletion alone that is refused, although it is
  // properly sealed.
  expect(await read({ ...account, isDeleted: true })).toBeUndefined()
})

test('nothing goes out before it is sealed under the current master password', async () => {
  const { credential, seal, item } = await createServerRecords()
  if (!item) throw new Error('No item')
  expect(await seal.writeServerItem(item)).toBeUndefined()
  // The security password is the same and only the UUID differs, yet this seal won't send what the
  // other one sealed.
  const next = await createItemSeal({ ...credential, masterPasswordUUID: 'next' })
  expect(await next.writeServerItem(await seal.sealItem(item))).toBeUndefined()
})
