/*
 * Runs the wallet operations of the local database against a test background, from creation and
 * renaming to removal and lookup. Tests start with a new database from createDb, and several
 * compare record counts and next numbers through countAll to show that nothing was left behind or
 * used up. Some start operations at the same time or make one fail midway, to check that each
 * write takes effect as a whole.
 */
import { HDKey } from '@scure/bip32'
import { expect, test, vi } from 'vitest'
import { createTestBackground } from '@background/testing/createTestBackground'
import { decryptRevealableSeed, encodeSensitiveTextAsync, encryptRevealableSeed } from '@secret/index'
import { WrongPassword } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { RefilledWallet } from '@shared/types/refilledRecords'

const password = await encodeSensitiveTextAsync({ text: 'first password' })
const newPassword = await encodeSensitiveTextAsync({ text: 'second password' })

/**
 * Sets the password before a wallet is made, since the seeds from createSeed are encrypted with
 * the same one.
 */
async function createDb() {
  const { localDb, serviceVudadCloudSync } = createTestBackground().backgroundApi
  await localDb.setPassword({ password })
  return { localDb, serviceVudadCloudSync, db: await localDb.ready }
}

const createSeed = (seed: string) =>
  encryptRevealableSeed({ rs: { entropyWithLangPrefixed: '01', seed }, password })

/** What a failed creation must leave as it was. */
async function countAll(localDb: Awaited<ReturnType<typeof createDb>>['localDb']) {
  // The order is that of the expected arrays: these four counts, then nextHD and nextWalletNo. An
  // empty database gives 3, 0, 0, 0, 1, 1, as the three singleton wallets are there from the
  // beginning.
  const stores = ['Wallet', 'Credential', 'IndexedAccount', 'CloudSyncItem'] as const
  const counts = await Promise.all(stores.map((name) => localDb.getRecordsCount({ name })))
  const { nextHD, nextWalletNo } = await localDb.getContext()
  return [...counts.map(({ count }) => count), nextHD, nextWalletNo]
}

test('wallets that are created at once get their own numbers, secrets and first accounts', async () => {
  const { localDb } = await createDb()
  const seeds = await Promise.all(['aa', 'bb'].map(createSeed))
  const created = await Promise.all(
    seeds.map((rs, index) => localDb.createHDWallet({ password, rs, name: index ? 'Savings' : undefined })),
  )
  // Which of them comes first is left open.
  const numbers = created.map(({ wallet }) => wallet.walletNo)
  // Sorted, because either creation may get number 1. The loop below then checks each wallet
  // against the number it really got.
  expect(numbers.toSorted()).toEqual([1, 2])
  for (const [index, walletNo] of numbers.entries()) {
    const id = `hd-${walletNo}`
    const name = index ? 'Savings' : `Wallet ${walletNo}`
    expect(created[index]).toMatchObject({
      wallet: { id, name, walletOrder: walletNo, nextIds: { accountHdIndex: 1 } },
      indexedAccount: { id: `${id}--0`, name: 'Account 1', order: 1 },
    })
    // The secret must be filed under the number of its own wallet. If the two creations mixed up
    // their numbers, the phrases would be swapped here.
    expect((await localDb.getCredential(id)).credential).toBe(seeds[index])
  }
  // Three singleton wallets and two new ones make 5, and both next numbers went from 1 to 3.
  expect(await countAll(localDb)).toEqual([5, 2, 2, 0, 3, 3])
  await localDb.removeWallet({ walletId: 'hd-1' })
  // A removal takes the credential and the account with it, but the next numbers stay at 3, so
  // hd-1 isn't given out again.
  expect(await countAll(localDb)).toEqual([4, 1, 1, 0, 3, 3])
})

test('a password change and a wallet creation at the same time leave no unreadable phrase', async () => {
  const { localDb, db } = await createDb()
  const seeds = await Promise.all(['aa', 'bb'].map(createSeed))
  let free = () => {}
  // Holds the database in a write that ends when free is called, so that the writes started below
  // have to queue behind it.
  const busy = db.write(() => new Promise<void>((resolve) => (free = resolve)))
  // Spied on after the blocking write has begun, so that one isn't counted.
  const write = vi.spyOn(db, 'write')

  const before = localDb.createHDWallet({ password, rs: seeds[0] })
  // Waiting for each write to be requested before the next operation starts fixes the order in the
  // queue: creation, password change, creation.
  await vi.waitFor(() => expect(write).toHaveBeenCalledTimes(1), 10_000)
  const change = localDb.updatePassword({ oldPassword: password, newPassword })
  await vi.waitFor(() => expect(write).toHaveBeenCalledTimes(2), 10_000)
  const after = localDb.createHDWallet({ password, rs: seeds[1] })
  await vi.waitFor(() => expect(write).toHaveBeenCalledTimes(3), 10_000)
  free()

  await Promise.all([busy, before, change])
  // This creation was begun with the old password, but its turn comes after the change. Storing
  // its phrase would leave one that the new password can't open.
  await expect(after).rejects.toThrow('The password was changed')
  const credentials = await localDb.getAllCredentials()
  expect(credentials.map(({ id }) => id)).toEqual(['hd-1'])
  // The first phrase was stored under the old password and must have been encrypted anew by the
  // change.
  const rs = await decryptRevealableSeed({ rs: credentials[0].credential, password: newPassword })
  expect(rs.seed).toBe('aa')
  await expect(localDb.createHDWallet({ password, rs: seeds[1] })).rejects.toThrow(WrongPassword)
  // One wallet was added to the three singletons, and both next numbers are 2: the two rejected
  // creations used up none.
  expect(await countAll(localDb)).toEqual([4, 1, 1, 0, 2, 2])
})

// The first wallet is renamed and removed, so its name can come back later through sync data
// alone. The next creation is then made to fail inside its transaction, and a last one must
// succeed as if that failure hadn't happened.
test('a creation that fails halfway leaves nothing, and a synced name comes back', async () => {
  const { localDb, serviceVudadCloudSync } = await createDb()
  const create = async () =>
    localDb.createHDWallet({ password, rs: await createSeed('aa'), name: 'Another', walletHash: 'hash' })
  const { wallet } = await create()
  await localDb.setWalletNameAndAvatar({ walletId: wallet.id, name: 'As it was', avatar: { img: 'pig' } })
  await localDb.removeWallet({ walletId: wallet.id })
  vi.spyOn(serviceVudadCloudSync, 'isCloudSyncIsAvailable').mockResolvedValue(true)
  vi.spyOn(serviceVudadCloudSync, 'startServerSyncFlowForItems').mockResolvedValue()
  const before = await countAll(localDb)
  vi.spyOn(
    serviceVudadCloudSync.syncManagers.indexedAccount,
    'txWithSyncFlowOfDBRecordCreating',
  ).mockImplementationOnce(async ({ tx, runDbTxFn }) => {
    // Lets the real account write happen first, so the error comes when there is something in the
    // transaction to undo.
    await runDbTxFn({ tx })
    throw new Error('halfway')
  })
  await expect(create()).rejects.toThrow('halfway')
  expect(await countAll(localDb)).toEqual(before)
  // The id is hd-2 because the failed attempt gave its number back. The creation asks for
  // "Another", yet gets the synced name and avatar.
  expect((await create()).wallet).toMatchObject({ id: 'hd-2', name: 'As it was', avatarInfo: { img: 'pig' } })
})

test('a device has one standard wallet, with the hidden ones under it', async () => {
  const { localDb } = await createDb()
  const seen = {
    device: { connectId: 'ble', name: 'K1', deviceType: 'havra', deviceId: 'raw', uuid: 'serial' },
    features: { label: 'My device' },
  }
  const mocked = { ...seen, isMockedStandardHwWallet: true, defaultIsTemp: true }
  // Two mocked creations at once must end in one wallet and one device; otherwise the counts and
  // lists below would show a second.
  const [standard] = await Promise.all([localDb.createHwWallet(mocked), localDb.createHwWallet(mocked)])
  expect(standard.indexedAccount).toBeUndefined()
  const hidden = [
    await localDb.createHwWallet({ ...seen, passphraseState: 'one', xfp: 'f1' }),
    await localDb.createHwWallet({ ...seen, passphraseState: 'two' }),
  ]
  // The counter sits on the standard wallet, which works while that wallet is still mocked.
  expect(hidden.map(({ wallet }) => wallet.name)).toEqual(['Hidden 1', 'Hidden 2'])
  expect(hidden[0].indexedAccount?.index).toBe(0)
  expect((await localDb.getAllDevices()).devices).toHaveLength(1)

  const options = {
    nestedHiddenWallets: true,
    ignoreEmptySingletonWalletAccounts: true,
    includingAccounts: true,
  }
  const list = async (db = localDb) => {
    // Reduces a wallet to its name, its number of accounts and its hidden wallets, described in
    // the same way.
    const describe = ({ name, hiddenWallets, dbIndexedAccounts }: RefilledWallet): unknown => [
      name,
      dbIndexedAccounts?.length,
      hiddenWallets?.map(describe),
    ]
    return (await db.getWallets(options)).wallets.map(describe)
  }
  const hiddenOnes = [
    ['Hidden 1', 1, undefined],
    ['Hidden 2', 1, undefined],
  ]
  // The mocked standard wallet has no account, while its hidden ones have their first.
  expect(await list()).toEqual([['My device', 0, hiddenOnes]])

  // Hidden again: at once when asked, else when the app starts anew.
  const { id: walletId } = hidden[1].wallet
  await localDb.setWalletTempStatus({ walletId, isTemp: true })
  expect(await list()).toEqual([['My device', 0, hiddenOnes]])
  await localDb.setWalletTempStatus({ walletId, isTemp: true, hideImmediately: true })
  expect(await list()).toEqual([['My device', 0, hiddenOnes.slice(0, 1)]])

  // The standard wallet itself, on a device that was reset and has a new id of its own.
  const getFirstEvmAddressFn = vi.fn(async () => '0xAB')
  // The mocked wallet becomes a real one here. It keeps its record but doesn't count as
  // overridden, since it wasn't in use before.
  const own = await localDb.createHwWallet({ ...seen, getFirstEvmAddressFn })
  expect(own.isOverrideWallet).toBe(false)
  // The uuid and the first address are the same and just the device id is new, so this must find
  // the stored wallet and give its device the new id.
  const again = await localDb.createHwWallet({
    ...seen,
    device: { ...seen.device, deviceId: 'new raw' },
    getFirstEvmAddressFn,
  })
  expect(getFirstEvmAddressFn).toHaveBeenCalledTimes(2)
  expect(again).toMatchObject({
    isOverrideWallet: true,
    wallet: { id: standard.wallet.id, isMocked: false, firstEvmAddress: '0xab' },
    device: { deviceId: 'new raw' },
  })
  expect(await list()).toEqual([['My device', 1, hiddenOnes.slice(0, 1)]])

  // Back to mocked: the standard wallet loses its account but stays in its place, so the hidden
  // one still has a parent.
  await localDb.removeWallet({ walletId: standard.wallet.id, isRemoveToMocked: true })
  expect(await list()).toEqual([['My device', 0, hiddenOnes.slice(0, 1)]])
  await localDb.removeWallet({ walletId: standard.wallet.id })
  // Removing the standard wallet takes the hidden ones along, even the one that was no longer
  // listed. The next wallet number is 4 after one standard and two hidden wallets, so connecting
  // again took no number.
  expect(await countAll(localDb)).toEqual([3, 0, 0, 0, 1, 4])
  expect((await localDb.getAllDevices()).devices).toEqual([])
})

// The copy reports the same uuid and the same first address, so the different xfp is what gives it
// away. It must be refused under the known device id as well as under a new one.
test('a copy of a device, with a phrase of its own, can’t take the place of its wallet', async () => {
  const { localDb } = await createDb()
  const device = { connectId: 'ble', name: 'K1', deviceType: 'havra', deviceId: 'raw', uuid: 'serial' }
  const getFirstEvmAddressFn = async () => '0xAB'
  const connect = (deviceId: string, xfp: string) =>
    localDb.createHwWallet({ device: { ...device, deviceId }, features: {}, xfp, getFirstEvmAddressFn })
  const { wallet } = await connect('raw', 'f1--own')
  for (const deviceId of ['raw', 'new raw']) {
    await expect(connect(deviceId, 'f2--other')).rejects.toThrow('DeviceNotSame')
  }
  expect(await localDb.getWallet({ walletId: wallet.id })).toMatchObject({ xfp: 'f1--own' })
})

test('an air-gap wallet keeps all keys it ever exported, and comes before its hidden ones', async () => {
  const { localDb } = await createDb()
  const qrDevice = { deviceId: 'raw', name: 'Air', xfp: '1a2b3c4d' }
  const hidden = { ...qrDevice, xfp: '5e6f7a8b', isHiddenWallet: true }
  await expect(localDb.createQrWallet({ qrDevice: hidden })).rejects.toMatchObject({
    className: 'KelvraErrorAirGapStandardWalletRequiredWhenCreateHiddenWallet',
  })
  // The refused hidden wallet must not leave a device behind.
  expect(await localDb.getAllDevices()).toEqual({ devices: [] })
  await localDb.createQrWallet({ qrDevice, airGapAccounts: [{ path: 'a' }, { path: 'b' }] })
  // The second export lacks path a, has a key for b and adds c. The result is the union: a stays,
  // b gains its key, c comes last.
  const again = await localDb.createQrWallet({
    qrDevice,
    airGapAccounts: [{ path: 'b', publicKey: '02' }, { path: 'c' }],
  })
  expect(again).toMatchObject({
    isOverrideWallet: true,
    wallet: {
      airGapAccountsInfo: { accounts: [{ path: 'a' }, { path: 'b', publicKey: '02' }, { path: 'c' }] },
    },
  })
  // Accepted now that the standard wallet exists, and put on the same device although its xfp
  // differs.
  const { wallet } = await localDb.createQrWallet({ qrDevice: hidden })
  expect(wallet).toMatchObject({ name: 'Hidden 1', associatedDevice: again.device?.id })
  // Without isHiddenWallet, a different xfp means a different device.
  await expect(localDb.createQrWallet({ qrDevice: { ...qrDevice, xfp: '00000000' } })).rejects.toThrow(
    'DeviceMismatch',
  )
  // Another key in the place of a known one.
  const forged = [{ path: 'b', publicKey: '03' }, { path: 'd' }]
  // Path b is known with key 02, so 03 contradicts it, and the whole export is refused along with
  // the new path d.
  await expect(localDb.createQrWallet({ qrDevice, airGapAccounts: forged })).rejects.toThrow('DeviceMismatch')
})

// In both cases one path is the parent of the other through steps that aren't hardened, so the
// lower public key can be derived from the upper extended one. That makes a foreign key
// recognisable even at a path that wasn't exported before.
test.each([
  ['below a known one', ["m/44'/60'/0'", "m/44'/60'/0'/0/1"]],
  ['above a known one', ["m/44'/60'/0'/0/0", "m/44'/60'/0'"]],
])('an air-gap wallet takes its own key %s, and no other', async (_, [known = '', added = '']) => {
  const { localDb } = await createDb()
  const qrDevice = { deviceId: 'raw', name: 'Air', xfp: '1a2b3c4d' }
  // Two roots from different seeds: keys of the second are well formed but don't belong to the
  // first.
  const [own, thief] = [1, 2].map((seed) => HDKey.fromMasterSeed(new Uint8Array(32).fill(seed)))
  const connect = (root: HDKey | undefined, path: string) => {
    const { publicKey = null, publicExtendedKey: extendedPublicKey } = root?.derive(path) ?? {}
    const account = {
      path,
      publicKey: bytesHelpers.bytesToHex(publicKey ?? new Uint8Array()),
      extendedPublicKey,
    }
    return localDb.createQrWallet({ qrDevice, airGapAccounts: [account] })
  }
  await connect(own, known)
  await expect(connect(thief, added)).rejects.toThrow('DeviceMismatch')
  // The wallet's own key is still accepted after the refused one, and two accounts show that
  // nothing of the foreign export was kept.
  expect((await connect(own, added)).wallet.airGapAccountsInfo?.accounts).toHaveLength(2)
})

test('names are unique among wallets, but hidden ones only among their neighbours', async () => {
  const { localDb } = await createDb()
  const connect = async (deviceId: string, passphraseState?: string) => {
    const device = { connectId: deviceId, name: deviceId, deviceType: '', deviceId, uuid: deviceId }
    return (await localDb.createHwWallet({ device, features: {}, passphraseState })).wallet.id
  }
  const [first, second, hidden] = [
    await connect('first'),
    await connect('second'),
    await connect('second', 'x'),
  ]
  const rename = (walletId: string, name: string) =>
    localDb.setWalletNameAndAvatar({ walletId, name, shouldCheckDuplicate: true })

  const duplicate = { message: 'RenameDuplicateNameError' }
  await expect(rename(first, 'second')).rejects.toMatchObject(duplicate)
  // The hidden wallet shares its device and type with the wallet called "second", so that name is
  // taken for it.
  await expect(rename(hidden, 'second')).rejects.toMatchObject(duplicate)
  // Here the name belongs to a wallet on another device, which doesn't matter to a hidden one.
  expect((await rename(hidden, 'first')).name).toBe('first')
  // A wallet doesn't collide with itself, so saving an unchanged name works.
  expect((await rename(second, 'second')).name).toBe('second')
  const picture = (img: string) => localDb.setWalletNameAndAvatar({ walletId: first, avatar: { img } })
  await picture('pig')
  // Both changes start from the same stored wallet. Neither may write back the old value of the
  // other's field.
  await Promise.all([picture('lion'), rename(first, 'First')])
  expect(await localDb.getWallet({ walletId: first })).toMatchObject({
    name: 'First',
    avatarInfo: { img: 'lion' },
  })

  await localDb.updateWalletOrder({ walletId: second, walletOrder: 0.1 + 0.2 })
  const { wallets } = await localDb.getWallets({ ignoreEmptySingletonWalletAccounts: true })
  // The order of 0.1 + 0.2 puts the second wallet before the first, which has 1; the hidden one
  // has 3. It is listed flat, as nesting wasn't asked for.
  expect(wallets.map(({ id }) => id)).toEqual([second, first, hidden])
  // Compared exactly: the fraction must be stored without rounding.
  expect(wallets[0].walletOrder).toBe(0.1 + 0.2)
})

test('a synced wallet is found by its seed or its device', async () => {
  const { localDb } = await createDb()
  const { wallet: hd } = await localDb.createHDWallet({
    password,
    rs: await createSeed('aa'),
    walletHash: 'hash',
  })
  const device = { connectId: '', name: '', deviceType: '', deviceId: 'raw' }
  const { wallet: standard } = await localDb.createHwWallet({ device, features: {}, xfp: 'f1--xpub' })
  const { wallet: hidden } = await localDb.createHwWallet({
    device,
    features: {},
    passphraseState: 'x',
    xfp: 'f1',
  })
  const find = async (payload: Parameters<typeof localDb.getWalletBySyncPayload>[0]['payload']) =>
    (await localDb.getWalletBySyncPayload({ payload }))?.id
  expect(await find({ walletType: 'hd', walletHash: 'hash' })).toBe(hd.id)
  // Without a hash nothing may match, not even the one HD wallet there is.
  expect(await find({ walletType: 'hd' })).toBeUndefined()
  expect(await find({ walletType: 'hw', hwDeviceId: 'raw' })).toBe(standard.id)
  expect(await find({ walletType: 'hw', hwDeviceId: 'raw', passphraseState: 'x' })).toBe(hidden.id)
  expect(await find({ walletType: 'qr', hwDeviceId: 'raw' })).toBeUndefined()

  const byXfp = async (xfp: string) => (await localDb.getWalletsByXfp({ xfp })).map(({ id }) => id)
  // The hidden wallet's xfp is just the part before the dashes, so it matches any full value that
  // begins with f1, while the standard wallet needs the same full value.
  expect(await byXfp('f1--xpub')).toEqual([standard.id, hidden.id])
  expect(await byXfp('f1--other')).toEqual([hidden.id])
  expect(await byXfp('')).toEqual([])
})
