/*
 * Sends orders, closings and withdrawals through the exchange service to a local exchange and
 * checks what goes out, what the user is told and what position results. `openExchange` wraps the
 * mocked request port: it records the actions in `sent`, and `road.fate` decides whether a request
 * arrives and whether its reply comes back. Before each test an account with 1000 dollars approves
 * an agent key, and the service is set up again with that key. The tests then compare three views:
 * the requests in `sent`, the failure as `readPerpsFailure` reads it, and the position at the
 * exchange.
 */
import { Wallet } from 'ethers'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { platform } from '@platform/index'
import { RequestError } from '@platform/ports/requests'
import { nothingOk, perpsActiveAccountAtom, perpsActiveAccountStatusInfoAtom } from '@background/states/atoms'
import type { PerpsAccountStatusDetails } from '@background/states/atoms'
import { JOTAI_RESET } from '@background/states/JOTAI_RESET'
import { createTestBackground } from '@background/testing/createTestBackground'
import { openTestPerps } from '@background/testing/openTestPerps'
import { PERPS_NETWORK_ID, USDC_TOKEN_INFO } from '@shared/constants/perps'
import { KelvraServerApiError, PasswordPromptDialogCancel } from '@shared/errors'
import { getErrorText } from '@shared/errors/getErrorText'
import { readFields } from '@shared/helpers/readFields'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { appLocale } from '@shared/locale/appLocale'
import { en } from '@shared/locale/en'
import { isInvalidPerpsAgent, readPerpsFailure } from '@shared/perps/failures'
import type { KelvraPerpsWallet } from './createPerpsWallets'
import { hyperLiquidApiClients } from './hyperLiquidApiClients'
import { createHyperLiquidErrorResolver } from './hyperLiquidErrorResolver'
import { outcomePauses } from './lookForOutcome'
import { nameFailure } from './nameFailure'
import { toHex } from './toHex'

const allOk: PerpsAccountStatusDetails = {
  activatedOk: true,
  agentOk: true,
  builderFeeOk: true,
  referralCodeOk: true,
  internalRebateBoundOk: true,
}
/**
 * Used for opening and for closing alike. In a closing, `isBuy` still tells the side of the
 * position and not that of the closing order, so a long position is closed with `true`.
 */
const eth = { assetId: 0, isBuy: true }

/** What becomes of the next requests to `/exchange`. */
type Fate = 'answered' | 'held up' | 'unanswered' | 'lost' | 'doubled'

/** The local exchange, and an account that has 1000 dollars there. */
async function openExchange() {
  const { deposit, stop } = await openTestPerps()
  const user = new Wallet(Wallet.createRandom().privateKey)
  const accountAddress = user.address.toLowerCase()
  await deposit(accountAddress, 1000)
  const road: { fate: Fate } = { fate: 'answered' }
  const sent: Record<string, unknown>[] = []
  const send = vi.mocked(platform.requests.send)
  // The port is a mock already, and its present implementation leads to the local exchange. It is
  // kept here so that the new one can pass requests on to it.
  const answer = send.getMockImplementation()
  if (!answer) throw new Error('Nobody answers')
  send.mockImplementation(async (request) => {
    if (!request.url.endsWith('/exchange')) return answer(request)
    // Recorded before the fate is decided, so `sent` counts attempts, including those that don't
    // reach the exchange.
    sent.push(readFields(readFields(JSON.parse(String(request.body))).action))
    // Turned away with status 429 before the exchange sees it, so nothing can have been carried
    // out.
    if (road.fate === 'held up') {
      return { status: 429, headers: {}, url: request.url, body: new TextEncoder().encode('null') }
    }
    if (road.fate === 'doubled') await answer(request)
    // Two cases end in the same network error. When `lost`, the exchange never got the request;
    // when `unanswered`, it has carried it out and just the reply is missing. The service can't
    // tell them apart from the error, so it has to look. When `doubled`, the reply that comes back
    // is the one to the second copy.
    const reply = road.fate === 'lost' ? undefined : await answer(request)
    if (reply && road.fate !== 'unanswered') return reply
    throw new RequestError({ kind: 'network', message: 'The connection broke off' })
  })
  return { user, accountAddress, road, sent, deposit, stop }
}

let place: Awaited<ReturnType<typeof openExchange>>
let background: ReturnType<typeof createTestBackground>['backgroundApi']

const setStatus = (details: PerpsAccountStatusDetails) =>
  perpsActiveAccountStatusInfoAtom.set({ accountAddress: place.accountAddress, details })

/** Trading is enabled with a key of its own, as the account's own signature says. */
beforeEach(async () => {
  // Changed within the shared object, which `lookForOutcome` reads while it runs. A search that
  // finds nothing then ends after about 100 milliseconds instead of 30 seconds.
  Object.assign(outcomePauses, { betweenMs: 5, patienceMs: 100 })
  place = await openExchange()
  const { user, accountAddress } = place
  background = createTestBackground().backgroundApi
  const { serviceHyperliquidExchange: service, serviceHyperliquidWallet } = background
  const account = { indexedAccountId: null, accountId: 'own', accountAddress, deriveType: 'default' }
  await perpsActiveAccountAtom.set(account)
  await setStatus(nothingOk)
  serviceHyperliquidWallet.getKelvraWallet = async (): Promise<KelvraPerpsWallet> => ({
    address: toHex(accountAddress),
    // ethers works out the domain's type from `domain` itself and rejects types that the message
    // doesn't use, so `EIP712Domain` is taken out first.
    signTypedData: async ({ domain, types: { EIP712Domain: _domain, ...types }, message }) =>
      toHex(await user.signTypedData(domain, types, message)),
    getTempSignatureAndClear: () => undefined,
  })
  const agent = new Wallet(Wallet.createRandom().privateKey)
  // The order matters: the approval has to be signed by the account's own wallet, so the service
  // is first set up without an agent. The second `setup` below passes the approved key, with which
  // the orders are signed from then on.
  await service.setup({ userAddress: user.address, userAccountId: 'own' })
  await service.approveAgent({ agent: agent.address, agentName: 'KelvraAgent1', authorize: true })
  const agentCredential = {
    userAddress: accountAddress,
    agentName: 'KelvraAgent1',
    privateKey: agent.privateKey,
    agentAddress: agent.address,
    validUntil: Infinity,
  }
  await service.setup({ userAddress: user.address, agentCredential })
  await setStatus(allOk)
  // Drops the approval from the record, so the tests count just their own requests. The array is
  // emptied in place because the mocked port goes on writing into this very one.
  place.sent.length = 0
})

afterEach(async () => {
  vi.restoreAllMocks()
  // Some tests switch to German, and the locale is shared by the whole module.
  appLocale.setLocale('en', en)
  await perpsActiveAccountStatusInfoAtom.set(JOTAI_RESET)
  await perpsActiveAccountAtom.set(JOTAI_RESET)
  await place.stop()
})

/**
 * The signed size as a string, or `undefined` once no position is left.
 */
const readPosition = async () => {
  const info = await hyperLiquidApiClients.getInfoClient()
  const { assetPositions } = await info.clearinghouseState({ user: toHex(place.accountAddress) })
  return assetPositions[0]?.position.szi
}

/**
 * Turns a rejection into a value that can be examined. A run that succeeds gives `undefined`, so a
 * failure that didn't happen shows up in the assertion that follows.
 */
const failureOf = (run: Promise<unknown>): Promise<unknown> =>
  run.then(
    () => undefined,
    (error: unknown) => error,
  )

test('an order goes out with its triggers at prices that the exchange takes', async () => {
  const { accountAddress, sent } = place
  const service = background.serviceHyperliquidExchange
  await service.orderOpen({
    ...eth,
    accountAddress,
    type: 'market',
    price: '2500',
    size: '0.1',
    tpTriggerPx: '2700',
    slTriggerPx: '2400',
  })
  // A market order goes out as a limit that must fill at once, with 8 percent of room: 2500 times
  // 1.08 is 2700. The triggers sell, so their room lies below: 2700 times 0.92 is 2484, and 2400
  // times 0.92 is 2208. Both may do no more than reduce the position.
  expect(sent).toMatchObject([
    {
      grouping: 'normalTpsl',
      orders: [
        { b: true, p: '2700', s: '0.1', r: false, t: { limit: { tif: 'Ioc' } } },
        { b: false, p: '2484', s: '0.1', r: true, t: { trigger: { tpsl: 'tp', triggerPx: '2700' } } },
        { b: false, p: '2208', s: '0.1', r: true, t: { trigger: { tpsl: 'sl', triggerPx: '2400' } } },
      ],
    },
  ])
  expect(await readPosition()).toBe('0.1')
})

test('who may not open any more still closes, cancels and withdraws, and nothing goes out for another account', async () => {
  const { accountAddress, user, sent } = place
  const service = background.serviceHyperliquidExchange
  await background.simpleDb.perp.setPerpData((data) => ({
    ...data,
    hyperliquidBuilderAddress: Wallet.createRandom().address,
    hyperliquidMaxBuilderFee: 40,
  }))
  // Without an approved fee an opening is refused within the app, while the closing below gets as
  // far as the exchange. The two other refusals, for a foreign account and for a missing price,
  // are checked before `sent` is found to be empty.
  await setStatus({ ...allOk, builderFeeOk: false })
  const order = { ...eth, accountAddress, type: 'limit', price: '2000', size: '0.1' } as const
  await expect(service.orderOpen(order)).rejects.toMatchObject({ key: 'perp_trading_not_enabled_msg' })
  const close = { ...eth, size: '0.1', midPx: '2500' }
  const other = { accountAddress: Wallet.createRandom().address }
  await expect(service.ordersClose([close], other)).rejects.toMatchObject({ key: 'perp_account_changed_msg' })
  await expect(service.ordersClose([{ ...eth, size: '0.1' }], { accountAddress })).rejects.toThrow(
    /^Either limitPx or midPx/,
  )
  expect(sent).toEqual([])

  // There is nothing to close: the exchange says so, and takes no offence at a builder.
  expect(readPerpsFailure(await failureOf(service.ordersClose([close], { accountAddress })))).toMatchObject({
    outcome: 'refused',
  })
  expect(sent[0]).not.toHaveProperty('builder')
  await setStatus(nothingOk)
  await service.withdraw({ userAccountId: 'own', amount: '10', destination: user.address })
  expect(sent).toHaveLength(2)

  // The status now claims that everything is approved, but the exchange knows of no approval for
  // this builder. The order therefore goes out with the fee of 40 and is refused there. `pop`
  // takes it off the record, which leaves the closing and the withdrawal.
  await setStatus(allOk)
  await expect(service.orderOpen(order)).rejects.toThrow('Builder fee has not been approved')
  expect(sent.pop()).toMatchObject({ builder: { f: 40 } })
  // With no agent to be found and the old client disposed of, an order fails before it is sent,
  // whatever the status says. The record stays at two.
  background.serviceHyperliquid.getTradingAgent = async () => undefined
  await service.dispose()
  await expect(service.orderOpen(order)).rejects.toMatchObject({ key: 'perp_trading_not_enabled_msg' })
  expect(sent).toHaveLength(2)
})

test('an order that the phone has slept over isn’t sent at its old price', async () => {
  const { accountAddress, sent } = place
  const { serviceHyperliquidExchange: service, servicePassword } = background
  // Fetched before the spy is set, so that the spy can hand back the real client.
  const info = await hyperLiquidApiClients.getInfoClient()
  vi.spyOn(hyperLiquidApiClients, 'getInfoClient').mockImplementation(async () => {
    // The hour passes while the order is being prepared, after the user has confirmed the price.
    // `lockedAt` is taken from the clock that has already been moved, so the lock falls into that
    // gap as well.
    vi.spyOn(Date, 'now').mockReturnValue(Date.now() + 3_600_000)
    servicePassword.lockedAt = Date.now()
    return info
  })
  const buy = { ...eth, accountAddress, type: 'market', price: '2500', size: '0.1' } as const
  await expect(service.orderOpen(buy)).rejects.toMatchObject({ key: 'swap_review_changed' })
  expect(sent).toEqual([])
})

test('when one of three orders is refused, the user is told what went through', async () => {
  const { accountAddress } = place
  const order = (s: string, p: string) =>
    ({ a: 0, b: true, p, s, r: false, t: { limit: { tif: 'Gtc' } } }) as const
  // The first order fills at once, and the third rests because it bids well below the market. The
  // second is worth 260,000 dollars against an account of 1000 and is refused. The position of 0.1
  // at the end therefore comes from the first alone.
  const orders = [order('0.1', '2600'), order('100', '2600'), order('0.1', '2000')]
  const error = await failureOf(
    background.serviceHyperliquidExchange.placeOrderRaw({ orders, grouping: 'na' }, { accountAddress }),
  )
  expect(readPerpsFailure(error)).toMatchObject({
    outcome: 'partly',
    notice: expect.stringContaining('2 of 3 went through'),
    statuses: [{ filled: {} }, { error: expect.any(String) }, { resting: {} }],
  })
  expect(await readPosition()).toBe('0.1')
})

test('a market order that was filled in part is told as that', async () => {
  const { accountAddress } = place
  await place.deposit(accountAddress, 1_000_000)
  // Worth 3.5 million dollars at this price, more than the local exchange offers within the
  // order's limit. The account gets another million first, so that it isn't refused for want of
  // margin.
  const order = { ...eth, accountAddress, type: 'market', price: '2500', size: '1400' } as const
  const error = await failureOf(background.serviceHyperliquidExchange.orderOpen(order))
  // How much gets filled depends on the offers, so the expected number is read from the position
  // and written the way the notice writes it.
  const done = Number(await readPosition()).toLocaleString('en', { maximumFractionDigits: 8 })
  expect(readPerpsFailure(error)).toMatchObject({
    outcome: 'partly',
    notice: expect.stringContaining(`Only ${done} of 1,400 was filled`),
  })
})

test('a closing that the price ran away from is told as still open, and one at a limit may wait', async () => {
  const { accountAddress } = place
  const service = background.serviceHyperliquidExchange
  await service.orderOpen({ ...eth, accountAddress, type: 'market', price: '2500', size: '0.1' })
  const close = { ...eth, size: '0.1' }
  // Less the slippage, that is still above what anybody offers.
  const error = await failureOf(service.ordersClose([{ ...close, midPx: '3000' }], { accountAddress }))
  expect(readPerpsFailure(error)).toMatchObject({ outcome: 'partly', statuses: [{ resting: {} }] })
  expect(await readPosition()).toBe('0.1')
  // The same order left resting is no failure here: whoever names a limit expects to wait. With
  // `midPx` the closing was meant to happen now, so resting counted as `partly`.
  await service.ordersClose([{ ...close, limitPx: '3000' }], { accountAddress })
  await service.ordersClose([{ ...close, midPx: '2500' }], { accountAddress })
  expect(await readPosition()).toBeUndefined()
})

test('an order or withdrawal without an answer is looked up and never sent again', async () => {
  const { accountAddress, road, sent, user } = place
  const service = background.serviceHyperliquidExchange
  const buy = { ...eth, accountAddress, type: 'market', price: '2500', size: '0.1' } as const
  const withdrawal = { userAccountId: 'own', amount: '10', destination: user.address }

  road.fate = 'unanswered'
  const reply = await service.orderOpen(buy)
  // The reply was dropped, yet the call succeeds, because the fill was found afterwards at the
  // exchange.
  expect(reply.response.data.statuses).toMatchObject([{ filled: { totalSz: '0.1' } }])
  await service.withdraw(withdrawal)
  const order = { a: 0, b: true, p: '2000', s: '0.1', r: false, t: { limit: { tif: 'Gtc' } } } as const
  const orders = [order, { ...order, s: '100' }]
  const partly = await failureOf(service.placeOrderRaw({ orders, grouping: 'na' }, { accountAddress }))
  // The lookup finds the resting order but has nothing to tell about the refused one, whose status
  // therefore stays empty.
  expect(readPerpsFailure(partly)).toMatchObject({ outcome: 'partly', statuses: [{ resting: {} }, {}] })
  expect(sent).toHaveLength(3)

  // The exchange refuses the copy, whose answer is the one that arrives.
  road.fate = 'doubled'
  expect((await service.orderOpen(buy)).response.data.statuses).toMatchObject([{ filled: {} }])
  await service.withdraw(withdrawal)
  // Three requests from before and two from here: the copies were made on the way, behind the
  // point where `sent` is written. `splice(0)` also empties the record for the next part.
  expect(sent.splice(0)).toHaveLength(5)

  road.fate = 'lost'
  for (const run of [() => service.orderOpen(buy), () => service.withdraw(withdrawal)]) {
    // Nothing has reached the exchange, but finding nothing doesn't prove that, since an order
    // might still arrive. So the outcome is `unknown` and not `refused`, and neither request is
    // repeated.
    expect(readPerpsFailure(await failureOf(run()))).toMatchObject({ outcome: 'unknown' })
  }
  expect(sent).toHaveLength(2)

  road.fate = 'held up'
  expect(getErrorText(await failureOf(service.orderOpen(buy)))).toMatch(/^Too many requests/)
  // The unanswered order and the doubled one have each added 0.1. A copy that counted twice would
  // have made it 0.3.
  expect(await readPosition()).toBe('0.2')
})

test.each([-3, 2])(
  'a clock that is wrong by %i days is named, and nothing waits for an answer',
  async (days) => {
    const { accountAddress, user } = place
    const service = background.serviceHyperliquidExchange
    const buy = { ...eth, accountAddress, type: 'market', price: '2500', size: '0.1' } as const
    const withdrawal = { userAccountId: 'own', amount: '10', destination: user.address }
    // One case sets the clock behind, the other ahead. The outcome has to be `refused`, with the
    // clock named in the notice, since `unknown` would leave the user guessing whether money has
    // moved.
    const clock = vi.spyOn(Date, 'now').mockReturnValue(Date.now() + getTimeDurationMs({ day: days }))
    for (const run of [() => service.orderOpen(buy), () => service.withdraw(withdrawal)]) {
      const { outcome, notice } = readPerpsFailure(await failureOf(run())) ?? {}
      expect([outcome, notice]).toEqual(['refused', expect.stringContaining('clock')])
    }
    clock.mockRestore()
  },
)

test('the dollars are listed again that were hidden, once they are withdrawn', async () => {
  const { serviceCustomToken, serviceHyperliquidExchange } = background
  const networkId = PERPS_NETWORK_ID
  const token = { ...USDC_TOKEN_INFO, networkId, logoURI: '', $key: '', riskLevel: 0 }
  vi.spyOn(serviceCustomToken, 'getHiddenTokens').mockResolvedValue([token])
  const addToken = vi.spyOn(serviceCustomToken, 'addToken').mockResolvedValue()
  const destination = place.user.address
  await serviceHyperliquidExchange.withdraw({ userAccountId: 'own', amount: '10', destination })
  // Listing the token again isn't part of what `withdraw` waits for, so the call may come later
  // and is polled for.
  await expect.poll(() => addToken.mock.calls).toEqual([[{ accountId: 'own', networkId, token }]])
})

test('a key that was taken back is recognised in every language, and a closed prompt is no failure', async () => {
  const { accountAddress } = place
  const { serviceHyperliquidExchange: service, serviceHyperliquidWallet, simpleDb } = background
  await simpleDb.perp.setPerpData((data) => ({
    ...data,
    hyperliquidErrorLocales: {
      de: { 'User or API Wallet {address} does not exist.': 'Unbekannt: {address}' },
    },
  }))
  // Has to come after the translations are stored, since this is what makes the service take them
  // up.
  await background.serviceHyperliquid.init()
  appLocale.setLocale('de', en)
  await service.removeAgent({ agentName: 'KelvraAgent1' })
  // A fresh key that nobody has approved, so the exchange answers that this wallet doesn't exist.
  // `isInvalidPerpsAgent` must recognise that even though the notice is already in German.
  const agentCredential = {
    userAddress: accountAddress,
    agentName: '',
    privateKey: Wallet.createRandom().privateKey,
    agentAddress: '',
    validUntil: Infinity,
  }
  await service.setup({ userAddress: accountAddress, agentCredential })
  const buy = { ...eth, accountAddress, type: 'market', price: '2500', size: '0.1' } as const
  const error = await failureOf(service.orderOpen(buy))
  expect(isInvalidPerpsAgent(error)).toBe(true)
  expect(readPerpsFailure(error)?.notice).toMatch(/^Unbekannt: 0x/)

  // Held on to before the method is replaced; otherwise the new one would call itself without end.
  const getWallet = serviceHyperliquidWallet.getKelvraWallet
  serviceHyperliquidWallet.getKelvraWallet = async (options) => ({
    ...(await getWallet(options)),
    // The client knows wallets by how many arguments they take.
    signTypedData: async (_record) => {
      throw new PasswordPromptDialogCancel()
    },
  })
  const withdrawal = { userAccountId: 'own', amount: '10', destination: accountAddress }
  // The cancellation must arrive as the same class and not wrapped in a named failure, so that a
  // closed prompt isn't shown as an error.
  await expect(service.withdraw(withdrawal)).rejects.toBeInstanceOf(PasswordPromptDialogCancel)
})

test('what differs in a refusal is put into its translation', async () => {
  const resolver = createHyperLiquidErrorResolver()
  resolver.setLocaleProvider(async () => ({
    de: { 'Order must be at least ${min}. asset={asset}': 'Für {asset} mindestens {min} Dollar' },
  }))
  appLocale.setLocale('de', en)
  const refusal = 'Order must be at least $10.5. asset=10001'
  // The dollar sign belongs to the fixed text, so `min` is 10.5 and `asset` is 10001. The
  // translation may use them in another order. The amount gets a German comma, while the asset
  // number stays without grouping.
  expect(await resolver.resolve(refusal)).toBe('Für 10001 mindestens 10,5 Dollar')
  expect(await resolver.resolve('Something else')).toBe('Something else')
})

test('what the wallet server words for users stays readable, whichever order it ended', async () => {
  const refusal = new KelvraServerApiError({ message: 'Not in your region', disableFallbackMessage: true })
  // `nameFailure` passes this class through untouched. Any other error would come out as "Failed
  // to place order: " followed by its text.
  const failure = await nameFailure('Failed to place order', () => Promise.reject(refusal)).catch(
    getErrorText,
  )
  expect(failure).toBe('Not in your region')
})
