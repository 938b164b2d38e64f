/*
 * Lets several devices of a member work against one server and compares what each of them ends up
 * with. A device joins a member, which includes its first sync, and then runs functions through
 * use. The tests count on use to sync, so a call with an empty function just lets a device catch
 * up, and the order of such calls decides who sees whose changes first. The server runs from the
 * first test to the last, so what was stored for a member is still there when a later test joins
 * with the same email.
 */
import { afterAll, beforeAll, expect, it, vi } from 'vitest'
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { vudadCloudSyncPersistAtom } from '@background/states/atoms'
import { runMembers } from '@background/testing/runMembers'
import { platform } from '@platform/index'
import { encodeSensitiveTextAsync } from '@secret/index'
import { EVudadCloudSyncDataType as Type } from '@shared/enums/cloudSyncDataType'
import { EPasswordMode } from '@shared/enums/password'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { ETranslations } from '@shared/locale/ETranslations'
import type { ServerSyncItem } from '@shared/types/serverSyncItem'
import { buildLockItem } from './items/lockItem'
import { createMemberDevice } from './testing/createMemberDevice'

const minute = 60_000
/**
 * Twelve words. Devices that restore the same phrase get the same wallet, which is how a name
 * given on one can find its wallet on another.
 */
const phrase = `${'test '.repeat(11)}junk`
const masterPassword = 'correct horse battery'
const networkId = 'evm--1'
/**
 * The letters of the first are all upper case, those of the second all lower case. Recipients are
 * compared as written, so the address book has to keep the case.
 */
const addresses = ['0x52908400098527886E0F7030069857D2E4169EE7', '0xde709f2102306220921060314715629080e2fb77']

let members: Awaited<ReturnType<typeof runMembers>>
beforeAll(async () => {
  members = await runMembers()
})
afterAll(async () => {
  await members.stop()
  vi.restoreAllMocks()
})

/**
 * The first wallet on a device gets the id hd-1 and its first account hd-1--0. The tests rely on
 * these ids when they give names.
 */
async function restoreWallet({ serviceAccount }: BackgroundApi): Promise<void> {
  await serviceAccount.createHDWallet({ mnemonic: await encodeSensitiveTextAsync({ text: phrase }) })
}

/**
 * Leaves out ids and times, which needn't agree between devices, so that the results of two
 * devices can be compared as a whole. It has nothing to do with the function of that name in
 * vitest, which isn't imported.
 */
async function describe(api: BackgroundApi) {
  const { localDb, serviceAddressBook, serviceDiscovery, serviceMarketV2 } = api
  const db = await localDb.ready
  return {
    wallets: db.getAll({ store: 'Wallet' }).flatMap(({ type, name }) => (type === 'hd' ? name : [])),
    accounts: db.getAll({ store: 'IndexedAccount' }).map(({ name }) => name),
    recipients: (await serviceAddressBook.getItems()).map(({ name, address }) => [name, address]),
    bookmarks: (await serviceDiscovery.getBrowserBookmarks()).map(({ url }) => url),
    watched: (await serviceMarketV2.getMarketWatchListV2()).data.map(
      ({ contractAddress }) => contractAddress,
    ),
  }
}

it('brings names and lists to another device, once, and tells the server nothing of them', async () => {
  const a = await createMemberDevice({ instanceId: 'a' })
  // Has another passcode than the first, so what one device seals must open on the other by the
  // master password and not by the passcode.
  const b = await createMemberDevice({ instanceId: 'b', passcode: '222222' })
  const member = { email: 'ada@example.org', masterPassword }
  // This name is given before the member joins, and the entries below after it. Both have to
  // arrive: what was there already and what is changed during the sync.
  await a.use(async (api) => {
    await restoreWallet(api)
    await api.serviceAccount.setWalletNameAndAvatar({ walletId: 'hd-1', name: 'Savings' })
  })
  await a.join(member)
  const added = await a.use(async (api) => {
    const { serviceAccount, serviceAddressBook, serviceDiscovery, serviceMarketV2 } = api
    await serviceAccount.setAccountName({ indexedAccountId: 'hd-1--0', name: 'Rent' })
    await serviceAddressBook.addItem({ name: 'Ann', address: addresses[0], networkId })
    await serviceDiscovery.setBrowserBookmarks({
      bookmarks: [{ url: 'https://site.example', title: 'Site' }],
    })
    await serviceMarketV2.addMarketWatchListV2({
      watchList: [{ chainId: networkId, contractAddress: addresses[1], isNative: false }],
    })
    return describe(api)
  })
  expect(added).toMatchObject({
    wallets: ['Savings'],
    accounts: ['Rent'],
    recipients: [['Ann', addresses[0]]],
  })

  // Joins before it has the wallet, so the names arrive first and must be kept until the wallet
  // they belong to is restored.
  await b.join(member)
  await b.use(restoreWallet)
  // Compares whole lists, so an entry that arrived twice fails here just like a missing one.
  expect(await b.use(describe)).toEqual(added)

  await b.use(async ({ serviceAddressBook, serviceDiscovery }) => {
    const [{ id }] = await serviceAddressBook.getItems()
    await serviceAddressBook.updateItem({ id, address: addresses[1] })
    await serviceDiscovery.setBrowserBookmarks({
      bookmarks: [{ url: 'https://site.example', title: 'Site' }],
      isRemove: true,
    })
  })
  // The way back: a change and a removal made on the second device must reach the first and leave
  // the other lists as they were.
  expect(await a.use(describe)).toEqual({ ...added, recipients: [['Ann', addresses[1]]], bookmarks: [] })

  const sent = JSON.stringify(vi.mocked(platform.requests.send).mock.calls)
  const { items } = await a.use(({ serviceVudadCloudSync }) => serviceVudadCloudSync.getAllLocalSyncItems())
  // The wallet, the account, the watched token, the removed bookmark, and two for the recipient,
  // whose former address stays behind as a deleted item.
  expect(items).toHaveLength(6)
  // The ids are looked for as well: an item may go to the server, but not under the id it has on
  // the device.
  for (const secret of [...addresses, 'Savings', 'Rent', 'site.example', ...items.map(({ id }) => id)]) {
    expect(sent).not.toContain(secret)
  }
})

it('lets the later change win, made offline by clocks 20 minutes apart', async () => {
  const fast = await createMemberDevice({ instanceId: 'fast', clockAhead: 20 * minute })
  const right = await createMemberDevice({ instanceId: 'right', passcode: '222222' })
  const devices = [fast, right]
  for (const device of devices) {
    await device.join({ email: 'bob@example.org', masterPassword })
    await device.use(restoreWallet)
  }
  // In the first round, the fast device writes Name 0 and the right one Name 1 after it. By the
  // bare clocks Name 0 would be some 20 minutes newer and win, yet Name 1 is expected. The second
  // round swaps the order, so that a rule that simply favours one device fails too.
  for (const order of [devices, devices.toReversed()]) {
    members.setOffline(true)
    for (const [index, device] of order.entries()) {
      await device.use(({ serviceAccount }) =>
        serviceAccount.setWalletNameAndAvatar({ walletId: 'hd-1', name: `Name ${index}` }),
      )
    }
    members.setOffline(false)
    // One pass isn't enough: the first device syncs before the second has sent its name. It gets
    // that name when the next loop uses it again.
    for (const device of order) await device.use(async () => {})
    for (const device of order) expect(await device.use(describe)).toMatchObject({ wallets: ['Name 1'] })
  }
})

it('leaves alone what only newer versions know, and waits while the app is locked', async () => {
  const device = await createMemberDevice({ instanceId: 'e' })
  await device.join({ email: 'zoe@example.org', masterPassword })
  await device.use(async (api) => {
    const { servicePassword, serviceVudad, serviceVudadCloudSync } = api
    const pwdHash = (await serviceVudadCloudSync.getSyncCredentialSafe())?.masterPasswordUUID ?? ''
    // A type that this version doesn't know, with data that can't be opened. The sync has to pass
    // over it and leave it on the server.
    const newer = { key: 'newer', dataType: 'Newer', data: 'sealed', isDeleted: false, pwdHash }
    await serviceVudad.callAsMember('uploadVudadSync', { localData: [newer], pwdHash, isFlush: false })
    const readServer = async () =>
      (await serviceVudadCloudSync.apiDownloadItems()).serverData.map(({ dataType }) => dataType).toSorted()

    // The bookmark is set while the app is locked, so it can't be sealed yet. The silent sync must
    // neither send it nor fail, and the server's list stays as it was.
    await servicePassword.lockApp()
    await api.serviceDiscovery.setBrowserBookmarks({
      bookmarks: [{ url: 'https://site.example', title: '' }],
    })
    await serviceVudadCloudSync.startServerSyncFlowSilently()
    expect(await readServer()).toEqual(['Lock', 'Newer'])
    await servicePassword.setCachedPassword(await servicePassword.promptPasswordVerify())
    // Nobody starts a sync here. Unlocking alone has to bring the waiting bookmark to the server,
    // a moment later, hence the polling.
    await expect.poll(readServer).toEqual(['BrowserBookmark', 'Lock', 'Newer'])

    // Set up only now, because readServer goes through callAsMember too and would be counted.
    const call = vi.spyOn(serviceVudad, 'callAsMember')
    // Nine calls at once must share a single run, and with nothing left to send that run takes one
    // request.
    await Promise.all(Array.from({ length: 9 }, () => serviceVudadCloudSync.startServerSyncFlow()))
    expect(call).toHaveBeenCalledTimes(1)
  })
})

it('lets the server take entries off lists, but no wallet and no name', async () => {
  const device = await createMemberDevice({ instanceId: 'g' })
  await device.join({ email: 'sam@example.org', masterPassword })
  await device.use(async (api) => {
    await restoreWallet(api)
    await api.serviceDiscovery.setBrowserBookmarks({
      bookmarks: [{ url: 'https://site.example', title: '' }],
    })
  })
  // A second use, so that the items of the first have reached the server and can be downloaded.
  await device.use(async (api) => {
    const { serviceVudad, serviceVudadCloudSync } = api
    const { serverData } = await serviceVudadCloudSync.apiDownloadItems()
    // Names all that the server has, the wallet and the account included, so the reply asks for
    // more than the device may carry out.
    const deleted = serverData.map(({ key }) => key)
    const reply = { obsoleted: [], diff: [], updated: [], deleted }
    // Replaces the answer to the next call only; later calls reach the server again.
    vi.spyOn(serviceVudad, 'callAsMember').mockResolvedValueOnce(reply)
    await serviceVudadCloudSync.startServerSyncFlow()
    expect(await describe(api)).toMatchObject({
      wallets: ['Wallet 1'],
      accounts: ['Account 1'],
      bookmarks: [],
    })
    const { items } = await serviceVudadCloudSync.getAllLocalSyncItems()
    // The bookmark's item is gone together with the bookmark, while those of the two names are
    // still there.
    expect(items.map(({ dataType }) => dataType).toSorted()).toEqual(['IndexedAccount', 'Wallet'])
  })
})

it('brings no recipient back who was deleted, though a stolen login dates it anew', async () => {
  const device = await createMemberDevice({ instanceId: 'h' })
  await device.join({ email: 'lee@example.org', masterPassword })
  await device.use(({ serviceAddressBook }) =>
    serviceAddressBook.addItem({ name: 'Ann', address: addresses[0], networkId }),
  )
  // Apart from the adding above, so that the first address is synced before it is replaced. It
  // then stays on the server as a deleted item.
  await device.use(async ({ serviceAddressBook }) => {
    const [{ id }] = await serviceAddressBook.getItems()
    await serviceAddressBook.updateItem({ id, address: addresses[1] })
  })
  await device.use(async ({ serviceVudad, serviceVudadCloudSync }) => {
    const { serverData, pwdHash = '' } = await serviceVudadCloudSync.apiDownloadItems({
      includeDeleted: true,
    })
    // Changes only the fields beside the sealed data: the item is no longer marked as deleted and
    // bears the newest date of all. The data itself stays as the device sealed it.
    const localData = serverData
      .filter(({ isDeleted }) => isDeleted)
      .map((item) => ({ ...item, isDeleted: false, dataTimestamp: Date.now() }))
    // Just the former address. With none found, the rest of the test would pass without having
    // tried anything.
    expect(localData).toHaveLength(1)
    await serviceVudad.callAsMember('uploadVudadSync', { localData, pwdHash, isFlush: false })
    await serviceVudadCloudSync.startServerSyncFlow()
  })
  expect(await device.use(describe)).toMatchObject({ recipients: [['Ann', addresses[1]]] })
})

it('brings a former address back to no device, though a stolen login replaces all that the server has', async () => {
  const join = async (instanceId: string) => {
    const device = await createMemberDevice({ instanceId })
    await device.join({ email: 'ann@example.org', masterPassword })
    return device
  }
  const first = await join('i')
  await first.use(({ serviceAddressBook }) =>
    serviceAddressBook.addItem({ name: 'Ann', address: addresses[0], networkId }),
  )
  // Joins while the first address still holds and keeps a copy of the server's items from that
  // time.
  const second = await join('j')
  const { serverData, pwdHash = '' } = await second.use(({ serviceVudadCloudSync }) =>
    serviceVudadCloudSync.apiDownloadItems(),
  )
  await first.use(async ({ serviceAddressBook }) => {
    const [{ id }] = await serviceAddressBook.getItems()
    await serviceAddressBook.updateItem({ id, address: addresses[1] })
  })
  // Joins after the change, so it never had the former address on its lists.
  const later = await join('k')
  // The lock goes in a field of its own and is therefore filtered out of the list. With isFlush
  // the upload takes the place of all that was there.
  const replaceAll = (localData: ServerSyncItem[]) => (api: BackgroundApi) =>
    api.serviceVudad.callAsMember('uploadVudadSync', {
      localData: localData.filter(({ dataType }) => dataType !== Type.Lock),
      lock: serverData.find(({ dataType }) => dataType === Type.Lock),
      pwdHash,
      expectedPwdHash: pwdHash,
      isFlush: true,
    })
  const download = ({ serviceVudadCloudSync }: BackgroundApi) => serviceVudadCloudSync.apiDownloadItems()
  // One device has known the former address and the other hasn't. Both must keep the new one after
  // the old copy was put back.
  for (const device of [second, later]) {
    await device.use(replaceAll(serverData))
    expect(await device.use(describe)).toMatchObject({ recipients: [['Ann', addresses[1]]] })
  }
  // Under the items' own dates, so that no comparison of these shows it.
  const rubbish = (await later.use(download)).serverData.map((item) => ({ ...item, data: 'rubbish' }))
  await later.use(replaceAll(rubbish))
  // A fresh device has nothing but what the server gives it. If it shows the right address,
  // another device must have sent the entry again after the rubbish.
  expect(await (await join('l')).use(describe)).toMatchObject({ recipients: [['Ann', addresses[1]]] })
})

it('sends again what a stolen login wrote over, and nothing that was changed since', async () => {
  const member = { email: 'joy@example.org', masterPassword }
  const join = async (instanceId: string) => {
    const device = await createMemberDevice({ instanceId })
    await device.join(member)
    return device
  }
  const bob = '0x8617E340B3D01FA5F11F306F4090FD50E238070D'
  const phone = await join('v')
  await phone.use(async ({ serviceAddressBook }) => {
    await serviceAddressBook.addItem({ name: 'Ann', address: addresses[0], networkId })
    await serviceAddressBook.addItem({ name: 'Bob', address: bob, networkId })
  })
  const tablet = await join('w')
  const thief = await join('x')
  // After the tablet has joined, so the tablet still holds the former address when the items are
  // written over.
  await phone.use(async ({ serviceAddressBook }) => {
    const ann = (await serviceAddressBook.getItems()).find(({ name }) => name === 'Ann')
    await serviceAddressBook.updateItem({ id: ann?.id ?? '', address: addresses[1] })
  })
  await thief.use(async ({ serviceVudad, serviceVudadCloudSync }) => {
    const { serverData, pwdHash = '' } = await serviceVudadCloudSync.apiDownloadItems({
      includeDeleted: true,
    })
    const localData = serverData
      .filter(({ dataType }) => dataType === Type.AddressBook)
      .map((item) => ({ ...item, isDeleted: false, dataTimestamp: Date.now() }))
    // Bob, Ann's new address and Ann's former one, which was deleted and is now made to look
    // current.
    expect(localData).toHaveLength(3)
    // One keeps its content, under a false date.
    for (const item of localData.slice(1)) item.data = 'rubbish'
    await serviceVudad.callAsMember('uploadVudadSync', { localData, pwdHash, isFlush: false })
    // Switches the sync off on this device alone, so that it doesn't repair what it has just
    // written and the others have to.
    await vudadCloudSyncPersistAtom.set((sync) => ({ ...sync, isCloudSyncEnabled: false }))
  })
  // The tablet knows the former address alone, and is the first to see what happened.
  for (const device of [tablet, phone, tablet, await join('y')]) await device.use(async () => {})
  // The last device joins only now and shows that the server has the right entries again, not just
  // the devices that knew them.
  for (const device of [tablet, phone, await join('z')]) {
    const { recipients } = await device.use(describe)
    // Sorting compares each pair as text, beginning with the name, so Ann comes before Bob
    // whatever order the device keeps. A third entry, such as the former address, would fail here.
    expect(recipients.toSorted()).toEqual([
      ['Ann', addresses[1]],
      ['Bob', bob],
    ])
  }
})

it('tells once that a stolen login replaced the lock, for which the right password seems wrong elsewhere', async () => {
  const member = { email: 'ken@example.org', masterPassword }
  const phone = await createMemberDevice({ instanceId: 'lock1' })
  await phone.join(member)
  const alert = vi.fn()
  appEventBus.on(EAppEventBusNames.VudadLockReplaced, alert)
  await phone.use(async (backgroundApi) => {
    const { serviceVudad, serviceVudadCloudSync } = backgroundApi
    const syncCredential = await serviceVudadCloudSync.getSyncCredentialSafe()
    // Sealed with the member's real credential, so that only its content differs from the lock
    // that was there.
    const lock = await buildLockItem({
      backgroundApi,
      syncCredential,
      encryptedSecurityPasswordR1ForServer: 'another',
    })
    // The server's names for the fields differ from the local ones: id becomes key, and dataTime
    // becomes dataTimestamp.
    const { id: key, dataType, data = '', dataTime: dataTimestamp, isDeleted, pwdHash } = lock
    const localData = [{ key, dataType, data, dataTimestamp, isDeleted, pwdHash }]
    await serviceVudad.callAsMember('uploadVudadSync', { localData, pwdHash, isFlush: false })
    // The upload went past the sync, so the device hasn't noticed anything yet. It does on its
    // next use.
    expect(alert).not.toHaveBeenCalled()
  })
  await phone.use(async () => {})
  expect(alert).toHaveBeenCalledOnce()
  const other = await createMemberDevice({ instanceId: 'lock2' })
  // The password is right but doesn't fit the replaced lock. The new device must name the lock as
  // the cause instead of blaming the password.
  await expect(other.join(member)).rejects.toMatchObject({
    key: ETranslations.vudad_lock_changed_new_device,
  })
})

it('brings no old memo out of a backup to the devices of a member', async () => {
  const phone = await createMemberDevice({ instanceId: 'p' })
  const member = { email: 'max@example.org', masterPassword }
  await phone.join(member)
  await phone.use(({ serviceAddressBook }) =>
    serviceAddressBook.addItem({ name: 'Exchange', address: addresses[0], networkId, memo: 'old' }),
  )
  // Taken while the memo is still the old one. The change to the new memo comes after it.
  const backup = await phone.use(({ serviceAddressBook }) => serviceAddressBook.getItems())
  await phone.use(({ serviceAddressBook }) => serviceAddressBook.updateItem({ ...backup[0], memo: 'new' }))
  const restored = await createMemberDevice({ instanceId: 'q', passcode: '222222' })
  // Imported before the device joins, and later than the memo was changed. If the import counted
  // as a change made at that moment, the old memo would be the newer one and spread to the phone.
  await restored.use(async ({ serviceAddressBook }) =>
    serviceAddressBook.bulkSetItemsWithUniq(backup, await encodeSensitiveTextAsync({ text: '222222' })),
  )
  await restored.join(member)
  for (const device of [phone, restored]) {
    const items = await device.use(({ serviceAddressBook }) => serviceAddressBook.getItems())
    expect(items).toMatchObject([{ name: 'Exchange', memo: 'new' }])
  }
})

it('keeps both where one phone writes somebody over a recipient whom another one renames', async () => {
  // The phone's clock is ahead, so by bare clocks its change looks later than the tablet's, though
  // it is made first.
  const devices = [
    await createMemberDevice({ instanceId: 'n', clockAhead: 20 * minute }),
    await createMemberDevice({ instanceId: 'o', passcode: '222222' }),
  ]
  // On a second try, the server would know the member.
  const member = { email: `${Date.now()}@example.org`, masterPassword }
  for (const device of devices) await device.join(member)
  const [phone, tablet] = devices
  await phone.use(({ serviceAddressBook }) =>
    serviceAddressBook.addItem({ name: 'Ann', address: addresses[0], networkId }),
  )
  // Lets the tablet fetch Ann before the connection is cut, so that both edit the same recipient.
  await tablet.use(async () => {})
  // Takes the first recipient, which is the only one at that time.
  const edit = (change: { address?: string; name: string }) => (api: BackgroundApi) =>
    api.serviceAddressBook.getItems().then(([{ id }]) => api.serviceAddressBook.updateItem({ ...change, id }))
  members.setOffline(true)
  // A new address makes another recipient: the phone removes the one at the first address and adds
  // Bob at the second. The tablet renames the one that the phone removed. The later rename keeps
  // it, so two remain.
  await phone.use(edit({ name: 'Bob', address: addresses[1] }))
  await tablet.use(edit({ name: 'Anna' }))
  members.setOffline(false)
  // Two rounds, because the phone can get the tablet's rename only after the tablet has had its
  // first turn.
  for (const device of [...devices, ...devices]) await device.use(async () => {})
  for (const device of devices) {
    const { recipients } = await device.use(describe)
    expect(recipients.toSorted()).toEqual([
      ['Anna', addresses[0]],
      ['Bob', addresses[1]],
    ])
  }
})

it('leaves the name that two phones gave to two people with neither of them, on any phone', async () => {
  const member = { email: 'uma@example.org', masterPassword }
  const devices = [
    await createMemberDevice({ instanceId: 's' }),
    await createMemberDevice({ instanceId: 't', passcode: '222222' }),
  ]
  for (const device of devices) await device.join(member)
  // Offline, neither phone can know that the other one uses the same name for a different address.
  members.setOffline(true)
  for (const [index, device] of devices.entries()) {
    await device.use(({ serviceAddressBook }) =>
      serviceAddressBook.addItem({ name: 'Ann', address: addresses[index], networkId }),
    )
  }
  members.setOffline(false)
  const [phone] = devices
  for (const device of devices) await device.use(async () => {})
  // An edit after the names were told apart. It must not bring the plain name back, neither here
  // nor on the device that joins next.
  await phone.use(async ({ serviceAddressBook }) => {
    const [{ id }] = await serviceAddressBook.getItems()
    await serviceAddressBook.updateItem({ id, note: 'A friend' })
  })
  devices.push(await createMemberDevice({ instanceId: 'u', passcode: '333333' }))
  await devices[2].join(member)
  // All three must agree on which address got which number, including the one that joined last and
  // saw nothing of the conflict.
  for (const device of devices) {
    const { recipients } = await device.use(describe)
    expect(recipients.toSorted()).toEqual([
      ['Ann 1', addresses[0]],
      ['Ann 2', addresses[1]],
    ])
  }
})

it('keeps deleted what was deleted while the sync was off, also where it was first turned on', async () => {
  const phone = await createMemberDevice({ instanceId: 'r' })
  // On a second try, the server would know the member.
  const member = { email: `${Date.now()}@example.org`, masterPassword }
  // Added before the member first joins, so the entry comes from the device and not from the
  // server.
  await phone.use(({ serviceAddressBook }) =>
    serviceAddressBook.addItem({ name: 'Ann', address: addresses[0], networkId }),
  )
  await phone.join(member)
  await phone.use(async ({ serviceAddressBook, serviceVudadCloudSync }) => {
    // Also drops the local master password, which is why the phone has to join again below.
    await serviceVudadCloudSync.setCloudSyncEnabled(false)
    const [{ id }] = await serviceAddressBook.getItems()
    await serviceAddressBook.removeItem(id)
  })
  // The server still has the entry at this point, as the removal was made without the sync. The
  // phone must send the removal instead of fetching the entry.
  await phone.join(member)
  expect(await phone.use(describe)).toMatchObject({ recipients: [] })
})

it('takes nothing off the lists of a member that was deleted here as another one', async () => {
  const add = ({ serviceAddressBook }: BackgroundApi) =>
    serviceAddressBook.addItem({ name: 'Ann', address: addresses[0], networkId })
  const tablet = await createMemberDevice({ instanceId: 'l' })
  await tablet.join({ email: 'second@example.org', masterPassword })
  // Both members get the same name and address, so nothing but the member tells the two entries
  // apart.
  await tablet.use(add)
  const phone = await createMemberDevice({ instanceId: 'm', passcode: '222222' })
  await phone.join({ email: 'first@example.org', masterPassword })
  await phone.use(add)
  // The removal is made as the first member, right before logging out. It must not be held against
  // the second one's entry.
  await phone.use(async ({ serviceAddressBook, serviceVudad }) => {
    const [{ id }] = await serviceAddressBook.getItems()
    await serviceAddressBook.removeItem(id)
    await serviceVudad.apiLogout()
  })
  await phone.join({ email: 'second@example.org', masterPassword })
  // The phone comes first: had it sent the removal under the new member, the tablet would lose its
  // entry on its turn.
  for (const device of [phone, tablet]) {
    expect(await device.use(describe)).toMatchObject({ recipients: [['Ann', addresses[0]]] })
  }
})

it('is off again when the first sync fails', async () => {
  const device = await createMemberDevice({ instanceId: 'f' })
  // Not awaited here, since the rejection is what the test expects and is checked below.
  const joining = device.join({
    email: 'kim@example.org',
    masterPassword,
    // Cuts the connection only after signing in, so that it is the first sync that fails and not
    // the login.
    beforeFirstSync: () => members.setOffline(true),
  })
  await expect(joining).rejects.toThrow()
  members.setOffline(false)
  // Both have to be undone, the switch and the local master password, so that the device doesn't
  // stay half joined.
  await device.use(async ({ serviceMasterPassword }) => {
    expect(await vudadCloudSyncPersistAtom.get()).toMatchObject({ isCloudSyncEnabled: false })
    expect(await serviceMasterPassword.getLocalMasterPasswordUUIDSafe()).toBe('')
  })
})

it('goes on after the passcode was changed offline, and ends once with the master password', async () => {
  const a = await createMemberDevice({ instanceId: 'c' })
  const b = await createMemberDevice({ instanceId: 'd', passcode: '222222' })
  for (const device of [a, b]) {
    await device.join({ email: 'eve@example.org', masterPassword })
    await device.use(restoreWallet)
  }
  members.setOffline(true)
  // The passcode changes without a connection, so the device must still be able to open its master
  // password afterwards by its own means.
  await a.use(async ({ servicePassword }) => {
    const encode = (text: string) => encodeSensitiveTextAsync({ text })
    await servicePassword.updatePassword(
      await encode('111111'),
      await encode('333333'),
      EPasswordMode.PASSCODE,
    )
  })
  members.setOffline(false)
  await a.use(({ serviceAccount }) =>
    serviceAccount.setWalletNameAndAvatar({ walletId: 'hd-1', name: 'Savings' }),
  )
  // Shows that the first device went on sealing in a way the second can open, although its
  // passcode is a new one.
  expect(await b.use(describe)).toMatchObject({ wallets: ['Savings'] })

  await a.use(({ serviceVudadCloudSync }) => serviceVudadCloudSync.resetServerData())
  const alert = vi.fn()
  appEventBus.on(EAppEventBusNames.VudadMasterPasswordInvalid, alert)
  await b.use(async ({ serviceVudad, serviceVudadCloudSync }) => {
    // The second device hears of the reset in two ways at once. Both lead to the same check, and
    // only one of them may raise the alert.
    await Promise.all([
      serviceVudad.apiFetchVudadUserInfo(),
      serviceVudadCloudSync.onWebSocketMasterPasswordChanged({ pwdHash: '' }),
    ])
    expect(await vudadCloudSyncPersistAtom.get()).toMatchObject({ isCloudSyncEnabled: false })
  })
  // Ending the sync takes nothing off the device: the name that came through it stays.
  expect(await b.use(describe)).toMatchObject({ wallets: ['Savings'] })
  expect(alert).toHaveBeenCalledTimes(1)
})

it('brings lists back to a device that has lost them, once the member signs in there again', async () => {
  const device = await createMemberDevice({ instanceId: 'lost' })
  const member = { email: 'eve@example.org', masterPassword }
  await device.join(member)
  const added = await device.use(async (api) => {
    await api.serviceAddressBook.addItem({ name: 'Ann', address: addresses[0], networkId })
    await api.serviceDiscovery.setBrowserBookmarks({
      bookmarks: [{ url: 'https://site.example', title: 'Site' }],
    })
    return describe(api)
  })
  // The wallets outlive the files beside them, and so does what they know of the sync.
  await device.use(async ({ simpleDb: { addressBook, browserBookmarks } }) => {
    // Only the two lists are emptied, while the sync items in the local database stay. By these
    // the device seems up to date, so comparing dates alone would fetch nothing.
    await addressBook.clearRawData()
    await browserBookmarks.clearRawData()
  })
  await device.join(member)
  expect(await device.use(describe)).toEqual(added)
})
