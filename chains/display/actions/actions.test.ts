/*
 * Tests the helpers that sum up, order, merge and classify the decoded actions of a transaction.
 * The records come from shared factories, and each case sets the fields that matter to it. The
 * helpers are called directly on plain lists, so no network or vault is needed.
 */
import { describe, expect, it } from 'vitest'
import { EDecodedTxActionType, EDecodedTxDirection } from '@shared/enums/decodedTx'
import {
  createDecodedTx,
  createFunctionCall,
  createTransfer,
  createTransferInfo,
} from '../../testing/testRecords'
import { buildTxActionDirection } from './buildTxActionDirection'
import { calculateNativeAmountInActions } from './calculateNativeAmountInActions'
import { calculateTokenAmountInActions } from './calculateTokenAmountInActions'
import { getDisplayedActions } from './getDisplayedActions'
import { isSendNativeTokenAction } from './isSendNativeTokenAction'
import { mergeAssetTransferActions } from './mergeAssetTransferActions'

const { IN, OUT, OTHER } = EDecodedTxDirection

// The first row sends to itself and counts as outgoing, because the sender is compared before the
// receiver. The last has an empty account, which must not match the equally empty sender.
it.each([
  [{ from: '0xA', to: '0xa', accountAddress: '0xa' }, OUT],
  [{ from: '0xB', to: '0xa', accountAddress: '0xA' }, IN],
  [{ from: '0xB', to: '0xC', accountAddress: '0xA' }, OTHER],
  [{ from: '', accountAddress: '' }, OTHER],
])('tells the direction of %o', (sides, direction) => {
  expect(buildTxActionDirection(sides)).toBe(direction)
})

describe('amounts', () => {
  it('adds the native coin exactly', () => {
    const actions = [
      createTransfer({ nativeAmount: '0.1', nativeAmountValue: '100000000000000000' }),
      createFunctionCall(),
      createTransfer({ nativeAmount: '0.2', nativeAmountValue: '200000000000000000' }),
      createTransfer(),
    ]
    // With floating point numbers 0.1 + 0.2 would give 0.30000000000000004. The function call and
    // the transfer without amounts add nothing.
    expect(calculateNativeAmountInActions(actions)).toEqual({
      nativeAmount: '0.3',
      nativeAmountValue: '300000000000000000',
    })
  })

  it('adds what is sent of one token, in any case of its address', () => {
    const token = (tokenIdOnNetwork: string, amount: string) =>
      createTransferInfo({ tokenIdOnNetwork, amount })
    const actions = [
      createTransfer({
        sends: [token('0xAbC', '0.1'), token('0xDef', '5')],
        receives: [token('0xabc', '9')],
      }),
      createTransfer({ sends: [token('0xabc', '0.2')] }),
    ]
    // The address is written in three ways, and 0.1 + 0.2 are its sends. The 5 belongs to another
    // token and the 9 was received, so neither counts.
    expect(calculateTokenAmountInActions({ actions, tokenAddress: '0xABC' })).toEqual({ tokenAmount: '0.3' })
  })
})

it('merges the transfers between the same two and puts them first', () => {
  const call = createFunctionCall()
  const toOther = createTransfer({ to: '0xC' })
  const [first, second] = [createTransferInfo({ amount: '1' }), createTransferInfo({ amount: '2' })]
  const actions = [
    call,
    createTransfer({ sends: [first], nativeAmount: '0.1' }),
    createTransfer({ sends: [second], nativeAmount: '0.2' }),
    toOther,
  ]

  // The sum of `nativeAmountValue` is '0' here, as neither transfer was given one.
  const merged = createTransfer({ sends: [first, second], nativeAmount: '0.3', nativeAmountValue: '0' })
  expect(mergeAssetTransferActions(actions)).toEqual([merged, call, toOther])
  // The merged lists have to be new ones: the action that was given in keeps its single send.
  expect(actions[1]?.assetTransfer?.sends).toEqual([first])
  expect(mergeAssetTransferActions([call])).toEqual([call])
})

it('shows an action that says something before an unknown one', () => {
  const unknown = { type: EDecodedTxActionType.UNKNOWN }
  const transfer = createTransfer()
  const decodedTx = createDecodedTx({ actions: [unknown, transfer] })
  // The unknown action came first in the transaction and is moved behind the transfer, not
  // dropped.
  expect(getDisplayedActions({ decodedTx })).toEqual([transfer, unknown])
})

describe('a send of the native coin', () => {
  const coin = createTransferInfo({ isNative: true })
  const token = createTransferInfo({ tokenIdOnNetwork: '0xToken' })

  // Change in the same coin doesn't spoil a send. The bridge moves nothing but native coins too
  // and is ruled out by its flag, while coins that come in fail for want of a send.
  it.each([
    ['a plain send', createTransfer({ sends: [coin] }), true],
    ['a send with change', createTransfer({ sends: [coin], receives: [coin] }), true],
    ['a token', createTransfer({ sends: [token] }), false],
    ['coins for tokens', createTransfer({ sends: [coin], receives: [token] }), false],
    ['a bridge', createTransfer({ sends: [coin], receives: [coin], isInternalSwap: true }), false],
    ['staking', createTransfer({ sends: [coin], isInternalStaking: true }), false],
    ['coins that come in', createTransfer({ receives: [coin] }), false],
    ['a call', createFunctionCall(), false],
  ])('%s', (_, action, expected) => {
    expect(isSendNativeTokenAction(action)).toBe(expected)
  })
})
