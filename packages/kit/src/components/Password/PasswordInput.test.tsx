import { fireEvent, render, screen } from '@testing-library/react'
import { RawIntlProvider } from 'react-intl'
import { expect, test, vi } from 'vitest'
import { appLocale } from '@shared/locale/appLocale'
import { PasswordInput } from './PasswordInput'

test('a password is the same however its accents were written', () => {
  const onChange = vi.fn()
  render(
    <RawIntlProvider value={appLocale.intl}>
      <PasswordInput aria-label="Password" onChange={onChange} />
    </RawIntlProvider>,
  )
  for (const form of ['NFC', 'NFD']) {
    fireEvent.change(screen.getByLabelText('Password'), { target: { value: 'größer 1'.normalize(form) } })
    expect(onChange).toHaveBeenLastCalledWith('grer 1')
  }
})
