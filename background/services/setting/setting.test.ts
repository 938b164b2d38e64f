/*
 * Tests the setting service on a background built for tests, with server calls answered in the
 * same process. A case usually calls setUp, replaces single methods or server answers with spies,
 * and then reads the outcome from the service, the simple database or the atoms. The atoms outlive
 * a case, so they are put back before and after each one. Several cases depend on order, for
 * example on a spy being in place before the background is built.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { createMemoryAppState } from '@platform/memory/appState'
import { platform } from '@platform/index'
import { createTestBackground } from '@background/testing/createTestBackground'
import {
  currencyPersistAtom,
  passwordPersistAtom,
  settingsLastActivityAtom,
  settingsPersistAtom,
} from '@background/states/atoms'
import { JOTAI_RESET } from '@background/states/JOTAI_RESET'
import { jotaiDefaultStore } from '@background/states/jotaiDefaultStore'
import { createHistoryTx } from '@chains/testing/testRecords'
import { getVaultSettings } from '@chains/registry'
import { serverCalls } from '@shared/endpoints/serverCalls'
import { EDBAccountType } from '@shared/enums/accountRecordType'
import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import { ESwapTxHistoryStatus } from '@shared/enums/swap'
import { memoize } from '@shared/helpers/memoize'
import { wait } from '@shared/helpers/timingHelpers'
import { networkHelpers } from '@shared/networks/networkHelpers'
import { getPresetNetworks, presetNetworksMap } from '@shared/networks/presetNetworks'
import { startServices } from '../../../device-host/services/startServices'
import { filterNetworks } from '../network/networkList/filterNetworks'
import { fetchReviewControl } from './fetchReviewControl'

const { btc, tbtc } = presetNetworksMap

/**
 * Puts back the two atoms that several cases change. Without it, a language or a currency map left
 * by one case would be what the next one starts with.
 */
const reset = async () => {
  await settingsPersistAtom.set((settings) => ({
    ...settings,
    enableBTCFreshAddress: true,
    locale: 'system',
  }))
  await currencyPersistAtom.set(JOTAI_RESET)
}
beforeEach(reset)
afterEach(async () => {
  vi.restoreAllMocks()
  await reset()
})

/**
 * Each call builds its own background and server. The spy on answerCall lets a case count the
 * requests that reach the server, or replace a single answer, after which the server's own answers
 * return.
 */
function setUp() {
  const { backgroundApi } = createTestBackground()
  const { serviceSetting } = backgroundApi
  const server = startServices({ chains: [], stateDir: '' })
  const answerCall = vi.spyOn(server, 'answerCall')
  // Only the name of a call is passed on, not its parameters, so the answers can't depend on them.
  // As callServer does for its callers, this gives the data without the envelope around it.
  vi.spyOn(backgroundApi, 'callServer').mockImplementation(
    async (name) => (await server.answerCall(serverCalls[name])).data,
  )
  return { backgroundApi, serviceSetting, answerCall }
}

describe('clearing data', () => {
  it('clears the chosen categories alone, and none after one that fails', async () => {
    const { backgroundApi, serviceSetting } = setUp()
    const { serviceAppUpdate, simpleDb } = backgroundApi
    const fill = async () => {
      await simpleDb.localTokens.updateTokens({ networkId: btc.id, tokens: [] })
      await simpleDb.ipTable.clearRawData()
      await simpleDb.recentNetworks.setRawData({ networkIds: ['evm--1'] })
      await simpleDb.browserRiskWhiteList.setRawData({ 'https://a.example': true })
    }
    // The order of the flags is tokens, browser white list, recent networks; true means that the
    // entity still holds data.
    const listKept = async () => {
      const { localTokens, recentNetworks, browserRiskWhiteList } = simpleDb
      const entities = [localTokens, browserRiskWhiteList, recentNetworks]
      return Promise.all(entities.map(async (entity) => Boolean(await entity.getRawData())))
    }
    await fill()
    await serviceSetting.clearCacheOnApp({})
    expect(await listKept()).toEqual([true, true, true])
    // A category set to false counts like one that is left out, so the tokens stay.
    await serviceSetting.clearCacheOnApp({ browserHistory: true, serverNetworks: true, tokenAndNFT: false })
    expect(await listKept()).toEqual([true, false, false])

    // Filled again, because the call before emptied two of the three entities.
    await fill()
    vi.spyOn(serviceAppUpdate, 'clearCache').mockRejectedValue(new Error('No'))
    const all = { serverNetworks: true, appUpdateCache: true, tokenAndNFT: true }
    await expect(serviceSetting.clearCacheOnApp(all)).rejects.toThrow('No')
    // The tokens are gone although their key stands last in the object, so the order of clearing
    // is the service's own. The recent networks survive because nothing is cleared after the
    // failure.
    expect(await listKept()).toEqual([false, true, true])
  })

  it('forgets waiting transactions, those of swaps included, only when asked to', async () => {
    const { backgroundApi, serviceSetting } = setUp()
    const { localHistory } = backgroundApi.simpleDb
    const clean = vi.spyOn(backgroundApi.serviceSwap, 'cleanSwapHistoryItems')
    const account = { networkId: 'evm--1', accountAddress: '0xa' }
    // The status serves as the id too, which keeps the pending and the confirmed entry apart.
    const entryOf = (status: EDecodedTxStatus) => ({ ...createHistoryTx({ status }), id: status })
    await localHistory.saveLocalHistoryTxs({
      ...account,
      pendingTxs: [entryOf(EDecodedTxStatus.Pending)],
      confirmedTxs: [entryOf(EDecodedTxStatus.Confirmed)],
    })
    const countKept = async () => {
      const { pendingTxs, confirmedTxs } = await localHistory.getAccount(account)
      return [pendingTxs.length, confirmedTxs.length]
    }
    expect(await countKept()).toEqual([1, 1])
    // Clearing the history removes the confirmed entry and spares the pending one: [1, 1] becomes
    // [1, 0]. Only clearPendingTransaction takes the count to [0, 0].
    await serviceSetting.clearCacheOnApp({ transactionHistory: true })
    expect(await countKept()).toEqual([1, 0])
    await serviceSetting.clearPendingTransaction()
    expect(await countKept()).toEqual([0, 0])
    expect(clean).toHaveBeenCalledWith([ESwapTxHistoryStatus.CANCELING, ESwapTxHistoryStatus.PENDING])
  })
})

it('offers the choice of a derivation for Bitcoin, EVM and Litecoin first, and only where there is one', async () => {
  const { backgroundApi, serviceSetting } = setUp()
  const { serviceNetwork } = backgroundApi
  // Reversed, so that the expected order must come from the sort and not from the preset list.
  const networks = getPresetNetworks().toReversed()
  // The real filter is applied, so excludeTestNetwork and uniqByImpl take effect as they would on
  // a full list.
  vi.spyOn(serviceNetwork, 'getAllNetworks').mockImplementation(async (filter = {}) => ({
    networks: filterNetworks({ networks, filter }),
  }))
  // Of its own it has none.
  vi.spyOn(serviceNetwork, 'getVaultSettings').mockImplementation(({ networkId }) =>
    getVaultSettings({ networkId: networkHelpers.isEvmNetwork({ networkId }) ? btc.id : networkId }),
  )
  const { enabledNum, availableNetworksMap, items } = await serviceSetting.getAccountDerivationConfig()
  expect(items.slice(0, 3)).toMatchObject([
    { num: 0, title: 'Bitcoin', defaultNetworkId: btc.id },
    { num: 1, title: 'EVM' },
    { num: 2, title: 'Litecoin' },
  ])
  expect(items.length).toBeGreaterThan(3)
  expect(enabledNum).toEqual(items.map((_, i) => i))
  expect(availableNetworksMap[0]).toEqual({ defaultNetworkId: btc.id })
  // Test networks are excluded before one network is picked per chain, so tbtc can't stand for
  // Bitcoin.
  expect(items.map(({ defaultNetworkId }) => defaultNetworkId)).not.toContain(tbtc.id)

  // The cause 'No' is replaced: callers see only the message of the config itself.
  vi.spyOn(serviceNetwork, 'getVaultSettings').mockRejectedValue(new Error('No'))
  await expect(serviceSetting.getAccountDerivationConfig()).rejects.toThrow(
    'failed to get account derivation config',
  )
})

describe('the review by a store', () => {
  const key = 'Intelligent_Diligent_Resourceful_Capable'
  const build = { isAppleStoreEnv: true, isMas: false, version: '5.10.0' }

  // Only a version above the reviewed one gives false. 5.10.0 beats 5.9.9 because the parts
  // compare as numbers; as plain text it would be the lower one. An answer that isn't exactly one
  // setting with the right key gives true, and so does an object instead of a list.
  it.each([
    ['a version above the reviewed one', [{ key, value: '5.9.9' }], false],
    ['the reviewed version', [{ key, value: '5.10.0' }], true],
    ['another setting', [{ key: 'other', value: '5.9.9' }], true],
    ['two settings', [{ key, value: '5.9.9' }, { key }], true],
    ['none', {}, true],
  ])('%s', async (_case, data, expected) => {
    const callServer = vi.fn().mockResolvedValue(data)
    expect(await fetchReviewControl({ backgroundApi: { callServer }, build })).toBe(expected)
    expect(callServer).toHaveBeenCalledWith('fetchSetting', { key })
  })

  // The build under test belongs to neither store, so no key is found and the function returns
  // undefined before it asks the server.
  it('is no matter of this build', async () => {
    const { serviceSetting, answerCall } = setUp()
    await serviceSetting.fetchReviewControl()
    expect(answerCall).not.toHaveBeenCalled()
    expect((await settingsPersistAtom.get()).reviewControl).toBeUndefined()
  })
})

// A taproot path (86') is enough for protection, and so is a tb1p address when the path is empty.
// A path with 84' gets it only when derived assets are merged. On an EVM network neither the path
// nor merging helps.
it.each([
  ['btc--0', "m/86'/0'/0'", '', undefined, true],
  ['tbtc--0', '', 'tb1pqqqqp399et2xygdj5xreqhjjvcmzhxw4aywxecjdzew6hylgvsesf3hn0c', undefined, true],
  ['btc--0', "m/84'/0'/0'", 'bc1qar0srrr7xfkvy5l643lydnw9re59gtzzwf5mdq', undefined, false],
  ['btc--0', "m/84'/0'/0'", '', true, true],
  ['evm--1', "m/86'/0'/0'", '', true, false],
])('inscriptions on %s, path %s, address %s', async (networkId, path, address, merged, expected) => {
  const { backgroundApi, serviceSetting } = setUp()
  const addressDetail = {
    isValid: true,
    networkId,
    address,
    normalizedAddress: address,
    displayAddress: address,
    baseAddress: address,
    allowEmptyAddress: false,
  }
  const kind = { type: EDBAccountType.UTXO, coinType: '0', impl: 'btc' }
  const account = { ...kind, id: 'a', name: '', pub: '', path, address, addresses: {}, addressDetail }
  vi.spyOn(backgroundApi.serviceAccount, 'getAccount').mockResolvedValue(account)
  const query = { networkId, accountId: 'a', mergeDeriveAssetsEnabled: merged }
  expect(await serviceSetting.checkInscriptionProtectionEnabled(query)).toBe(expected)
  // Without an account the answer is false in each row, even where the same query with one gave
  // true.
  const withoutAccount = { ...query, accountId: undefined }
  expect(await serviceSetting.checkInscriptionProtectionEnabled(withoutAccount)).toBe(false)
})

// HD and hardware wallets switch the setting off; a watching wallet alone leaves it at the true
// that reset has set.
it.each([
  ['hd-1', false],
  ['hw-1', false],
  ['watching', true],
])('an installation that already has the wallet %s gets fresh addresses: %s', async (id, expected) => {
  const { backgroundApi, serviceSetting } = setUp()
  const { localDb, simpleDb } = backgroundApi
  const [wallet] = (await localDb.getAllWallets()).wallets
  // A stored wallet serves as the template and only its id changes, since the migration tells the
  // kinds of wallet apart by id.
  const wallets = wallet ? [{ ...wallet, id }] : []
  // The start of the background looks, too.
  await vi.waitUntil(async () => (await simpleDb.appStatus.getRawData())?.btcFreshAddressSettingMigrated)
  // Undoes the flag so that the call below runs in full. Had the run at the start not finished
  // first, it could set the flag again in between and the call would do nothing.
  await simpleDb.appStatus.setRawData({})
  vi.spyOn(localDb, 'getAllWallets').mockResolvedValue({ wallets })
  await serviceSetting.migrateBTCFreshAddressSetting()
  expect(await serviceSetting.getEnableBTCFreshAddress()).toBe(expected)

  // The flag is set now, so the second run returns early and what the user chose stays, even with
  // an HD wallet.
  await serviceSetting.setEnableBTCFreshAddress(true)
  await serviceSetting.migrateBTCFreshAddressSetting()
  expect(await serviceSetting.getEnableBTCFreshAddress()).toBe(true)
})

it('asks for exchange rates once for all who need them, and again after a failure', async () => {
  const { serviceSetting, answerCall } = setUp()
  // A failed request must not be remembered, or the calls below would be rejected with the same
  // error.
  answerCall.mockRejectedValueOnce(new Error('offline'))
  await expect(serviceSetting.fetchCurrencyMap()).rejects.toThrow('offline')
  const [rates, sameRates] = await Promise.all([
    serviceSetting.fetchCurrencyMap(),
    serviceSetting.fetchCurrencyMap(),
  ])
  expect(rates).toHaveProperty('usd', { id: 'usd', unit: '$', value: '1' })
  expect(sameRates).toEqual(rates)
  // One request failed and one was shared by the two calls made together; a request for each
  // caller would make three.
  expect(answerCall).toHaveBeenCalledTimes(2)
  expect(await currencyPersistAtom.get()).toEqual({ currencyMap: rates })
})

// The first sync stores two tokens, the second gets the server's own answer, and the last request
// fails. The stored tokens must survive both.
it('keeps the known aggregate tokens when the server has none or is away', async () => {
  const { backgroundApi, serviceSetting, answerCall } = setUp()
  const { aggregateToken } = backgroundApi.simpleDb
  const aggregateTokenConfigMap = {
    'evm--1_': { commonSymbol: 'ETH' },
    'evm--10_0xab': { commonSymbol: 'ETH' },
  }
  const data = { aggregateTokenConfigMap, other: 1 }
  answerCall.mockResolvedValueOnce({ code: 0, message: '', data })
  await serviceSetting.syncWalletConfig()
  await serviceSetting.syncWalletConfig()
  answerCall.mockRejectedValueOnce(new Error('offline'))
  expect(await serviceSetting.fetchWalletConfig()).toBe(null)
  // The keys of the config join network and address with an underscore: 'evm--1_' has an empty
  // address, 'evm--10_0xab' has 0xab. Both share the symbol ETH and so end up under aggregate_ETH.
  const places = [
    { networkId: 'evm--1', address: '' },
    { networkId: 'evm--10', address: '0xab' },
  ]
  expect(await aggregateToken.getRawData()).toMatchObject({
    aggregateTokenConfigMap,
    allAggregateTokenMap: { aggregate_ETH: { tokens: places } },
  })
})

it('takes leaving the app for activity, and any input', async () => {
  const appState = createMemoryAppState()
  // Has to be in place before setUp, because the background subscribes while it is built.
  vi.spyOn(platform.appState, 'subscribe').mockImplementation(appState.subscribe)
  const { serviceSetting } = setUp()
  const readTime = async () => (await settingsLastActivityAtom.get()).time
  const before = Date.now()
  await settingsLastActivityAtom.set({ time: 0, uptime: 0 })
  appState.change('inactive')
  expect(await readTime()).toBe(0)
  appState.change('background')
  // The time was set to 0, which is falsy, so this waits until the handler has written a real one.
  await vi.waitUntil(readTime)
  expect(await readTime()).toBeGreaterThanOrEqual(before)
  await settingsLastActivityAtom.set({ time: 0, uptime: 0 })
  await serviceSetting.refreshLastActivity()
  expect(await readTime()).toBeGreaterThanOrEqual(before)

  // A phone that slept says only afterwards that it was left.
  await passwordPersistAtom.set((state) => ({ ...state, isPasswordSet: true }))
  // With a password set and a last activity that lies decades back, leaving the app must not count
  // as activity, so the 1 has to stay.
  await settingsLastActivityAtom.set({ time: 1, uptime: 0 })
  appState.change('background')
  // Gives the handler a turn; as no change is expected, there is no value to wait for.
  await wait(0)
  expect(await readTime()).toBe(1)

  // It falls asleep while this is noted.
  await settingsLastActivityAtom.set({ time: Date.now(), uptime: performance.now() })
  appState.change('background')
  const clock = vi.spyOn(Date, 'now').mockReturnValue(Date.now() + 30_000)
  await wait(0)
  // The clock now stands still 30 seconds ahead. A time noted after the jump would give a
  // difference of 0, so at least 30,000 ms proves that the moment of leaving was kept.
  expect(Date.now() - (await readTime())).toBeGreaterThanOrEqual(30_000)
  clock.mockRestore()
  // reset doesn't cover this atom, so the case puts it back itself.
  await passwordPersistAtom.set(JOTAI_RESET)
})

it('answers with the language in effect', async () => {
  const { serviceSetting } = setUp()
  // The stored value is 'system' here, and the answer is the language that it resolves to.
  expect(await serviceSetting.getCurrentLocale()).toBe('en-US')
  await serviceSetting.setLocale('de')
  expect(await serviceSetting.getCurrentLocale()).toBe('de')
})

it('has servers asked anew by whoever hears of another language', async () => {
  const ask = vi.fn<() => string>()
  const recall = memoize(ask, { maxAge: 60_000 })
  recall()
  // recall runs while subscribers are being told of the change. The count reaches 2 only if
  // remembered answers are dropped before that; dropped afterwards, recall would still get the old
  // answer, as 60 seconds haven't passed.
  const stop = jotaiDefaultStore.sub(settingsPersistAtom.atom(), recall)
  await setUp().serviceSetting.setLocale('de')
  stop()
  expect(ask).toHaveBeenCalledTimes(2)
})
