/*
 * Checks which warnings a payment of 1.5 GOLD gives under different rules of its mint. Each row
 * supplies the mint's extensions and, for fees, the current epoch; a mocked proxy request hands
 * both to a real client, so its reading of the answers is tested along with the warnings.
 */
import { getTransferCheckedInstructionDataEncoder, TOKEN_PROGRAM_ADDRESS } from '@solana-program/token'
import { afterEach, expect, it, vi } from 'vitest'
import { createTestBackground } from '@background/testing/createTestBackground'
import { ClientSol } from '../client/ClientSol'
import { listWarnings } from './listWarnings'

afterEach(() => void vi.restoreAllMocks())

/**
 * The start is in seconds: 1 is long past, so the new multiplier of 10 makes 15 of 1.5, while 1e11
 * is far ahead and leaves the old one of 1.
 */
const scaleFrom = (newMultiplierEffectiveTimestamp: number) => ({
  extension: 'scaledUiAmountConfig',
  state: { multiplier: '1', newMultiplier: '10', newMultiplierEffectiveTimestamp },
})
/**
 * At epoch 8 the older fee takes 1% of 1,500,000 units, 15,000, and 1.485 arrive. From epoch 9 on,
 * 2% would be 30,000, but the maximum of 5,000 leaves 1.495.
 */
const fee = {
  extension: 'transferFeeConfig',
  state: {
    olderTransferFee: { epoch: 1, maximumFee: 2 ** 64, transferFeeBasisPoints: 100 },
    newerTransferFee: { epoch: 9, maximumFee: 5000, transferFeeBasisPoints: 200 },
  },
}

it.each([
  { name: 'no rules', extensions: undefined, warnings: [] },
  { name: 'a split', extensions: [scaleFrom(1)], warnings: [/count .* 15 GOLD/] },
  { name: 'a split to come', extensions: [scaleFrom(1e11)], warnings: [] },
  { name: 'a fee', extensions: [fee], epoch: 8, warnings: [/gets 1\.485 GOLD/] },
  { name: 'a fee with a limit', extensions: [fee], epoch: 9, warnings: [/gets 1\.495 GOLD/] },
])('tells what becomes of 1.5 GOLD by $name', async ({ extensions, epoch, warnings }) => {
  const { backgroundApi } = createTestBackground()
  const ask = vi.spyOn(backgroundApi.serviceAccountProfile, 'sendProxyRequest')
  ask.mockImplementation(async ({ body }) => {
    const data = { parsed: { type: 'mint', info: { decimals: 6, extensions } } }
    // One mock serves both requests, told apart by the method in the body.
    const isAboutToken = JSON.stringify(body).includes('getAccountInfo')
    return [isAboutToken ? { value: { owner: 'a', executable: false, data } } : { epoch }]
  })
  const data = Uint8Array.from(
    getTransferCheckedInstructionDataEncoder().encode({ amount: 1_500_000n, decimals: 6 }),
  )
  const transfer = { program: TOKEN_PROGRAM_ADDRESS, accounts: ['from', 'gold', 'to', 'me'], data }
  const client = new ClientSol({ networkId: 'sol--101', backgroundApi })
  const getToken = async () => ({ symbol: 'GOLD' })
  const shown = await listWarnings({ client, instructions: [transfer], getToken })
  expect(shown).toEqual(warnings.map((text) => expect.stringMatching(text)))
})
