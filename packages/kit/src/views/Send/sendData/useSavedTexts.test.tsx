/*
 * Runs the hook on a real form and checks which memo stands there as the recipient changes. Each
 * step writes to the form inside act, so the hook's effects have run before the memo is read. The
 * first test follows memos saved beside a recipient, the second a memo that an order brought
 * along.
 */
import { act, cleanup, renderHook } from '@testing-library/react'
import { afterEach, expect, it } from 'vitest'
import { useForm } from '@components/index'
import type { SendFormValues } from './SendFormValues'
import { useSavedTexts } from './useSavedTexts'

afterEach(cleanup)

/** An empty form, but for what an order asks for. */
function openForm(order: { address?: string; memo?: string } = {}) {
  const { result } = renderHook(() => {
    const form = useForm<SendFormValues>({
      defaultValues: {
        accountId: 'me',
        networkId: 'xrp--0',
        to: { raw: order.address ?? '', pending: false },
        amount: '',
        nftAmount: '1',
        memo: '',
        paymentId: '',
        note: '',
        txMessage: '',
      },
    })
    return { form, ...useSavedTexts({ form }, order) }
  })
  // Only the raw text is set, so what was resolved or saved beside the former recipient drops out
  // of the form, as when somebody types.
  const enter = (raw: string) =>
    act(() => result.current.form.setValue('to', { raw, pending: true }, { shouldDirty: true }))
  const memo = () => result.current.form.getValues('memo')
  return { result, enter, memo }
}

it('keeps the memo of a saved recipient to that recipient', () => {
  const { result, enter, memo } = openForm()
  enter('exchange')
  act(() => result.current.fillInSaved({ memo: '555' }))
  expect(memo()).toBe('555')
  enter('somebody else')
  expect(memo()).toBe('')
  enter('exchange')
  expect(memo()).toBe('555')

  // A text that differs from the saved '555' counts as the user's and survives a change of
  // recipient. Picking a recipient overwrites it nonetheless, even with nothing.
  act(() => result.current.form.setValue('memo', 'typed'))
  enter('somebody else')
  expect(memo()).toBe('typed')
  act(() => result.current.fillInSaved({}))
  expect(memo()).toBe('')

  // Pasted in place of picked.
  enter('other exchange')
  const found = { raw: 'other exchange', resolved: 'other exchange', pending: false }
  act(() => result.current.form.setValue('to', { ...found, savedTexts: { memo: '777' } }))
  expect(memo()).toBe('777')

  // Corrected in the address book, here or on another device.
  act(() => result.current.form.setValue('to', { ...found, savedTexts: { memo: '888' } }))
  expect(memo()).toBe('888')
  enter('somebody else')
  expect(memo()).toBe('')
})

it('takes the memo of an order in place of the one that was saved for another payment, and to nobody else', () => {
  const { result, enter, memo } = openForm({ address: 'provider', memo: '7' })
  expect(memo()).toBe('7')
  const found = { raw: 'provider', resolved: 'provider', pending: false, savedTexts: { memo: '555' } }
  act(() => result.current.form.setValue('to', found))
  // Picking empties the memo and records no texts for 'provider'. The next render finds that the
  // order's '7' differs from that and fills it in again.
  act(() => result.current.fillInSaved({}))
  expect([memo(), result.current.orderedText]).toEqual(['7', '7'])
  enter('somebody else')
  expect([memo(), result.current.orderedText]).toEqual(['', undefined])
})
