import { cleanup, fireEvent, render, screen } from '@testing-library/react'
import { RawIntlProvider } from 'react-intl'
import { afterEach, expect, it } from 'vitest'
import { Form, useForm } from '@components/index'
import { settings as dynex } from '@chains/dynex/settings'
import { appLocale } from '@shared/locale/appLocale'
import { SendTextFields } from './SendTextFields'

afterEach(cleanup)

function TestForm() {
  const form = useForm({ mode: 'onChange', defaultValues: { paymentId: '' } })
  return (
    <RawIntlProvider value={appLocale.intl}>
      <Form form={form}>
        <SendTextFields vaultSettings={dynex} />
      </Form>
    </RawIntlProvider>
  )
}

it('takes whole payment IDs only', async () => {
  render(<TestForm />)
  const type = (value: string) => fireEvent.change(screen.getByRole('textbox'), { target: { value } })
  type('ab'.repeat(31))
  await screen.findByText('A payment ID has 64 characters: 0–9 and a–f')
  for (const value of ['AB'.repeat(32), '']) {
    type('x')
    await screen.findByText(/64 characters/)
    type(value)
    await expect.poll(() => screen.queryByText(/64 characters/)).toBeNull()
  }
})
