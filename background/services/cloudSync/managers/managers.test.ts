/*
 * Runs the sync managers between whole phones in memory. `createPhone` sets up each one with the
 * same wallet, `carry` moves the sync items of one phone to another and applies them there, and
 * `describe` reads the resulting user data in a form that two phones can be compared by. Most
 * tests change something on one phone, carry it over and look at the other. Whether the sync
 * counts as available is mocked per phone, since that decides what a change leaves behind to be
 * carried.
 */
import { afterEach, expect, it, vi } from 'vitest'
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { createTestBackground } from '@background/testing/createTestBackground'
import { encodeSensitiveTextAsync } from '@secret/index'
import { VUDAD_CLOUD_SYNC_CREATE_GENESIS_TIME as genesis } from '@shared/constants/cloudSync'
import { EDBAccountType } from '@shared/enums/accountRecordType'
import { EVudadCloudSyncDataType as Type } from '@shared/enums/cloudSyncDataType'
import { EPasswordMode } from '@shared/enums/password'
import { buildSyncItem } from '../items/buildSyncItem'
import { createSyncTargets } from '../testing/createSyncTargets'

/**
 * Each phone makes its first wallet from this one phrase. That is how an item about the wallet on
 * one phone finds the wallet on the other.
 */
const phrase = await encodeSensitiveTextAsync({ text: `${'test '.repeat(11)}junk` })
const password = await encodeSensitiveTextAsync({ text: 'a good password' })
const syncCredential = { masterPasswordUUID: 'one', securityPasswordR1: 'secret', vudadAccountSalt: 'salt' }
const targets = createSyncTargets('phone')
const { address } = targets.AddressBook.addressBookItem

// Otherwise a mocked upload or availability would reach into the next test.
afterEach(() => void vi.restoreAllMocks())

async function createPhone() {
  const { backgroundApi: phone } = createTestBackground()
  await phone.servicePassword.setPassword(password, EPasswordMode.PASSWORD)
  await phone.serviceAccount.createHDWallet({ mnemonic: phrase })
  // The empty name leaves the account with a default one, `Account 1`, which a name from another
  // phone may replace.
  const account = { ...targets.Account.account, name: '', type: EDBAccountType.SIMPLE }
  await phone.localDb.addAccountsToWallet({ walletId: 'watching', accounts: [account] })
  return phone
}

/** What the server does between two phones. */
async function carry({ from, to }: Record<'from' | 'to', BackgroundApi>) {
  const { items } = await from.serviceVudadCloudSync.getAllLocalSyncItems()
  // The receiving phone hasn't applied these yet, whatever the sending one noted about itself, and
  // has nothing to upload for them.
  const received = items.map((item) => ({ ...item, localSceneUpdated: false, serverUploaded: true }))
  // The address book drops received items that it wasn't told of in this way, as the last test
  // shows, so this comes before they are applied.
  to.serviceVudadCloudSync.syncManagers.addressBook.trust(received)
  await to.localDb.addAndUpdateSyncItems({ items: received, skipUploadToServer: true })
  await to.serviceVudadCloudSync.syncToSceneWithLocalSyncItems({ items, syncCredential })
  return (await to.serviceVudadCloudSync.getAllLocalSyncItems()).items
}

/**
 * Two phones with the same data must give equal results, so what may differ between them, such as
 * the ids of recipients, is left out.
 */
async function describe({ localDb, simpleDb, ...phone }: BackgroundApi) {
  const { wallets } = await localDb.getWallets({ ignoreEmptySingletonWalletAccounts: true })
  const { indexedAccounts } = await localDb.getAllIndexedAccounts()
  const { accounts } = await localDb.getSingletonAccountsOfWallet({ walletId: 'watching' })
  const { isSafe, items } = await phone.serviceAddressBook.getSafeRawItems({ password })
  return {
    names: [...wallets, ...indexedAccounts, ...accounts].map(({ name }) => name),
    bookmarks: await phone.serviceDiscovery.getBrowserBookmarks(),
    watched: (await phone.serviceMarketV2.getMarketWatchListV2()).data,
    recipients: isSafe && items.map(({ id: _id, ...item }) => item),
    tokens: (await simpleDb.customTokens.getAllTokens()).map((token) => [
      token.symbol,
      token.accountXpubOrAddress,
    ]),
    networks: await simpleDb.customNetwork.getAllCustomNetworks(),
    nodes: (await simpleDb.customRpc.getAllCustomRpc()).map(({ rpc }) => rpc),
  }
}

it('writes what another phone changed into the data of this one, and tells nobody of it', async () => {
  const [one, other] = [await createPhone(), await createPhone()]
  const { serviceAccount, serviceAddressBook, serviceCustomRpc, serviceCustomToken, ...rest } = one
  const { serviceDiscovery, serviceMarketV2 } = rest
  const { customNetwork: networkInfo } = targets.CustomNetwork
  await serviceAccount.setWalletNameAndAvatar({ walletId: 'hd-1', name: 'Savings', avatar: { img: 'pig' } })
  await serviceAccount.setAccountName({ indexedAccountId: 'hd-1--0', name: 'Rent' })
  await serviceAccount.setAccountName({ accountId: targets.Account.account.id, name: 'Watched' })
  await serviceDiscovery.setBrowserBookmarks({ bookmarks: [targets.BrowserBookmark.bookmark] })
  await serviceMarketV2.addMarketWatchListV2({ watchList: [targets.MarketWatchList.watchListItem] })
  await serviceAddressBook.addItemFn(targets.AddressBook.addressBookItem, { password })
  await serviceCustomToken.saveTokens({ tokens: [targets.CustomToken.customToken] })
  await serviceCustomRpc.upsertCustomNetworkInfo({ networkInfo, rpcUrl: 'https://node.example' })

  // Set on the receiving phone before anything arrives: applying a change must not send it out
  // again. The last line of the test checks this for both rounds.
  const upload = vi.spyOn(other.serviceVudadCloudSync, 'apiUploadItems').mockResolvedValue()
  const items = await carry({ from: one, to: other })
  const shown = await describe(one)
  expect(shown).toMatchObject({
    names: ['Savings', 'watching', 'Rent', 'Watched'],
    recipients: [{ name: 'Ann' }],
    tokens: [['TKN', address]],
    networks: [{ name: 'Own' }],
    nodes: ['https://node.example'],
  })
  expect(await describe(other)).toEqual(shown)
  // Each item must be marked as applied, or it would be taken up again later.
  expect(items.every(({ localSceneUpdated }) => localSceneUpdated)).toBe(true)
  // The same items a second time, again marked as not applied by `carry`, may change neither the
  // stored items nor the data.
  expect(await carry({ from: one, to: other })).toEqual(items)
  expect(await describe(other)).toEqual(shown)

  // From here on the phone makes changes as one that syncs, so that its removals leave deleted
  // items for the other phone to receive.
  vi.spyOn(one.serviceVudadCloudSync, 'isCloudSyncIsAvailable').mockResolvedValue(true)
  const [{ id }] = await serviceAddressBook.getItems()
  // The address is part of an item's key. The edit therefore has to remove the recipient under the
  // old key and add it under the new one, and the other phone must end up with one recipient, not
  // two.
  const moved = { id, address: address.replace('0x5', '0x6') }
  await serviceAddressBook.updateItemFn(moved, { password })
  await serviceDiscovery.setBrowserBookmarks({
    bookmarks: [targets.BrowserBookmark.bookmark],
    isRemove: true,
  })
  // Removing the network takes its node along, which is why `nodes` is expected to be empty as
  // well.
  await serviceCustomRpc.deleteCustomNetwork({ networkId: networkInfo.id })
  await carry({ from: one, to: other })
  const left = await describe(one)
  expect(left).toMatchObject({
    recipients: [{ address: moved.address }],
    bookmarks: [],
    networks: [],
    nodes: [],
  })
  expect(await describe(other)).toEqual(left)
  expect(upload).not.toHaveBeenCalled()
}, 30_000)

it('leaves another phone the node of a network that the server has taken over', async () => {
  const [one, other] = [await createPhone(), await createPhone()]
  const { customNetwork: networkInfo } = targets.CustomNetwork
  await one.serviceCustomRpc.upsertCustomNetworkInfo({ networkInfo, rpcUrl: 'https://node.example' })
  await carry({ from: one, to: other })
  vi.spyOn(one.serviceVudadCloudSync, 'isCloudSyncIsAvailable').mockResolvedValue(true)
  // A plain removal, as in the test above, empties both lists on the other phone. With this flag
  // only the network goes there, and its node stays.
  await one.serviceCustomRpc.deleteCustomNetwork({ networkId: networkInfo.id, replaceByServerNetwork: true })
  await carry({ from: one, to: other })
  expect(await describe(other)).toMatchObject({ networks: [], nodes: ['https://node.example'] })
})

it('keeps recipients for later while no password is remembered, and asks for none', async () => {
  const [one, other] = [await createPhone(), await createPhone()]
  await one.serviceAddressBook.addItemFn(targets.AddressBook.addressBookItem, { password })
  const prompt = vi.spyOn(other.servicePassword, 'promptPasswordVerify')
  // Without a remembered password the recipient can't be written into the book. The item has to
  // wait, and the book stays empty.
  other.servicePassword.clearCachedPassword()
  const items = await carry({ from: one, to: other })
  expect(await other.serviceAddressBook.getItems()).toEqual([])

  await other.servicePassword.setCachedPassword({ password })
  // The same items are applied once more, now with the password at hand, and this time the
  // recipient gets in.
  await other.serviceVudadCloudSync.syncToSceneWithLocalSyncItems({ items, syncCredential })
  expect(await other.serviceAddressBook.getSafeRawItems({ password })).toMatchObject({
    isSafe: true,
    items: [{ name: 'Ann' }],
  })
  expect(prompt).not.toHaveBeenCalled()
})

it('reads, changes and deletes what older phones have under a key without letter case, and no more than that', async () => {
  const [one, other] = [await createPhone(), await createPhone()]
  const upload = vi.spyOn(one.serviceVudadCloudSync, 'apiUploadItems').mockResolvedValue()
  vi.spyOn(one.serviceVudadCloudSync, 'isCloudSyncIsAvailable').mockResolvedValue(true)
  // Letter case matters in this address, but the older key below has it in lower case. The content
  // of the item keeps the real spelling.
  const sola = { name: 'Sola', address: 'FriendOfMine', networkId: 'sol--101', memo: 'old', createdAt: 1 }
  const { addressBook } = one.serviceVudadCloudSync.syncManagers
  const old = await buildSyncItem({
    target: { dataType: Type.AddressBook, addressBookItem: { ...sola, id: '' } },
    rawKey: 'AddressBook >> sol--friendofmine',
    dataTime: 1_700_000_000_000,
  })
  if (!old) throw new Error('No item')
  const receive = { ...old, localSceneUpdated: false, serverUploaded: true }
  addressBook.trust([receive])
  await one.localDb.addAndUpdateSyncItems({ items: [receive], skipUploadToServer: true })
  await one.serviceVudadCloudSync.syncToSceneWithLocalSyncItems({ items: [receive], syncCredential })
  expect(await one.serviceAddressBook.getItems()).toMatchObject([sola])
  // The recipient in the book must vouch for the item under the older key too, without a change to
  // it.
  expect(await addressBook.readFromBook([old])).toEqual([old])

  // The same recipient then lies under both keys, and the later change counts.
  const [{ id }] = await one.serviceAddressBook.getItems()
  await one.serviceAddressBook.updateItemFn({ id, memo: 'new' }, { password })
  // Else an older phone would send the old memo again with any change of its own.
  expect((await one.localDb.getSyncItemSafe({ id: old.id }))?.rawData).toContain('"memo":"new"')
  await carry({ from: one, to: other })
  // Two items for one recipient arrive here. They must make a single entry, with the newer memo.
  expect(await other.serviceAddressBook.getItems()).toMatchObject([{ ...sola, memo: 'new' }])

  // In lower case this address gives the same older key as Sola's, yet it is another address.
  // Adding and removing it must leave the item under that key, and Sola, alone.
  const wrong = { id: 'wrong', name: 'Wrong', address: 'friendofmine', networkId: 'sol--101' }
  await one.serviceAddressBook.addItemFn(wrong, { password })
  await one.serviceAddressBook.removeItemFn('wrong', { password })
  await carry({ from: one, to: other })
  expect(await other.serviceAddressBook.getItems()).toMatchObject([{ name: 'Sola' }])
  await one.serviceAddressBook.removeItemFn(id, { password })
  // Removing Sola herself does reach the older key. The item stays as a deleted one, so that older
  // phones learn of it.
  expect(await one.localDb.getSyncItemSafe({ id: old.id })).toMatchObject({ isDeleted: true })
  await carry({ from: one, to: other })
  expect(await other.serviceAddressBook.getItems()).toEqual([])
  // Unlike in the first test, these were the user's own changes on a phone that syncs, so they are
  // sent.
  expect(upload).toHaveBeenCalled()
})

it("writes no old name over the user's own, whichever was stored first", async () => {
  const [one, other] = [await createPhone(), await createPhone()]
  const { serviceAccount } = other
  const walletId = 'hd-1'
  await one.serviceAccount.setWalletNameAndAvatar({ walletId, name: 'Of the other phone' })
  const rename = serviceAccount.setWalletNameAndAvatar
  // Stands between the sync and its first write: the user's rename slips in just before, and the
  // older name from the other phone is written after it. `Own` must still be there in the end.
  vi.spyOn(serviceAccount, 'setWalletNameAndAvatar').mockImplementationOnce(async (change) => {
    await rename({ walletId, name: 'Own' })
    return rename(change)
  })
  await carry({ from: one, to: other })
  expect((await describe(other)).names).toContain('Own')
})

it('gives no two wallets one name, and each the same one on all phones', async () => {
  // A second phrase makes a second wallet, `hd-2`, which both phones then have next to `hd-1`.
  const mnemonic = await encodeSensitiveTextAsync({
    text: 'legal winner thank year wave sausage worth useful legal winner thank yellow',
  })
  const [one, other, third] = [await createPhone(), await createPhone(), await createPhone()]
  for (const { serviceAccount } of [one, other]) await serviceAccount.createHDWallet({ mnemonic })
  await one.serviceAccount.setWalletNameAndAvatar({ walletId: 'hd-1', name: 'Cash' })
  // The same name for another wallet than on the first phone, so the clash only shows once the
  // items are carried.
  await other.serviceAccount.setWalletNameAndAvatar({ walletId: 'hd-2', name: 'Cash' })
  await carry({ from: one, to: other })
  await carry({ from: other, to: one })
  // The two wallets made from phrases come first in the list, before `watching` and the accounts.
  const readNames = async (phone: BackgroundApi) => (await describe(phone)).names.slice(0, 2)
  const names = await readNames(one)
  // Sorted, because with equal times the item id decides which of the two gets the number.
  expect(names.toSorted()).toEqual(['Cash', 'Cash (2)'])
  // Not sorted: each wallet must have the same name on both phones, not just the pair of names.
  expect(await readNames(other)).toEqual(names)

  // The third phone doesn't have the second wallet yet. Its item waits there, and the wallet takes
  // its name from it when it is created below.
  await carry({ from: other, to: third })
  vi.spyOn(third.serviceVudadCloudSync, 'isCloudSyncIsAvailable').mockResolvedValue(true)
  await third.serviceAccount.createHDWallet({ mnemonic })
  expect((await readNames(third)).toSorted()).toEqual(['Cash', 'Cash (2)'])
})

it('begins with what there is, and no default is worth more than a chosen name', async () => {
  const phone = await createPhone()
  const { localDb, serviceDiscovery, serviceVudadCloudSync } = phone
  const bookmarks = [targets.BrowserBookmark.bookmark]
  await localDb.addIndexedAccount({ walletId: 'hd-1', indexes: [1], names: { 1: 'Rent' } })
  await serviceDiscovery.setBrowserBookmarks({ bookmarks })
  // Leaves the data without any items, as on a phone where the sync is only about to begin.
  await localDb.clearAllSyncItems()
  const managers = Object.values(serviceVudadCloudSync.syncManagers)
  const items = (await Promise.all(managers.map((manager) => manager.buildInitItems()))).flat()
  const times = items.map(({ rawData = '', dataTime }) => {
    const { name, title } = JSON.parse(rawData).payload
    // A bookmark has a title where the others have a name.
    return [name ?? title, dataTime]
  })
  // The order is that of the managers: wallet, watched account, indexed accounts, bookmark.
  // Defaults get the genesis time, so that any later date wins over them. `Rent` was chosen by the
  // user, but nobody knows when, so it has no time.
  expect(times).toEqual([
    ['Wallet 1', genesis],
    ['Account 1', genesis],
    ['Account 1', genesis],
    ['Rent', undefined],
    ['Site', undefined],
  ])

  // What nobody was told of leaves no trace.
  await serviceDiscovery.setBrowserBookmarks({ bookmarks })
  // The sync isn't available here, so neither adding nor removing the bookmark may leave an item,
  // not even a deleted one.
  await serviceDiscovery.setBrowserBookmarks({ bookmarks, isRemove: true })
  await serviceDiscovery.setBrowserBookmarks({ bookmarks })
  await serviceDiscovery.clearDiscoveryPageData()
  expect((await serviceVudadCloudSync.getAllLocalSyncItems()).items).toEqual([])
})

it('has no way around the hash of the address book', async () => {
  const { localDb, serviceAddressBook, serviceVudadCloudSync } = await createPhone()
  const { addressBook } = serviceVudadCloudSync.syncManagers
  await serviceAddressBook.addItemFn(targets.AddressBook.addressBookItem, { password })
  const [own] = (await serviceVudadCloudSync.getAllLocalSyncItems()).items
  const forge = (text = '') => text.replaceAll('0x5', '0x6')
  // Key and content agree with each other in the changed address, so only a comparison with the
  // book can tell that this recipient was never entered.
  const forged = { ...own, id: 'other', rawKey: forge(own.rawKey), rawData: forge(own.rawData) }

  expect(await addressBook.readFromBook([own, forged])).toEqual([own])
  // With a known key but another name, the answer is the recipient as the book has it, and the
  // content of the item is ignored.
  expect(await addressBook.readFromBook([{ ...own, rawData: own.rawData?.replace('Ann', 'Eve') }])).toEqual([
    own,
  ])
  const items = [{ ...forged, localSceneUpdated: false }]
  // Stored straight into the database, without the call to `trust` that `carry` makes. Applying it
  // must add no recipient and must also remove the item.
  await localDb.addAndUpdateSyncItems({ items, skipUploadToServer: true })
  await serviceVudadCloudSync.syncToSceneWithLocalSyncItems({ items, syncCredential })
  expect(await serviceAddressBook.getItems()).toHaveLength(1)
  expect(await localDb.getSyncItemSafe({ id: forged.id })).toBeUndefined()
})
