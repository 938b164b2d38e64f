import { expect, it } from 'vitest'
import type { ContractApproval } from '@shared/types/contractApproval'
import { buildToggleSelectAllTokensMap, checkIsSelectAllTokens } from './approvalSelection'
import { filterApprovals } from './filterApprovals'
import { writeApprovalTime } from './writeApprovalTime'

const approvalOf = (contractAddress: string, tokens: string[], networkId = 'evm--1'): ContractApproval => ({
  accountId: 'hd-1',
  owner: '0xme',
  networkId,
  contractAddress,
  approvals: tokens.map((tokenAddress) => ({ tokenAddress, allowance: '1', isInfiniteAmount: false })),
  latestApprovalTime: 0,
  highestRiskLevel: 0,
})

it('counts what is selected of contracts, token by token', () => {
  const [both, single] = [approvalOf('0xa', ['0x1', '0x2']), approvalOf('0xb', ['0x1'])]
  const all = buildToggleSelectAllTokensMap({ approvals: [both], toggle: true })
  const check = (approvals: ContractApproval[], selectedTokens: Record<string, boolean>) =>
    Object.values(checkIsSelectAllTokens({ approvals, selectedTokens }))
  expect(check([both], all)).toEqual([true, 2, 2])
  expect(check([single], all)).toEqual([false, 1, 0])
  expect(check([both, single], all)).toEqual(['indeterminate', 3, 2])
  expect(check([], {})).toEqual([true, 0, 0])
})

it('finds approvals by contract, token and network', () => {
  const approvals = [approvalOf('0xaa', ['0x11']), approvalOf('0xbb', ['0x22'], 'evm--56')]
  const info = { symbol: 'GOLD', name: 'Gold', networkId: 'evm--1', address: '0x11' }
  const details = { decimals: 18, logoURI: '', isNative: false, riskLevel: 0 }
  const tokenMap = { 'evm--1_0x11': { info: { ...info, ...details }, price: '0', price24h: 0 } }
  const contractMap = { 'evm--56_0xbb': { label: 'Exchange' } }
  const find = (searchKey: string, networkId = '') =>
    filterApprovals({ approvals, tokenMap, contractMap, searchKey, networkId }).map(
      ({ contractAddress }) => contractAddress,
    )
  expect([find('gold'), find(' exch'), find('0X22')]).toEqual([['0xaa'], ['0xbb'], ['0xbb']])
  expect([find('', 'evm--56'), find('gold', 'evm--56'), find('x')]).toEqual([['0xbb'], [], ['0xaa', '0xbb']])
})

it('says nothing of a time that is none in milliseconds', () => {
  expect([0, 1_700_000_000, Number.NaN].map(writeApprovalTime)).toEqual(['-', '-', '-'])
  expect(writeApprovalTime(Date.now() - 3 * 86_400_000)).toBe('3 days ago')
})
