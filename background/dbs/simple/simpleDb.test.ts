/*
 * These tests build the simple DB over in-memory storage. They first check what entities share
 * (lazy creation, queued updates, memory copies, broken values, sealed tokens) and then the rules
 * of single small entities. A restart is imitated by creating a second simple DB over the same
 * storage, so whatever it returns must have been stored and not just remembered.
 */
import { describe, expect, it, vi } from 'vitest'
import { createMemoryKeyValueStorage } from '@platform/memory/keyValueStorage'
import { platform } from '@platform/index'
import { EAccountSelectorSceneName } from '@shared/enums/accountSelectorSceneName'
import { appStorage } from '@shared/storage/appStorage'
import { buildApprovalRevokeSuggestionKey } from './buildApprovalRevokeSuggestionKey'
import { checkMayOpenSimpleDb } from './checkMayOpenSimpleDb'
import { createSimpleDb } from './createSimpleDb'

/**
 * Each call makes a fresh storage, so no test sees another's records. One object serves as both
 * the app and the secure storage.
 */
const open = () => {
  const storage = createMemoryKeyValueStorage()
  return { storage, simpleDb: createSimpleDb({ appStorage: storage, secureStorage: storage }) }
}

describe('an entity', () => {
  it('is made once, when it is first read', () => {
    const { simpleDb } = open()
    expect(simpleDb.appStatus).toBe(simpleDb.appStatus)
    // The check is told that it runs in an extension screen. Both the creation and the property
    // read sit inside the closure, so toThrow sees the error whichever of them raises it.
    const checkMayOpen = () => checkMayOpenSimpleDb({ isExtensionUi: true })
    expect(() => createSimpleDb({ checkMayOpen }).vudad).toThrow('[simpleDb] is NOT allowed in UI process')
  })

  it('changes step by step, also when updaters wait', async () => {
    const { storage, simpleDb } = open()
    // The three updates start together without waiting for one another, which only works if the
    // entity queues them.
    await Promise.all(
      ['a', 'b', 'c'].map((id) =>
        simpleDb.browserHistory.setRawData(async (current) => {
          // Giving up the turn between reading `current` and returning opens the gap for lost
          // updates. Without a queue each updater would see an empty list, and the last write
          // would leave one id instead of three.
          await Promise.resolve()
          return { data: [...(current?.data ?? []), { id, url: '', title: '', createdAt: 0 }] }
        }),
      ),
    )
    // A new instance has no memory copy, so this read shows what reached the storage, and in which
    // order.
    const restarted = createSimpleDb({ appStorage: storage })
    const stored = await restarted.browserHistory.getRawData()
    expect(stored?.data.map(({ id }) => id)).toEqual(['a', 'b', 'c'])
  })

  it('with a memory copy reads the store once, and forgets what is cleared or changed by a reader', async () => {
    const { storage, simpleDb } = open()
    // The spy is in place before the first use, so the read made for the update counts too: one
    // update and two reads may cost one getItem in all.
    const getItem = vi.spyOn(storage, 'getItem')
    await simpleDb.appStatus.setRawData((current) => ({ ...current, hdWalletsBackupMigrated: true }))
    const value = await simpleDb.appStatus.getRawData()
    // Changing the returned object must not reach the memory copy, so the next read still has to
    // say true.
    if (value) value.hdWalletsBackupMigrated = false
    expect(await simpleDb.appStatus.getRawData()).toEqual({ hdWalletsBackupMigrated: true })
    expect(getItem).toHaveBeenCalledOnce()
    await simpleDb.appStatus.clearRawData()
    expect(await simpleDb.appStatus.getRawData()).toBeUndefined()
  })

  // The three cases are text that doesn't parse, JSON of the wrong shape, and JSON that parses to
  // null.
  it.each(['{', '[]', 'null'])('takes the default for a broken value: %s', async (text) => {
    const { storage, simpleDb } = open()
    // Writing under entityKey directly goes round the entity, which would not store such a value
    // itself.
    await storage.setItem(simpleDb.allNetworks.entityKey, text)
    expect(await simpleDb.allNetworks.getAllNetworksState()).toEqual({
      enabledNetworks: {},
      disabledNetworks: {},
    })
  })

  it('that could not be read is not written over', async () => {
    // Only getItem is replaced, so a write would still succeed and show up in getAllKeys.
    const storage = { ...createMemoryKeyValueStorage(), getItem: () => Promise.reject(new Error('disk')) }
    const { customNetwork } = createSimpleDb({ appStorage: storage })
    // Deleting needs the current value first. If a failed read passed for an empty store, the
    // following write would wipe the networks that are still on disk, so the error has to reach
    // the caller before anything is written.
    await expect(customNetwork.deleteCustomNetwork({ networkId: 'evm--1' })).rejects.toThrow('disk')
    expect(await storage.getAllKeys()).toEqual([])
  })

  it('with login tokens keeps them sealed', async () => {
    // No stores are passed, so the defaults are used, and the test can look into appStorage and
    // platform.secureItems themselves.
    const { vudad, lightning } = createSimpleDb()
    expect(await vudad.getAuthToken()).toBe('')
    await vudad.saveAuthToken('token-1')
    await lightning.updateCredential({ address: 'a', credential: 'token-2' })
    // A second address must leave the first one's credential alone, as the read of 'a' below
    // shows.
    await lightning.updateCredential({ address: 'b', credential: 'token-3' })
    const restarted = createSimpleDb()
    expect(await restarted.vudad.getAuthToken()).toBe('token-1')
    expect(await restarted.lightning.getCredential({ address: 'a' })).toBe('token-2')
    const stored = await appStorage.multiGet(await appStorage.getAllKeys())
    // All three secrets start with 'token-', so one search over everything in the app storage
    // covers them.
    expect(JSON.stringify(stored)).not.toContain('token-')
    await vudad.clearRawData()
    expect(await platform.secureItems.get(vudad.entityKey)).toBeUndefined()
  })
})

describe('the small entities', () => {
  it('keep one bookmark an address, in order', async () => {
    const { browserBookmarks } = open().simpleDb
    await browserBookmarks.saveBookmarks({ bookmarks: [{ url: 'a', title: 'A' }] })
    await browserBookmarks.saveBookmarks({ bookmarks: [{ url: 'b', title: 'B' }] })
    const a = await browserBookmarks.getBookmark({ url: 'a' })
    // Saving a known address replaces the bookmark in its place: the titles become A2, B and not
    // B, A2.
    await browserBookmarks.saveBookmarks({ bookmarks: [{ ...a, url: 'a', title: 'A2' }] })
    const titles = (await browserBookmarks.getRawData())?.data?.map(({ title }) => title)
    expect(titles).toEqual(['A2', 'B'])
  })

  it('start from their defaults', async () => {
    const { defaultWalletSettings, networkSelector, addressBook, addressInfo, ipTable } = open().simpleDb
    expect((await ipTable.getConfig()).config.version).toBe(1)
    // Adding to an empty store must write the defaults along with the new entry, hence
    // isDefaultWallet in the result.
    await defaultWalletSettings.addExcludeDapp('https://a.org')
    expect(await defaultWalletSettings.getRawData()).toEqual({
      isDefaultWallet: true,
      excludeDappMap: { 'https://a.org': true },
    })
    expect(await networkSelector.getPinnedNetworkIds()).toBeUndefined()
    await addressBook.setBackupHash('old')
    // Items and hash change together, while the backup hash set before stays 'old'.
    await addressBook.updateItemsAndHash({ items: [], hash: 'new' })
    expect(await addressBook.getRawData()).toEqual({ items: [], hash: 'new', backupHash: 'old' })
    await addressInfo.updateAddressesInfo({ data: { n_a: { x: 1 } } })
    // Keys join network and address, as in n_a. With merge, n_b is added beside n_a; without it,
    // as in the last update, the given data replaces everything.
    await addressInfo.updateAddressesInfo({ data: { n_b: { x: 2 } }, merge: true })
    expect(await addressInfo.getAddressInfo({ networkId: 'n', address: 'a' })).toEqual({ x: 1 })
    await addressInfo.updateAddressesInfo({ data: {} })
    expect(await addressInfo.getAddressesInfo()).toEqual({})
  })

  it('keep scenes and address types apart', async () => {
    const { accountSelector } = open().simpleDb
    const scene = { sceneName: EAccountSelectorSceneName.discover, sceneUrl: 'https://a.org' }
    await accountSelector.saveSelectedAccount({ ...scene, num: 1, selectedAccount: { walletId: 'hd-1' } })
    await accountSelector.saveGlobalDeriveType({ networkId: 'btc--0', deriveType: 'BIP86' })
    expect(await accountSelector.getSelectedAccountsMap(scene)).toEqual({ 1: { walletId: 'hd-1' } })
    // The scene name is the same and only the address differs, which is enough to make it another
    // scene.
    expect(
      await accountSelector.getSelectedAccount({ ...scene, sceneUrl: 'https://b.org', num: 1 }),
    ).toBeUndefined()
    expect((await accountSelector.getRawData())?.globalDeriveTypesMap).toEqual({
      global: { 'btc--0': 'BIP86' },
    })
  })

  it('merge an account’s value by network', async () => {
    const { accountValue } = open().simpleDb
    const update = (value: Record<string, string>, updateAll?: boolean, partKeys?: string[]) =>
      accountValue.updateAllNetworkAccountValue({
        accountId: 'a',
        currency: 'usd',
        value,
        updateAll,
        partKeys,
      })
    // Account b has no stored value and gets no place in the answer, so the first element is a's
    // although b was asked for first.
    const read = async () =>
      (
        await accountValue.getAllNetworkAccountsValue({ accounts: [{ accountId: 'b' }, { accountId: 'a' }] })
      )[0]
    await update({ x: '1', y: '2' })
    await update({ y: '3' })
    expect(await read()).toEqual({ accountId: 'a', currency: 'usd', value: { x: '1', y: '3' } })
    // With updateAll the given map replaces the stored one, so x disappears; the update before it
    // merged and kept x.
    await update({ y: '4' }, true)
    expect((await read())?.value).toEqual({ y: '4' })
    await update({ x: '1', y: '2' }, true, ['x', 'y'])
    // Updating y without partKeys takes y off the list of x and y and leaves x on it.
    await update({ y: '2' })
    expect((await read())?.partKeys).toEqual(['x'])
  })

  it.each([
    [{ accountId: 'imported--60--0x1--' }, 'imported--60--0x1--'],
    [{ accountId: "hd-1--m/44'/60'/0'/0/3", indexedAccountId: 'hd-1--3', xfp: 'F' }, 'F_3'],
    [{ accountId: "hd-1--m/44'/60'/0'/0/3", indexedAccountId: 'hd-1--3' }, 'hd-1_hd-1--3'],
  ])('know whose approvals a notice is about: %o', (owner, key) => {
    expect(buildApprovalRevokeSuggestionKey(owner)).toBe(key)
  })
})
