/*
 * Runs changes of the account through both functions. The amount is worked out from the expected
 * display type, not from the returned one, so each function is checked by itself.
 */
import { expect, it } from 'vitest'
import { calculateAmount, getDisplayType } from './ledgerRows'

/**
 * The same address in two cases: a sender has to be recognised whatever the case.
 */
const user = `0x${'ab'.repeat(20)}` as const
const from = `0x${'AB'.repeat(20)}` as const
/**
 * Coming in it counts 100.5 - 1 = 99.5, going out the full 100.5.
 */
const transfer = { type: 'internalTransfer', usdc: '100.5', fee: '1' } as const

it.each([
  [{ ...transfer, user: from }, user, 'internalTransferOut', '100.5'],
  [transfer, user, 'internalTransferIn', '99.5'],
  [{ ...transfer, user: from }, undefined, 'internalTransferIn', '99.5'],
  [{ type: 'spotTransfer', amount: '3', usdcValue: '7', fee: '' }, user, 'spotTransferIn', '7'],
  [{ type: 'vaultWithdraw', netWithdrawnUsd: '', requestedUsd: '12' }, user, 'vaultWithdraw', '12'],
  [{ type: 'vaultWithdraw', netWithdrawnUsd: '', requestedUsd: '' }, user, 'vaultWithdraw', '0'],
  [{ type: 'liquidation', accountValue: '4.2', liquidatedNtlPos: '99' }, user, 'liquidation', '4.2'],
  [{ type: 'deposit', usdc: '100', fee: '1' }, user, 'deposit', '100'],
] as const)('reads %j', (delta, address, displayType, amount) => {
  expect(getDisplayType(delta.type, delta, address)).toBe(displayType)
  expect(calculateAmount(delta, displayType)).toBe(amount)
})
