/*
 * Tests loadBalances against a background whose answers are looked up by call name. The answers
 * are read at each call, so later steps replace one of them and load again.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { UnreadableAnswerError } from '@shared/errors'
import type { TokenInfo } from '@shared/types/tokenInfo'
import { loadBalances } from './loadBalances'

const account = { accountId: 'a', networkId: 'evm--1' }
const coin = { ...account, address: '', symbol: 'ETH', name: 'Ether', decimals: 18, isNative: true }
/**
 * The mixed case is on purpose: the waiting spends list this token as 0xab, and both have to meet.
 */
const token: TokenInfo = { ...coin, address: '0xAb', symbol: 'XYZ', name: 'Xyz', isNative: false }

afterEach(() => vi.restoreAllMocks())

it('takes off what waits, which is known before the balance is asked for, for coins and tokens', async () => {
  const asked: string[] = []
  const answers: Record<string, unknown> = {
    'serviceToken.getNativeTokenAddress': '',
    'serviceJournal.fetchWaitingSpends': { '': '60.01', '0xab': '7' },
    'serviceToken.fetchTokensDetails': [
      { info: coin, balanceParsed: '100' },
      { info: token, balanceParsed: '10' },
    ],
  }
  vi.spyOn(backgroundApiProxy, 'callBackground').mockImplementation(async (name) => {
    asked.push(name)
    return answers[name]
  })
  const load = (amount: string) =>
    loadBalances({
      ...account,
      unsignedTxs: [{ encodedTx: {}, transfersInfo: [{ from: '0x1', to: '0x2', amount, tokenInfo: token }] }],
    })
  // 100 − 60.01 leaves 39.99 of the coin, and 10 − 7 leaves 3 of the token, just enough to send 3.
  expect(await load('3')).toMatchObject({ balance: '39.99', waiting: '60.01', missingToken: undefined })
  expect(asked.slice(1)).toEqual(['serviceJournal.fetchWaitingSpends', 'serviceToken.fetchTokensDetails'])
  expect((await load('3.1')).missingToken).toEqual({ symbol: 'XYZ', left: '3', waiting: '7' })
  // A token without a told balance isn't reported as missing, but a coin without one makes loading
  // fail.
  answers['serviceToken.fetchTokensDetails'] = [{ info: coin, balanceParsed: '100' }, { info: token }]
  expect(await load('3')).toMatchObject({ balance: '39.99', missingToken: undefined })
  answers['serviceToken.fetchTokensDetails'] = [{ info: coin }]
  await expect(load('3')).rejects.toThrow(UnreadableAnswerError)
})
