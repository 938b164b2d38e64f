/*
 * Checks the messages that TransferTextFields shows while someone types. Each test renders the
 * fields with a network's real settings, types into the single text box and waits for an error to
 * appear or go. The form validates on change, so no submit is needed, but results come
 * asynchronously, hence findByText and polling.
 */
import { cleanup, fireEvent, render, screen } from '@testing-library/react'
import { RawIntlProvider } from 'react-intl'
import { afterEach, expect, it } from 'vitest'
import { Form, useForm } from '@components/index'
import { settings as cosmos } from '@chains/cosmos/settings'
import { settings as dynex } from '@chains/dynex/settings'
import { appLocale } from '@shared/locale/appLocale'
import type { VaultSettings } from '@shared/types/vaultSettings'
import { TransferTextFields } from './TransferTextFields'

// Without this, text boxes of earlier tests would stay in the page, and getByRole in the type
// helper throws when it finds more than one.
afterEach(cleanup)

type Props = { settings: VaultSettings; requiredTexts?: { memo?: string }; orderedText?: string }

function TestForm({ settings, ...texts }: Props) {
  const form = useForm({ mode: 'onChange', defaultValues: { paymentId: '', memo: '' } })
  return (
    <RawIntlProvider value={appLocale.intl}>
      <Form form={form}>
        <TransferTextFields vaultSettings={settings} {...texts} />
      </Form>
    </RawIntlProvider>
  )
}

/**
 * Replaces the whole value at once and doesn't append to it.
 */
const type = (value: string) => fireEvent.change(screen.getByRole('textbox'), { target: { value } })

it('says that an optional memo can be what an exchange finds the money by', () => {
  render(<TestForm settings={cosmos} />)
  screen.getByText(/Exchanges often ask/)
})

it('counts what a memo takes on the network: letters may have several bytes', async () => {
  render(<TestForm settings={cosmos} />)
  // Each of these letters takes two bytes in UTF-8. 129 of them make 258 bytes, while 128 make
  // exactly 256, which is also the limit that one-byte letters meet below.
  type('щ'.repeat(129))
  await screen.findByText('Use at most 128 characters')
  type('щ'.repeat(128))
  await expect.poll(() => screen.queryByText(/Use at most/)).toBeNull()
  type('a'.repeat(257))
  await screen.findByText('Use at most 256 characters')
})

it('takes whole payment IDs only', async () => {
  render(<TestForm settings={dynex} />)
  type('ab'.repeat(31))
  await screen.findByText('A payment ID has 64 characters: 0–9 and a–f')
  // Upper case counts as valid, and so does an empty field, as the ID is optional. Typing "x"
  // first brings the error back, so that its going away proves something for each value.
  for (const value of ['AB'.repeat(32), '']) {
    type('x')
    await screen.findByText(/64 characters/)
    type(value)
    await expect.poll(() => screen.queryByText(/64 characters/)).toBeNull()
  }
})

it('takes no other memo than the one that an allowed recipient is saved with', async () => {
  render(<TestForm settings={cosmos} requiredTexts={{ memo: '555' }} />)
  type('666')
  await screen.findByText(/saved with “555”/)
  type('555')
  await expect.poll(() => screen.queryByText(/saved with/)).toBeNull()
  cleanup()

  // An empty object differs from a missing one: it says that the recipient is saved without a
  // memo, so any text is refused.
  render(<TestForm settings={cosmos} requiredTexts={{}} />)
  type('666')
  await screen.findByText(/saved without this/)
  type('')
  await expect.poll(() => screen.queryByText(/saved without/)).toBeNull()
})

// The recipient is saved with another memo, then with none. In both cases 222 satisfies the order
// but not the saved entry, while 111 and the empty text already fail on the order, whose check
// comes first.
it.each([{ memo: '111' }, {}])(
  'pays an order with its own memo only, and not before it is saved',
  async (saved) => {
    render(<TestForm settings={cosmos} requiredTexts={saved} orderedText="222" />)
    for (const other of ['111', '']) {
      type('222')
      await screen.findByText(/saved without this. Add it/)
      type(other)
      await screen.findByText(/needs “222” here/)
    }
    cleanup()

    // Only when the saved memo and the order's memo agree is there a value that passes both
    // checks.
    render(<TestForm settings={cosmos} requiredTexts={{ memo: '222' }} orderedText="222" />)
    type('111')
    await screen.findByText(/needs “222” here/)
    type('222')
    await expect.poll(() => screen.queryByText(/needs|saved/)).toBeNull()
  },
)
