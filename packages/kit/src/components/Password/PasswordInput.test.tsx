import { fireEvent, render, screen } from '@testing-library/react'
import { RawIntlProvider } from 'react-intl'
import { expect, test, vi } from 'vitest'
import { appLocale } from '@shared/locale/appLocale'
import { PasswordInput } from './PasswordInput'

test.each([
  { takesAllLetters: false, password: 'grer 1' },
  { takesAllLetters: true, password: 'größer 1' },
])('a password is the same however its accents were written: $password', ({ takesAllLetters, password }) => {
  const onChange = vi.fn()
  render(
    <RawIntlProvider value={appLocale.intl}>
      <PasswordInput aria-label="Password" onChange={onChange} takesAllLetters={takesAllLetters} />
    </RawIntlProvider>,
  )
  for (const form of ['NFC', 'NFD']) {
    fireEvent.change(screen.getByLabelText('Password'), { target: { value: 'größer 1'.normalize(form) } })
    expect(onChange).toHaveBeenLastCalledWith(password)
  }
})
