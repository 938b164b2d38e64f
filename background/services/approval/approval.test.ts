/*
 * Tests the approval service through a test background in which the server's answers and some
 * lookups are replaced, while the listing and the reminders run for real. The first two tests
 * follow a server answer through sorting, marking and the completion of token details. The third
 * checks that no request goes out when no account qualifies, and the last moves the clock across
 * the reminder periods. Date is frozen throughout, so limits can be checked to the millisecond.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { answerServerCalls } from '@background/testing/answerServerCalls'
import { createTestBackground } from '@background/testing/createTestBackground'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import type { TokenDetail } from '@shared/types/serverToken'

const now = Date.UTC(2026, 0, 1)
const dayMs = 86_400_000

afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

function createBackground() {
  // Only Date is faked. Timers stay real, so code that waits for one isn't left hanging.
  vi.useFakeTimers({ toFake: ['Date'], now })
  return createTestBackground().backgroundApi
}

it('lists risky approvals first, each kind from the newest on, and marks those long unused', async () => {
  const backgroundApi = createBackground()
  vi.spyOn(backgroundApi.serviceAccount, 'getAccountAddressForApi').mockResolvedValue('0xme')
  const networkId = presetNetworksMap.eth.id
  // The rows sit on the limits. Exactly 90 days is still active, and one millisecond more is
  // inactive. Level 3 isn't yet risky, and level 4 is. The two rows of equal age check that a tie
  // keeps the server's order.
  const told = [
    ['ninety days', now - 90 * dayMs, 0],
    ['older', now - 90 * dayMs - 1, 0],
    ['risky', now - 900 * dayMs, 4],
    ['same time', now - 90 * dayMs, 3],
    ['riskier', now, 5],
  ] as const
  const names = { name: 'Dollar', symbol: 'USDX', logoURI: '' }
  // This address differs on purpose from the one in the map's key below. The key must win, since
  // revoking by the wrong address would leave the real approval standing.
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
  // The approvals are empty, so no missing tokens are added and this is the only entry.
  expect(Object.values(tokenMap)).toMatchObject([{ info: { networkId, address: '0xDollar' } }])
  // Risky entries carry no isInactiveApproval and the others no isRiskContract. The second column
  // shows whichever flag is set, and the third shows that 'risky', though 900 days old, isn't
  // marked as inactive. It also comes before newer entries, because risk is sorted ahead of age.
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
  // Again another address than the one asked for: the result has to keep the approval's own,
  // '0xGold'.
  const named = { address: '0xother', name: 'Gold', symbol: 'GOLD', decimals: 2, isNative: false }
  vi.spyOn(backgroundApi.serviceToken, 'getToken').mockImplementation(async ({ tokenIdOnNetwork }) =>
    tokenIdOnNetwork === '0xGold' ? named : null,
  )
  const networkId = presetNetworksMap.eth.id
  // One token that the server half describes, one that nobody knows, and one without an address.
  // The last can't be revoked and is left out, so two of three remain and the list is marked as
  // incomplete.
  const approvals = ['0xGold', '0xJunk', ''].map((tokenAddress) => ({
    tokenAddress,
    allowance: '1',
    isInfiniteAmount: false,
  }))
  const contract = { networkId, contractAddress: '0xspender', latestApprovalTime: now, highestRiskLevel: 0 }
  // Parsed from JSON so that the missing decimals get past the type. Without them pinTokens drops
  // the entry, and the token is looked up through getToken, which supplies the 2 decimals expected
  // below.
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
  // For '0xJunk' the lookup gives null. It is still listed, with an empty symbol, so that its
  // approval can be seen and revoked.
  expect(tokenMap).toMatchObject({
    [`${networkId}_0xGold`]: { info: { networkId, address: '0xGold', symbol: 'GOLD', decimals: 2 } },
    [`${networkId}_0xJunk`]: { info: { networkId, address: '0xJunk', symbol: '' } },
  })
})

it('asks nobody about an account without an address on any supported network', async () => {
  const backgroundApi = createBackground()
  const callServer = answerServerCalls(backgroundApi, {})
  // Neither account qualifies: the first has no address, and the second isn't on an EVM network.
  // With no queries left, an empty reply takes the place of the server call.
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
  // Asks for one suggestion and one alert, as they follow different periods: 14 and 30 days by
  // default.
  const check = () =>
    Promise.all([
      serviceApproval.shouldShowRiskApprovalsRevokeSuggestion(account),
      serviceApproval.shouldShowInactiveApprovalsAlert(account),
    ])
  // Nothing has been shown yet, so both are due.
  expect(await check()).toEqual([true, true])
  await serviceApproval.updateRiskApprovalsRevokeSuggestionConfig(account)
  await serviceApproval.updateInactiveApprovalsAlertConfig(account)
  // At exactly 14 days the suggestion isn't due; the millisecond added next makes it so, while the
  // alert still has more than two weeks to wait.
  vi.setSystemTime(now + 14 * dayMs)
  expect(await check()).toEqual([false, false])
  vi.setSystemTime(now + 14 * dayMs + 1)
  expect(await check()).toEqual([true, false])
  // The clock stays where it is and only the periods change. Some 14 days after being shown, the
  // suggestion now falls short of 20 days and the alert is past 10, so the two results swap.
  await serviceApproval.updateApprovalResurfaceDaysConfig({
    approvalResurfaceDays: 20,
    approvalAlertResurfaceDays: 10,
  })
  expect(await check()).toEqual([false, true])
})
