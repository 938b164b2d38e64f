import { expect, it } from 'vitest'
import type { SwapStep } from '@kit/states/jotai/contexts/swap'
import { ESwapStepStatus, ESwapStepType } from '@shared/enums/swap'
import { readReviewProgress } from './readReviewProgress'

const { READY, SUCCESS, FAILED } = ESwapStepStatus
const approval = { type: ESwapStepType.APPROVE_TX, status: SUCCESS, txHash: '0xapproval' }
const order = { type: ESwapStepType.SIGN_MESSAGE, status: READY }
const payment = { type: ESwapStepType.SEND_TX, status: READY }

it.each<[string, SwapStep[], { isUnsent: boolean; isOnItsWay: boolean }]>([
  ['an approved order', [approval, order], { isUnsent: true, isOnItsWay: false }],
  ['a refused order', [{ ...order, status: FAILED }], { isUnsent: true, isOnItsWay: false }],
  [
    'an order without an answer',
    [{ ...order, status: FAILED, isUnsure: true }],
    { isUnsent: false, isOnItsWay: true },
  ],
  ['a payment after its approval', [approval, payment], { isUnsent: false, isOnItsWay: false }],
])('%s is given up for an old offer only if nothing of it can be out', (_, steps, expected) => {
  const next = steps.find(({ status }) => status !== SUCCESS)
  expect(readReviewProgress(steps, next)).toMatchObject(expected)
})
