import { afterEach, expect, it, vi } from 'vitest'
import { answerServerCalls } from '@background/testing/answerServerCalls'
import { createTestBackground } from '@background/testing/createTestBackground'
import { EDecodedTxActionType, EDecodedTxStatus } from '@shared/enums/decodedTx'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import type { DecodedTx, DecodedTxAction } from '@shared/types/decodedTx'
import type { TokenDetail } from '@shared/types/serverToken'
import { checkIsKnownContract } from './knownContracts'

const now = Date.UTC(2026, 0, 1)
const dayMs = 86_400_000

afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

function createBackground() {
  vi.useFakeTimers({ toFake: ['Date'], now })
  return createTestBackground().backgroundApi
}

it('lists risky approvals first, each kind from the newest on, and marks those long unused', async () => {
  const backgroundApi = createBackground()
  vi.spyOn(backgroundApi.serviceAccount, 'getAccountAddressForApi').mockResolvedValue('0xme')
  const networkId = presetNetworksMap.eth.id
  const told = [
    ['ninety days', now - 90 * dayMs, 0],
    ['older', now - 90 * dayMs - 1, 0],
    ['risky', now - 900 * dayMs, 4],
    ['same time', now - 90 * dayMs, 3],
    ['riskier', now, 5],
  ] as const
  const names = { name: 'Dollar', symbol: 'USDX', logoURI: '' }
  const info = { ...names, address: '0xOther', networkId, decimals: 6, isNative: false, riskLevel: 0 }
  const other = { info, price: '1', price24h: 0 }
  answerServerCalls(backgroundApi, {
    fetchTokenApprovals: () => ({
      contractApprovals: told.map(([contractAddress, latestApprovalTime, highestRiskLevel]) => ({
        networkId,
        contractAddress,
        approvals: [],
        latestApprovalTime,
        highestRiskLevel,
      })),
      tokenMap: { [`${networkId}_0xDollar`]: other },
    }),
  })
  const account = { accountId: 'hd-1--account', networkId }
  const { contractApprovals, tokenMap } = await backgroundApi.serviceApproval.fetchAccountApprovals(account)
  expect(Object.values(tokenMap)).toMatchObject([{ info: { networkId, address: '0xDollar' } }])
  expect(
    contractApprovals.map(({ contractAddress, isRiskContract, isInactiveApproval }) => [
      contractAddress,
      isRiskContract ?? isInactiveApproval,
      isInactiveApproval,
    ]),
  ).toEqual([
    ['riskier', true, undefined],
    ['risky', true, undefined],
    ['ninety days', false, false],
    ['same time', false, false],
    ['older', true, true],
  ])
  expect(contractApprovals[0]).toMatchObject({ accountId: 'hd-1--account', owner: '0xme' })
})

it('describes each approved token, so that all can be taken back', async () => {
  const backgroundApi = createBackground()
  vi.spyOn(backgroundApi.serviceAccount, 'getAccountAddressForApi').mockResolvedValue('0xme')
  const named = { address: '0xother', name: 'Gold', symbol: 'GOLD', decimals: 2, isNative: false }
  vi.spyOn(backgroundApi.serviceToken, 'getToken').mockImplementation(async ({ tokenIdOnNetwork }) =>
    tokenIdOnNetwork === '0xGold' ? named : null,
  )
  const networkId = presetNetworksMap.eth.id
  const approvals = ['0xGold', '0xJunk', ''].map((tokenAddress) => ({
    tokenAddress,
    allowance: '1',
    isInfiniteAmount: false,
  }))
  const contract = { networkId, contractAddress: '0xspender', latestApprovalTime: now, highestRiskLevel: 0 }
  const halfTold: TokenDetail = JSON.parse('{ "info": { "address": "0xGold" }, "price": "1" }')
  answerServerCalls(backgroundApi, {
    fetchTokenApprovals: () => ({
      contractApprovals: [{ ...contract, approvals }],
      tokenMap: { [`${networkId}_0xGold`]: halfTold },
    }),
  })
  const account = { accountId: 'hd-1--account', networkId }
  const { tokenMap, contractApprovals, isIncomplete } =
    await backgroundApi.serviceApproval.fetchAccountApprovals(account)
  expect([contractApprovals[0]?.approvals.length, isIncomplete]).toEqual([2, true])
  expect(tokenMap).toMatchObject({
    [`${networkId}_0xGold`]: { info: { networkId, address: '0xGold', symbol: 'GOLD', decimals: 2 } },
    [`${networkId}_0xJunk`]: { info: { networkId, address: '0xJunk', symbol: '' } },
  })
})

it('asks nobody about an account without an address on any supported network', async () => {
  const backgroundApi = createBackground()
  const callServer = answerServerCalls(backgroundApi, {})
  const allNetworkAccounts = [
    { accountId: 'hd-1', networkId: presetNetworksMap.eth.id, accountAddress: '' },
    { accountId: 'hd-1', networkId: presetNetworksMap.btc.id, accountAddress: 'bc1' },
  ]
  vi.spyOn(backgroundApi.serviceAllNetwork, 'buildAllNetworkAccountsForApiParam').mockResolvedValue({
    allNetworkAccounts,
  })
  const account = { accountId: 'hd-1', networkId: presetNetworksMap.zodoradaz.id }
  expect(await backgroundApi.serviceApproval.fetchAccountApprovals(account)).toEqual({
    contractApprovals: [],
    tokenMap: {},
    contractMap: {},
  })
  expect(callServer).not.toHaveBeenCalled()
})

it('reminds again only after a while, by the periods that hold then', async () => {
  const { serviceApproval } = createBackground()
  const account = { accountId: 'watching--1', networkId: 'evm--1' }
  const check = () =>
    Promise.all([
      serviceApproval.shouldShowRiskApprovalsRevokeSuggestion(account),
      serviceApproval.shouldShowInactiveApprovalsAlert(account),
    ])
  expect(await check()).toEqual([true, true])
  await serviceApproval.updateRiskApprovalsRevokeSuggestionConfig(account)
  await serviceApproval.updateInactiveApprovalsAlertConfig(account)
  vi.setSystemTime(now + 14 * dayMs)
  expect(await check()).toEqual([false, false])
  vi.setSystemTime(now + 14 * dayMs + 1)
  expect(await check()).toEqual([true, false])
  await serviceApproval.updateApprovalResurfaceDaysConfig({
    approvalResurfaceDays: 20,
    approvalAlertResurfaceDays: 10,
  })
  expect(await check()).toEqual([false, true])
})

it('knows the contracts that this device has used, and warns of new ones only beside them', async () => {
  const backgroundApi = createBackground()
  const { serviceApproval, simpleDb } = backgroundApi
  const [account, networkId] = [{ networkId: 'evm--1', accountAddress: '0xMe' }, 'evm--1']
  const token = { icon: '', name: '', symbol: '', tokenIdOnNetwork: '0xgold' }
  const sides = { from: '0xme', to: '0xgold' }
  const approve = (spender: string, amount: string): DecodedTxAction => ({
    type: EDecodedTxActionType.TOKEN_APPROVE,
    tokenApprove: { ...sides, ...token, spender, amount, isInfiniteAmount: false, decimals: 2 },
  })
  const pay = (tokenIdOnNetwork: string): DecodedTxAction => {
    const sent = { ...sides, ...token, tokenIdOnNetwork, isNative: !tokenIdOnNetwork, amount: '1' }
    const assetTransfer = { ...sides, sends: [sent], receives: [] }
    return { type: EDecodedTxActionType.ASSET_TRANSFER, assetTransfer }
  }
  const send = (to: string, action: DecodedTxAction, { data = '0x12', isLocalCreated = true } = {}) => {
    const about = { ...account, accountId: 'a', owner: '0xme', signer: '0xme', nonce: 0, extraInfo: null }
    const status = EDecodedTxStatus.Confirmed
    const decodedTx: DecodedTx = { ...about, txid: to, to, actions: [action], status, encodedTx: { data } }
    return { id: to, isLocalCreated, decodedTx }
  }
  const none = await serviceApproval.listNewContracts({ networkId: 'evm--10', contracts: ['0xA'] })
  const confirmedTxs = [
    send('0x1', approve('0xExchange', '5')),
    send('0x2', approve('0xrevoked', '0')),
    send('0x3', approve('0xclaimed', '5'), { isLocalCreated: false }),
    send('0xsite', pay('')),
    send('0xfriend', pay(''), { data: '0x' }),
    send('0xgold', pay('0xgold')),
  ]
  await simpleDb.localHistory.saveLocalHistoryTxs({ ...account, confirmedTxs })
  const contracts = ['0xEXCHANGE', '0xrevoked', '0xclaimed', '0xsite', '0xfriend', '0xgold', '']
  const isNew = await serviceApproval.listNewContracts({ networkId, contracts })
  expect([none, isNew]).toEqual([[], ['0xrevoked', '0xclaimed', '0xfriend', '0xgold']])

  await serviceApproval.rememberContracts({ networkId, contracts: ['0xGold'] })
  const check = (id: string) => checkIsKnownContract({ backgroundApi, networkId: id, address: '0xgold' })
  expect([await check(networkId), await check('evm--10')]).toEqual([true, false])
})
