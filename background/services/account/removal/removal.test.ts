/*
 * Tests what a removal erases, what it leaves to accounts that stay, and what the checks before it
 * report. `setUp` stores the same kinds of records for two accounts, and `listKept` reads them
 * back as one object, so that a test can compare everything at once. The first account's address
 * is also watched, so records under its address and network outlast the wallet, while those under
 * an account id go. The last test cuts a removal off and lets a second `BackgroundApi` on the same
 * stores finish it.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { BackgroundApi } from '@background/api/BackgroundApi'
import { perpsDepositOrderAtom, perpsHoldersPersistAtom } from '@background/states/atoms'
import { createAccount } from '@chains/testing/testVault'
import { encodeSensitiveTextAsync } from '@secret/index'
import { buildAccountLocalAssetsKey } from '@shared/accounts/accountKeys'
import { EDBAccountType } from '@shared/enums/accountRecordType'
import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import { EHyperLiquidAgentName } from '@shared/enums/hyperLiquidAgentName'
import { ESwapTxHistoryStatus } from '@shared/enums/swap'
import { EUniversalSearchType } from '@shared/enums/universalSearchType'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { evmKey, password } from '../../../testing/createAccountTestSet'
import { createHdTestSet } from '../../../testing/createHdTestSet'
import { createSwapHistoryItem, createSwapToken } from '../../../testing/createSwapHistoryItem'

const { Pending } = EDecodedTxStatus
const networkIds = [presetNetworksMap.eth.id, presetNetworksMap.polygon.id]
/**
 * Belongs to the first account and to the watching one. In lower case, because `checkHasPerps`
 * looks for it that way among the holders.
 */
const shared = '0x70997970c51812dc3a010c7d01b50e0d17dc79c8'
const single = '0x3c44cdddb6a900fa2b585dd299e03d12fa4293bc'

afterEach(async () => {
  vi.useRealTimers()
  vi.restoreAllMocks()
  // The atoms are not created anew by `setUp`, so a holder or deposit left in them would change
  // the answers in the next test.
  await perpsHoldersPersistAtom.set({ addresses: [] })
  await perpsDepositOrderAtom.set({ orders: [] })
})

/** A wallet with two accounts, one of which is also watched. Something is kept of each, on two networks. */
async function setUp() {
  const { backgroundApi, localDb, serviceAccount } = await createHdTestSet()
  const { serviceSignatureConfirm, simpleDb } = backgroundApi
  // An account counts as left only while its indexed account is stored, too, so the second one
  // needs a record of its own.
  await localDb.addIndexedAccount({ walletId: 'hd-1', indexes: [1] })
  const type = EDBAccountType.SIMPLE
  // Accounts of a phrase are compared by `pub` when one is removed. With the address in its place,
  // the same address means the same key.
  const accounts = [shared, single].map((address, index) =>
    createAccount({
      id: `hd-1--${address}`,
      indexedAccountId: `hd-1--${index}`,
      address,
      pub: address,
      type,
    }),
  )
  const [networkId] = networkIds
  await localDb.addAccountsToWallet({ walletId: 'hd-1', accounts, allAccountsBelongToNetworkId: networkId })
  await serviceAccount.addWatchingAccount({ input: shared, networkId })
  // Each record names the wallets that have its address. Of the six names awaited below, four are
  // `hd-1` and two are the watching wallet, which are the two left at the end of the first test.
  const listOwners = async () => {
    const { records } = await localDb.getAllRecords({ name: 'Address' })
    return records.flatMap(({ wallets }) => Object.keys(wallets))
  }
  // Addresses are indexed a moment later.
  await vi.waitFor(async () => expect(await listOwners()).toHaveLength(6), 10_000)

  const lists = { tokenList: [], smallBalanceTokenList: [], riskyTokenList: [], tokenListMap: {} }
  for (const { id: accountId, indexedAccountId, address: accountAddress } of accounts) {
    // Two accounts on two networks give four keys in each of these stores. Two of them are of
    // `shared`.
    for (const onNetwork of networkIds) {
      const account = { networkId: onNetwork, accountAddress }
      await simpleDb.localTokens.updateAccountTokenList({ ...account, ...lists, tokenListValue: '1' })
      await simpleDb.localNFTs.updateAccountNFTsByCache({ [buildAccountLocalAssetsKey(account)]: [] })
      // The copy changes nothing, but it gets a row stored, and `history` needs no more than its
      // key.
      await simpleDb.localHistory.changeAccount(account, (row) => ({ ...row }))
      // With the account's id in the address, the two accounts never hide the same token. Once
      // `single` is forgotten, the two that `shared` hid are left, one on each network.
      const token = { $key: '', address: `0x${accountId}`, name: '', symbol: 'C', decimals: 0, logoURI: '' }
      const owned = { ...token, networkId: onNetwork, isNative: false, riskLevel: 0 }
      await simpleDb.customTokens.hideToken({ token: { ...owned, accountXpubOrAddress: accountAddress } })
    }
    await simpleDb.accountValue.updateAccountValue({ accountId, value: '1', currency: 'usd' })
    // The account's id serves as `txId`, so `swaps` in `listKept` shows directly whose swaps are
    // left.
    const swap = createSwapHistoryItem({ account: { accountId, networkId }, txId: accountId })
    await simpleDb.swapHistory.addSwapHistoryItem(swap)
    await simpleDb.lightning.updateCredential({ address: accountAddress, credential: 'token' })
    const agent = { agentName: EHyperLiquidAgentName.Official, agentAddress: shared, validUntil: 1 }
    const credential = { ...agent, userAddress: accountAddress, privateKey: evmKey }
    await localDb.addHyperLiquidAgentCredential({ credential, password })
    const info = { accountId, indexedAccountId, walletId: 'hd-1', networkId, networkImpl: 'evm' }
    await simpleDb.dappConnection.upsertConnection({
      origin: `https://${accountAddress}.org`,
      accountsInfo: [{ ...info, address: accountAddress }],
      storageType: 'injectedProvider',
    })
    // Both accounts pay `0xa`, but only one pays the other address. When the second account goes,
    // `0xa` must stay because the first has paid it, too.
    for (const address of ['0xa', `0x${accountAddress}`]) {
      await serviceSignatureConfirm.updateRecentRecipients({ networkId, address, accountId })
    }
  }
  // Paid without naming an account, so no removal takes it. As the latest payment it comes first
  // in the list.
  await serviceSignatureConfirm.updateRecentRecipients({ networkId, address: '0xb' })
  // Two searches lead to accounts by id, three by address. `0xb` is not marked as an account, so
  // it stays whoever is removed, while `single` goes as soon as nobody has that address.
  const searches = [
    ...['hd-1--0', 'hd-1--1'].map((accountId) => ({ id: accountId, extra: { accountId } })),
    ...[shared, single, '0xb'].map((displayAddress) => ({
      id: displayAddress,
      extra: { displayAddress, networkId, isAccount: displayAddress !== '0xb' },
    })),
  ]
  await simpleDb.universalSearch.setRawData({
    recentSearch: searches.map((search) => ({
      ...search,
      text: search.id,
      type: EUniversalSearchType.Address,
      timestamp: 1,
    })),
  })

  // Keys are sorted where the order in the store doesn't matter to the tests. Of an agent's
  // credential only the user's address is shown, the second part of its id.
  const listKept = async () => ({
    history: (await simpleDb.localHistory.getAllKeys()).toSorted(),
    tokens: (await simpleDb.localTokens.getAllKeys()).toSorted(),
    nfts: (await simpleDb.localNFTs.getAllKeys()).toSorted(),
    hidden: Object.keys((await simpleDb.customTokens.getRawData())?.hiddenMap ?? {}),
    hiddenTokens: Object.keys((await simpleDb.customTokens.getRawData())?.tokens ?? {}).length,
    values: await simpleDb.accountValue.getAllKeys(),
    swaps: (await simpleDb.swapHistory.getSwapHistoryList()).map(({ txInfo }) => txInfo.txId),
    logins: Object.keys((await simpleDb.lightning.getRawData())?.tokens ?? {}),
    agents: (await localDb.getAllHyperLiquidAgentCredentials()).map(({ id }) => id.split('--')[1]),
    sites: Object.keys((await simpleDb.dappConnection.getRawData())?.data.injectedProvider ?? {}),
    searches: (await simpleDb.universalSearch.getData()).recentSearch.map(({ id }) => id),
    recipients: (await simpleDb.recentRecipients.getRecentRecipients({ networkId })).map(
      ({ address }) => address,
    ),
  })
  return { backgroundApi, localDb, serviceAccount, accounts, listKept, listOwners }
}

const keysOfShared = networkIds
  .map((networkId) => buildAccountLocalAssetsKey({ networkId, accountAddress: shared }))
  .toSorted()
/**
 * What has to be left as long as anyone, even a watching account, has the address `shared`.
 * Nothing of `single` is in it.
 */
const keptOfShared = {
  history: keysOfShared,
  tokens: keysOfShared,
  nfts: keysOfShared,
  hidden: networkIds.map((networkId) => `${networkId}__account:${shared}`),
  hiddenTokens: 2,
  logins: [shared],
  recipients: ['0xb', '0xa', `0x${shared}`],
  searches: [shared, '0xb'],
}

/**
 * These go with the wallet although `shared` is still watched: values, swaps and sites belong to
 * the removed accounts themselves, and an agent stays only for an account that can sign.
 */
const nothingOfWallet = { values: [], swaps: [], agents: [], sites: [] }

it('forgets what it kept of a removed wallet, but for the address that is still watched', async () => {
  const { localDb, serviceAccount, listKept, listOwners } = await setUp()
  expect((await listKept()).history).toHaveLength(4)
  // Only `setTimeout` is faked, so that pauses during the removal can be skipped while the rest of
  // the clock runs on.
  vi.useFakeTimers({ toFake: ['setTimeout'] })
  // Not awaited yet, since it may wait for a timeout that passes only when the loop below moves
  // the clock.
  const removal = serviceAccount.removeWallet({ walletId: 'hd-1' })
  await vi.waitFor(async () => {
    await vi.advanceTimersByTimeAsync(1500)
    expect((await localDb.getAllWallets()).wallets).toHaveLength(3)
  }, 10_000)
  // Lets timeouts pass that were set only after the wallet had gone.
  await vi.advanceTimersByTimeAsync(1500)
  await removal
  expect(await listKept()).toEqual({ ...keptOfShared, ...nothingOfWallet })

  // The index of addresses goes last.
  await vi.waitFor(async () => {
    await vi.advanceTimersByTimeAsync(1000)
    expect(await listOwners()).toEqual(['watching', 'watching'])
  }, 10_000)
})

it('forgets what it kept of a removed account', async () => {
  const { localDb, serviceAccount, accounts, listKept } = await setUp()
  await serviceAccount.removeAccount({ indexedAccount: await localDb.getIndexedAccount({ id: 'hd-1--1' }) })
  const ids = [accounts[0].id]
  // Unlike after the removal of the whole wallet, the first account can still sign, so its agent
  // stays along with its value, swap and site. The search for `hd-1--0` stays as well, because
  // that indexed account does.
  const ofFirst = { values: ids, swaps: ids, agents: [shared], sites: [`https://${shared}.org`] }
  const searches = ['hd-1--0', ...keptOfShared.searches]
  expect(await listKept()).toEqual({ ...keptOfShared, ...ofFirst, searches })
})

it('knows which account, wallet or app would leave a swap behind that is under way', async () => {
  const { backgroundApi, serviceAccount, accounts } = await setUp()
  const [first, second] = accounts.map(({ id }) => id)
  const swap = createSwapHistoryItem({ account: { accountId: first, networkId: networkIds[0] }, txId: first })
  // Has the same `txId` as the first account's swap from `setUp` and so ends that one. Only the
  // second account's swap is still open.
  await backgroundApi.simpleDb.swapHistory.updateSwapHistoryItem({
    ...swap,
    status: ESwapTxHistoryStatus.SUCCESS,
  })
  // The first four include the second account in different ways. The last two don't: `hd-2` is
  // another wallet, and the swap of `hd-1--0` is over.
  const leaving = [
    { isAll: true },
    { walletId: 'hd-1' },
    { indexedAccountId: 'hd-1--1' },
    { accountId: second },
    { walletId: 'hd-2' },
    { indexedAccountId: 'hd-1--0' },
  ]
  expect(await Promise.all(leaving.map((those) => serviceAccount.checkHasOpenSwap(those)))).toEqual([
    true,
    true,
    true,
    true,
    false,
    false,
  ])
})

it('knows who would leave money, positions or a swapped deposit in perpetuals behind', async () => {
  const { backgroundApi, localDb, serviceAccount, accounts } = await setUp()
  // Without the swaps from `setUp`, only a deposit can make `checkHasOpenSwap` answer true.
  await backgroundApi.simpleDb.swapHistory.clearRawData()
  const { accounts: all } = await localDb.getAllAccounts()
  const watching = all.find(({ id }) => id.startsWith('watching--'))
  await perpsHoldersPersistAtom.set({ addresses: [shared] })
  const deposit = {
    fromTxId: '0x1',
    status: ESwapTxHistoryStatus.PENDING,
    amount: '25',
    token: createSwapToken({}),
  }
  // The first account's order is marked `isArbUSDCOrder`, which doesn't count as a swap; the
  // second's does. Thus the first has only perpetuals to lose and the second only a swap.
  const orders = accounts.map(({ id: payerId }, index) => ({
    ...deposit,
    payerId,
    isArbUSDCOrder: index === 0,
  }))
  await perpsDepositOrderAtom.set({ orders })
  const check = async (leaving: Parameters<typeof serviceAccount.checkHasPerps>[0]) => [
    await serviceAccount.checkHasPerps(leaving),
    await serviceAccount.checkHasOpenSwap(leaving),
  ]
  expect(await check({ isAll: true })).toEqual([true, true])
  expect(await check({ indexedAccountId: 'hd-1--0' })).toEqual([true, false])
  expect(await check({ indexedAccountId: 'hd-1--1' })).toEqual([false, true])
  // Makes sure that the watching account was found and has the holder's address. With an undefined
  // id nothing would be leaving, and the next line would pass without testing anything.
  expect(watching?.address.toLowerCase()).toBe(shared)
  expect(await check({ accountId: watching?.id })).toEqual([false, false])
})

it('keeps what belongs to another account of the same key, too', async () => {
  const { backgroundApi, localDb, serviceAccount, accounts, listKept } = await setUp()
  const { localHistory } = backgroundApi.simpleDb
  // Has the address and key of the second account but belongs to the first indexed account, so it
  // stays when `hd-1--1` is removed.
  const twin = { ...accounts[1], id: 'hd-1--twin', indexedAccountId: 'hd-1--0' }
  await localDb.addAccountsToWallet({ walletId: 'hd-1', accounts: [twin] })
  // Now a watching account has the address, too. The pending payment must still pass to the twin,
  // because accounts that can sign take precedence as heirs.
  await serviceAccount.addWatchingAccount({ input: single, networkId: networkIds[0] })
  const ofSingle = { networkId: networkIds[0], accountAddress: single }
  const signer = { networkId: networkIds[0], accountId: accounts[1].id, owner: single, signer: single }
  const decodedTx = { ...signer, txid: '0x1', nonce: 0, actions: [], status: Pending, extraInfo: null }
  await localHistory.saveLocalHistoryTxs({
    ...ofSingle,
    pendingTxs: [{ id: '1', isLocalCreated: true, decodedTx }],
  })
  const { history, tokens, nfts, logins } = await listKept()
  await serviceAccount.removeAccount({ indexedAccount: await localDb.getIndexedAccount({ id: 'hd-1--1' }) })
  // Only what is kept by address is compared. The second account's value and swap do go, as the
  // twin has another id.
  expect(await listKept()).toMatchObject({ history, tokens, nfts, logins })
  expect((await localHistory.getAccount(ofSingle)).pendingTxs).toMatchObject([
    { decodedTx: { accountId: twin.id } },
  ])
})

// The app ends before the wallet is removed, after it, or after it with the same address added
// again in a new wallet before the next start.
it.each(['before', 'after', 'added again'])(
  'finishes at the next start what a removal left when the app was killed: %s',
  async (moment) => {
    const { backgroundApi, localDb, serviceAccount, accounts, listKept, listOwners } = await setUp()
    const { simpleDb } = backgroundApi
    const all = await listKept()
    // Bound before the spy takes its place; otherwise the mock would call itself.
    const remove = localDb.removeWallet.bind(localDb)
    const killed = new Promise<void>((resolve) => {
      vi.spyOn(localDb, 'removeWallet').mockImplementation(async (wallet) => {
        if (moment !== 'before') await remove(wallet)
        resolve()
        // Never settles, so nothing after `removeWallet` runs, as if the app had ended there. For
        // the same reason the removal below is not awaited.
        return new Promise(() => undefined)
      })
    })
    void serviceAccount.removeWallet({ walletId: 'hd-1' })
    await killed
    if (moment === 'added again') {
      const mnemonic = await encodeSensitiveTextAsync({ text: `${'test '.repeat(11)}junk` })
      const { wallet } = await serviceAccount.createHDWallet({ mnemonic })
      // The address and key of `single` under new ids: it inherits what is kept by address, but
      // not what is kept by account id.
      const again = { ...accounts[1], id: `${wallet.id}--again`, indexedAccountId: `${wallet.id}--0` }
      await localDb.addAccountsToWallet({
        walletId: wallet.id,
        accounts: [again],
        allAccountsBelongToNetworkId: networkIds[0],
      })
      await vi.waitFor(async () => expect(await listOwners()).toContain(wallet.id), 10_000)
    }
    // Nothing has been erased yet, even where the wallet is already gone. Only the saved removal
    // knows what is left to do.
    expect(await listKept()).toEqual(all)

    // A new instance on the same stores stands for the next start. An empty list of removals shows
    // that it has finished.
    const { appCleanup } = new BackgroundApi({ simpleDb, localDb }).simpleDb
    await vi.waitFor(async () => expect((await appCleanup.getRawData())?.removals).toEqual({}), 10_000)
    // If the wallet is still there, nothing may be lost. If it was added again, `single` has an
    // heir that can sign and keeps its agent, while `shared` is only watched and loses its own.
    // Searches by the old ids go, those by address stay.
    const expected = {
      before: all,
      after: { ...keptOfShared, ...nothingOfWallet },
      'added again': {
        ...all,
        ...nothingOfWallet,
        agents: [single],
        searches: [shared, single, '0xb'],
      },
    }[moment]
    expect(await listKept()).toEqual(expected)
    expect((await listOwners()).includes('hd-1')).toBe(moment === 'before')
  },
)
