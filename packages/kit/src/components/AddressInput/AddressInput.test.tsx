/*
 * Drives the address field inside a form against a background whose answers the tests hold back,
 * so that they decide in which order answers arrive. Typing moves fake timers on until a check is
 * sent, the check lands in a list of questions, and answering it lets the form take its next
 * value. Assertions read the log of form values, the list of questions and the screen. Both lists
 * are emptied before each test, so questions are counted from zero.
 */
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react'
import { useEffect } from 'react'
import { RawIntlProvider } from 'react-intl'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import type { AddressQueryResult } from '@background/services/account/profile/AddressQueryResult'
import { Form, useForm } from '@components/index'
import { FullWindowOverlayContainer } from '@kit/provider/Container/FullWindowOverlayContainer'
import { EAddressInteractionStatus } from '@shared/enums/addressActions'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { appLocale } from '@shared/locale/appLocale'
import { AddressInputField } from './AddressInputField'
import type { AddressInputValue } from './AddressInputValue'

/** What the form holds, at each time. */
const seen: AddressInputValue[] = []

function TestForm({
  networkId = 'evm--1',
  accountId = 'me',
  ...field
}: {
  networkId?: string
  accountId?: string
  enableAllowListValidation?: boolean
}) {
  // Validation runs on each change, so the error texts appear without a submit.
  const form = useForm<{ to: AddressInputValue }>({
    mode: 'onChange',
    defaultValues: { to: { raw: '', pending: false } },
  })
  const to = form.watch('to')
  // The last entry is what the form holds now. The void keeps the number that push returns from
  // being taken for a cleanup.
  useEffect(() => void seen.push(to), [to])
  return (
    <RawIntlProvider value={appLocale.intl}>
      <Form form={form}>
        <AddressInputField name="to" networkId={networkId} accountId={accountId} {...field} />
      </Form>
      <FullWindowOverlayContainer />
    </RawIntlProvider>
  )
}

/** What the background was asked, to be answered when the test says so. */
const questions: { query: unknown; answer: (result: AddressQueryResult) => Promise<void> }[] = []

beforeEach(() => {
  // Timers are faked before anything is rendered, or the field's delay would run on the real
  // clock.
  vi.useFakeTimers()
  seen.length = 0
  questions.length = 0
  vi.spyOn(backgroundApiProxy, 'callBackground').mockImplementation(
    (key, query) =>
      new Promise((resolve) => {
        if (key === 'serviceNetwork.getNetworkSafe') return resolve(undefined)
        // Queries without an address, such as whether the network takes names, are answered at
        // once and take no place in the list.
        if (!isPlainObject(query) || !('address' in query)) return resolve(true)
        // The answer is wrapped in act, so the field has drawn its outcome before the next
        // assertion.
        return questions.push({ query, answer: (result) => act(async () => resolve(result)) })
      }),
  )
})
afterEach(() => {
  // Unmounted while the timers are still fake, so they are cleared on the clock that set them.
  cleanup()
  vi.useRealTimers()
  vi.restoreAllMocks()
})

/**
 * The tests count on 300 ms being enough for a check to be sent.
 */
const waitForCheck = () => act(() => vi.advanceTimersByTimeAsync(300))
const type = (text: string) => {
  fireEvent.change(screen.getByRole('textbox'), { target: { value: text } })
  return waitForCheck()
}

it('uses an address only for the text, sender and network that it was found for', async () => {
  const { rerender } = render(<TestForm />)
  await type('friend.eth')
  await type('other.eth')
  // Both texts were asked about. The newer is answered first, so the late answer for friend.eth
  // has to be dropped.
  const [friend, other] = questions
  await other.answer({ validStatus: 'valid', resolveAddress: '0xother', isContract: true })
  await friend.answer({ validStatus: 'valid', resolveAddress: '0xfriend' })
  expect(seen.at(-1)).toEqual({ raw: 'other.eth', resolved: '0xother', pending: false, isContract: true })

  rerender(<TestForm networkId="evm--56" />)
  // A new network takes the found address away at once, before the next check is even sent.
  expect(seen.at(-1)).toEqual({ raw: 'other.eth', pending: true })
  await waitForCheck()
  // The third question is still open when the sender changes, so its answer belongs to the old
  // sender and must leave the value pending.
  rerender(<TestForm networkId="evm--56" accountId="my other one" />)
  await questions[2].answer({ validStatus: 'valid', resolveAddress: '0xlate' })
  expect(seen.at(-1)).toEqual({ raw: 'other.eth', pending: true })
  await waitForCheck()
  expect(questions[3].query).toMatchObject({ networkId: 'evm--56', accountId: 'my other one' })
  await questions[3].answer({ validStatus: 'invalid' })
  expect(seen.at(-1)?.resolved).toBeUndefined()
  screen.getByText('Invalid address for this network')
  await type('')
  screen.getByText('This field is required')
})

it('checks the address that is chosen among those of a name', async () => {
  render(<TestForm />)
  await type('shop.eth')
  const resolveOptions = ['0x1111111111111111', '0x2222222222222222']
  await questions[0].answer({ validStatus: 'valid', resolveAddress: resolveOptions[0], resolveOptions })
  // The badge shows the address shortened and the choice shows it whole, so the two clicks find
  // different elements.
  await act(async () => fireEvent.click(screen.getByText('0x1111…1111')))
  await act(async () => fireEvent.click(screen.getByText(resolveOptions[1])))
  await waitForCheck()
  expect(seen.at(-1)).toEqual({ raw: 'shop.eth', pending: true })
  await waitForCheck()
  // The chosen address is asked about, while the form keeps the name as its raw text.
  expect(questions[1].query).toMatchObject({ address: resolveOptions[1] })
  await questions[1].answer({ validStatus: 'valid', input: resolveOptions[1] })
  expect(seen.at(-1)).toMatchObject({ raw: 'shop.eth', resolved: resolveOptions[1] })
  screen.getByText('0x2222…2222')
})

it('marks a scam, and lets the user ask again when nobody could tell', async () => {
  render(<TestForm />)
  await type('0xscam')
  await questions[0].answer({ validStatus: 'valid', isScam: true })
  screen.getByText(/reported as a scam/)

  await type('0xunknown')
  // The mark goes with the text it was for, before the new text has an answer.
  expect(screen.queryByText(/reported as a scam/)).toBeNull()
  await questions[1].answer({ validStatus: 'unknown' })
  screen.getByText('Couldn’t check this address. Try again.')
  await act(async () => fireEvent.click(screen.getByRole('button', { name: 'Refresh' })))
  await waitForCheck()
  await questions[2].answer({ validStatus: 'valid' })
  // The answer names no other address, so the typed text itself is the resolved one.
  expect(seen.at(-1)?.resolved).toBe('0xunknown')
})

it('gives no mark of the server the look of a name that the user has given', async () => {
  render(<TestForm />)
  await type('0xann')
  // The server's label comes with the type that the user's own names are drawn in. Taken over as
  // it is, Anna would look just like the saved name Ann.
  const addressBadges = [{ label: 'Anna', type: 'success' }]
  await questions[0].answer({ validStatus: 'valid', addressBookName: 'Ann', addressBadges })
  expect(screen.getByText('Anna').className).not.toBe(screen.getByText('Ann').className)
})

it('takes own accounts and allowed recipients only, when it is told to', async () => {
  render(<TestForm enableAllowListValidation />)
  // Each row holds the text, what is known of it and whether it is accepted. A saved entry has to
  // be allowed as well, and a watched account doesn't count as an own one: hd-1--0 passes,
  // watching--60--0xwatched does not.
  const answers: [string, AddressQueryResult, boolean][] = [
    ['0xstranger', {}, false],
    ['0xsaved', { addressBookId: 'ann', isAllowListed: false }, false],
    ['0xwatched', { walletAccountId: 'watching--60--0xwatched' }, false],
    ['0xallowed', { addressBookId: 'bob', isAllowListed: true }, true],
    ['0xown', { walletAccountId: 'hd-1--0' }, true],
  ]
  // Each row brings one question, so the index of the row is that of its question too.
  for (const [at, [address, result, isAccepted]] of answers.entries()) {
    await type(address)
    await questions[at].answer({ validStatus: 'valid', ...result })
    // The address is compared along with the outcome, so that a failure names its row.
    expect([address, seen.at(-1)?.resolved]).toEqual([address, isAccepted ? address : undefined])
    expect(screen.queryAllByText('Allow this address')).toHaveLength(isAccepted ? 0 : 1)
  }
})

it('says on which network a recipient is paid who may look at another one only', async () => {
  const { rerender } = render(<TestForm networkId="evm--137" />)
  const first = { addressInteractionStatus: EAddressInteractionStatus.NOT_INTERACTED }
  // The notice is due for an exchange not paid before and for an entry saved on evm--1. An earlier
  // payment, an entry saved on evm--137 or an own account makes it needless.
  const answers: [string, AddressQueryResult, boolean][] = [
    ['0xexchange', { ...first, isCex: true }, true],
    ['0xpaid', { addressInteractionStatus: EAddressInteractionStatus.INTERACTED, isCex: true }, false],
    ['0xsaved', { ...first, addressBookId: 'ann', savedNetworkId: 'evm--1' }, true],
    ['0xsavedhere', { ...first, addressBookId: 'bob', savedNetworkId: 'evm--137' }, false],
    ['0xown', { ...first, walletAccountId: 'hd-1--0', savedNetworkId: 'evm--1' }, false],
  ]
  for (const [at, [address, result, isTold]] of answers.entries()) {
    await type(address)
    await questions[at].answer({ input: address, validStatus: 'valid', ...result })
    expect([address, screen.queryAllByText(/sending on Polygon/).length]).toEqual([address, isTold ? 1 : 0])
  }
  // All exchanges look at this one.
  rerender(<TestForm networkId="evm--1" />)
  await type('0xexchange')
  // Taken from the end, as the change of network may have added a question about the old text.
  await questions.at(-1)?.answer({ input: '0xexchange', validStatus: 'valid', ...first, isCex: true })
  expect(screen.queryAllByText(/sending on Ethereum/)).toHaveLength(0)
})
