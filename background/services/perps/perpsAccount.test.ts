/*
 * Runs the account side of perpetuals trading through a test background: enabling it, switching
 * accounts and markets, and keeping trades and balances. The tests that need an exchange open a
 * local one and put its `stop` into `ends`; the others stub the single calls they depend on.
 * Results are mostly read from the shared atoms, since that is where the services leave them.
 * These atoms outlive a test, so the active account and the trade history are reset after each
 * one.
 */
import { ApproveAgentTypes } from '@nktkas/hyperliquid/api/exchange'
import type { UserFillsResponse } from '@nktkas/hyperliquid/api/info'
import { afterEach, expect, it, vi } from 'vitest'
import { createTestBackground } from '@background/testing/createTestBackground'
import { openTestPerps } from '@background/testing/openTestPerps'
import {
  perpsActiveAccountAtom,
  perpsActiveAccountMmrAtom,
  perpsActiveAccountStatusAtom,
  perpsActiveAccountSummaryAtom,
  perpsActiveAssetAtom,
  perpsTradesHistoryDataAtom,
} from '@background/states/atoms'
import { JOTAI_RESET } from '@background/states/JOTAI_RESET'
import { encodeSensitiveTextAsync } from '@secret/index'
import { PERPS_NETWORK_ID } from '@shared/constants/perps'
import { UserCancelFromOutside } from '@shared/errors'
import { findSigner } from '../../../device-host/services/perps/findSigner'
import { hyperLiquidApiClients } from './hyperLiquidApiClients'
import { hyperLiquidCache } from './hyperLiquidCache'
import { chooseAgentName } from './tradingAgents'

const ends: (() => Promise<unknown>)[] = []
afterEach(async () => {
  // `splice(0)` empties the list while handing it over, so no exchange is stopped a second time
  // after the next test. What was opened last is stopped first.
  for (const end of ends.splice(0).toReversed()) await end()
  await perpsActiveAccountAtom.set(JOTAI_RESET)
  await perpsTradesHistoryDataAtom.set(JOTAI_RESET)
  vi.restoreAllMocks()
})

const key = 'ac0974bec39a17e36ba4a6b4d238ff944bacb478cbed5efcae784d7bf4f2ff80'
const address = '0xf39fd6e51aad88f6f4ce6ab8827279cfffb92266'
const builder = '0x000000000000000000000000000000000b01de40'
/**
 * The rate of 40 comes back as `maxBuilderFee: 40` in the trading terms, which is how the test
 * knows that the terms follow this configuration.
 */
const referrerConfig = { referrerAddress: builder, referrerRate: 40, configVersion: 1 }

/** An app with a password and one account of its own. */
async function openApp() {
  const { backgroundApi } = createTestBackground()
  const { localDb, serviceAccount, serviceHyperliquid, servicePassword } = backgroundApi
  // Without this stub the configuration would be asked of a server. The tests set it themselves
  // through `updatePerpConfig`, so its values change just where a test wants it.
  vi.spyOn(serviceHyperliquid, 'updatePerpsConfigByServer').mockResolvedValue({ referrerConfig })
  const password = await encodeSensitiveTextAsync({ text: 'a first password' })
  await localDb.setPassword({ password })
  await servicePassword.restorePasswordStatus()
  await servicePassword.setPasswordSetStatus(true)
  // Kept as a function because the first test locks the app and has to open it again with the same
  // password.
  const unlock = async () => {
    await servicePassword.setCachedPassword({ password })
    await servicePassword.unLockApp()
  }
  await unlock()
  const input = await encodeSensitiveTextAsync({ text: key })
  const { accounts } = await serviceAccount.addImportedAccount({ input, networkId: PERPS_NETWORK_ID })
  return { backgroundApi, serviceHyperliquid, servicePassword, unlock, accountId: accounts[0]?.id ?? '' }
}

it('enables trading with what was agreed to, and goes on after a lock without signing anew', async () => {
  const exchange = await openTestPerps()
  ends.push(exchange.stop)
  const { backgroundApi, serviceHyperliquid, servicePassword, unlock, accountId } = await openApp()
  const ask = vi.spyOn(servicePassword, 'promptPasswordVerify')
  const readStatus = async () => {
    await serviceHyperliquid.checkPerpsAccountStatus()
    return perpsActiveAccountStatusAtom.get()
  }
  await serviceHyperliquid.updatePerpConfig({ referrerConfig })
  await serviceHyperliquid.changeActivePerpsAccount({ accountId })
  expect(await readStatus()).toMatchObject({
    accountAddress: address,
    canTrade: false,
    details: { activatedOk: false, agentOk: false, builderFeeOk: false },
  })
  const terms = await serviceHyperliquid.getTradingTerms()
  if (!terms) throw new Error('There is no account')
  expect(terms).toMatchObject({ accountAddress: address, maxBuilderFee: 40, referralCode: 'KLVR' })
  // The account holds nothing at the exchange yet, so enabling stops here, before anything is
  // signed. The same terms work later, once 100 dollars are deposited.
  await expect(serviceHyperliquid.enableTrading(terms)).rejects.toThrow('first deposit')

  await exchange.deposit(address, 100)
  // The server raises it once the user has agreed.
  const raise = () => serviceHyperliquid.updatePerpConfig({ referrerConfig: { referrerRate: 41 } })
  // The configuration changes in the middle of `enableTrading`: the terms were agreed to at 40,
  // and the rate is 41 by the time `setup` is through. Going on would have the user approve a fee
  // that was not shown, so the call has to fail. The next line puts the rate back to 40 for the
  // steps that follow.
  vi.spyOn(backgroundApi.serviceHyperliquidExchange, 'setup').mockImplementationOnce(raise)
  await expect(serviceHyperliquid.enableTrading(terms)).rejects.toThrow('fee has changed')
  await serviceHyperliquid.updatePerpConfig({ referrerConfig })
  const forAnother = { ...terms, accountAddress: builder }
  await expect(serviceHyperliquid.enableTrading(forAnother)).rejects.toThrow('Another account')
  // The user leaves while the first approval is on its way.
  const { serviceHyperliquidExchange } = backgroundApi
  // This approval is answered by the stub and does not reach the exchange. That is why
  // `listSigned` further down finds a single `approveBuilderFee`, the one from the complete run.
  vi.spyOn(serviceHyperliquidExchange, 'approveBuilderFee').mockImplementationOnce(async () => {
    await serviceHyperliquid.stopEnabling()
    return { status: 'ok', response: { type: 'default' } }
  })
  await expect(serviceHyperliquid.enableTrading(terms)).rejects.toThrow(UserCancelFromOutside)
  expect(exchange.asked).not.toContain('approveAgent')
  const report = vi.spyOn(serviceHyperliquid, 'reportAgentApprovalToBackend')
  await serviceHyperliquid.enableTrading(terms)
  // It has the wallet's rebate count for this account, too.
  const [reported] = report.mock.calls[0] ?? []
  // Recovers the signer from the reported approval itself. It must be the account's own address,
  // not that of the new agent key.
  expect(findSigner(Object(reported), ApproveAgentTypes)).toBe(address)
  const signed = ['approveBuilderFee', 'approveAgent', 'setReferrer']
  const listSigned = () => exchange.asked.filter((type) => signed.includes(type))
  expect(listSigned()).toEqual(signed)
  // The code has been set at the exchange by now, so the terms no longer offer it.
  expect(await serviceHyperliquid.getTradingTerms()).not.toHaveProperty('referralCode')
  expect(await perpsActiveAccountStatusAtom.get()).toMatchObject({ canTrade: true })
  const info = await hyperLiquidApiClients.getInfoClient()
  const user = { user: address } as const
  const agent = await serviceHyperliquid.getTradingAgent({ userAddress: address })
  const [approved] = await info.extraAgents(user)
  expect(approved).toMatchObject({ name: 'KelvraAgent1', validUntil: terms.validUntil })
  expect(approved?.address.toLowerCase()).toBe(agent?.agentAddress)

  await servicePassword.lockApp()
  // The status may follow the lock a little later than `lockApp` returns, so it is polled instead
  // of read once.
  await vi.waitFor(async () => {
    expect(await perpsActiveAccountStatusAtom.get()).toMatchObject({ canTrade: false })
  })
  expect(await readStatus()).toMatchObject({ canTrade: false })
  expect(await serviceHyperliquid.getTradingAgent({ userAddress: address })).toBeUndefined()
  await unlock()
  // Forgets the prompts that came up so far; from here on, none may appear for the status to turn
  // good again.
  ask.mockClear()
  expect(await readStatus()).toMatchObject({ canTrade: true })
  expect(ask).not.toHaveBeenCalled()
  expect(listSigned()).toEqual(signed)

  // Its wallet has got a rebate since the last start, which doesn't count for this account yet.
  hyperLiquidCache.reportedUser = {}
  const binding = vi.spyOn(serviceHyperliquid, 'checkInternalRebateBindingStatusWithCache')
  // The answer stays `false` to the end of the test. Trading becomes possible again all the same,
  // because `enableTrading` reports the approval a second time, and that report is what counts.
  binding.mockResolvedValue(false)
  expect(await readStatus()).toMatchObject({ canTrade: false, details: { agentOk: true } })
  await serviceHyperliquid.enableTrading(terms)
  expect(report).toHaveBeenCalledTimes(2)
  expect(await readStatus()).toMatchObject({ canTrade: true })

  // The same settings once more forget nothing.
  await serviceHyperliquid.updatePerpConfig({ referrerConfig })
  expect(await readStatus()).toMatchObject({ canTrade: true })
  // A new version makes the agent invalid but leaves the builder fee approved, so the user would
  // have to sign for the agent again and not for the fee.
  await serviceHyperliquid.updatePerpConfig({ referrerConfig: { configVersion: 2 } })
  expect(await readStatus()).toMatchObject({
    canTrade: false,
    details: { agentOk: false, builderFeeOk: true },
  })
})

it('trades for the account that was chosen last, whatever answers first', async () => {
  const { backgroundApi, serviceHyperliquid, accountId } = await openApp()
  const { serviceAccount } = backgroundApi
  const account = await serviceAccount.getAccount({ accountId, networkId: PERPS_NETWORK_ID })
  let answerLate = () => {}
  // The lookup for `slow` hangs until the test calls `answerLate`, while `fast` is answered at
  // once. So the account chosen first is the last to get its address.
  vi.spyOn(serviceAccount, 'getNetworkAccount').mockImplementation(async ({ accountId: id = '' }) => {
    if (id === 'slow') await new Promise<void>((resolve) => (answerLate = resolve))
    return { ...account, id, address: id === 'slow' ? '0xSLOW' : '0xFAST' }
  })
  const slow = serviceHyperliquid.changeActivePerpsAccount({ accountId: 'slow' })
  // `answerLate` does nothing until the slow lookup has begun and put its `resolve` there, so the
  // test waits for that before it chooses the second account.
  await vi.waitFor(() => expect(serviceAccount.getNetworkAccount).toHaveBeenCalled())
  await serviceHyperliquid.changeActivePerpsAccount({ accountId: 'fast' })
  answerLate()
  // The late call still returns its own account, with the address in lower case, but must not
  // overwrite the atom, which belongs to the later choice.
  expect((await slow).accountAddress).toBe('0xslow')
  expect(await perpsActiveAccountAtom.get()).toMatchObject({ accountId: 'fast', accountAddress: '0xfast' })
})

// Each pair is a name and its `validUntil`, and three names are to be had. A free name is taken
// first: with `KelvraAgent1` in use it is `KelvraAgent2`. When the three are in use, the one that
// runs out soonest is replaced: of 9, 4 and 7 that is the second, of 9, 8 and 1 the third.
it.each([
  [[], 'KelvraAgent1'],
  [[['KelvraAgent1', 9]], 'KelvraAgent2'],
  [
    [
      ['KelvraAgent1', 9],
      ['KelvraAgent2', 4],
      ['KelvraAgent3', 7],
    ],
    'KelvraAgent2',
  ],
  [
    [
      ['KelvraAgent1', 9],
      ['KelvraAgent2', 8],
      ['KelvraAgent3', 1],
    ],
    'KelvraAgent3',
  ],
] as [[string, number][], string][])('with the agents %j a new one is called %s', (agents, expected) => {
  const approved = agents.map(([name, validUntil]) => ({ address: '0x' as const, name, validUntil }))
  expect(chooseAgentName(approved, 3)).toBe(expected)
})

it('lists all trades, also long lists and those that the feed has missed', async () => {
  const { serviceHyperliquid } = createTestBackground().backgroundApi
  const now = Date.now()
  const createFill = (tid: number, coin = 'ETH') => ({ tid, coin, time: now - 10_000 + tid })
  const append = (added: object[], user: string) =>
    serviceHyperliquid.appendTradesHistory(added as UserFillsResponse, user)
  let fills = Array.from({ length: 4100 }, (_, tid) => createFill(tid, tid === 7 ? '@7' : 'ETH'))
  let isFirst = true
  const userFillsByTime = vi.fn(async ({ endTime }: { endTime: number }) => {
    // The feed tells of another one while the first answer is on its way.
    if (isFirst) await append([createFill(4200)], '0xabc')
    isFirst = false
    return fills
      .filter(({ time }) => time <= endTime)
      .toReversed()
      .slice(0, 2000)
  })
  vi.spyOn(hyperLiquidApiClients, 'getInfoClient').mockResolvedValue({ userFillsByTime } as never)
  const readTids = async () => (await perpsTradesHistoryDataAtom.get()).fills.map(({ tid }) => tid)
  const loaded = await serviceHyperliquid.loadTradesHistory('0xABC')
  // Of the 4100 trades, number 7 is left out and number 4200 from the feed is added, which makes
  // 4100 again. The feed wrote `0xabc` and the request `0xABC`, so addresses must match whatever
  // their case.
  expect([loaded.length, loaded[0]?.tid, loaded.at(-1)?.tid]).toEqual([4100, 4200, 0])

  fills = [4098, 4099, 4100, 4101].map((tid) => createFill(tid))
  await append([createFill(4102)], '0xother')
  // Here 4099 is known already and must not appear twice, 4103 is in a coin that is left out, and
  // 4102 is new. The 4102 that was told for `0xother` just before has been dropped.
  await append([createFill(4099), createFill(4102), createFill(4103, '@7')], '0xabc')
  // Another order has traded at the same time.
  await append([{ ...createFill(4102), tid: 5000 }], '0xabc')
  expect((await readTids()).slice(0, 4)).toEqual([4200, 5000, 4102, 4099])
  await serviceHyperliquid.reloadTradesHistory()
  // Reloading adds 4100 and 4101, which the feed has missed, and keeps 4102, 5000 and 4200, which
  // the answer lacks. Trades before 4098 are gone, as the exchange no longer lists them.
  expect(await readTids()).toEqual([4200, 5000, 4102, 4101, 4100, 4099, 4098])
})

it('knows a market by its place in the exchange’s list', async () => {
  const exchange = await openTestPerps()
  ends.push(exchange.stop)
  const { serviceHyperliquid } = createTestBackground().backgroundApi
  expect(await serviceHyperliquid.changeActiveAsset({ coin: 'ETH' })).toEqual({ universeItems: [] })
  // Until the list of markets is there, the coin is kept as asked for, with -1 in place of an
  // index.
  expect(await perpsActiveAssetAtom.get()).toMatchObject({ coin: 'ETH', assetId: -1 })
  await serviceHyperliquid.refreshTradingMeta()
  const { universeItems } = await serviceHyperliquid.getTradingUniverse()
  const { name = '' } = universeItems[1] ?? {}
  const { [name]: meta } = await serviceHyperliquid.getSymbolsMetaMap({ coins: [name] })
  expect(meta).toMatchObject({ assetId: 1, universe: { name } })
  expect(meta?.marginTable?.marginTiers[0]?.maxLeverage).toBe(universeItems[1]?.maxLeverage)
  await expect(serviceHyperliquid.getSymbolsMetaMap({ coins: ['NONE'] })).rejects.toThrow('coin: NONE')
  // Once the list is known, a coin that is not in it gives way to the first market, whose index is
  // 0.
  await serviceHyperliquid.changeActiveAsset({ coin: 'NONE' })
  expect(await perpsActiveAssetAtom.get()).toMatchObject({ coin: universeItems[0]?.name, assetId: 0 })
})

it('drops what the feeds still tell of an account that was left', async () => {
  const { serviceHyperliquid } = createTestBackground().backgroundApi
  const margin = { accountValue: '200', totalMarginUsed: '10', totalNtlPos: '50', totalRawUsd: '150' }
  const clearinghouseState = {
    marginSummary: margin,
    crossMarginSummary: margin,
    crossMaintenanceMarginUsed: '5',
    withdrawable: '190',
    assetPositions: [{ position: { unrealizedPnl: '1.5' } }, { position: { unrealizedPnl: '-2' } }],
  }
  // Plays the feed: the same balances come in for whichever user is named.
  const tell = (user: string) =>
    serviceHyperliquid.updateActiveAccountSummary({ user, clearinghouseState } as never)
  const choose = (accountAddress: string) =>
    perpsActiveAccountAtom.set((state) => ({ ...state, accountAddress }))
  await choose('0xa')
  await tell('0xA')
  await tell('0xb')
  expect(await perpsActiveAccountSummaryAtom.get()).toMatchObject({
    accountAddress: '0xa',
    totalUnrealizedPnl: '-0.5',
  })
  // The maintenance margin of 5 over an account value of 200 gives 0.025, or 2.50 percent. The
  // loss above is the sum over both positions: 1.5 less 2 is -0.5.
  expect(await perpsActiveAccountMmrAtom.get()).toEqual({ mmr: '0.025', mmrPercent: '2.50' })
  await choose('0xb')
  await tell('0xa')
  // The numbers of `0xa` must not show up for `0xb`, not even while nothing has been told about
  // `0xb` yet.
  expect(await perpsActiveAccountSummaryAtom.get()).toBeUndefined()

  // Nobody tells anything, as without a connection.
  await tell('0xb')
  await serviceHyperliquid.changeActivePerpsAccount({})
  expect(await perpsActiveAccountSummaryAtom.get()).toBeUndefined()
})
