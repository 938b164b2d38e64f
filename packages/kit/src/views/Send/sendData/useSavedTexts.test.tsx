import { act, cleanup, renderHook } from '@testing-library/react'
import { afterEach, expect, it } from 'vitest'
import { useForm } from '@components/index'
import type { SendFormValues } from './SendFormValues'
import { useSavedTexts } from './useSavedTexts'

afterEach(cleanup)

it('keeps the memo of a saved recipient to that recipient', () => {
  const { result } = renderHook(() => {
    const form = useForm<SendFormValues>({
      defaultValues: {
        accountId: 'me',
        networkId: 'xrp--0',
        to: { raw: '', pending: false },
        amount: '',
        nftAmount: '1',
        memo: '',
        paymentId: '',
        note: '',
        txMessage: '',
      },
    })
    return { form, fillIn: useSavedTexts({ form }) }
  })
  const enter = (raw: string) =>
    act(() => result.current.form.setValue('to', { raw, pending: true }, { shouldDirty: true }))
  const memo = () => result.current.form.getValues('memo')

  enter('exchange')
  act(() => result.current.fillIn({ memo: '555' }))
  expect(memo()).toBe('555')
  enter('somebody else')
  expect(memo()).toBe('')
  enter('exchange')
  expect(memo()).toBe('555')

  act(() => result.current.form.setValue('memo', 'typed'))
  enter('somebody else')
  expect(memo()).toBe('typed')
  act(() => result.current.fillIn({}))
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
