/*
 * Runs the staking service of a real background API against server answers that the tests make up,
 * and checks both what it asks and what it makes of the answers. One imported Ethereum account is
 * set up before the tests and shared by them, as are the two sample orders built on it. A test
 * first puts its answers or spies in place, then calls the service, then compares requests or
 * results. The cases go from building transactions and checking amounts, through overviews and
 * asset lists, to token choice and the balance left for deposits.
 */
import { afterAll, expect, it, vi } from 'vitest'
import { answerServerCalls } from '@background/testing/answerServerCalls'
import { createAccountTestSet, evmAddress, evmKey } from '@background/testing/createAccountTestSet'
import { vaultFactory } from '@chains/vaultFactory'
import { encodeSensitiveTextAsync } from '@secret/index'
import { EthereumUSDC, EthereumWBTC } from '@shared/constants/tokenAddresses'
import { EApproveType, EAvailableAssetsTypeEnum, ECheckAmountActionType } from '@shared/enums/earn'
import { presetNetworksMap } from '@shared/networks/presetNetworks'

const networkId = presetNetworksMap.eth.id
const { backgroundApi, serviceAccount } = await createAccountTestSet()
const { serviceStaking } = backgroundApi
const input = await encodeSensitiveTextAsync({ text: evmKey })
const { accounts } = await serviceAccount.addImportedAccount({ input, networkId })
const account = { accountId: accounts[0]?.id ?? '', networkId }
// Nothing here restores spies between tests, so one set in an earlier test can still be in place
// in a later one. A new test should set up every answer it relies on.
afterAll(() => vi.restoreAllMocks())

const inVault = { ...account, provider: 'Morpho', symbol: 'USDC', amount: '5', protocolVault: '0xvault' }
/**
 * Carries the same protocolVault as the Morpho order on purpose: the expected lido requests must
 * not pass '0xvault' on.
 */
const ofCoin = { ...account, provider: 'lido', symbol: 'ETH', amount: '5', protocolVault: '0xvault' }

it('asks for each transaction as its provider wants it', async () => {
  const asked: object[] = []
  const answer = (request: object) => {
    // The JSON round trip keeps a copy as it was at the time of the call, and drops keys whose
    // value is undefined.
    asked.push(JSON.parse(JSON.stringify(request)))
    return { tx: {} }
  }
  answerServerCalls(backgroundApi, {
    buildEarnStake: answer,
    buildEarnUnstake: answer,
    buildEarnClaim: answer,
  })
  const permitSignature = '0xsigned'
  await serviceStaking.buildStakeTransaction({
    ...inVault,
    approveType: EApproveType.Permit,
    permitSignature,
  })
  // What was paid for needs no signature, whatever the form still has.
  await serviceStaking.buildStakeTransaction({
    ...ofCoin,
    approveType: EApproveType.Legacy,
    permitSignature,
  })
  await serviceStaking.buildUnstakeTransaction(ofCoin)
  // A claim takes the vault under the name `vault`, so the field is renamed and protocolVault
  // stays out of the claim.
  const { protocolVault: vault, ...claim } = inVault
  await serviceStaking.buildClaimTransaction({ ...claim, vault, claimTokenAddress: '0xreward' })

  const { address: accountAddress } = await serviceAccount.getAccount(account)
  const common = { accountAddress, networkId, amount: '5' }
  const vaultOrder = { ...common, provider: 'Morpho', symbol: 'USDC', vault: '0xvault' }
  const coinOrder = { ...common, provider: 'lido', symbol: 'ETH' }
  // The order counts: stake with permit, stake with legacy approval, unstake, claim. The signature
  // was given to both stakes but may appear only in the first, and claimTokenAddress goes out as
  // rewardTokenAddress.
  expect(asked).toEqual([
    { ...vaultOrder, approveType: 'permit', permitSignature },
    { ...coinOrder, approveType: 'legacy' },
    { ...coinOrder, vault: '' },
    { ...vaultOrder, rewardTokenAddress: '0xreward' },
  ])
  // Each round spoils one field of a valid order. 'usdc' fails where 'USDC' passed above, so
  // symbols are matched by exact case.
  for (const other of [{ provider: 'Bank' }, { symbol: 'usdc' }]) {
    const order = serviceStaking.buildStakeTransaction({ ...inVault, ...other })
    await expect(order).rejects.toThrow('Staking config not found')
  }
})

it('says what is missing before it asks for something to sign', async () => {
  const request = { networkId: '', provider: 'Morpho', symbol: 'USDC', accountAddress: evmAddress }
  // Taken off its object, the method loses `this`, hence `call` with the service below.
  const { buildPermit2ApproveSignData: build } = serviceStaking
  await expect(build.call(serviceStaking, request)).rejects.toThrow('networkId is required')
  // With the network filled in, the next complaint is about the vault, which the request never
  // names.
  await expect(build.call(serviceStaking, { ...request, networkId })).rejects.toThrow('vault is required')
})

it('gives a refused amount’s reason, and writes amounts in full', async () => {
  const refusal = { code: 400, message: 'Too little', data: null }
  // The refusal comes back inside an envelope, and checkAmount has to return it as a value instead
  // of throwing.
  const raw = vi
    .spyOn(backgroundApi, 'callServerRaw')
    .mockImplementation(async () => ({ envelope: refusal }) as never)
  const query = { ...inVault, action: ECheckAmountActionType.STAKING }
  expect(await serviceStaking.checkAmount({ ...query, amount: '1e-7' })).toEqual(refusal)
  await serviceStaking.checkAmount({ ...query, amount: 'five' })
  // The request is the second argument of callServerRaw. '1e-7' must go out without an exponent,
  // as '0.0000001', and 'five', which is no number, as '0'.
  expect(raw.mock.calls.map(([, request]) => Reflect.get(request, 'amount'))).toEqual(['0.0000001', '0'])
})

it('adds up what the networks tell, and fails only when none does', async () => {
  const accountsOf = (...networkIds: string[]) =>
    networkIds.map((id) => ({ accountAddress: evmAddress, networkId: id }))
  // Replacing this list lets each half of the test choose which networks are asked.
  const list = vi.spyOn(serviceStaking, 'getEarnAvailableAccountsParams')
  answerServerCalls(backgroundApi, {
    fetchEarnOverview: ({ networkId: asked }) => {
      if (asked === 'silent') throw new Error('Offline')
      return { totalFiatValue: '0.1', earnings24h: '', canClaim: asked === 'b' }
    },
  })
  list.mockResolvedValue(accountsOf('a', 'silent', 'b'))
  // 'a' and 'b' tell 0.1 each, which makes '0.2'. One claimable network is enough for
  // hasClaimableAssets, and the failure of 'silent' shows only as isIncomplete.
  expect(await serviceStaking.fetchAccountOverview(account)).toEqual({
    totalFiatValue: '0.2',
    earnings24h: '0',
    hasClaimableAssets: true,
    isIncomplete: true,
  })
  // With no other network to fall back on, the error of the one that failed reaches the caller.
  list.mockResolvedValue(accountsOf('silent'))
  await expect(serviceStaking.fetchAccountOverview(account)).rejects.toThrow('Offline')
})

it('leaves out what the app has no settings for', async () => {
  const product = (networkId: string, provider: string) => ({ networkId, provider })
  const token = (symbol: string, ...protocols: ReturnType<typeof product>[]) => ({
    symbol,
    name: symbol,
    aprWithoutFee: '1',
    type: EAvailableAssetsTypeEnum.All,
    protocols,
  })
  const [lido, bank, newNetwork] = [
    product(networkId, 'lido'),
    product(networkId, 'Bank'),
    product('new--1', 'Lido'),
  ]
  answerServerCalls(backgroundApi, {
    fetchEarnAvailableAssets: () => ({ assets: [token('ETH', lido, bank, newNetwork), token('GOLD', bank)] }),
  })
  const assets = await serviceStaking.getAvailableAssets({ type: EAvailableAssetsTypeEnum.All })
  // Of ETH's three products only lido on the known network stays: 'Bank' is no known provider and
  // 'new--1' no known network. GOLD has only 'Bank', so the whole asset goes.
  expect(assets.map(({ symbol, protocols }) => [symbol, protocols])).toEqual([['ETH', [lido]]])
})

it('lets a provider take only the token that is deposited, with the decimals that the app knows', async () => {
  const token = { address: EthereumUSDC, symbol: 'USDC', name: 'USD Coin', decimals: 6, isNative: false }
  // Answers with USDC whatever address is asked for, so the results below show whether a token was
  // allowed, not which one was looked up.
  vi.spyOn(backgroundApi.serviceToken, 'getToken').mockResolvedValue(token)
  const product = { provider: 'Morpho', symbol: 'USDC', spender: EthereumWBTC }
  const find = (action: ECheckAmountActionType, tokenAddress: string) =>
    serviceStaking.findAllowedToken({ ...account, ...product, action, tokenAddress })
  const { STAKING, UNSTAKING } = ECheckAmountActionType
  // Upper case turns the prefix into '0X', and the replace puts back '0x'. What remains differs
  // from the constant only in the case of its letters, which must not matter.
  expect(await find(STAKING, EthereumUSDC.toUpperCase().replace('X', 'x'))).toEqual(token)
  expect(await find(STAKING, EthereumWBTC)).toBeUndefined()
  // What comes back may take a receipt.
  expect(await find(UNSTAKING, EthereumWBTC)).toEqual(token)
  expect(await find(UNSTAKING, EthereumUSDC)).toBeUndefined()
})

it('offers to deposit a product’s own token, whatever the server calls it, and nothing that payments take', async () => {
  const info = { address: '', symbol: 'ETH', name: 'USD Coin', decimals: 18, isNative: true }
  // The chain's answer contradicts the server's info on symbol and decimals: USDC with 6 against
  // ETH with 18. The result must follow the chain.
  const getToken = async (address: string) => ({ ...info, address, symbol: 'USDC', decimals: 6 })
  vi.spyOn(vaultFactory, 'getChainOnlyVault').mockResolvedValue({ getToken } as never)
  vi.spyOn(backgroundApi.serviceJournal, 'fetchWaitingSpends').mockResolvedValue({
    '': '1',
    [EthereumUSDC]: '60',
  })
  answerServerCalls(backgroundApi, {
    fetchEarnManagePage: () => ({
      token: { info, balanceParsed: '100' },
      providerDetail: { code: 'morpho', name: 'Morpho' },
      stakeTag: '',
      deposit: {},
      withdraw: { balanceParsed: '100' },
    }),
    fetchEarnAllowance: () => ({ allowance: '100' }),
  })
  const product = { ...account, provider: 'Morpho', symbol: 'USDC', accountAddress: evmAddress }
  const { token, withdraw } = await serviceStaking.getManagePage(product)
  // Waiting payments take 60 USDC, so 100 - 60 = 40 can be deposited. What can be withdrawn is
  // already in the product and stays at 100.
  expect([token.balanceParsed, withdraw.balanceParsed]).toEqual(['40', '100'])
  expect(token.info).toMatchObject({ address: EthereumUSDC, symbol: 'USDC', decimals: 6, isNative: false })
  // Nor what a deposit on its way will take of the approval.
  const approval = { ...product, tokenAddress: EthereumUSDC, spenderAddress: evmAddress }
  // The same 60 come off the approval: 100 - 60 = 40. That spend is reported as isBeingUsed, while
  // isWaiting stays false.
  expect(await serviceStaking.fetchApprovalState(approval)).toEqual({
    allowance: '40',
    isWaiting: false,
    isBeingUsed: true,
  })
})
