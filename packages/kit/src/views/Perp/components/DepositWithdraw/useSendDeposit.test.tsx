/*
 * Checks how useSendDeposit guards against double payments, with a fake `pay` that records the
 * `uuid` of each call and gives the answer the test wants.
 */
import { act, renderHook } from '@testing-library/react'
import { expect, it, vi } from 'vitest'
import { createSwapToken } from '@background/testing/createSwapHistoryItem'
import { useSendDeposit } from './useSendDeposit'

it('pays once for two presses, and asks again for the same payment until the amount is another one', async () => {
  const token = createSwapToken({ contractAddress: '0xa' })
  const onClose = vi.fn()
  const { result } = renderHook(useSendDeposit, { initialProps: { accountId: 'own', onClose } })
  const steps: string[] = []
  const press = (amount: string, answer: () => Promise<boolean>) =>
    act(async () => {
      // Both calls use the `send` of the same rendering, so no new state can stop the second one.
      // Only the ref inside the hook can.
      const { send } = result.current
      const pay = (uuid: string) => {
        steps.push(uuid)
        return answer()
      }
      await Promise.all([send(token, amount, pay), send(token, amount, pay)])
    })
  await press('20', async () => false)
  expect(result.current).toMatchObject({ isSending: false, isNotSent: true })
  // A rejected payment must release the form just like an unsent one, or the next press would do
  // nothing.
  await press('20', () => Promise.reject(new Error('No answer')))
  await press('21', async () => false)
  expect(onClose).not.toHaveBeenCalled()
  await press('21', async () => true)
  // Four presses that got through left four entries: two for 20 with one `uuid`, two for 21 with
  // another. The skipped one is the repeat for 20.
  const [first, , other] = steps
  expect(steps).toEqual([first, first, other, other])
  expect(other).not.toBe(first)
  // The form is there until it has slid away.
  await press('21', async () => true)
  // The fifth press comes after success and must not pay: still 4 entries, closed once, still
  // sending.
  expect([steps.length, onClose.mock.calls.length, result.current.isSending]).toEqual([4, 1, true])
})
